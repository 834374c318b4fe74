namespace Brelta.Client;

/// <summary>
/// Hears that a match begins, and on purpose keeps no books of it: the server sees every move and counts a mission's steps itself.
/// The one exception is <see cref="AllData.TryPresentMetroLandChallengeHudOnLanding"/>.
/// </summary>
public static class ChallengeQuestGameReporter
{
    public static void LoadForMatch(string? matchId) { }

    public static void ResetForNewGame(string? matchId) { }
}
