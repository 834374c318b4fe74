using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

// Which tiles of a match are destinations, and what a landing on one has brought.
public sealed partial class AllData
{
    const string LeaveRevokeReason = "match_leave_revoked";

    public static bool IranTourismCityTileIdMatchesBoard(string? cityTileId, int boardTileId) =>
        boardTileId >= 0 && IranTourismPopupUtils.ParseBoardTileId(cityTileId) == boardTileId;

    /// <param name="tourismCityTileId">The tile's id in its board file, not its place on the board.</param>
    /// <param name="difficultyOverride">Null for the board of the running match.</param>
    public bool TryGetIranTourismCityForBoardTile(int tourismCityTileId, [NotNullWhen(true)] out IranTourismCityStampData? city, GameDifficulty? difficultyOverride = null)
    {
        city = IranTourismPopupUtils.TourismCityTileIdMatchesDifficulty(tourismCityTileId, difficultyOverride ?? IranTourismPopupUtils.BoardInPlay)
            ? GetActiveEnteredIranTourismMinigameOrNull()?.FindCityOnTile(tourismCityTileId)
            : null;
        return city is not null;
    }

    public bool TryGetIranTourismStampForBoardTile(int tourismCityTileId, GameDifficulty difficulty, [NotNullWhen(true)] out IranTourismCityStampData? stamp, bool requireIncomplete)
    {
        if (TryGetIranTourismCityForBoardTile(tourismCityTileId, out stamp, difficulty) && requireIncomplete && !IranTourismStampStillCollecting(stamp))
            stamp = null;
        return stamp is not null;
    }

    /// <summary>A destination that has room for a ticket, on whichever board it lies.</summary>
    [Spare]
    public bool TryGetIranTourismStampForTile(int tileId, [NotNullWhen(true)] out IranTourismCityStampData? stamp)
    {
        stamp = GetActiveEnteredIranTourismMinigameOrNull()?.FindCityOnTile(tileId) is { } city && HasRoomForTicket(city) ? city : null;
        return stamp is not null;
    }

    static bool HasRoomForTicket(IranTourismCityStampData city) => !city.city_achieved && city.revealed_stamps + city.pending_tickets < city.Slots;

    public static bool IranTourismStampStillCollecting(IranTourismCityStampData? city) => city is { is_playable: not false } && HasRoomForTicket(city);

    /// <summary>
    /// Tickets that wait for the place are taken as a sign that the player has been there, but only once they fill it: they may be
    /// from an earlier match, and a landing would still win another.
    /// </summary>
    public bool HasIranTourismMatchVisitEvidenceForBoardTile(int tourismCityTileId)
    {
        if (!TryGetIranTourismCityForBoardTile(tourismCityTileId, out var city))
            return false;
        var waiting = Math.Max(city.pending_tickets, GetPendingIranTourismTicketCountForCity(city.city_id));
        return waiting > 0 && (city.city_achieved || city.revealed_stamps + waiting >= city.Slots);
    }

    /// <summary>Tickets that are lost by leaving come like those that are won, as a shorter queue.</summary>
    public static bool IsIranTourismMatchLeaveRevoke(MinigameMatchFeedbackWire? wire) =>
        wire is { show_ui: false } and ({ reason: LeaveRevokeReason } or { iran_tourism.reason: LeaveRevokeReason });

    void ApplyIranTourismFeedback(MinigameMatchFeedbackWire feedback, IranTourismMatchLandReportResponse landing, bool allowUi)
    {
        ApplyIranTourismMatchLandToCache(landing);
        if (allowUi && feedback.ShouldShowUi && !IsIranTourismMatchLeaveRevoke(feedback))
            TryShowIranTourismMatchLandBanner(landing);
    }

    public void ApplyIranTourismMatchLandToCache(IranTourismMatchLandReportResponse report)
    {
        if (IranTourismRowNamedOrRunning(report.irantourism_id) is { } row)
        {
            row.TakeTotals(report.total_revealed_stamps, pending: -1);
            if (!string.IsNullOrEmpty(report.GrantedCityId))
                (row.FindCity(report.GrantedCityId) ?? row.FindCityOnTile(IranTourismPopupUtils.ParseBoardTileId(report.city_tile_id)))?.Take(report);
            row.TakeStamps(report.city_stamps);
        }

        if (report.pending_reveal_city_ids is { } queue)
            SetPendingIranTourismTicketCityQueue(queue);
        else if (report.TicketGranted)
            EnqueuePendingIranTourismTicketForCity(report.GrantedCityId);
    }

    public void TryShowIranTourismMatchLandBanner(IranTourismMatchLandReportResponse report)
    {
        if (!report.ticket_granted || GameManager.Instance is null)
            return;
        if (Host.Current.Root.Find<IranTourismTicketLandBanner>() is not { } banner)
        {
            Log.Warning(MinigameMatchFeedbackParser.Tag, "IranTourismTicketLandBanner missing in Game scene.");
            return;
        }

        var message = report.LocalizedCityTitle is { Length: > 0 } title ? LocalizationManager.GetFormatted("common.got", title) : null;
        if (ResolveIranTourismStampForMatchLandBanner(report) is { } stamp)
        {
            banner.ShowForStamp(stamp, message);
            return;
        }

        Log.Warning(MinigameMatchFeedbackParser.Tag, "Iran tourism stamp row unresolved; showing generic banner fallback.");
        banner.Show(null, message);
    }

    /// <summary>The destination of a report. One that the row doesn't list is made up from the report.</summary>
    public IranTourismCityStampData? ResolveIranTourismStampForMatchLandBanner(IranTourismMatchLandReportResponse report)
    {
        var id = report.GrantedCityId is { Length: > 0 } granted ? granted : report.pending_reveal_city_ids?.FirstOrDefault();
        if (IranTourismRowNamedOrRunning(report.irantourism_id)?.FindCity(id) is { } listed)
            return listed;
        var tile = string.IsNullOrEmpty(report.city_tile_id) ? id : report.city_tile_id;
        if (string.IsNullOrEmpty(tile))
            return null;
        var stamp = new IranTourismCityStampData
        {
            city_id = string.IsNullOrEmpty(id) ? tile : id,
            city_tile_id = tile,
            required_stamps = report.required_tickets < 1 ? IranTourismCityStampData.UsualStamps : report.required_tickets,
        };
        stamp.Take(report);
        return stamp;
    }
}
