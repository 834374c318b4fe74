/*
 * Starts auctions, at once on the device that decides them, or online by a request to the server.
 * While a request is open, its tile and player are remembered, the clock is paused, the landing
 * buttons are off and a timeout runs; TakeBackStart undoes this if no auction comes of it.
 * TryStartAuction checks a local or server start, and Begin then builds the state, panel,
 * countdown and bot schedules.
 */
namespace Brelta.Client;

public sealed partial class AuctionManager
{
    const float AuctionStartServerTimeoutSeconds = 8;

    Timer? startTimeout;

    /// <summary>The tile whose auction the server was asked to start, -1 for none.</summary>
    public int awaitingServerAuctionStartTileId = -1;
    /// <summary>
    /// Kept so that the seat's clock can run again if the start fails; until then
    /// ShouldFreezeTurnTimerFor reads it.
    /// </summary>
    Player? awaitingServerAuctionTurnTimerPlayer;

    public bool IsAwaitingServerAuctionStart => awaitingServerAuctionStartTileId >= 0;

    /// <summary>What the auction button does: it starts the auction here, or asks the server to.</summary>
    public bool TryRequestServerAuctionStart(Player? player, Tile? tile)
    {
        if (player is null || tile is null || board is null)
            return false;
        if (IsAuthority)
            return TryStartAuction(player, tile, serverMessage: false);

        if (IsAwaitingServerAuctionStart || HasActiveAuction)
            return Refuse("auction.auction_starting", player);
        if (!IsAuctionEligibleTile(tile))
            return Refuse("auction.this_property_isn_t_auction", player);
        // One step is the opening bid that Begin enters for the initiator.
        if (!player.CanSpendMoney(bidStep))
            return Refuse("common.don_t_have_enough_money", player);

        awaitingServerAuctionStartTileId = tile.GetId();
        awaitingServerAuctionTurnTimerPlayer = player;
        PauseTurnTimers(player);
        SetLandingButtons(false);
        player.SendAuctionStart(tile.GetId());
        startTimeout = After(AuctionStartServerTimeoutSeconds, GiveUpWaitingForStart);
        return true;
    }

    void GiveUpWaitingForStart()
    {
        // Read first, because TakeBackStart clears the field.
        var player = awaitingServerAuctionTurnTimerPlayer;
        TakeBackStart();
        // With the turn the question has gone, too.
        if (player is { IsMyTurn: true })
            Refuse("auction.server_didn_t_confirm_auction", player);
    }

    /// <summary>The auction that was asked for doesn't come about, and the seat can choose again.</summary>
    public void TakeBackStart()
    {
        if (!IsAwaitingServerAuctionStart)
            return;
        var player = awaitingServerAuctionTurnTimerPlayer;
        ClearAwaitingStart();
        // If an auction runs after all, the clock stays paused for it.
        if (!HasActiveAuction)
            player?.ResumeTurnTimer();
    }

    /// <summary>
    /// Also runs when nothing was asked for, as after a reconnect; it then just makes the landing
    /// buttons usable.
    /// </summary>
    void ClearAwaitingStart()
    {
        awaitingServerAuctionStartTileId = -1;
        awaitingServerAuctionTurnTimerPlayer = null;
        startTimeout?.Cancel();
        SetLandingButtons(true);
    }

    static void SetLandingButtons(bool enabled)
    {
        if (GameUICache.TryGet<TileLandUnBoughtPanel>(out var panel))
            panel.SetLandingButtonsInteractable(enabled);
    }

    public bool TryStartAuction(Player? player, Tile? tile, bool serverMessage)
    {
        if (owner?.IsOnlineOrFakeOnline != true || player is null || tile is null || board is null)
            return false;
        // A server start counts as decided: it displaces an auction still running here, its tile
        // is registered so that the IsAuctionTile check passes, and the initiator's money isn't
        // tested.
        if (serverMessage)
            MakeRoomForServerAuction(tile);
        else if (HasActiveAuction)
            return Refuse("auction.another_auction_already_progress", player);
        if (!IsAuctionTile(tile.GetId()))
            return Refuse("auction.this_property_isn_t_auction", player);
        if (!IsFree(tile))
            return Refuse("auction.this_property_has_already_been", player, serverMessage);
        if (!serverMessage && !player.CanSpendMoney(bidStep))
            return Refuse("common.don_t_have_enough_money", player);

        Begin(player, tile);
        return true;
    }

    /// <summary>
    /// When the start names the tile already under auction, nothing is closed; Begin replaces the
    /// state, and an open panel is just refreshed.
    /// </summary>
    void MakeRoomForServerAuction(Tile tile)
    {
        ClearAwaitingStart();
        // Whoever comes back is told of the running one again.
        if (currentAuction is { } stale && stale.Tile != tile)
        {
            Log.Warning(nameof(AuctionManager), $"Stale local auction (tile {stale.Tile.GetId()}) detected while server started auction for tile {tile.GetId()} — force-clearing stale state.");
            ForceCloseCurrentAuctionLocalOnly();
        }

        if (auctionTileIds.Add(tile.GetId()))
            Log.Warning(nameof(AuctionManager), $"Server started auction for tile {tile.GetId()} which wasn't in the local auction-candidate pool — trusting server and adding it.");
    }

    void Begin(Player initiator, Tile tile)
    {
        GameUICache.CloseIfOpen<TileLandUnBoughtPanel>();
        raiseOrderToken = 0;
        // A wait left over from the last auction would keep the buttons off.
        StopAwaitingResult();
        var auction = currentAuction = new AuctionState(tile, initiator) { RemainingSeconds = countdownSeconds };
        // Broke seats enter as withdrawn, so they are listed but can't raise.
        foreach (var seat in playerList)
            auction.Participants[seat.id] = new AuctionParticipant(seat) { GaveUp = seat.isBroke };
        // A commitment, not a payment: only the winner pays.
        if (auction.ParticipantOf(initiator) is { } opening)
            SetBid(opening, bidStep);
        auction.SyncCurrentBidFromParticipants();
        PauseTurnTimers(initiator);
        StartOrRefreshPanel();
        RestartCountdown();
        // Comes after currentAuction and the seats are set, because it schedules the bots from
        // them; it also forgets pending actions of an earlier auction.
        ResetBotSchedules();
    }
}
