namespace Brelta.Client;

// Between the roll and the walk: the person taps the pawn, rolls again, or lets the moment pass.
public partial class Player
{
    bool awaitingPlayerPawnMoveStart;

    void OfferReroll()
    {
        AwaitPawnTap();
        RefreshPawnReadyToMoveState();
        thisPlayerUI.Live()?.ActiveRerollButton(true, Offline_OnFinishReroll);
    }

    void AwaitPawnTap() => awaitingPlayerPawnMoveStart = true;

    /// <summary>The person tapped the pawn.</summary>
    public void BeginPredictivePawnMove()
    {
        if (isOnline)
            BeginServerWalk();
        else
            Offline_OnFinishReroll();
    }

    /// <summary>The roll stands: the pawn walks it.</summary>
    public void OnFinishReroll() => BeginPredictivePawnMove();

    void Offline_OnFinishReroll()
    {
        // A time-out can come while the die still rolls; the end of the roll comes back here.
        if (dice.IsRolling)
            return;
        ClearPawnMoveReadyAfterLanding();
        // Open details of a tile would hide the walk.
        if (isPlayablePlayer)
            board.DismissTileDetailPanelsIfOpen();
        var steps = dice.LastValue;
        dice.LastValue = -1;
        if (steps >= 1)
        {
            Offline_Move(steps);
            TellTutorial(StepType.Move);
        }
        else if (!isMoving)
        {
            SetUnCompletedAction(null);
        }
    }

    /// <summary>The pawn sets off, or something else is decided now: takes back the offer to walk or to roll again.</summary>
    public void ClearPawnMoveReadyAfterLanding()
    {
        awaitingPlayerPawnMoveStart = false;
        thisPlayerUI.Live()?.ActiveRerollButton(false);
        RefreshPawnReadyToMoveState();
    }

    /// <summary>Shows where the pawn would go and that it can be tapped, or hides both.</summary>
    void RefreshPawnReadyToMoveState()
    {
        if (!isPlayablePlayer)
            return;
        var ready = awaitingPlayerPawnMoveStart && IsMyTurn && !board.HasTileDetailPanelsOpen && (!isOnline || IsPawnReadyForTap);
        if (ready)
            board.ShowDestinationForMove(pawn, dice.LastValue, config.playerColorType);
        else
            board.HideDestination();
        pawn.SetActivateBounce(ready);
    }

    /// <summary>A tile's details cover the board; <see cref="TryRestorePawnMoveHintsAfterTileInspection"/> brings the hints back.</summary>
    public void SuppressPawnMoveHintsForTileInspection()
    {
        if (!awaitingPlayerPawnMoveStart)
            return;
        board.HideDestination();
        pawn.SetActivateBounce(false);
    }

    public void TryRestorePawnMoveHintsAfterTileInspection() => RefreshPawnReadyToMoveState();

    /// <summary>Building, loans and trades may come between roll and walk, and must not lose the walk.</summary>
    public void RestorePawnMoveReadyAfterSideAction()
    {
        if (isOnline)
            RestoreServerWalkStart();
        RefreshPawnReadyToMoveState();
    }
}
