namespace Brelta.Client;

// In a match of the server no turn starts until the server gives it.
public partial class GameManager
{
    /// <summary>Not always <see cref="currentPlayer"/>, which moves on as soon as a seat is done.</summary>
    Player? lastGivenTheTurn;

    bool authoritativeGameOverSentToMatch;

    public bool WasLastGivenTheTurn(Player seat) => lastGivenTheTurn == seat;

    /// <param name="turn">The seat's place on this device.</param>
    /// <param name="serverResumeTurn">The player has come back, perhaps in the middle of it.</param>
    public void RecieveTurn(int turn, int jailTurn, bool serverResumeTurn = false)
    {
        if (isGameOver)
            return;
        (lastGivenTheTurn ?? currentPlayer)?.OnEndTurn();
        var next = lastGivenTheTurn = playerList[turn];
        SetCurrentPlayer(next);
        foreach (var seat in ActivePlayers)
            seat.SetTurnNameHighlight(seat == next);
        next.SetAuthoritativeJailTurn(jailTurn);
        if (serverResumeTurn && next.isThisPlayer)
            next.BeginTurnFromServerResume(networkGameManager.TryConsumeReconnectTurnResumeForLocalPlayer());
        else
            next.StartTurn();
        networkGameManager.ClearPostReconnectResumeTurn();
    }

    public void SyncTurnCounters(int roundsUntilNextDiscount, int totalTurns)
    {
        SyncTotalTurns(totalTurns);
        tileDiscountManager?.SyncDiscountState(roundsUntilNextDiscount, GetAlivePlayerCount() is > 0 and var alive ? totalTurnsCompleted / alive : 0);
    }

    public void ApplyTileDiscount(int tileId, int discountPercentage, bool serverMessage)
    {
        if (tileDiscountManager is { } discounts)
            Run(() => discounts.ApplyTileDiscount(tileId, discountPercentage, serverMessage));
    }

    /// <summary>Lets the turn go on if it has waited for somebody who has left.</summary>
    [Spare]
    public void CheckTurnCompletion()
    {
        if (currentPlayer is { IsMyTurn: true, isUcompletedActionCalled: true } seat)
            Try(seat.DoUnCompletedAction);
    }

    /// <summary>Tells the server who has won, where nobody there counts the bankruptcies.</summary>
    public Task TrySendAuthoritativeGameOverStandingsAsync()
    {
        if (!isOnline || gameState.serverTurnOrchestration || !networkGameManager.HasMatch || authoritativeGameOverSentToMatch)
            return Task.CompletedTask;
        authoritativeGameOverSentToMatch = true;
        return networkGameManager.SendMatchState(OpCodes.GameOver, MatchDataJson.AuthoritativeGameOverStandings(GetPlayersRankedByBrokeOrder()));
    }
}
