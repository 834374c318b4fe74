namespace Brelta.Client;

// How a step of the mission reaches the row. The server counts; the device reports nothing but stations.
public sealed partial class AllData
{
    ChallengesMinigameData? ActiveMetroLandMissionRow =>
        cachedChallengesMinigames?.Find(row => row is { is_active: true, is_finished: false } && ChallengeQuestState.IsMetroLandQuestKey(row.mission_quest_key));

    public async Task<ServerResult<ChallengesQuestReportResponse>> ReportChallengeQuestEventAsync(string questEventKey, string? payloadJson, bool showLoading)
    {
        var rows = cachedChallengesMinigames is { Count: > 0 } known ? known : await GetActiveChallengesMinigames(showLoading: false);
        if ((Joined(rows) ?? rows.Find(row => !string.IsNullOrEmpty(row?.challenge_id))) is not { challenge_id: { Length: > 0 } id, mission_current: var previous })
            return new(false, null);
        var result = await WithLoading(LoadingSource.Puzzle, showLoading, () => handler.ReportChallengeQuestEvent(id, questEventKey, payloadJson ?? ""));
        if (Accepted(result) is not { } report)
            return result;
        EnsureChallengesRowForQuestReport(report)?.Merge(report);
        TryShowChallengeQuestHudFeedback(report, previous);
        if (NoteWonDice(report))
            await GetThisPlayerData(forceFetch: true, showLoading: false);
        return result;
    }

    void ApplyChallengeFeedback(MinigameMatchFeedbackWire feedback, ChallengesQuestReportResponse report, bool allowUi)
    {
        var row = EnsureChallengesRowForQuestReport(report);
        var previous = row?.mission_current ?? 0;
        if (string.IsNullOrEmpty(report.mission_quest_key))
            report.mission_quest_key = row?.mission_quest_key is { Length: > 0 } key ? key : ActiveMetroLandMissionRow?.mission_quest_key;
        row?.Merge(report);
        NoteWonDice(report);
        if (allowUi && (report.mission_progressed || report.mission_completed || report.mission_current > previous))
            ShowChallengeQuestHudInTime(report, previous, feedback.trigger_tile_id);
    }

    /// <summary>A report may come ahead of the first list. None for one that names no round.</summary>
    ChallengesMinigameData? EnsureChallengesRowForQuestReport(ChallengesQuestReportResponse report)
    {
        if (ChallengeRowOf(report.challenge_id) is var known && (known is not null || string.IsNullOrEmpty(report.challenge_id)))
            return known;
        var row = new ChallengesMinigameData { challenge_id = report.challenge_id, has_entered = true, is_active = true, mission_target = 1 };
        row.Merge(report);
        (cachedChallengesMinigames ??= []).Add(row);
        HaveActiveChallenge = true;
        return row;
    }

    bool NoteWonDice(ChallengesQuestReportResponse report)
    {
        if (report is not { mission_completed: true, dice_granted_for_mission: >= 1 })
            return false;
        pendingChallengesDiceGrantCount += report.dice_granted_for_mission;
        return true;
    }
}
