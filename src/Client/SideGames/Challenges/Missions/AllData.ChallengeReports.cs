/*
 * Brings reports of mission steps into the cached rows, by two ways. ApplyChallengeFeedback takes
 * those that come with the match's feedback and leaves the banner's timing to
 * ShowChallengeQuestHudInTime; ReportChallengeQuestEventAsync sends an event from the device and
 * shows its answer at once. Both read the row's count before the report is merged, because the
 * banner needs the old count to show progress. EnsureChallengesRowForQuestReport supplies the row,
 * adding one if the report names a round not yet cached.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

// How a step of the mission reaches the row. The server counts; the device reports nothing but stations.
public sealed partial class AllData
{
    public const string ChallengeQuestKeyPassGo = "pass_go", ChallengeQuestKeyMetroLand = "metro_land";

    /// <summary>
    /// Goes by a part of the key in any case, so "metro_land" and "METRO" both count; null does
    /// not.
    /// </summary>
    public static bool IsMetroLandQuestKey(string? missionQuestKey) => missionQuestKey?.Contains("metro", StringComparison.OrdinalIgnoreCase) == true;

    public bool TryGetActiveMetroLandMissionRow([NotNullWhen(true)] out ChallengesMinigameData? row)
    {
        // Doesn't ask for has_entered, unlike TryGetActiveChallengeQuestState.
        row = cachedChallengesMinigames?.Find(known => known is { is_active: true, is_finished: false } && IsMetroLandQuestKey(known.mission_quest_key));
        return row is not null;
    }

    public bool TryGetActiveMetroLandQuestKey([NotNullWhen(true)] out string? questKey)
    {
        questKey = TryGetActiveMetroLandMissionRow(out var row) ? row.mission_quest_key : null;
        return questKey is not null;
    }

    public async Task<ServerResult<ChallengesQuestReportResponse>> ReportChallengeQuestEventAsync(string questEventKey, string? payloadJson, bool showLoading)
    {
        // An empty cache is treated like none, and the rows are fetched first.
        var rows = cachedChallengesMinigames is { Count: > 0 } known ? known : await GetActiveChallengesMinigames(showLoading: false);
        // The joined round comes first, else the first row with an id. Without either the call
        // fails here and nothing is sent.
        if ((Joined(rows) ?? rows.Find(row => !string.IsNullOrEmpty(row?.challenge_id))) is not { challenge_id: { Length: > 0 } id })
            return new(false, null);
        var result = await WithLoading(LoadingSource.Puzzle, showLoading, () => handler.ReportChallengeQuestEvent(id, questEventKey, payloadJson ?? ""));
        // A refused report goes back to the caller as it is, with the cache untouched.
        if (Accepted(result) is not { } report)
            return result;
        // The server may have told of the same step meanwhile.
        ApplyChallengeQuestReportToCache(report, EnsureChallengesRowForQuestReport(report)?.mission_current ?? 0, allowHudFeedback: true);
        // A mission that paid dice changes what the player has, so the player's data is fetched
        // past the cache.
        if (NoteWonDice(report))
            await GetThisPlayerData(forceFetch: true, showLoading: false);
        return result;
    }

    /// <summary>
    /// The caller reads previousMissionCurrent before this call, since the merge can change the
    /// row's count.
    /// </summary>
    public void ApplyChallengeQuestReportToCache(ChallengesQuestReportResponse report, int previousMissionCurrent, bool allowHudFeedback)
    {
        EnsureChallengesRowForQuestReport(report)?.Merge(report);
        if (allowHudFeedback)
            TryShowChallengeQuestHudFeedback(report, previousMissionCurrent);
    }

    /// <summary>Names the mission in a report that doesn't: it is that of its round.</summary>
    public void ResolveChallengeQuestKeyOnReport(ChallengesQuestReportResponse report)
    {
        if (string.IsNullOrEmpty(report.mission_quest_key) && TryGetChallengeRowById(report.challenge_id, out var row))
            report.mission_quest_key = row.mission_quest_key;
    }

    /// <summary>Makes the report for a banner whose own never came.</summary>
    public static ChallengesQuestReportResponse BuildMissionReportFromRow(ChallengesMinigameData row, bool missionProgressed)
    {
        var report = row.BuildMissionReport();
        // At least 1, so that a row without a target still gives a bar that can be filled.
        report.mission_target = Math.Max(1, row.mission_target);
        report.mission_progressed = missionProgressed;
        // Makes TryShowChallengeQuestHudFeedback take the report as news, whatever its counts say.
        report.client_show_feedback = true;
        return report;
    }

    void ApplyChallengeFeedback(MinigameMatchFeedbackWire feedback, ChallengesQuestReportResponse report, bool allowUi)
    {
        // Read before the merge below, or the comparison with the new count would find no
        // progress.
        var previous = EnsureChallengesRowForQuestReport(report)?.mission_current ?? 0;
        ResolveChallengeQuestKeyOnReport(report);
        // If the round's row had no key either, the report is taken to be about the active station
        // mission, when there is one.
        if (string.IsNullOrEmpty(report.mission_quest_key) && TryGetActiveMetroLandQuestKey(out var key))
            report.mission_quest_key = key;
        // The banner is held back here, because the last step picks its moment and needs the tile
        // from the feedback.
        ApplyChallengeQuestReportToCache(report, previous, allowHudFeedback: false);
        NoteWonDice(report);
        if (allowUi && (report.mission_progressed || report.mission_completed || report.mission_current > previous))
            ShowChallengeQuestHudInTime(report, previous, feedback.trigger_tile_id);
    }

    /// <summary>The row to which a report belongs, made anew for a report that comes ahead of the first list. Null when it names no round.</summary>
    public ChallengesMinigameData? EnsureChallengesRowForQuestReport(ChallengesQuestReportResponse report)
    {
        if (TryGetChallengeRowById(report.challenge_id, out var known) || string.IsNullOrEmpty(report.challenge_id))
            return known;
        // Marked as entered and active so that the lookups for the current mission can find it;
        // the target of 1 stands until the report is merged.
        var row = new ChallengesMinigameData { challenge_id = report.challenge_id, has_entered = true, is_active = true, mission_target = 1 };
        row.Merge(report);
        AddChallengeRow(row);
        return row;
    }

    bool NoteWonDice(ChallengesQuestReportResponse report)
    {
        // Both are needed: a finished mission that paid 0 dice announces nothing and returns
        // false.
        if (report is not { mission_completed: true, dice_granted_for_mission: >= 1 })
            return false;
        AnnounceDiceAtHome(report.dice_granted_for_mission);
        return true;
    }
}
