namespace Brelta.Client;

/// <summary>What the server says about a cosmetic: what it costs and who may have it.</summary>
public sealed class CosmeticItemData
{
    public int id;
    public int price;
    public Price_Kind price_kind;
    public GetItemFrom GetFrom;

    /// <summary>False when it is not for players abroad.</summary>
    public bool? available_foreign;

    public bool IsAvailableForCurrentRegion => CosmeticForeignAvailability.IsAvailableForCurrentRegion(available_foreign);
}
