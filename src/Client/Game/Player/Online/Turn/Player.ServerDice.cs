namespace Brelta.Client;

// The die of a match that the server decides: the seat asks for a face, and shows the one it is told.
public partial class Player
{
    /// <summary>The roll on the table is one whose walk the person starts.</summary>
    bool activeDiceTossExpectsPawnWalk;

    /// <param name="value">The face, when a message tells it.</param>
    public void TossDice(int value, bool serverMessage, int publicServiceRentTileId = NoTile)
    {
        if (!serverMessage)
            TossDice(publicServiceRentTileId);
        else if (isOnline)
            PlayTossDiceWithKnownResult(value, publicServiceRentTileId, isReroll: false);
        else
            Offline_TossDice(value, publicServiceRentTileId);
    }

    void RequestToss(int utilityTileId)
    {
        if (BlocksGameplayNetworkSends)
            return;
        ClearModeADicePromptRequest();
        var moves = utilityTileId < 0;
        if (moves)
            ConsumeTurnStartDicePrompt();
        if (moves && isInJail)
        {
            if (!jailBreakEscapeTossPending && !usedChanse)
                ShowBreakJail();
            return;
        }

        CompletePostJailMovementTossFromServer();
        SendTossRequest(utilityTileId);
        if (moves && TryConsumeStartTurnPreRoll(out var face))
            PlayMovementToss(face, isReroll: false);
    }

    void SendTossRequest(int utilityTileId = NoTile)
    {
        if (IsOwnOnlineSeat && TrySetState(OpCodes.TossDice, MatchDataJson.TossRequest(GetThisPlayerUserId, utilityTileId)))
            dice.AwaitFace();
    }

    void PlayTossDiceWithKnownResult(int face, int utilityTileId, bool isReroll)
    {
        ClearModeADicePromptRequest();
        ApplyTurnTimeoutLandingFromServer(!isReroll && utilityTileId < 0 && ShouldSuppressInteractiveLandingForServerForcedOrchestratedDice);
        if (utilityTileId < 0)
            utilityTileId = UtilityOfCompletedTurn();
        if (IsJailChanceRollActive)
            ApplyJailEscapeTossFromServer(face);
        else if (utilityTileId >= 0)
            PlayUtilityRentToss(face, utilityTileId);
        else if (!ShouldBlockMovementFromCurrentDiceRoll)
            PlayMovementToss(face, isReroll);
    }

    /// <summary>The server may roll for a utility's rent without naming it. A roll that leads away from the utility is none of these.</summary>
    int UtilityOfCompletedTurn() => serverTurnCompleteActionActive && pawn.finalTile is { } tile && tile.GetTileType() == TileType.PublicService
        && (authoritativeLandingPlan is not { HasLandingTile: true } plan || plan.LandingTileId == tile.GetId())
            ? tile.GetId()
            : NoTile;

    void PlayMovementToss(int face, bool isReroll)
    {
        ConsumeTurnStartDicePrompt();
        activeDiceTossExpectsPawnWalk = isReroll || !IsActionChainDiceToss(NoTile);
        ClearPawnMoveReadyAfterLanding();
        if (!isReroll)
            MirrorTurnTimerFromServer(broadcastToPeers: true);
        RollServerDie(face, () => OnServerMovementRollShown(face));
    }

    /// <summary>The turn's roll is made, and its walk waits for the person.</summary>
    void MarkMovementRollMade()
    {
        activeDiceTossExpectsPawnWalk = true;
        ConsumeTurnStartDicePrompt();
    }

    void ForgetMovementRoll() => activeDiceTossExpectsPawnWalk = false;

    void RollServerDie(int face, Action onShown) => dice.TossDice(face, () =>
    {
        onShown();
        EndDiceTossAnimation();
    });

    /// <summary>Called when the die lies: what had to wait for it follows.</summary>
    void EndDiceTossAnimation()
    {
        TryFlushPendingAuthoritativePublicServiceRent();
        TryRefreshModeADicePrompt();
        StartNextServerWalk();
    }

    void OnServerMovementRollShown(int face)
    {
        // A reroll may have overtaken it.
        if (dice.IsRolling)
            return;
        if (!activeDiceTossExpectsPawnWalk)
            ClearAuthoritativeRerollUiState();
        else if (IsOwnOnlineSeat)
            EnterAwaitingPawnMoveAfterDice(face);
        else if (ShouldObserverWalkImmediatelyAfterDice)
            QueueServerWalk(new(face, PlannedLandingTileId), lastAppliedRollSeq);
    }
}
