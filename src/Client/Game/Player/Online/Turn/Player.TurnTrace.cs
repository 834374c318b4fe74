using System.Runtime.CompilerServices;

namespace Brelta.Client;

// The server holds a turn in one phase. A device must also know what it has shown ahead of the server, what it has asked for, and
// what it was told already, so here a turn is spread over many marks. This is where they are seen together.
public partial class Player
{
    string? lastTracedTurn;

    /// <summary>Writes how far a message has brought the seat's turn: the phase of its move, and the name of every mark that is set.</summary>
    public void TraceTurn(long opCode)
    {
        var turn = $"{moveSession.Phase}{PlayerMarks()}{RollMarks()}{WalkMarks()}{LandingMarks()}{JailMarks()}{EndMarks()}";
        if (turn != lastTracedTurn)
            Trace($"TURN of seat {id} after {OpCodes.GetOpcodeName(opCode)}: {turn}");
        lastTracedTurn = turn;
    }

    string RollMarks() => Mark(pendingModeADiceToss) + Mark(hasConsumedTurnStartDicePrompt) + Mark(activeDiceTossExpectsPawnWalk) + Mark(awaitingServerRerollDice);

    string WalkMarks() => Mark(awaitPawnMoveFromServer) + Mark(awaitingPlayerPawnMoveStart) + Mark(pawnMoveStartReqSentThisRoll) + Mark(pawnMoveCommittedThisRoll)
        + Mark(isMoving) + Mark(serverSyncedPawnAbsorbsNextWalk) + Mark(authoritativePawnAnimatingPhase) + Mark(hasWalkedChanceCard) + Mark(IsAwaitingChanceMoveWalk);

    string LandingMarks() => Mark(hasAnsweredLanding) + Mark(awaitingPublicServiceRentDice) + Mark(awaitingUtilityRentAfterPanelPay)
        + Mark(hasPassedGoUnpaid) + Mark(hasHeardOfPassGo) + Mark(authoritativePassGoFxShown) + Mark(isPastGoOnServer) + Mark(isPassGoInWallet);

    string JailMarks() => Mark(isInJail) + Mark(isGoinToJail) + Mark(jailBreakEscapeTossPending) + Mark(predictiveJailBreakDiceApplied)
        + Mark(hasShownJailRoll) + Mark(awaitingPostJailMovementToss);

    string EndMarks() => Mark(serverTurnCompleteActionActive) + Mark(isUcompletedActionCalled) + Mark(missedTurnThisRound) + Mark(skipInteractiveLandingFromTurnTimeout);

    /// <summary>Who plays the seat just now, and how the person came back to it.</summary>
    string PlayerMarks() => Mark(isServerAutoModeActive) + Mark(humanResumedFromAutoModeExit) + Mark(WasGivenBack) + Mark(autoModeExitResumeSuppressMoveLanding);

    static string Mark(bool isSet, [CallerArgumentExpression(nameof(isSet))] string name = "") => isSet ? " " + name : "";
}
