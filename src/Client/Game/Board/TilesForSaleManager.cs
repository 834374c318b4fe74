namespace Brelta.Client;

/// <summary>All offers of a match: tiles that seats sell, and tiles of broke seats that the bank sells. One offer a tile.</summary>
public sealed class TilesForSaleManager : Node
{
    /// <param name="Seller">Null when the bank sells.</param>
    public readonly record struct OfferData(Player? Seller, int Price, bool IsBankOffer);

    public readonly Dictionary<int, OfferData> tilesForSale = [];

    public static TilesForSaleManager? Instance => Single<TilesForSaleManager>.Current;

    protected override void OnCreated()
    {
        if (!Single<TilesForSaleManager>.TryClaim(this))
            Destroy();
    }

    public void Register(int tileId, Player seller, int price) => Register(tileId, new OfferData(seller, price, IsBankOffer: false));

    public void RegisterBankOffer(int tileId, int price) => Register(tileId, new OfferData(null, price, IsBankOffer: true));

    void Register(int tileId, OfferData offer)
    {
        tilesForSale[tileId] = offer;
        ShowChange(tileId);
    }

    public void Unregister(int tileId)
    {
        if (tilesForSale.Remove(tileId))
            ShowChange(tileId);
    }

    static void ShowChange(int tileId) => GameManager.Instance?.boardManager?.RefreshTileDetailsIfShowing(tileId);

    public bool TryGetOffer(int tileId, out OfferData offer) => tilesForSale.TryGetValue(tileId, out offer);

    public bool IsTileForSale(int tileId) => tilesForSale.ContainsKey(tileId);

    public bool IsBankOffer(int tileId) => TryGetOffer(tileId, out var offer) && offer.IsBankOffer;

    public static bool IsOfferedByTeamOf(Player? seat, Tile tile) =>
        Instance is { } offers && offers.TryGetOffer(tile.GetId(), out var offer) && offer.Seller?.IsSameTeamAs(seat) == true;

    /// <summary>All offers in a copy, which can be gone through while offers come and go.</summary>
    public List<KeyValuePair<int, OfferData>> GetAllOffersSnapshot() => [.. tilesForSale];

    public Dictionary<int, OfferData> GetBankOffersSnapshot() => tilesForSale.Where(offer => offer.Value.IsBankOffer).ToDictionary();

    public void Clear() => tilesForSale.Clear();
}
