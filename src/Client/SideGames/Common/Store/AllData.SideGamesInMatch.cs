using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// What an online match tells the side games, and what the home screen announces afterwards.
public sealed partial class AllData
{
    readonly HashSet<string> appliedMinigameMatchFeedbackIds = [];

    // Won since the home screen last announced it.
    internal int lastMatchPuzzleGrantedPieceCount, pendingChallengesDiceGrantCount, pendingBuildingTessikGrantCount, pendingIranTourismReturnGrantTicketCount;

    public void ApplyEndGameMinigameRewards(GameRewards? rewards)
    {
        if (rewards is null)
            return;
        ApplyEndGamePuzzleRewards(rewards);
        ApplyEndGameBuildingRewards(rewards);
        ApplyEndGameIranTourismRewards(rewards);
    }

    void AnnouncePiecesAtHome(int more) => lastMatchPuzzleGrantedPieceCount += more;

    void AnnounceDiceAtHome(int more) => pendingChallengesDiceGrantCount += more;

    void AnnounceTessikAtHome(int inAll) => pendingBuildingTessikGrantCount = inAll;

    void AnnounceTicketsAtHome(int more) => pendingIranTourismReturnGrantTicketCount += more;

    public void ClearPendingIranTourismReturnGrantForMatchExit() => pendingIranTourismReturnGrantTicketCount = 0;

    public (int Pieces, int Dice, int Tessik, int Tickets) ConsumePendingReturnMinigameGrants()
    {
        return (Take(ref lastMatchPuzzleGrantedPieceCount), Take(ref pendingChallengesDiceGrantCount),
            Take(ref pendingBuildingTessikGrantCount), Take(ref pendingIranTourismReturnGrantTicketCount));

        static int Take(ref int counter)
        {
            var count = counter;
            counter = 0;
            return Math.Max(0, count);
        }
    }

    /// <summary>The message that opens a match may carry the player's row of Challenges.</summary>
    public void TryApplyPlayerMinigamesFromMatchInit(string rawJson, string userId)
    {
        if (string.IsNullOrWhiteSpace(rawJson) || string.IsNullOrWhiteSpace(userId))
            return;
        try
        {
            if (Wire.Parse(rawJson).First("game_data", "gameData")?.AsObject().First("playerMinigames", "player_minigames") is JsonObject players
                && players[userId] is JsonObject games && games["challenge"] is JsonObject row
                && Wire.Read<ChallengesMinigameData>(row) is { } snapshot)
                ApplyChallengeMatchInitSnapshot(snapshot);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            Log.Warning(MinigameMatchFeedbackParser.Tag, $"Opcode 0 playerMinigames parse failed: {error.Message}");
        }
    }

    /// <summary>Feedback may come twice, alone and inside another message. It counts once.</summary>
    public void ApplyMinigameMatchFeedback(MinigameMatchFeedbackWire? feedback, bool allowUi)
    {
        if (feedback is null || (!string.IsNullOrEmpty(feedback.feedback_id) && !appliedMinigameMatchFeedbackIds.Add(feedback.feedback_id)))
            return;
        if (feedback is { IsIranTourismKind: true, iran_tourism: { } landing })
            ApplyIranTourismFeedback(feedback, landing, allowUi);
        else if (feedback.challenge is { } report)
            ApplyChallengeFeedback(feedback, report, allowUi);
    }

    /// <summary>Forgets which feedback was counted, for a new match. Not after a rejoin: the server may then repeat itself.</summary>
    public void ResetMinigameMatchFeedbackIdempotency()
    {
        appliedMinigameMatchFeedbackIds.Clear();
        ResetChallengeQuestHud();
    }
}
