/*
 * Filters side-game feedback down to what concerns the player of this device. Raw JSON, such as
 * the text embedded in an action result's state, is parsed, checked against the player's id and
 * seat, and only then handed to the player data, which may show it unless a reconnect blocks play.
 */
namespace Brelta.Client;

// What a move in the match has brought the player in a side game.
public sealed partial class NetworkGameManager
{
    void TryApplyEmbeddedMinigameFeedback(ActionResult result)
    {
        // The pattern needs "{" as the very first character, so missing or empty text ends here
        // without the parser's warning.
        if (result.State.Text("minigame_feedback", "minigameFeedback") is ['{', ..] feedback)
            HandleMinigameMatchFeedback(feedback);
    }

    void HandleMinigameMatchFeedback(string rawJson)
    {
        if (MinigameMatchFeedbackParser.TryParse(rawJson) is not { } feedback)
            Log.Warning(MinigameMatchFeedbackParser.Tag, $"Opcode 2113 received but payload could not be parsed: {MinigameMatchFeedbackParser.Truncate(rawJson)}");
        else if (IsMinigameFeedbackForLocalPlayer(feedback))
            Data.ApplyMinigameMatchFeedback(feedback, allowUi: !IsReconnectGameplayBlocked);
    }

    bool IsMinigameFeedbackForLocalPlayer(MinigameMatchFeedbackWire feedback)
    {
        // Ids are compared only when both are known. A mismatch settles it, but a match must still
        // pass the seat test below, where a negative index or a missing local seat lets the
        // feedback through.
        if (!string.IsNullOrEmpty(feedback.user_id) && GetNakamaUserId != "" && feedback.user_id != GetNakamaUserId)
            return false;
        // Servers have counted this seat both ways.
        return feedback.player_index < 0 || LocalSeat is not { config: var own }
            || feedback.player_index == own.globalSeatIndex || feedback.player_index == own.playerIndex;
    }
}
