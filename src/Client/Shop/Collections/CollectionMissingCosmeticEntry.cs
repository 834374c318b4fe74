namespace Brelta.Client;

/// <summary>A cosmetic that the player still lacks for a collection.</summary>
public sealed class CollectionMissingCosmeticEntry
{
    public string? category;
    public int id;
    public string? key;
}
