namespace Brelta.Client;

// Whose turn it is in a match that this device decides.
public partial class GameManager
{
    const double BetweenTurnsSeconds = 0.1;
    const double BusySeatSeconds = 1;

    public Player GetNextPlayer()
    {
        var current = currentPlayer is null ? -1 : playerList.IndexOf(currentPlayer);
        var following = Enumerable.Range(1, activePlayerCount).Select(step => playerList[(current + step) % activePlayerCount]);
        return following.FirstOrDefault(seat => !seat.isBroke) ?? playerList[(current + 1) % activePlayerCount];
    }

    public void StartTurn() => currentPlayer?.StartTurn();

    /// <summary>The seat on turn is done. The next one begins as soon as the last pawn stands and the last payment is made.</summary>
    public void EndTurn()
    {
        var previous = currentPlayer;
        currentPlayer = GetNextPlayer();
        After(BetweenTurnsSeconds, () => StartNext(previous), ClockKind.Real);
    }

    void StartNext(Player? previous)
    {
        if (previous is { HasUncompletedAction: true } or { isMoving: true })
            After(BusySeatSeconds, () => StartNext(previous), ClockKind.Real);
        else if (currentPlayer != previous)
            StartTurn();
    }
}
