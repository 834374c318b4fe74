using System.Runtime.CompilerServices;

namespace Brelta.Client;

// The server holds a turn in one phase. A device must also know what it has shown ahead of the server, what it has asked for, and
// what it was told already, so here a turn is spread over many marks. This is where they are seen together.
public partial class Player
{
    string? lastTracedTurn;

    /// <summary>Writes how far a message has brought the seat's turn, if that is news.</summary>
    public void TraceTurn(long opCode)
    {
        if (DescribeTurn() != lastTracedTurn)
            TraceTurn("after", opCode);
    }

    void TraceTurn(string occasion, long opCode)
    {
        lastTracedTurn = DescribeTurn();
        Trace($"TURN of seat {id} {occasion} {OpCodes.GetOpcodeName(opCode)}: {lastTracedTurn}");
    }

    /// <summary>The phase of the seat's move, and the name of every mark that is set.</summary>
    string DescribeTurn() => $"{moveSession.Phase}{PlayerMarks()}{RollMarks()}{WalkMarks()}{LandingMarks()}{JailMarks()}{EndMarks()}";

    string RollMarks() => Mark(pendingModeADiceToss) + Mark(dice.IsClickable) + Mark(hasConsumedTurnStartDicePrompt)
        + Mark(activeDiceTossExpectsPawnWalk) + Mark(startTurnPreRoll) + Mark(predictiveDiceAppliedFrom2200) + Mark(awaitingServerRerollDice);

    string WalkMarks() => Mark(awaitPawnMoveFromServer) + Mark(awaitingPlayerPawnMoveStart) + Mark(pawnMoveStartReqSentThisRoll) + Mark(pawnMoveCommittedThisRoll)
        + Mark(isMoving) + Mark(serverSyncedPawnAbsorbsNextWalk) + Mark(authoritativePawnAnimatingPhase) + Mark(hasWalkedChanceCard) + Mark(IsAwaitingChanceMoveWalk)
        + Mark(walkInFlight);

    string LandingMarks() => Mark(hasAnsweredLanding) + Mark(pendingChanceLandingTile) + Mark(isChanceReDrawProcessing)
        + Mark(awaitingPublicServiceRentDice) + Mark(awaitingUtilityRentAfterPanelPay) + Mark(pendingAuthoritativeUtilityRent)
        + Mark(hasPassedGoUnpaid) + Mark(hasHeardOfPassGo) + Mark(authoritativePassGoFxShown) + Mark(isPastGoOnServer) + Mark(isPassGoInWallet);

    string JailMarks() => Mark(isInJail) + Mark(isGoinToJail) + Mark(jailBreakEscapeTossPending) + Mark(predictiveJailBreakDiceApplied)
        + Mark(hasTriedLuckInVain) + Mark(hasShownJailRoll) + Mark(awaitingPostJailMovementToss);

    string EndMarks() => Mark(uncompletedAction) + Mark(serverTurnCompleteActionActive) + Mark(isUcompletedActionCalled) + Mark(hasEndedTurnThisRound)
        + Mark(missedTurnThisRound) + Mark(skipInteractiveLandingFromTurnTimeout);

    /// <summary>Who plays the seat just now, and how the person came back to it.</summary>
    string PlayerMarks() => Mark(IsReconnectObserveOnly) + Mark(isServerAutoModeActive) + Mark(autoModeExitPendingSince) + Mark(humanResumedFromAutoModeExit)
        + Mark(WasGivenBack) + Mark(autoModeExitResumeSuppressMoveLanding);

    static string Mark(bool isSet, [CallerArgumentExpression(nameof(isSet))] string name = "") => isSet ? " " + name : "";

    /// <summary>For what is kept only while it is waited for.</summary>
    static string Mark(object? kept, [CallerArgumentExpression(nameof(kept))] string name = "") => Mark(kept is not null, name);
}
