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

    /// <summary>Called by the bid button.</summary>
    public void HandleLocalBidRequested()
    {
        if (LocalPlayer is not { } player || awaitingAuctionResolved || !TryRaiseBid(player, serverMessage: false, out var delta))
            return;
        if (IsAuthority || currentAuction is not { } auction || auction.ParticipantOf(player) is not { } participant)
            return;
        // Shown at once; the server's answer never lowers it again.
        SetBid(participant, auction.NextTotal(bidStep));
        ShowRaise(auction);
        player.SendAuctionBid(CurrentTileId, delta);
    }

    /// <summary>A bid as the server reports it; values it leaves out are -1.</summary>
    public void ApplyAuctionBidFromServer(Player? player, int bidDelta, int playerTotal = -1, int currentBid = -1, int highBidderLocalIndex = -1)
    {
        if (currentAuction is not { } auction || bidDelta < 1 || auction.ParticipantOf(player) is not { } participant)
            return;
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

    /// <summary>Called by the give-up button.</summary>
    public void HandleLocalGiveUpRequested()
    {
        var player = LocalPlayer;
        if (currentAuction is not { } auction)
            Refuse("auction.auction_over", player);
        else if (awaitingAuctionResolved || player is null)
            return;
        else if (auction.ParticipantOf(player) is { GaveUp: true })
            Refuse("auction.ve_already_withdrawn", player);
        else if (isOnline && !player.CanSendAuctionGiveUp)
            Refuse("auction.can_t_withdraw_right_now", player);
        else if ((isOnline && auction.HighBidderPlayerIndex == player.id) || !TryGiveUp(player))
            Refuse("auction.can_t_withdraw_from_auction", player);
        else if (isOnline)
            player.SendAuctionGiveUp(auction.Tile.GetId());
    }

    /// <summary>The server has refused the own withdrawal: it knew of a lead that this table had yet to hear of.</summary>
    public void TakeBackOwnGiveUp()
    {
        if (currentAuction is not { } auction || auction.ParticipantOf(LocalPlayer) is not { GaveUp: true, Player.isBroke: false } own)
            return;
        own.GaveUp = false;
        auction.SyncCurrentBidFromParticipants();
        RefreshPanel();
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
