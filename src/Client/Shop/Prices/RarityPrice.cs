namespace Brelta.Client;

public sealed class RarityPrice
{
    /// <summary>The name of a <see cref="RareVal"/>.</summary>
    public string? rarity;

    public PriceData? price;
}
