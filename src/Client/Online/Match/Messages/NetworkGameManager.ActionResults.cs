namespace Brelta.Client;

// The server's answer to what a seat asked for: it settles what was shown ahead of it (optimistic update), and brings what followed.
public sealed partial class NetworkGameManager
{
    /// <summary>The last answer that came while the table was still being laid.</summary>
    ActionResult? pendingActionResult;

    void HandleActionResult(ActionResult result)
    {
        if (result.State.Count == 0)
            return;
        if (result.IsAccepted)
            TryApplyEmbeddedMinigameFeedback(result);
        else
            ReportRefusal(result);
        SettleWhatWaitedFor(result);

        if (CanApplyStartTurnNow)
            ApplyActionResult(result);
        else
            pendingActionResult = result;

        // What now stands on the board, and is left in the purse, decides whether the panel stays.
        if (Player.IsDevelopmentGameplayOpcode(result.OpCode) && IsActionResultForLocalPlayer(result) && GameUICache.TryGet<TileColorSetPanel>(out var building))
            building.OnServerDevelopmentResult(result.IsAccepted);
    }

    public void ApplyPendingActionResultIfAny()
    {
        if (pendingActionResult is not { } result || IsReconnectGameplayBlocked || !CanApplyStartTurnNow)
            return;
        pendingActionResult = null;
        ApplyActionResult(result);
    }

    void DropPendingActionResult() => pendingActionResult = null;

    void ReportRefusal(ActionResult result)
    {
        var text = MatchServerErrorText.ForActionResultUi(result.State,
            fallback: result.OpCode == OpCodes.AuctionGiveUp ? LocalizationManager.Get("auction.can_t_withdraw_from_auction") : null);
        Log.Warning("ActionResult", $"tier-B rejected: {text}");
        if (!result.IsBuyAlreadyOwned && ShouldShowActionResultErrorToLocalPlayer(result))
            MatchServerErrorText.Type(text);
    }

    /// <summary>Only for what the person did themselves, not for what was played in their place.</summary>
    bool ShouldShowActionResultErrorToLocalPlayer(ActionResult result) =>
        !MatchServerErrorText.IsSuppressedToastKey(result.Refusal) && PlayerNamedIn(result.State) is { isThisPlayer: true } seat
        && (Player.IsSideActionGameplayOpcode(result.OpCode)
            || seat is { IsMyTurn: true, SkipInteractiveLandingFromTurnTimeout: false, isServerAutoModeActive: false, serverTurnCompleteActionActive: false });

    bool IsActionResultForLocalPlayer(ActionResult result) => PlayerNamedIn(result.State) is { isThisPlayer: true };

    void SettleWhatWaitedFor(ActionResult result)
    {
        var isOwn = IsActionResultForLocalPlayer(result);
        switch (result.OpCode)
        {
            case OpCodes.BuyTile when result.IsAccepted || result.IsBuyAlreadyOwned:
                LocalSeat?.ConfirmPredictedBuyFromServer(result.BuyTileId);
                break;
            case OpCodes.BuyTile:
                LocalSeat?.RollbackPendingPredictedBuyIfAny();
                break;
            case OpCodes.PutTileInLoan or OpCodes.PayLoan when isOwn && GameUICache.TryGet<TileLoanPanel>(out var loans) && loans.IsLoanRequestPending:
                loans.CompleteLoanRequestAndClose();
                break;
            case OpCodes.AuctionStarted when isOwn && !result.IsAccepted:
                Manager?.auctionManager?.TakeBackStart();
                break;
            case OpCodes.AuctionBid when isOwn && !result.IsAccepted:
                Manager?.auctionManager?.TakeBackOwnBid();
                break;
            // One that came too late was no lead.
            case OpCodes.AuctionGiveUp when isOwn && !result.IsAccepted && !MatchServerErrorText.IsSuppressedToastKey(result.Refusal):
                Manager?.auctionManager?.TakeBackOwnGiveUp();
                break;
        }
    }

    /// <summary>Applies an answer, be it a yes or a no: the server's state travels with both.</summary>
    void ApplyActionResult(ActionResult result)
    {
        MarkChanceMoveAwaitingFromActionResult(result);
        if (result.IsAccepted && result.IsSideAction(isWalkWaiting: LocalSeat is { HasMidTurnPawnWalkLatchActive: true }))
        {
            TryApplyAuthoritativeWalletSlice(result.State);
            TryApplyAuthoritativeTileDevelopmentSlice(result.State, result.OpCode);
            RestoreOwnWalk();
            return;
        }

        TryApplyLandingPlanFromActionResult(result);
        var toss = result.IsAccepted ? result.ReadDiceToss() : null;
        if (result.IsAccepted)
            CompleteSceneRejoinResumeBootstrap();
        if (toss is not null && !result.IsChanceMove && ServerOrchestratesTurns && StillWaitsForRoll(PlayerNamedIn(result.State)))
            ApplyAuthoritativeTossToLocalSeat(toss);

        ApplyMatchStateCore(result.State);
        if (result.State.HasSeatEntries)
            Manager?.ReconcileTeamWalletConfigsAfterAuthoritativeSlice();
        if (toss is null || result.State.HasSeatEntries)
            RestoreOwnWalk();
    }

    void MarkChanceMoveAwaitingFromActionResult(ActionResult result)
    {
        if (result is { IsAccepted: true, IsChanceMove: true })
            PlayerNamedIn(result.State)?.MarkAwaitingChanceMoveWalk();
    }

    static bool StillWaitsForRoll(Player? seat) =>
        seat is not ({ IsAwaitingChanceMoveWalk: true } or { pawnMoveCommittedThisRoll: true, IsAwaitingUtilityRentToss: false });

    void TryApplyLandingPlanFromActionResult(ActionResult result)
    {
        var plan = AuthoritativeLandingPlan.Resolve(result.State, result.RawJson);
        if (plan is not null && result.IsChanceMove)
            StripLandingFromPlanForChanceWalk(plan);
        if (result.IsTurnCompleteAction)
            PlayerNamedIn(result.State)?.ApplyServerTurnCompleteActionFlag(true, true);
        // The late answer to a roll that was replaced would lead the pawn to the wrong tile.
        if (plan is not null && ResolveLandingPlanPlayer(plan, result.State) is { } seat && !seat.IsOlderRoll(result.State.Int("rollSeq", "roll_seq") ?? -1))
            seat.SetAuthoritativeLandingPlan(plan);
    }

    /// <summary>Takes the end of the walk out of the plan: where a card leads is told when the pawn has walked there.</summary>
    static void StripLandingFromPlanForChanceWalk(AuthoritativeLandingPlan plan) => (plan.LandingTileId, plan.AwaitPawnMove) = (-1, true);

    /// <summary>Whose move it is: the seat that is named, else the one that stands where it ends, else the one on turn.</summary>
    Player? ResolveLandingPlanPlayer(AuthoritativeLandingPlan? plan, IReadOnlyDictionary<string, string> state)
    {
        if (plan is not null && state.Present("awaitPawnMove", "await_pawn_move") is { } waits)
            plan.AwaitPawnMove = FlatMessage.IsTrue(waits) && !plan.IsTurnCompleteAction;
        return PlayerNamedIn(state) ?? StandingOnLandingTile() ?? Manager?.currentPlayer;

        Player? StandingOnLandingTile() => plan is { HasLandingTile: true }
            && ParsedPlayerData.TryParsePlayerEntriesFromState(state, gamePlayerInfos).Find(entry => entry.Seat.PawnTileId == plan.LandingTileId) is { } found
                ? Manager?.playerList.ElementAtOrDefault(found.playerIndex)
                : null;
    }

    /// <summary>Shows the own roll. Those of the others come as news for everybody.</summary>
    void ApplyAuthoritativeTossToLocalSeat(AuthoritativeTossFromServer toss)
    {
        if (toss.HasToss && (Manager?.FindPlayerByUserId(toss.UserId) ?? PlayerAtGlobalSeat(toss.GlobalPlayerIndex)) is { isThisPlayer: true } seat)
            seat.ApplyAuthoritativeTossFromServer(toss);
    }

    /// <summary>Gives the own pawn back its marker and its steps, which anything between its roll and its walk may have cost it.</summary>
    static void RestoreOwnWalk()
    {
        if (LocalSeat is { pawnMoveCommittedThisRoll: false } seat)
            seat.RestorePawnMoveReadyAfterSideAction();
    }
}
