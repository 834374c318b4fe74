namespace Brelta.Client;

/// <summary>Further keys under which the server may send a field. They are read and never written; the last one in a text wins.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AliasAttribute(params string[] keys) : Attribute
{
    public IReadOnlyList<string> Keys => keys;
}
