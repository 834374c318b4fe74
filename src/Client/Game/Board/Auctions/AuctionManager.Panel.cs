/*
 * Turns the running auction into what the auction panel shows and lets the person press.
 * StartOrRefreshPanel opens the panel or refreshes an open one, and RefreshPanel runs when bids,
 * withdrawals or the remaining time change. Both build a complete new AuctionPanelData, let
 * WithButtons settle the buttons, and pass CanBid on to CallPerson, so the person is called on the
 * same condition that enables bidding.
 */
namespace Brelta.Client;

public sealed partial class AuctionManager
{
    /// <summary>
    /// Looks only among panels already cached, so asking never loads one; a closed panel counts as
    /// none.
    /// </summary>
    static AuctionPanel? OpenPanel => GameUICache.TryGet<AuctionPanel>(out var panel) && panel.IsOpen ? panel : null;

    void StartOrRefreshPanel()
    {
        if (currentAuction is not { } auction || GameUICache.GetOrLoadSync<AuctionPanel>() is not { } panel)
            return;
        if (panel.IsOpen)
        {
            RefreshPanel();
            return;
        }

        board?.DismissTileDetailPanelsIfOpen();
        var data = BuildPanelData(auction);
        panel.ShowPanel(data, HandleLocalBidRequested, HandleLocalGiveUpRequested);
        PauseTurnTimers(auction.Initiator);
        CallPerson(auction, data.CanBid);
    }

    void RefreshPanel()
    {
        if (currentAuction is not { } auction)
            return;
        var data = BuildPanelData(auction);
        OpenPanel?.UpdateView(data);
        CallPerson(auction, data.CanBid);
    }

    static void ClosePanel() => OpenPanel?.CloseAuction();

    AuctionPanelData BuildPanelData(AuctionState auction)
    {
        // HighestBid uses CurrentBid only while the seat it belongs to is known and still in;
        // otherwise it takes the bid of AuctionRules.Leader, or 0 when there is none.
        var data = new AuctionPanelData
        {
            Tile = auction.Tile,
            TileName = auction.Tile.GetName(),
            TileSprite = auction.Tile.GetSprite(),
            TileColor = auction.Tile.GetTileColor(),
            TilePrice = auction.Tile.GetPrice(),
            RemainingSeconds = auction.RemainingSeconds,
            HighestBid = auction.Participants.GetValueOrDefault(auction.HighBidderPlayerIndex) is { GaveUp: false } && auction.CurrentBid >= 0
                ? auction.CurrentBid
                : AuctionRules.Leader(auction.Participants.Values)?.Bid ?? 0,
            HighBidderPlayerIndex = auction.HighBidderPlayerIndex,
            Participants = [.. auction.Ranked.Select(Describe)],
        };
        var own = auction.ParticipantOf(LocalPlayer);
        return WithButtons(data with { OwnMoney = own is null ? null : GameManager.GetTeamWalletAmountForPlayer(own.Player) }, auction, own);
    }

    static AuctionParticipantViewData Describe(AuctionParticipant participant) => new(
        participant.Player.config.playerInfo.playerName ?? "",
        participant.Player.id,
        participant.Bid,
        participant.GaveUp,
        participant.Player.isThisPlayer,
        participant.Player.config.playerColorType);

    /// <summary>What the person at this device may do. A refused button can still be pressed and then tells the reason.</summary>
    AuctionPanelData WithButtons(AuctionPanelData data, AuctionState auction, AuctionParticipant? own)
    {
        // The order decides which reason is told: a finished auction comes before a missing seat,
        // and that before bankruptcy or withdrawal.
        if (awaitingAuctionResolved)
            return Neither("auction.auction_over", "auction.auction_over", hasGivenUp: false);
        if (own is null)
            return Neither("auction.can_t_place_bid", "auction.can_t_withdraw", hasGivenUp: true);
        if (own.GaveUp)
        {
            return own.Player.isBroke
                ? Neither("auction.went_bankrupt", "auction.went_bankrupt", hasGivenUp: true)
                : Neither("auction.withdrew_from_auction", "auction.ve_already_withdrawn", hasGivenUp: true);
        }

        // Set before the checks below, which read NextBid.Value; a seat still in gets it even when
        // it can't bid.
        data = data with { CanGiveUp = true, NextBid = auction.NextTotal(bidStep) };
        // Stricter than TryRaiseBid, which lets a leader raise over itself: a lead of the own side
        // already switches bidding off.
        if (auction.IsLedBySideOf(own))
            return data with { BidDisabledReason = LocalizationManager.Get("auction.already_lead") };
        return own.Player.CanSpendMoney(data.NextBid.Value)
            ? data with { CanBid = true }
            : data with { BidDisabledReason = LocalizationManager.Get("common.don_t_have_enough_money") };

        // CanBid and CanGiveUp keep their default of false and NextBid stays null, since
        // BuildPanelData sets none of them.
        AuctionPanelData Neither(string bid, string giveUp, bool hasGivenUp) => data with
        {
            BidDisabledReason = LocalizationManager.Get(bid),
            GiveUpDisabledReason = LocalizationManager.Get(giveUp),
            LocalHasGivenUp = hasGivenUp,
        };
    }
}
