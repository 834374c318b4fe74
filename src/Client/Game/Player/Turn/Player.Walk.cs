namespace Brelta.Client;

// The pawn's way over the board and its arrival.
public partial class Player
{
    /// <summary>Paid by the bank for passing the first tile or landing on it.</summary>
    public int goReward = MatchSettings.Shipped.GoReward;

    /// <summary>The pawn is on its way. It says so itself, and still does while the tile settles the landing.</summary>
    public bool isMoving { get; private set; }

    /// <summary>The pawn has arrived in this turn. A match that is left before the turn ends goes on with the same landing.</summary>
    public bool hasArrived { get; private set; }

    int stepsToWalkNext;

    void Offline_Move(int steps)
    {
        if (isMoving)
        {
            // A chance card sends the pawn on while it is still arriving.
            stepsToWalkNext = steps;
            return;
        }

        board.MovePawn(pawn, steps);
    }

    public void OnWalkStarted() => isMoving = true;

    /// <summary>The pawn has arrived and its landing is settled or asked for.</summary>
    public void OnWalkEnded()
    {
        isMoving = false;
        if (isOnline)
            OnServerWalkEnded();
        if (stepsToWalkNext < 1)
            return;
        var steps = stepsToWalkNext;
        stepsToWalkNext = 0;
        board.MovePawn(pawn, steps);
    }

    /// <summary>The pawn stays where it is, and lands nowhere.</summary>
    void CancelWalk()
    {
        if (isMoving)
            pawn.StopWalking();
        isMoving = false;
        CancelWalkToJail();
    }

    public void OnLandOnTile(Tile tile)
    {
        if (isOnline)
            LandInServerMatch(tile);
        else
            Offline_OnLandOnTile(tile);
    }

    void Offline_OnLandOnTile(Tile tile)
    {
        // After a time-out the turn is somebody else's.
        hasArrived = IsMyTurn;
        MarkTourismVisit(tile);
        ShowStationMission(tile);
        Offline_SettleLanding(tile);
    }

    void ForgetArrival() => hasArrived = false;

    /// <summary>The match was left after the landing.</summary>
    public void RestoreArrival() => hasArrived = true;

    void Offline_SettleLanding(Tile tile)
    {
        NameRentOnArrival(tile);
        tile.LandOnTile(this, skipInteractiveLandingFromTurnTimeout);
    }

    /// <summary>Only the first landing of a match on a tile counts for the tourism event.</summary>
    void MarkTourismVisit(Tile tile)
    {
        if (tile.iranTourismTileEnteredThisGame || !IranTourismMatchUiGate.ShouldShowIranTourismInMatchUi)
            return;
        tile.SetIranTourismTileEnteredThisGame(true);
        board.RefreshIranTourismTileHintsIfShowing(tile.GetId());
    }

    void ShowStationMission(Tile tile)
    {
        if (isThisPlayer && tile.GetTileType() == TileType.TrainStation)
            ServiceLocator.Get<AllData>().TryPresentMetroLandChallengeHudOnLanding(tile.GetId());
    }

    /// <summary>The pawn steps on the first tile, to stay or to go on.</summary>
    public void OnLandOnGo()
    {
        if (isOnline)
        {
            TryConsumePassGoRewardOnStep();
            if (isThisPlayer)
                ServiceLocator.Get<AllData>().TryFlushDeferredChallengeQuestHudForPassGo();
            return;
        }

        PresentPassGoRewardEconomy(goReward, mutateWallet: true);
    }

    void PresentPassGoRewardEconomy(int amount, bool mutateWallet, string? dedupeKey = null)
    {
        if (isInJail)
            return;
        EconomyReceive(amount, logType.GoReward, new() { DedupeKey = dedupeKey, MutateWallet = mutateWallet });
        TellTutorial(StepType.OnLandOnGo);
    }
}
