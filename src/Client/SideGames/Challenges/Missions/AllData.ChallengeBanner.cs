namespace Brelta.Client;

// When the match shows the mission's banner: for Go at the pawn's step, for a station once, else at once.
public sealed partial class AllData
{
    const int NoStation = -1, StationWaits = 8;
    const double FirstStationWait = 0.12, LaterStationWait = 0.22;

    /// <summary>The own pawn walks ahead of the server, so on a slow line it is on Go before the report is here.</summary>
    const double LateGoReportSeconds = 3;

    ChallengeQuestHudBinder? questHudBinder;
    (ChallengesQuestReportResponse Report, int Previous)? deferredChallengeQuestHud;
    double? steppedOnGoUnreportedAt;
    int metroLandHudShownTileId = NoStation, metroLandHudPendingTileId = NoStation;

    static bool IsMatchWithoutMissions => GameManager.Instance is { IsOnlineOrFakeOnline: false };

    /// <summary>None in a match on this device alone.</summary>
    public ChallengeQuestState? GetActiveChallengeQuestState() =>
        !IsMatchWithoutMissions && cachedChallengesMinigames?.Find(row => row is { has_entered: true, is_active: true, is_finished: false, mission_quest_key.Length: > 0 }) is { } active
            ? new(active)
            : null;

    public void RegisterChallengeQuestHudBinder(ChallengeQuestHudBinder binder)
    {
        questHudBinder = binder;
        RefreshQuestHudCurrentQuestButton();
    }

    /// <summary>The own pawn steps on Go.</summary>
    public void TryFlushDeferredChallengeQuestHudForPassGo()
    {
        (var waiting, deferredChallengeQuestHud) = (deferredChallengeQuestHud, null);
        steppedOnGoUnreportedAt = waiting is null ? Host.Current.Clock.Real : null;
        if (waiting is var (report, previous))
            TryShowChallengeQuestHudFeedback(report, previous);
    }

    /// <summary>The own pawn has landed on a station. When the server says nothing of it, the device does.</summary>
    public void TryPresentMetroLandChallengeHudOnLanding(int tileId)
    {
        if (!IsMatchWithoutMissions && ActiveMetroLandMissionRow is { } row && metroLandHudShownTileId != tileId)
            Host.Run(() => AwaitStationReport(tileId, row.challenge_id, row.mission_current));
    }

    async Task AwaitStationReport(int tileId, string? challengeId, int previous)
    {
        metroLandHudPendingTileId = tileId;
        for (var wait = 0; wait < StationWaits; wait++)
        {
            await RealTime.Delay(wait == 0 ? FirstStationWait : LaterStationWait);
            if (metroLandHudPendingTileId != tileId || TryShowFromRow())
                return;
        }

        var payload = Wire.Write(new ChallengeQuestTileIdPayload { tile_id = tileId });
        var result = await ReportChallengeQuestEventAsync(ChallengeQuestState.MetroLandKey, payload, showLoading: false);
        if (metroLandHudPendingTileId != tileId)
            return;
        if (Accepted(result) is null)
            TryShowFromRow();
        else
            MarkMetroLandHudShown(tileId);

        bool TryShowFromRow()
        {
            if (ChallengeRowOf(challengeId) is not { } row || row.mission_current <= previous)
                return false;
            MarkMetroLandHudShown(tileId);
            TryShowChallengeQuestHudFeedback(row.BuildMissionReport(), previous);
            return true;
        }
    }

    void ShowChallengeQuestHudInTime(ChallengesQuestReportResponse report, int previous, int triggerTileId)
    {
        if (ChallengeQuestState.IsPassGoQuestKey(report.mission_quest_key))
        {
            deferredChallengeQuestHud = (report, previous);
            if (Host.Current.Clock.Real - steppedOnGoUnreportedAt < LateGoReportSeconds)
                TryFlushDeferredChallengeQuestHudForPassGo();
            return;
        }

        if (ChallengeQuestState.IsMetroLandQuestKey(report.mission_quest_key) && triggerTileId >= 0)
        {
            if (triggerTileId == metroLandHudShownTileId)
                return;
            MarkMetroLandHudShown(triggerTileId);
        }

        TryShowChallengeQuestHudFeedback(report, previous);
    }

    void TryShowChallengeQuestHudFeedback(ChallengesQuestReportResponse report, int previous)
    {
        var hasNews = report.mission_progressed || report.mission_completed || report.client_show_feedback || report.mission_current > previous;
        if (!hasNews || HasReachedLastChallengePathTile(report.challenge_id))
            return;
        if (questHudBinder.Live() is { } banner)
            banner.PresentFromReport(report, previous);
        else
            Log.Warning(MinigameMatchFeedbackParser.Tag, "ChallengeQuestHudBinder missing in Game scene.");
    }

    bool HasReachedLastChallengePathTile(string? challengeId) =>
        ChallengeRowOf(challengeId) is { } row && (row.is_finished || row.totalTiles >= 1 && row.IsPathCompleted());

    void MarkMetroLandHudShown(int tileId) => (metroLandHudShownTileId, metroLandHudPendingTileId) = (tileId, NoStation);

    void RefreshQuestHudCurrentQuestButton() => questHudBinder.Live()?.SetCurrentQuestButtonActive(GetActiveChallengeQuestState() is not null);

    public void ClearDeferredChallengeQuestHud() => (deferredChallengeQuestHud, steppedOnGoUnreportedAt) = (null, null);

    void ResetChallengeQuestHud()
    {
        ClearDeferredChallengeQuestHud();
        MarkMetroLandHudShown(NoStation);
    }
}
