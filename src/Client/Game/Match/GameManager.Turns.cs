namespace Brelta.Client;

// Whose turn it is in a match that this device decides.
public partial class GameManager
{
    /// <summary>How often a seat is asked again that still walks or pays.</summary>
    const double BusySeatSeconds = 1;

    public float defaultEndTurnDelaySeconds = 0.1f;

    /// <summary>Around one device, the second half of a double click must not roll the next person's die.</summary>
    const double SharedDeviceEndTurnDelay = 0.6;

    /// <summary>Time to see a broke seat leave.</summary>
    public float delayAfterBrokeBeforeNextTurnSeconds = 2.5f;

    public int totalTurnsCompleted;

    /// <summary>The seat whose turn it is.</summary>
    public Player? currentPlayer;

    /// <summary>What the person at the table is to tap: the banner while others play for them, the die, or the pawn that is to walk.</summary>
    internal Node? AwaitedTap => thisPlayer?.autoPlayBanner is { IsVisible: true } banner ? banner
        : currentPlayer is { dice: { IsClickable: true } die } ? die
        : currentPlayer is { pawn: { Pressed: not null } pawn } ? pawn : null;

    /// <summary>The next seat that can still pay; the present one when it is the last.</summary>
    public Player GetNextPlayer()
    {
        var current = currentPlayer is null ? -1 : playerList.IndexOf(currentPlayer);
        var following = Enumerable.Range(1, activePlayerCount).Select(step => playerList[(current + step) % activePlayerCount]);
        return following.FirstOrDefault(seat => !seat.isBroke) ?? playerList[(current + 1) % activePlayerCount];
    }

    /// <summary>Who begins. A tutorial is for the person at this device.</summary>
    public Player GetRandomPlayer() => playerList[isTutorial ? thisPlayerIndex : Host.Random.Next(activePlayerCount)];

    /// <summary>The turn is that seat's from now on; starting it is another step.</summary>
    void SetCurrentPlayer(Player seat) => currentPlayer = seat;

    public void StartTurn()
    {
        if (isGameOver)
            return;
        KeepMatch();
        currentPlayer?.StartTurn();
    }

    /// <summary>The seat on turn is done. The delays go by the real clock, so that a frozen game does not hold the next turn back.</summary>
    public void EndTurn()
    {
        var previous = currentPlayer;
        currentPlayer = GetNextPlayer();
        var delay = previous is { isBroke: true } && !IsGameOver().Over ? delayAfterBrokeBeforeNextTurnSeconds
            : gameState.gameMode == GameMode.OfflinePlayer ? SharedDeviceEndTurnDelay
            : defaultEndTurnDelaySeconds;
        After(delay, () => Run(() => StartTurnActions(previous)), ClockKind.Real);
    }

    /// <summary>
    /// What lies between two turns. The next one waits until the last pawn stands, the last payment is made, and everybody has
    /// seen that the rents double.
    /// </summary>
    async Task StartTurnActions(Player? previous)
    {
        while ((previous is { HasUncompletedAction: true } or { isMoving: true } || IsBankRentAboutToDouble) && !IsGameOver().Over)
            await RealSeconds(BusySeatSeconds);

        totalTurnsCompleted++;
        if (IsGameOver().Over)
        {
            EndMatch();
            return;
        }

        if (IsDiscountAuthority && totalTurnsCompleted % GetAlivePlayerCount() == 0)
            await CompleteRound();
        if (!isOnline)
            StartTurn();
    }

    /// <summary>The device draws the discounts itself; online the server does.</summary>
    bool IsDiscountAuthority => isFakeOnline;

    /// <summary>Ends a round, after which a tile may go on sale at a discount.</summary>
    async Task CompleteRound()
    {
        if (tileDiscountManager is not { } discounts)
            return;
        PauseAllActiveTurnTimers();
        try
        {
            await discounts.OnRoundCompletedAsync();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error(nameof(GameManager), error);
        }
    }

    public int GetAlivePlayerCount() => ActivePlayers.Count(seat => !seat.isBroke);

    /// <summary>Over when one seat is left that can pay, or one team; the winner is the last such seat in the list, -1 for none.</summary>
    public (bool Over, int WinnerIndex) IsGameOver()
    {
        var isOver = IsLastBroke || IsATeamOut;
        return (isOver, isOver && activePlayerCount > 0 ? playerList.FindLastIndex(activePlayerCount - 1, seat => !seat.isBroke) : -1);
    }

    public void SyncTotalTurns(int totalTurns) => totalTurnsCompleted = Math.Max(0, totalTurns);

    public void PauseAllActiveTurnTimers()
    {
        foreach (var seat in ActivePlayers)
            seat.PauseTurnTimer();
    }
}
