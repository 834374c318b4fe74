/*
 * Buys tiles through the server and shows the outcome. The public Send methods only ask: all go
 * through SendPurchase, and nothing on the table changes there. The answer enters at
 * HandlePurchaseTileResult, which leads a refusal to HandleFailedPurchase and a success, once, to
 * ApplyPurchase. Two sets remember what was applied, by request and by tile. A new sell offer in
 * the match log clears the tile's mark, so that the tile can be sold again.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// A tile on offer is bought through the server. Of two who reach for it one gets it, and the other is told.
public sealed partial class NetworkGameManager
{
    /// <summary>
    /// Ids of the successful results heard so far. An empty id is not entered, so a result without
    /// one is told apart by its tile alone.
    /// </summary>
    readonly HashSet<string> appliedPurchaseRequestIds = [];

    /// <summary>Tiles that were sold and haven't been offered since.</summary>
    readonly HashSet<int> appliedMarketplacePurchaseTileIds = [];

    public bool WasMarketplacePurchaseApplied(int tileId) => appliedMarketplacePurchaseTileIds.Contains(tileId);

    public void ClearMarketplacePurchaseApplied(int tileId) => appliedMarketplacePurchaseTileIds.Remove(tileId);

    public void SendPurchaseTileBank(int tileId) => SendPurchase(tileId, []);

    public void SendPurchaseTilePlayerListing(int tileId, int price, string? buyerUserId) =>
        SendPurchase(tileId, new JsonObject { ["price"] = price, ["userId"] = buyerUserId ?? "" });

    /// <param name="price">The bank's offer counts only at this price; 0 for any.</param>
    [Spare]
    public void SendPurchaseTileBankFull(int tileId, int price, string? buyerUserId)
    {
        var request = new JsonObject { ["userId"] = buyerUserId ?? "" };
        if (price > 0)
            request["price"] = price;
        SendPurchase(tileId, request);
    }

    /// <summary>
    /// Puts its two fields in front of the caller's: a listing of tile 7 at 300 goes out as
    /// requestId, tileId, price, userId. It changes the object it is given, which must not hold
    /// either key yet, as inserting a key twice throws.
    /// </summary>
    void SendPurchase(int tileId, JsonObject request)
    {
        if (!UsesAuthoritativeMatchLogOpcodes || tileId < 0)
            return;
        request.Insert(0, "requestId", MatchDataJson.NewRequestId());
        request.Insert(1, "tileId", tileId);
        Send(OpCodes.PurchaseTile, request);
    }

    void HandlePurchaseTileResult(string rawJson)
    {
        if (MatchRecords.TryRead(rawJson, PurchaseTileResultDto.Parse, MatchLogTag, "failed to parse OP_PURCHASE_TILE_RESULT") is not { } result)
            return;
        // Refusals are taken first because they may lack a tile, and -1 has a meaning in
        // GiveUpOwnPurchase. A success without a tile must stop before the marking, or -1 would
        // enter the set of sold tiles.
        if (!result.success)
            HandleFailedPurchase(result);
        else if (result.tileId < 0)
            Log.Warning(MatchLogTag, "OP_PURCHASE_TILE_RESULT missing tileId; ignoring.");
        else if (TryMarkPurchaseResultApplied(result))
            ApplyPurchase(result);
    }

    /// <summary>False for one that was heard of before, by its request or by its tile.</summary>
    bool TryMarkPurchaseResultApplied(PurchaseTileResultDto result) =>
        (result.requestId == "" || appliedPurchaseRequestIds.Add(result.requestId)) && appliedMarketplacePurchaseTileIds.Add(result.tileId);

    void HandleFailedPurchase(PurchaseTileResultDto result)
    {
        // A refusal that names no buyer counts as the own one.
        var isOwn = result.buyerUserId == "" || result.buyerUserId == GetNakamaUserId;
        if (isOwn)
            GiveUpOwnPurchase(result.tileId, MatchServerErrorText.ForPurchaseTile(result));
        if (isOwn || result.IsOfferGone)
            Host.Run(() => RequestMatchLogSyncAsync());
    }

    /// <param name="tileId">-1 for whichever the panel waits for.</param>
    static void GiveUpOwnPurchase(int tileId, string reason)
    {
        // The prediction is taken back whether or not a panel is open. The reason is told only if
        // the panel waits for this tile.
        LocalSeat?.TryRollbackMarketplacePurchasePrediction(tileId);
        if (!GameUICache.TryGet<TileDetailBoughtPanel>(out var panel) || !(tileId < 0 ? panel.IsMarketplaceBuyPending : panel.IsMarketplaceBuyPendingFor(tileId)))
            return;
        TellPerson(reason);
        panel.CompleteMarketplaceBuyAndClose();
    }

    void ApplyPurchase(PurchaseTileResultDto result)
    {
        if (Board is not { } board || board.GetTileById(result.tileId) is not { } tile
            || MatchPlayerIdentity.ResolvePlayerFromWire(result.buyerUserId, result.playerIndex, gamePlayerInfos) is not { } buyer)
            return;
        // Before the tile changes hands: taking back the own purchase afterwards would take it from whoever got it.
        if (!buyer.isThisPlayer)
            GiveUpOwnPurchase(result.tileId, LocalizationManager.Get("auction.this_property_has_already_been"));

        // Read before the trade, since the fallback is the tile's owner, who afterwards is the
        // buyer.
        var seller = Manager?.FindPlayerByUserId(result.sellerUserId) ?? tile.owner;
        buyer.ClearMarketplacePurchasePrediction(result.tileId);
        buyer.TradeTile(result.tileId, ResolvePurchasePriceFromResult(result, tile), serverMessage: true);
        if (tile.owner != buyer)
            board.UpdateWithOwner(result.tileId, buyer, animateVisual: true);
        tile.SetAuctionCandidate(false);

        // The server's sums come after TradeTile, so they replace whatever the trade made of the
        // purses.
        ApplyPurchaseWalletFromResult(result, buyer, seller);
        if (buyer.isThisPlayer)
        {
            RestoreOwnWalk();
            if (GameUICache.TryGet<TileDetailBoughtPanel>(out var panel))
                panel.CompleteMarketplaceBuyAndClose();
        }

        board.ReconcileBankForSaleVisuals();
        board.ClearAuctionStickersOnOwnedTiles();
    }

    static void ApplyPurchaseWalletFromResult(PurchaseTileResultDto result, Player buyer, Player? seller)
    {
        if (result.buyerMoney >= 0)
            buyer.ApplyAuthoritativeWalletFromServer(result.buyerMoney);
        // The fallback seller can be the buyer, if the tile was theirs already; the seller's sum
        // must not overwrite the buyer's then. A negative sum is passed over, 0 is applied.
        if (result.sellerMoney >= 0 && seller != buyer)
            seller?.ApplyAuthoritativeWalletFromServer(result.sellerMoney);
        Manager?.CacluateRichestPlayer();
    }

    /// <summary>
    /// Takes the first price above 0: a result with 0 for a tile priced 200 gives 200. The open
    /// offer is asked last, and the outcome is never negative.
    /// </summary>
    static int ResolvePurchasePriceFromResult(PurchaseTileResultDto result, Tile tile)
    {
        if (result.price > 0)
            return result.price;
        if (tile.GetPrice() > 0)
            return tile.GetPrice();
        return TilesForSaleManager.Instance?.TryGetOffer(tile.GetId(), out var offer) == true ? Math.Max(0, offer.Price) : 0;
    }

    /// <summary>
    /// Leaves the request ids, so a repeated result with a known id is still turned down.
    /// </summary>
    void ForgetSoldTiles() => appliedMarketplacePurchaseTileIds.Clear();

    void ForgetPurchases()
    {
        appliedPurchaseRequestIds.Clear();
        ForgetSoldTiles();
    }
}
