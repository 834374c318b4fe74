/*
 * Asks the server for a tile's tax, may show the payment ahead, and later presents the server's
 * figure under the same per-tile dedupe key.
 */
namespace Brelta.Client;

// Tax in a match of the server.
public partial class Player
{
    void RequestTax(Tile tile)
    {
        var tileId = tile.GetId();
        LeaveLandingToServer();
        if (isBroke || EconomyAlreadyConsumed(EconomyDedupeKeyTax(tileId)))
            return;
        ToastInsufficientMoneyIfCantAfford(TaxDueOn(tile));
        var request = MatchDataJson.PayTaxRequest(tileId, GetThisPlayerUserId, moveSeq: moveSession.MoveSeqForRequest, landingTileId: tileId);
        // The prediction comes second: a request dropped at the gate must not show as paid.
        if (TrySetState(OpCodes.PayTax, request) && CanPredictLandingEconomyForTile(tileId))
            TryApplyPredictedTaxLocally(tile);
    }

    public bool TryApplyPredictedTaxLocally(Tile tile) => PredictPayment(TaxDueOn(tile), logType.Tax, TaxOptions(tile));

    /// <summary>
    /// A planned tax of 0, like a missing plan, falls back to the tile's price.
    /// </summary>
    public int TaxDueOn(Tile tile) => PlanFor(tile) is { TaxAmount: >= 1 and var planned } ? planned : tile.GetPrice();

    static EconomyOptions TaxOptions(Tile tile) => new() { Tile = tile, DedupeKey = EconomyDedupeKeyTax(tile.GetId()) };

    /// <summary>Unlike other payments it takes the money itself; the server's figure follows it.</summary>
    void ApplyAuthoritativeTaxBroadcast(Tile tile, int serverPaid)
    {
        // Must come first, as both calls below read this note: with 80 in the wallet, 200 due and
        // serverPaid 0, 80 is paid without a line.
        NoteWalletBeforeEconomyOp();
        PresentPayment(ResolveAuthoritativePaidAmount(serverPaid, TaxDueOn(tile)), TaxDueOn(tile), logType.Tax, TaxOptions(tile));
        OnLandingSettledByServer();
    }
}
