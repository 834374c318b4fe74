/*
 * Decides when a mission's banner appears in a match, and hands the report to the registered
 * ChallengeQuestHudBinder. ShowChallengeQuestHudInTime sorts what comes in: a report for Go is
 * kept until the pawn steps there, one for a station is dropped if that tile was the last shown,
 * and others are shown at once. After a landing on a station AwaitStationReport watches the row
 * for progress and in the end reports the event itself. The deferred report, the time of the step
 * on Go and the two station ids carry this between calls.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

// When the match shows the mission's banner: for Go at the pawn's step, for a station once, else at once.
public sealed partial class AllData
{
    const int NoStation = -1, StationWaits = 8;
    /// <summary>
    /// In seconds: all eight waits make 0.12 + 7 × 0.22 = 1.66 before the device reports the
    /// landing itself.
    /// </summary>
    const double FirstStationWait = 0.12, LaterStationWait = 0.22;

    /// <summary>The own pawn walks ahead of the server, so on a slow line it is on Go before the report is here.</summary>
    const double LateGoReportSeconds = 3;

    ChallengeQuestHudBinder? questHudBinder;
    (ChallengesQuestReportResponse Report, int Previous)? deferredChallengeQuestHud;
    /// <summary>
    /// When the pawn stepped on Go and found no banner waiting, by Clock.Real; null if there is no
    /// such step.
    /// </summary>
    double? steppedOnGoUnreportedAt;
    /// <summary>
    /// The first keeps the same tile from being shown twice running. The second tells a waiting
    /// AwaitStationReport whether its landing is still open.
    /// </summary>
    int metroLandHudShownTileId = NoStation, metroLandHudPendingTileId = NoStation;

    /// <summary>
    /// False without a GameManager, so outside a match missions are still found.
    /// </summary>
    static bool IsMatchWithoutMissions => GameManager.Instance is { IsOnlineOrFakeOnline: false };

    /// <summary>The player's mission, if there is one. A match on this device alone has none.</summary>
    public bool TryGetActiveChallengeQuestState([NotNullWhen(true)] out ChallengeQuestState? state)
    {
        var row = cachedChallengesMinigames?.Find(known => known is { has_entered: true, is_active: true, is_finished: false, mission_quest_key.Length: > 0 });
        state = row is null || IsMatchWithoutMissions ? null : new(row);
        return state is not null;
    }

    public void RegisterChallengeQuestHudBinder(ChallengeQuestHudBinder binder)
    {
        // The button is set right away, as the mission may have been known before the binder was
        // there.
        questHudBinder = binder;
        RefreshQuestHudCurrentQuestButton();
    }

    public static bool ShouldDeferChallengeQuestHudUntilBoardEvent(string? missionQuestKey) =>
        ChallengeQuestKeyPassGo.Equals(missionQuestKey, StringComparison.OrdinalIgnoreCase);

    /// <summary>Keeps a banner for its moment, in place of one that still waits.</summary>
    public void QueueDeferredChallengeQuestHud(ChallengesQuestReportResponse report, int previousMissionCurrent)
    {
        // The key is filled in before the report is kept, because the flush compares by it and
        // would pass over a report without one.
        ResolveChallengeQuestKeyOnReport(report);
        deferredChallengeQuestHud = (report, previousMissionCurrent);
    }

    /// <summary>Shows the banner that waits, if it is of this mission.</summary>
    public bool TryFlushDeferredChallengeQuestHud(string? expectedQuestKey)
    {
        if (deferredChallengeQuestHud is not var (report, previous) || string.IsNullOrEmpty(expectedQuestKey)
            || !expectedQuestKey.Equals(report.mission_quest_key, StringComparison.OrdinalIgnoreCase))
            return false;
        // Cleared before showing, so the same report can't be flushed twice.
        ClearDeferredChallengeQuestHud();
        TryShowChallengeQuestHudFeedback(report, previous);
        return true;
    }

    /// <summary>Shows the banner for Go that waits: the own pawn steps on it.</summary>
    public void TryFlushDeferredChallengeQuestHudForPassGo()
    {
        // Nothing waited, so the time is noted for a report that is late. After a step at 10.0 one
        // that comes at 12.5 is shown on arrival; one at 13.0 waits for the next step on Go.
        if (!TryFlushDeferredChallengeQuestHud(ChallengeQuestKeyPassGo))
            steppedOnGoUnreportedAt = Host.Current.Clock.Real;
    }

    /// <summary>The own pawn has landed on a station. When the server says nothing of it, the device does.</summary>
    public void TryPresentMetroLandChallengeHudOnLanding(int tileId)
    {
        // The count at the landing goes along as the mark against which progress is measured.
        if (!IsMatchWithoutMissions && TryGetActiveMetroLandMissionRow(out var row) && metroLandHudShownTileId != tileId)
            Host.Run(() => AwaitStationReport(tileId, row.challenge_id, row.mission_current));
    }

    async Task AwaitStationReport(int tileId, string? challengeId, int previous)
    {
        // A later landing puts its own tile here and MarkMetroLandHudShown puts NoStation, so an
        // earlier wait finds another value after its delay and ends.
        metroLandHudPendingTileId = tileId;
        for (var wait = 0; wait < StationWaits; wait++)
        {
            await RealTime.Delay(wait == 0 ? FirstStationWait : LaterStationWait);
            if (metroLandHudPendingTileId != tileId || TryShowFromRow())
                return;
        }

        var payload = Wire.Write(new ChallengeQuestTileIdPayload { tile_id = tileId });
        var result = await ReportChallengeQuestEventAsync(ChallengeQuestKeyMetroLand, payload, showLoading: false);
        // Checked again, since the server's own report may have been shown while the call was
        // under way.
        if (metroLandHudPendingTileId != tileId)
            return;
        // An accepted report has been through TryShowChallengeQuestHudFeedback inside the call, so
        // the tile is just marked. Otherwise the row gets a last look, as it may have moved on by
        // itself.
        if (Accepted(result) is null)
            TryShowFromRow();
        else
            MarkMetroLandHudShown(tileId);

        bool TryShowFromRow()
        {
            // Progress means more than at the landing: with 2 then, a row that says 3 brings the
            // banner and one that still says 2 does not.
            if (!TryGetChallengeRowById(challengeId, out var row) || row.mission_current <= previous)
                return false;
            MarkMetroLandHudShown(tileId);
            TryShowChallengeQuestHudFeedback(BuildMissionReportFromRow(row, missionProgressed: true), previous);
            return true;
        }
    }

    void ShowChallengeQuestHudInTime(ChallengesQuestReportResponse report, int previous, int triggerTileId)
    {
        if (ShouldDeferChallengeQuestHudUntilBoardEvent(report.mission_quest_key))
        {
            QueueDeferredChallengeQuestHud(report, previous);
            // Without a noted step the difference is null and the comparison false, so the report
            // stays queued.
            if (Host.Current.Clock.Real - steppedOnGoUnreportedAt < LateGoReportSeconds)
                TryFlushDeferredChallengeQuestHudForPassGo();
            return;
        }

        // A report without a tile, below 0, can't be checked for a repeat and goes straight on to
        // the banner.
        if (IsMetroLandQuestKey(report.mission_quest_key) && triggerTileId >= 0)
        {
            if (triggerTileId == metroLandHudShownTileId)
                return;
            MarkMetroLandHudShown(triggerTileId);
        }

        TryShowChallengeQuestHudFeedback(report, previous);
    }

    public void TryShowChallengeQuestHudFeedback(ChallengesQuestReportResponse report, int previous)
    {
        // Any one of these is enough, so a report that is accepted but changes nothing brings no
        // banner.
        var hasNews = report.mission_progressed || report.mission_completed || report.client_show_feedback || report.mission_current > previous;
        if (!hasNews || HasReachedLastChallengePathTile(report.challenge_id, report.path_position))
            return;
        if (questHudBinder.Live() is { } banner)
            banner.PresentFromReport(report, previous);
        else
            Log.Warning(MinigameMatchFeedbackParser.Tag, "ChallengeQuestHudBinder missing in Game scene.");
    }

    /// <param name="reportedPathPosition">Counts where the row doesn't say where the pawn stands.</param>
    public bool HasReachedLastChallengePathTile(string? challengeId, int reportedPathPosition)
    {
        if (!TryGetChallengeRowById(challengeId, out var row))
            return false;
        // The first value above 0 counts: the row's path_tile, then its path_position, then the
        // report's.
        var tile = row.path_tile > 0 ? row.path_tile
            : row.path_position > 0 ? row.path_position
            : reportedPathPosition;
        // A total below 1 is taken as not known, so then is_finished alone decides. With 30 tiles,
        // tile 30 is the end and 29 is not.
        return row.is_finished || (row.totalTiles >= 1 && tile >= row.totalTiles);
    }

    public void MarkMetroLandHudShown(int tileId)
    {
        // A negative id is ignored and leaves a pending wait as it is.
        if (tileId >= 0)
        {
            metroLandHudShownTileId = tileId;
            metroLandHudPendingTileId = NoStation;
        }
    }

    public void RefreshQuestHudCurrentQuestButton() => questHudBinder.Live()?.SetCurrentQuestButtonActive(TryGetActiveChallengeQuestState(out _));

    /// <summary>
    /// Both go together: a step time left behind could let the next report for Go through before
    /// its moment.
    /// </summary>
    public void ClearDeferredChallengeQuestHud() => (deferredChallengeQuestHud, steppedOnGoUnreportedAt) = (null, null);

    void ResetChallengeQuestHud()
    {
        ClearDeferredChallengeQuestHud();
        metroLandHudShownTileId = metroLandHudPendingTileId = NoStation;
    }
}
