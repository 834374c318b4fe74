namespace Brelta.Client;

// What an online match tells the side games.
public sealed partial class AllData
{
    // AWAITS side-games: the player's row of Challenges, from the message that opens the match.
    public void TryApplyPlayerMinigamesFromMatchInit(string rawJson, string userId) { }

    // AWAITS side-games: each feedback is applied once, and may show its banner.
    public void ApplyMinigameMatchFeedback(MinigameMatchFeedbackWire feedback, bool allowUi) { }

    // AWAITS side-games: a new match forgets which feedback was applied.
    public void ResetMinigameMatchFeedbackIdempotency() { }

    // AWAITS side-games: whoever leaves a match loses the ticket that it was to bring.
    public void ClearPendingIranTourismReturnGrantForMatchExit() { }
}
