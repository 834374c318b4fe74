/*
 * Turns auction broadcasts into calls on the match's auction manager: tiles chosen, start, bids,
 * give-ups and result. Each handler reads its texts, resolves the seat or tile it needs and passes
 * them on; the state of the auction lives in that manager. Bids and give-ups go through
 * AuctionsFor, while a result names its own tile and goes to the manager directly.
 */
using System.Globalization;

namespace Brelta.Client;

public sealed partial class MatchStateHandler
{
    static AuctionManager? Auctions => Manager?.auctionManager;

    public void HandleAuctionTilesSelected(IReadOnlyDictionary<string, string> state)
    {
        // The text "4,,9" gives tiles 4 and 9, and an empty text gives an empty list; a piece that
        // is no number throws.
        if (state.TryGetValue("tiles", out var tiles))
            Auctions?.ApplyAuctionTileSelection([.. tiles.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => int.Parse(id, CultureInfo.InvariantCulture))]);
    }

    public void HandleAuctionStarted(IReadOnlyDictionary<string, string> state)
    {
        if (ResolvePlayer(state) is { } seat && Board?.GetTileById(state.Int("tileId") ?? -1) is { } tile)
            Auctions?.TryStartAuction(seat, tile, serverMessage: true);
    }

    public void HandleAuctionBid(IReadOnlyDictionary<string, string> state)
    {
        // The first whole number counts, so a bid of 0 beside an amount of 50 stops here.
        if (state.Int("bid", "amount") is > 0 and var step && ResolvePlayer(state) is { } seat)
        {
            AuctionsFor(state)?.ApplyAuctionBidFromServer(seat, step, state.Int("playerTotal") ?? -1, state.Int("currentBid") ?? -1,
                MatchPlayerIdentity.ResolveHighBidderLocalSeat(state, Driver.GetGamePlayerInfos()));
        }
    }

    public void HandleAuctionGiveUp(IReadOnlyDictionary<string, string> state)
    {
        if (ResolvePlayer(state) is { } seat)
            AuctionsFor(state)?.TryGiveUp(seat);
    }

    /// <summary>Null when the message is about another tile than the one under the hammer.</summary>
    static AuctionManager? AuctionsFor(IReadOnlyDictionary<string, string> state) =>
        state.Int("tileId") is { } tileId && Auctions is { } auctions && (!auctions.HasActiveAuction || auctions.CurrentTileId == tileId) ? auctions : null;

    /// <summary>The first in the ranking who didn't give up has won; without a ranking, whoever the message names.</summary>
    public void HandleAuctionResolved(IReadOnlyDictionary<string, string> state)
    {
        if (state.Int("tileId") is not { } tileId || Auctions is not { } auctions)
            return;
        var ranking = state.Text("participants", "results") is { } rows ? MatchDataJson.ParseAuctionResolvedParticipants(rows) : null;
        // With the rows A gave up, B 120 and C 90, B wins with 120. Rows whose user has no seat
        // are skipped, and if none is left the seat named by the message wins.
        var (winner, bid) = (ranking ?? []).Where(row => !row.GaveUp)
            .Select(row => (Seat: Manager!.FindPlayerByUserId(row.UserId), row.Bid))
            .FirstOrDefault(row => row.Seat is not null, (Seat: ResolvePlayer(state), Bid: state.Int("bid", "winningBid", "amount") ?? 0));
        if (winner is not null)
            auctions.ApplyAuctionResult(tileId, winner, bid, serverMessage: true, ranking);
    }
}
