namespace Brelta.Client;

/// <summary>What the server tells every player alike.</summary>
public sealed class Statics
{
    /// <summary>The address of the page on which players get help.</summary>
    public string? goftino;
}
