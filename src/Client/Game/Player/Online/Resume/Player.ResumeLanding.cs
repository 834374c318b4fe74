namespace Brelta.Client;

// Taking up a turn whose walk the server has made or begun: the pawn gets there first, then the open decision shows again.
public partial class Player
{
    /// <summary>The pawn repeats a walk whose landing is the server's.</summary>
    bool authoritativePawnAnimatingPhase;

    /// <summary>The pawn repeats a walk; the landing follows when it has arrived.</summary>
    bool autoModeExitResumeSuppressMoveLanding;

    bool IsReplayingWalk => authoritativePawnAnimatingPhase || autoModeExitResumeSuppressMoveLanding;

    void EndReplay() => authoritativePawnAnimatingPhase = autoModeExitResumeSuppressMoveLanding = false;

    void EndPawnAnimatingPhase() => authoritativePawnAnimatingPhase = false;

    void ApplyAutoModeExitResumePawnAnimating(AutoModeExitResume resume)
    {
        authoritativePawnAnimatingPhase = true;
        TakeTurnBackFromServer();
        ClearUtilityRentWaits();
        resume.PawnWalkInProgress |= resume.Amount > 0 && resume.ResolveWalkDestinationTileId() >= 0;
        ApplyAutoModeExitResumeWalkThenContinue(resume, NoTile, () =>
        {
            EndPawnAnimatingPhase();
            ClearAuthoritativeLandingPlan();
            ResumeTurnTimer();
        });
    }

    void ApplyAutoModeExitResumeLanding(AutoModeExitResume resume)
    {
        if (board.GetTileById(resume.ResolveWalkDestinationTileId()) is not { } tile)
        {
            ApplyAutoModeExitResumeHeuristic();
            return;
        }

        // The landing below shows the card; one that waited for it must not show it as well.
        ClearPendingChanceLanding();
        SetAuthoritativeLandingPlan(PlanOf(resume, pawnWalkStillExpected: false));
        ApplyAutoModeExitResumeWalkThenContinue(resume, tile.GetId(), () => ApplyAutoModeExitResumeLandingAtTile(resume, tile));
    }

    void ApplyAutoModeExitResumeLandingAtTile(AutoModeExitResume resume, Tile tile)
    {
        if (resume.IsTurnCompleteAction || resume.LandingPlan is { IsTurnCompleteAction: true })
        {
            LeaveRestOfTurnToServer();
            return;
        }

        if (resume.ChanceAwaitingAccept && string.IsNullOrEmpty(pinnedChancePreview?.Type))
            PinChancePreview(AuthoritativeChancePreview.OfCatalog(resume.ChanceCardId));
        if (resume.ShouldPayUtilityRentOnLanding() && resume.UtilityDiceKnown >= 1 && tile.GetTileType() == TileType.PublicService)
            tile.SetPendingUtilityDiceRoll(resume.UtilityDiceKnown);
        ReopenOwnPartOfTurn();
        TriggerInteractiveLandingAtTile(tile.GetId(), fromAutoModeExitResume: true);
        ResumeTurnTimer();
    }

    void ApplyAutoModeExitResumeUtilityRent(AutoModeExitResume resume)
    {
        var tile = board.GetTileById(resume.PublicServiceRentTileId >= 0 ? resume.PublicServiceRentTileId : resume.ResolveWalkDestinationTileId());
        if (tile is null || resume.ShouldPayUtilityRentOnLanding() || !tile.IsTileOwnedByOpponentOf(this) || !resume.ShouldTossUtilityDice())
        {
            ApplyAutoModeExitResumeLanding(resume);
            return;
        }

        ApplyAutoModeExitResumeWalkThenContinue(resume, tile.GetId(), () => ApplyAutoModeExitResumeUtilityRentAtTile(tile.GetId()));
    }

    void ApplyAutoModeExitResumeUtilityRentAtTile(int tileId)
    {
        ClearSkipLanding();
        ActivateDiceForPublicServiceRent(tileId, paysAtOnce: false);
        ResumeTurnTimer();
    }

    /// <summary>Repeats the walk when the server is still in it. Nothing can be tapped meanwhile.</summary>
    /// <param name="tileId">Where the pawn must stand afterwards; -1 for where the walk ends.</param>
    void ApplyAutoModeExitResumeWalkThenContinue(AutoModeExitResume resume, int tileId, Action onArrived)
    {
        PauseTurnTimer();
        SuppressDiceForInteractiveLandingResume();
        var destination = resume.ResolveWalkDestinationTileId();
        var steps = resume.Amount >= 1 ? resume.Amount : dice.LastValue;
        var replays = resume.IsWalkInProgress();
        autoModeExitResumeSuppressMoveLanding = replays || HasWalkAhead;
        if (replays && steps > 0 && !HasWalkAhead && !IsPawnOnTile(destination))
        {
            if (resume.ResolveWalkOriginTileId() is >= 0 and var origin)
                PutPawnOnServerTile(origin);
            QueueServerWalk(new(steps, destination), resume.RollSeq);
        }

        CommitPawnMove(resume.RollSeq);
        EnsurePawnAtServerTileBeforePhaseAction(tileId < 0 && replays ? destination : tileId, () =>
        {
            autoModeExitResumeSuppressMoveLanding = false;
            SetUnCompletedAction(null);
            onArrived();
        });
    }

    void SuppressDiceForInteractiveLandingResume()
    {
        PutDieAway();
        ConsumeTurnStartDicePrompt();
        SetUnCompletedAction(null);
    }

    /// <summary>Lets the pawn end its walk, and puts it on the tile when that led elsewhere. Nothing follows when the turn is over by then.</summary>
    void EnsurePawnAtServerTileBeforePhaseAction(int tileId, Action onReady)
    {
        if (HasWalkAhead)
        {
            Run(() => WaitForPawnAtServerTileThenContinue(tileId, onReady));
            return;
        }

        if (tileId >= 0 && !IsPawnOnTile(tileId))
            PutPawnOnServerTile(tileId);
        onReady();
    }

    async Task WaitForPawnAtServerTileThenContinue(int tileId, Action onReady)
    {
        await Until(() => !HasWalkAhead);
        if (IsOwnTurnToPlay)
            EnsurePawnAtServerTileBeforePhaseAction(tileId, onReady);
    }
}
