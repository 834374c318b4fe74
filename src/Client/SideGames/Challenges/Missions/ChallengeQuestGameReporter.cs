namespace Brelta.Client;

/// <summary>
/// What a match could tell about a mission. It passes none of it on, on purpose: the server sees every move and counts by itself,
/// and a device that reported too would have each step counted twice.
/// </summary>
public static class ChallengeQuestGameReporter
{
    public static void LoadForMatch(string? matchId) { }

    public static void ResetForNewGame(string? matchId) { }

    public static void TryReportBuyCity(int tileId) { }

    public static void TryReportBuyDiscountedHouse(int tileId) { }

    public static void TryReportPassGo() { }

    public static void TryReportBuildOnCity(int representativeTileId) { }

    public static void TryReportMetroLand() { }

    public static void TryReportRollSixMove(bool diceWasSix, bool usedRerollDice) { }
}
