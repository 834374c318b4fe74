namespace Brelta.Rules;

/// <summary>
/// The two teams of a two-against-two match. Sides arrive in several raw forms, so everybody reads them here. A raw 0
/// is the red side.
/// </summary>
public static class TwoVsTwoTeamSides
{
    public const int Blue = 1;
    public const int Red = 2;

    public static int Normalize(int side, PlayerColorType color = PlayerColorType.None) =>
        Known(side) ?? (color == PlayerColorType.Red ? Red : Blue);

    /// <summary>The side of a seat as the server tells it: by number, else by team colour, else by its place at the table.</summary>
    public static int ResolveAuthoritativeTeamSide(int serverSide, int globalSeatIndex, int serverTeamColor = 0) =>
        Known(serverSide) ?? (serverTeamColor is Blue or Red ? serverTeamColor : SideOfSeat(globalSeatIndex));

    public static int NormalizeWinnerSideIndex(int winnerSideIndex) => Known(winnerSideIndex) ?? Blue;

    [Spare]
    public static int TeamColorHintFromPlayerColor(PlayerColorType color) => color switch
    {
        PlayerColorType.Blue => Blue,
        PlayerColorType.Red => Red,
        _ => 0,
    };

    public static bool IsRed(int normalizedSide) => normalizedSide is Red or 0;

    [Spare]
    public static bool IsBlue(int normalizedSide) => !IsRed(normalizedSide);

    public static PlayerColorType ToTeamColor(int side, PlayerColorType color = PlayerColorType.None) =>
        Normalize(side, color) == Red ? PlayerColorType.Red : PlayerColorType.Blue;

    public static bool AreSameTeam(int sideA, PlayerColorType colorA, int sideB, PlayerColorType colorB) =>
        Normalize(sideA, colorA) == Normalize(sideB, colorB);

    static int? Known(int side) => side switch
    {
        Blue or Red => side,
        0 => Red,
        _ => null,
    };

    static int SideOfSeat(int globalSeatIndex) => globalSeatIndex is 1 or 3 ? Red : Blue;
}
