namespace Brelta.Client;

// What the person at this device does in an auction, and how they are called to it.
public sealed partial class AuctionManager
{
    /// <summary>They have been called, and something still hides the auction from them.</summary>
    public bool IsMissedByPerson =>
        currentAuction is { IsPersonCalled: true } && OpenPanel is { } panel && GameUICache.PopupOver(panel) is { } front && front != panel;

    /// <summary>Calls them as soon as they can bid, and anew when they have led and are outbid. What their partner bids meanwhile is no news.</summary>
    void CallPerson(AuctionState auction, bool canBid)
    {
        if (awaitingAuctionResolved || auction.HighBidderPlayerIndex == LocalPlayer?.id)
            auction.IsPersonCalled = false;
        if (auction.IsPersonCalled || !canBid || LocalPlayer is not { isAutoPlayActive: false, isServerAutoModeActive: false })
            return;
        auction.IsPersonCalled = true;
        if (TurnCall.Show(this) || !Host.HasFocus)
            TurnCall.Ring();
    }

    /// <summary>Called by the bid button.</summary>
    public void HandleLocalBidRequested()
    {
        if (LocalPlayer is not { } player || awaitingAuctionResolved || !TryRaiseBid(player, serverMessage: false, out var delta))
            return;
        if (IsAuthority || currentAuction is not { } auction || auction.ParticipantOf(player) is not { } participant)
            return;
        var total = auction.NextTotal(bidStep);
        if (!player.SendAuctionBid(CurrentTileId, delta, total))
            return;
        // Shown at once; only a refusal lowers it again.
        participant.BidBeforeAnswer ??= participant.Bid;
        SetBid(participant, total);
        ShowRaise(auction);
    }

    /// <summary>The server has refused the own raise: others had raised too far meanwhile, or the money was gone.</summary>
    public void TakeBackOwnBid()
    {
        if (currentAuction is not { } auction || auction.ParticipantOf(LocalPlayer) is not { BidBeforeAnswer: { } before } own)
            return;
        own.Bid = before;
        own.BidBeforeAnswer = null;
        auction.SyncCurrentBidFromParticipants();
        RefreshPanel();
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
}
