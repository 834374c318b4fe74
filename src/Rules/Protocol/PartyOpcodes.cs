namespace Brelta.Rules;

/// <summary>The kinds of messages that the members of a party send each other.</summary>
public static class PartyOpcodes
{
    public const long chatMessage = 1;
    public const long matchId = 2;
    public const long playersInfo = 3;
    public const long startCreatingGame = 4;
    public const long startFindingGame = 5;

    /// <summary>A member leaves on purpose. The server tells of that as it does of a lost line.</summary>
    public const long farewell = 6;
}
