namespace Brelta.Client;

public sealed partial class AuctionManager
{
    public float countdownSeconds = AuctionRules.CountdownSeconds;
    int raiseOrderToken;
    Timer? countdown;

    /// <summary>Sets a seat's total. Of two equal totals the one set later leads.</summary>
    void SetBid(AuctionParticipant participant, int total)
    {
        participant.Bid = total;
        participant.LastRaiseOrder = ++raiseOrderToken;
    }

    /// <summary>Whoever leads may raise over itself.</summary>
    /// <param name="bidDelta">What to tell the others.</param>
    public bool TryRaiseBid(Player? player, bool serverMessage, out int bidDelta)
    {
        bidDelta = 0;
        if (currentAuction is not { } auction || auction.ParticipantOf(player) is not { } participant)
            return false;
        if (participant.GaveUp)
            return Refuse(participant.Player.isBroke ? "auction.went_bankrupt" : "auction.withdrew", player, serverMessage);

        var total = auction.NextTotal(bidStep);
        if (!participant.Player.CanSpendMoney(total))
            return Refuse("common.don_t_have_enough_money", player, serverMessage);
        bidDelta = bidStep;
        if (!IsAuthority)
            return true;
        SetBid(participant, total);
        ShowRaise(auction);
        return true;
    }

    void ShowRaise(AuctionState auction)
    {
        auction.SyncCurrentBidFromParticipants();
        RestartCountdown();
        RefreshPanel();
    }

    /// <summary>A bid as the server reports it; values it leaves out are -1.</summary>
    public void ApplyAuctionBidFromServer(Player? player, int bidDelta, int playerTotal = -1, int currentBid = -1, int highBidderLocalIndex = -1)
    {
        if (currentAuction is not { } auction || bidDelta < 1 || auction.ParticipantOf(player) is not { } participant)
            return;
        participant.BidBeforeAnswer = null;
        var total = playerTotal < 0 ? participant.Bid + bidDelta : playerTotal;
        if (total >= participant.Bid)
            SetBid(participant, total);
        // With this bid the server may yet refuse the own withdrawal.
        if (participant.GaveUp)
            return;
        auction.SyncCurrentBidFromParticipants();
        if (currentBid >= 0 && highBidderLocalIndex >= 0)
        {
            auction.CurrentBid = currentBid;
            auction.HighBidderPlayerIndex = highBidderLocalIndex;
        }
        // A bid of the last moment can arrive after the own countdown: the auction goes on, unless its result is being shown.
        if (resultTimeout is { IsPending: true })
            StopAwaitingResult();
        if (!awaitingAuctionResolved)
            RestartCountdown();
        RefreshPanel();
    }

    public bool TryGiveUp(Player? player)
    {
        if (currentAuction is not { } auction || auction.ParticipantOf(player) is not { GaveUp: false } participant)
            return false;
        participant.GaveUp = true;
        auction.SyncCurrentBidFromParticipants();
        RefreshPanel();
        if (IsAuthority && auction.ActiveCount <= 1)
            ResolveAuction();
        return true;
    }

    void RestartCountdown()
    {
        RefreshBidTimer();
        countdown?.Cancel();
        countdown = Every(1, CountDown);
    }

    public void RefreshBidTimer()
    {
        if (currentAuction is { } auction)
            auction.RemainingSeconds = countdownSeconds;
    }

    void CountDown()
    {
        if (currentAuction is not { } auction)
        {
            countdown?.Cancel();
            return;
        }

        auction.RemainingSeconds = Math.Max(0, auction.RemainingSeconds - 1);
        RefreshPanel();
        if (auction.RemainingSeconds > 0)
            return;
        countdown?.Cancel();
        if (IsAuthority)
            ResolveAuction();
        else
            BeginAwaitingAuctionResolved();
    }
}
