namespace Brelta.Client;

public sealed class CosmeticPriceCategory
{
    /// <summary>The name of a <see cref="CosmeticItemKind"/>.</summary>
    public string? kind;

    public List<RarityPrice>? rarities;
}
