namespace Brelta.Client;

/// <summary>What the currency store sells. The lists are missing while they could not be fetched.</summary>
public sealed class StoreItemPacks
{
    public List<StoreItemData>? coinPacks, gemPacks, boosterPacks;
}
