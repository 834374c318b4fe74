using System.Globalization;
using System.Text.Json;

namespace Brelta.Client;

// What a person asks of the server in an auction. Matches that the device decides need no messages.
public partial class Player
{
    /// <summary>Not while the server plays the seat.</summary>
    public bool CanSendAuctionGiveUp => isOnline && isThisPlayer && !isServerAutoModeActive;

    public void SendAuctionStart(int tileId) => RequestInAuction(OpCodes.AuctionStarted, tileId);

    /// <param name="bidValue">By how much the bid rises.</param>
    public void SendAuctionBid(int tileId, int bidValue) => RequestInAuction(OpCodes.AuctionBid, tileId, bidValue);

    public void SendAuctionGiveUp(int tileId) => RequestInAuction(OpCodes.AuctionGiveUp, tileId);

    void RequestInAuction(long kind, int tileId, int? bid = null)
    {
        if (!CanSendAuctionGiveUp || Manager?.networkGameManager is not { } network)
            return;
        var request = new Dictionary<string, string>
        {
            ["requestId"] = Guid.NewGuid().ToString("N"),
            ["tileId"] = tileId.ToString(CultureInfo.InvariantCulture),
            ["userId"] = GetThisPlayerUserId,
        };
        if (bid is { } raise)
            request["bid"] = raise.ToString(CultureInfo.InvariantCulture);
        _ = network.SendMatchState(kind, JsonSerializer.Serialize(request));
    }
}
