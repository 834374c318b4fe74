namespace Brelta.Rules;

/// <summary>Positions on a ring of <c>count</c> tiles.</summary>
public static class BoardLoop
{
    /// <summary>Steps forward from one tile to the other; 0 when either is not on the board.</summary>
    public static int Steps(int from, int to, int count) => Holds(from, count) && Holds(to, count) ? (to - from + count) % count : 0;

    /// <summary>The tile so many steps ahead; -1 when there is no such move.</summary>
    public static int Destination(int from, int steps, int count) => steps > 0 && Holds(from, count) ? (from + steps) % count : -1;

    static bool Holds(int index, int count) => index >= 0 && index < count;
}
