/*
 * Ends an auction, whether this device or the server decides it. With authority, ResolveAuction
 * picks the winner, applies the result and sends it; online, BeginAwaitingAuctionResolved stops
 * the bidding at zero and waits for a server result or the timeout. ApplyAuctionResult sells the
 * tile and, once the panel has closed, leads to EndAuction, which clears currentAuction and passes
 * the turn on if asked to. While awaitingAuctionResolved is set, the buttons and bots do nothing.
 */
namespace Brelta.Client;

public sealed partial class AuctionManager
{
    const float AuctionResolvedServerTimeoutSeconds = 10;

    Timer? resultTimeout;

    /// <summary>No more bids: the result is awaited, or being shown.</summary>
    bool awaitingAuctionResolved;

    public bool IsAwaitingAuctionResolved => awaitingAuctionResolved;

    void StopAwaitingResult()
    {
        awaitingAuctionResolved = false;
        resultTimeout?.Cancel();
    }

    void BeginAwaitingAuctionResolved()
    {
        if (awaitingAuctionResolved || currentAuction is not { } auction)
            return;
        // Set before the refresh, because WithButtons and CallPerson read it: both buttons go off
        // and nobody is called any more.
        awaitingAuctionResolved = true;
        auction.Initiator.SuppressDicePromptForAuctionEnd();
        owner?.currentPlayer?.SuppressDicePromptForAuctionEnd();
        RefreshPanel();
        resultTimeout = After(AuctionResolvedServerTimeoutSeconds, ForceCloseCurrentAuctionLocalOnly);
    }

    void ResolveAuction()
    {
        // The flag keeps a second call, such as one from HandleAdminStatusChanged while the sold
        // stamp plays, from selling the tile twice.
        if (!IsAuthority || currentAuction is not { } auction || awaitingAuctionResolved)
            return;
        var (winner, bid) = auction.EvaluateWinner();
        if (winner is null)
        {
            AbortAuctionWithoutWinner();
            return;
        }

        ApplyAuctionResult(auction.Tile.GetId(), winner.Player, bid, serverMessage: false);
        // Uses the local auction, since without an open panel ApplyAuctionResult has already ended
        // it and cleared currentAuction.
        LocalPlayer?.SendAuctionResolved(auction.Tile.GetId(), winner.Player, bid, auction.Ranked.Select(AsResult));
    }

    static AuctionResolvedParticipant AsResult(AuctionParticipant participant) =>
        new(participant.Player.GetThisPlayerUserId, Math.Max(0, participant.Bid), participant.GaveUp);

    /// <summary>The winner pays its bid and gets the tile; then the turn of the seat that started the auction ends.</summary>
    public void ApplyAuctionResult(int tileId, Player? winner, int winningBid, bool serverMessage, IReadOnlyList<AuctionResolvedParticipant>? rankedParticipants = null)
    {
        if (winner is null || board?.GetTileById(tileId) is not { } tile || currentAuction is not { } auction)
            return;
        if (serverMessage)
            AdoptServerResult(auction, winner, winningBid, rankedParticipants);

        countdown?.Cancel();
        // ApplyAuctionBidFromServer takes a pending timeout as a sign that the result is still
        // open. Cancelled here, it lets no late bid restart the countdown while the result is
        // shown.
        resultTimeout?.Cancel();
        if (winningBid > 0)
            AudioManager.Play("MoneySpend");
        winner.PresentAuctionPurchaseEconomy(tile, winningBid, serverMessage);
        tile.BuyTile(winner, animateVisual: true);
        HandleTileBought(tile);
        auction.Initiator.SuppressDicePromptForAuctionEnd();
        awaitingAuctionResolved = true;
        RefreshPanel();
        if (OpenPanel is { } panel)
            panel.PlaySoldStampThenClose(-1, () => FinishAuctionTurnAfterPanelClose(auction, advanceTurn: !serverMessage));
        else
            FinishAuctionTurnAfterPanelClose(auction, advanceTurn: !serverMessage);
    }

    /// <summary>
    /// Leaves everything as it is when the server agrees with this table. Otherwise a ranking
    /// rewrites the seats it names; without one, just the winner and the winning bid are corrected.
    /// </summary>
    void AdoptServerResult(AuctionState auction, Player winner, int winningBid, IReadOnlyList<AuctionResolvedParticipant>? ranking)
    {
        if (ranking is { Count: > 0 })
        {
            if (auction.Ranked.Select(AsResult).SequenceEqual(ranking))
                return;
            ApplyServerRankingToAuctionState(auction, winner, winningBid, ranking);
        }
        else
        {
            var (local, bid) = auction.EvaluateWinner();
            if (local?.Player == winner && bid == winningBid)
                return;
            auction.HighBidderPlayerIndex = winner.id;
            auction.CurrentBid = Math.Max(0, winningBid);
            if (auction.ParticipantOf(winner) is { } participant)
                participant.Bid = auction.CurrentBid;
        }

        RefreshPanel();
    }

    void ApplyServerRankingToAuctionState(AuctionState auction, Player winner, int winningBid, IReadOnlyList<AuctionResolvedParticipant> ranking)
    {
        // A starting value, kept if the ranking names no known seat that is still in; the first
        // such seat found below replaces it.
        auction.HighBidderPlayerIndex = winner.id;
        auction.CurrentBid = Math.Max(0, winningBid);
        var hasLeader = false;
        for (var place = 0; place < ranking.Count; place++)
        {
            var result = ranking[place];
            if (string.IsNullOrEmpty(result.UserId) || owner?.FindPlayerByUserId(result.UserId) is not { } player)
                continue;
            if (auction.ParticipantOf(player) is not { } participant)
                auction.Participants[player.id] = participant = new AuctionParticipant(player);
            participant.Bid = Math.Max(0, result.Bid);
            participant.GaveUp = result.GaveUp;
            // Earlier places get higher numbers, so equal bids keep the server's order: of three
            // entries, places 0, 1 and 2 get 3, 2 and 1.
            participant.LastRaiseOrder = ranking.Count - place;
            if (hasLeader || participant.GaveUp)
                continue;
            hasLeader = true;
            auction.HighBidderPlayerIndex = player.id;
            auction.CurrentBid = participant.Bid;
        }
    }

    /// <summary>Online, the server gives the next turn.</summary>
    void FinishAuctionTurnAfterPanelClose(AuctionState auction, bool advanceTurn)
    {
        // The panel may report back after this auction was closed and another begun; the
        // comparison keeps the late callback from ending the new one.
        if (currentAuction == auction)
            EndAuction(advanceTurn);
    }

    void AbortAuctionWithoutWinner()
    {
        ClosePanel();
        EndAuction(advanceTurn: true);
    }

    /// <summary>The server never answered, or started another auction: frees the players and gives the tile to nobody.</summary>
    void ForceCloseCurrentAuctionLocalOnly()
    {
        ClosePanel();
        EndAuction(advanceTurn: false);
    }

    void EndAuction(bool advanceTurn)
    {
        if (currentAuction is not { } auction)
            return;
        StopAwaitingResult();
        countdown?.Cancel();
        // Cleared before the turn moves on: until then ShouldFreezeTurnTimerFor holds the
        // initiator's clock, and TryReArmCurrentPlayerModeAAfterAuction does nothing while an
        // auction is active.
        currentAuction = null;
        botsWithPendingAction.Clear();
        auction.Initiator.OnEndTurn();
        if (advanceTurn)
            owner?.EndTurn();
        TryReArmCurrentPlayerModeAAfterAuction(auction.Initiator);
    }

    /// <summary>
    /// BeginAwaitingAuctionResolved may have suppressed the dice prompt of a current player who
    /// didn't start the auction. Nothing is re-armed if the turn change has already begun a new
    /// auction.
    /// </summary>
    void TryReArmCurrentPlayerModeAAfterAuction(Player auctionInitiator)
    {
        if (!HasActiveAuction && owner?.currentPlayer is { } current && current != auctionInitiator)
            current.TryReArmModeADicePromptAfterAuction();
    }

    /// <summary>
    /// Goes on with the auction once the board has the server's state again. Every auction ends with an owner, so it still
    /// runs if its tile is free.
    /// </summary>
    public void GoOnAfterReconnect()
    {
        ClearAwaitingStart();
        if (currentAuction is not { } auction)
            return;
        if (!IsFree(auction.Tile))
        {
            ForceCloseCurrentAuctionLocalOnly();
            return;
        }

        // Bidding opens again with the full countdown, which is set before the panel is built so
        // that it shows the new time.
        StopAwaitingResult();
        RestartCountdown();
        StartOrRefreshPanel();
    }

    /// <summary>Called when the connection was lost in a match. An auction that this device decides goes on.</summary>
    public void HandleAdminStatusChanged()
    {
        if (!IsAuthority || currentAuction is not { } auction)
            return;
        // With time left, the countdown is left as it is and the bots still in are scheduled anew.
        if (auction.RemainingSeconds <= 0)
            ResolveAuction();
        else
            ResetBotSchedules();
    }
}
