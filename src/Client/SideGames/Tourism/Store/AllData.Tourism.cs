/*
 * Keeps the rounds of the tourism game as last received and answers questions about them from that
 * cache. A new payload replaces the rows and then the ticket queue, while the reveal and achieve
 * calls patch the cached row from the server's reply. With a row to patch, both calls then bring
 * its achieved flags and the pending queue into line with the new counts.
 */
namespace Brelta.Client;

// The passport of the Tourism game: its rows, its counts, and the two calls that fill it.
public sealed partial class AllData
{
    List<IranTourismMinigameData>? cachedIranTourismMinigames;

    /// <summary>The game has something to show on the home screen.</summary>
    public bool HaveActiveIranTourism { get; private set; }

    public IranTourismMinigameData? GetIranTourismRowForPendingQueue() => QueueRowOf(cachedIranTourismMinigames);

    public IranTourismMinigameData? GetActiveEnteredIranTourismMinigameOrNull() =>
        cachedIranTourismMinigames?.Find(row => row is { is_active: true, has_entered: true, is_finished: false });

    public bool IsInActiveEnteredIranTourismMinigame() => GetActiveEnteredIranTourismMinigameOrNull() is not null;

    public IranTourismMinigameData? GetIranTourismCachedRowById(string? irantourismId) => RowOf(cachedIranTourismMinigames, irantourismId);

    public IranTourismMinigameData? GetIranTourismMinigameRowById(string? irantourismId) => GetIranTourismCachedRowById(irantourismId);

    /// <summary>The present row of the same round. Every fetch brings new rows, so one that was kept may be out of date.</summary>
    public IranTourismMinigameData? ResolveIranTourismMinigameRow(IranTourismMinigameData? row) =>
        row is null ? GetIranTourismRowForPendingQueue() : GetIranTourismMinigameRowById(row.irantourism_id) ?? row;

    /// <summary>
    /// When no cached row is found for the id, the running round takes its place, so a reply with
    /// an unknown id still has a row to update.
    /// </summary>
    IranTourismMinigameData? IranTourismRowNamedOrRunning(string? irantourismId) =>
        GetIranTourismMinigameRowById(irantourismId) ?? GetActiveEnteredIranTourismMinigameOrNull();

    public static bool IsIranTourismDestinationAchieved(IranTourismCityStampData? city) => city is not null && (city.city_achieved || city.IsFull);

    public static int GetServerVisibleIranTourismTicketsForCity(IranTourismCityStampData? city) => city?.Placed ?? 0;

    /// <summary>
    /// The row's own total serves only while no destinations are listed. Negative counts are taken
    /// as zero: 3, -1 and 2 give 5.
    /// </summary>
    public static int GetIranTourismRevealedStampsUiCount(IranTourismMinigameData row) =>
        row.Destinations.Any() ? row.Destinations.Sum(city => Math.Max(0, city.revealed_stamps)) : Math.Max(0, row.total_revealed_stamps);

    public int GetIranTourismAchievedCityCount(IranTourismMinigameData? row) =>
        ResolveIranTourismMinigameRow(row)?.Destinations.Count(IsIranTourismDestinationAchieved) ?? 0;

    /// <summary>
    /// Looks up exactly this id, without falling back to the running round. No such row, or one
    /// without destinations, gives 0, 0 and false.
    /// </summary>
    public bool TryGetIranTourismCityCountsFromCache(string? irantourismId, out int achievedCities, out int totalCities)
    {
        var cities = GetIranTourismMinigameRowById(irantourismId)?.Destinations.ToArray() ?? [];
        achievedCities = cities.Count(IsIranTourismDestinationAchieved);
        totalCities = cities.Length;
        return totalCities > 0;
    }

    /// <summary>Puts a waiting ticket into the passport. After a no, nothing has changed.</summary>
    public async Task<bool> RevealIranTourismCityTicketAsync(string? iranTourismMinigameId, string? cityId)
    {
        if (string.IsNullOrEmpty(iranTourismMinigameId) || string.IsNullOrEmpty(cityId)
            || Accepted(await handler.RevealIranTourismCityTicket(iranTourismMinigameId, cityId)) is not { } reply)
            return false;
        if (IranTourismRowNamedOrRunning(iranTourismMinigameId) is { } row)
        {
            row.TakeTotals(reply.total_revealed_stamps, reply.total_pending_tickets);
            row.FindCity(cityId)?.TakeCounts(reply.revealed_stamps, reply.pending_tickets);
            NormalizeIranTourismCityAchievedFlags(row);
        }

        // A list from the server, even an empty one, replaces the queue. Without a list just one
        // ticket of this city goes: a, b, a becomes b, a.
        if (reply.pending_reveal_city_ids is { } left)
            SetPendingIranTourismTicketCityQueue(left);
        else
            TryConsumeFirstPendingTicketForCity(cityId);
        return true;
    }

    /// <summary>Tells the server that a destination is complete. Any reply counts, also one that says no.</summary>
    public async Task<bool> AchieveIranTourismCityAsync(string? iranTourismMinigameId, string? cityId)
    {
        if (string.IsNullOrEmpty(iranTourismMinigameId) || string.IsNullOrEmpty(cityId)
            || (await handler.AchieveIranTourismCity(iranTourismMinigameId, cityId)).Data is not { } reply)
            return false;
        // The server has replied, so the result is true even with no cached row to patch; the
        // queue then stays as it is.
        if (IranTourismRowNamedOrRunning(iranTourismMinigameId) is not { } row)
            return true;
        row.TakeTotals(reply.total_revealed_stamps, reply.total_pending_tickets);
        // Null in the reply means no news, so the value already held is kept here and in the next
        // line.
        row.claimed_safepoints = reply.claimed_safepoints ?? row.claimed_safepoints;
        row.safepoint_milestone_status = reply.safepoint_milestone_status ?? row.safepoint_milestone_status;
        if (row.FindCity(cityId) is { } city)
        {
            city.city_achieved = true;
            city.TakeCounts(reply.revealed_stamps, reply.pending_tickets);
        }

        row.TakeStamps(reply.city_stamps);
        // This pass only raises flags: a city that is achieved stays so, and one that the new
        // counts have filled becomes so.
        NormalizeIranTourismCityAchievedFlags(row);
        // Every ticket still waiting for the finished city leaves the queue, not just the first.
        SetPendingIranTourismTicketCityQueue(pendingIranTourismTicketCityIds.Where(id => id != cityId));
        return true;
    }

    public void ApplyIranTourismMinigamesPayload(List<IranTourismMinigameData>? rows)
    {
        cachedIranTourismMinigames = rows ?? [];
        HaveActiveIranTourism = rows?.Count > 0;
        rows?.ForEach(NormalizeIranTourismCityAchievedFlags);
        // The queue is rebuilt from the rows just cached, so this has to come after the assignment
        // above.
        ReplacePendingIranTourismTicketQueueFromServerSnapshot();
    }

    public static void NormalizeIranTourismCityAchievedFlags(IranTourismMinigameData? row)
    {
        foreach (var city in row?.Destinations ?? [])
            city.city_achieved = IsIranTourismDestinationAchieved(city);
    }
}
