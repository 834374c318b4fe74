namespace Brelta.Client;

// What a seat says in an auction. In matches that the device decides, the gate lets none of it pass.
public partial class Player
{
    public bool CanSendAuctionGiveUp => ShouldSendAuctionRequestToServer;

    public void SendAuctionTilesSelection(IEnumerable<int> tileIds) => TrySetState(OpCodes.AuctionTilesSelected, MatchDataJson.AuctionTiles(tileIds));

    public void SendAuctionStart(int tileId) => TrySetState(OpCodes.AuctionStarted,
        isOnline ? MatchDataJson.AuctionStartedRequest(tileId, GetThisPlayerUserId) : MatchDataJson.AuctionStarted(tileId, GetThisPlayerUserId));

    /// <param name="bidValue">By how much the bid rises.</param>
    /// <param name="total">What the button named.</param>
    public bool SendAuctionBid(int tileId, int bidValue, int total) =>
        ShouldSendAuctionRequestToServer && TrySetState(OpCodes.AuctionBid, MatchDataJson.AuctionBidRequest(tileId, bidValue, total, GetThisPlayerUserId));

    public void SendAuctionGiveUp(int tileId)
    {
        if (ShouldSendAuctionRequestToServer)
            TrySetState(OpCodes.AuctionGiveUp, MatchDataJson.AuctionGiveUpRequest(tileId, GetThisPlayerUserId));
    }

    public void SendAuctionResolved(int tileId, Player? winner, int winningBid, IEnumerable<AuctionResolvedParticipant> rankedParticipants) =>
        TrySetState(OpCodes.AuctionResolved, MatchDataJson.AuctionResolved(tileId, winner?.GetThisPlayerUserId, winningBid, rankedParticipants));
}
