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

    /// <summary>Starts the walk, since the player tapped the pawn.</summary>
    public void BeginPredictivePawnMove()
    {
        if (isOnline)
            BeginServerWalk();
        else
            Offline_OnFinishReroll();
    }

    /// <summary>Starts the walk, since nobody rolls again.</summary>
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

    /// <summary>Takes back the offer to walk or to roll again, since the pawn sets off or something else is to be decided.</summary>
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

    /// <summary>Hides where the pawn would go, until <see cref="TryRestorePawnMoveHintsAfterTileInspection"/>: a tile's details are open.</summary>
    public void SuppressPawnMoveHintsForTileInspection()
    {
        if (!awaitingPlayerPawnMoveStart)
            return;
        board.HideDestination();
        pawn.SetActivateBounce(false);
    }

    public void TryRestorePawnMoveHintsAfterTileInspection() => RefreshPawnReadyToMoveState();

    /// <summary>Offers the walk again after building, a loan or a trade that came between roll and walk.</summary>
    public void RestorePawnMoveReadyAfterSideAction()
    {
        if (isOnline)
            RestoreServerWalkStart();
        RefreshPawnReadyToMoveState();
    }
}
