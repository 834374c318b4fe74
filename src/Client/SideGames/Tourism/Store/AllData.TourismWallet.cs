/*
 * Holds one list entry per waiting ticket, so an id that occurs twice stands for two tickets.
 * Changes end in SetPendingIranTourismTicketCityQueue, which drops blank ids, stores a fresh list
 * and copies it to the cached row. Rewards add tickets, a reveal may take one away, and a server
 * snapshot rebuilds the whole list.
 */
namespace Brelta.Client;

// The tickets that are won but not yet placed, each as the id of its destination. Every fetch replaces them with the server's.
public sealed partial class AllData
{
    List<string> pendingIranTourismTicketCityIds = [];

    public List<string> GetPendingIranTourismTicketCityQueue() => [.. pendingIranTourismTicketCityIds];

    public int GetPendingIranTourismStampsToReveal() => pendingIranTourismTicketCityIds.Count;

    public string? PeekFirstPendingIranTourismTicketCityId() => pendingIranTourismTicketCityIds.FirstOrDefault();

    public int GetPendingIranTourismTicketCountForCity(string? cityId) => pendingIranTourismTicketCityIds.Count(id => id == cityId);

    /// <summary>The queue's length or the server's count, whichever is more.</summary>
    public int GetIranTourismPendingTicketCount(IranTourismMinigameData? row)
    {
        // A null row means the one the queue belongs to. A player who has not entered it gets 0,
        // even if the queue holds tickets.
        if ((row ?? GetIranTourismRowForPendingQueue()) is not { has_entered: true } tour)
            return 0;
        // With 2 tickets queued and cities that report 1 and 3, the answer is 4. The row's total
        // is read only when no destinations are listed.
        return Math.Max(GetPendingIranTourismStampsToReveal(), tour.Destinations.Any() ? CityStampsSumPendingTickets(tour) : tour.total_pending_tickets);
    }

    public int GetIranTourismPendingStampsForHomeBadge() => GetIranTourismPendingTicketCount(null);

    public static int CityStampsSumPendingTickets(IranTourismMinigameData row) =>
        row.Destinations.Where(city => !city.city_achieved).Sum(city => Math.Max(0, city.pending_tickets));

    public void SetPendingIranTourismTicketCityQueue(IEnumerable<string?>? queue)
    {
        // The spread reads the whole sequence before the field is assigned, so callers may pass a
        // query over the present queue, or the queue itself.
        pendingIranTourismTicketCityIds = [.. queue?.OfType<string>().Where(id => id != "") ?? []];
        PatchCachedIranTourismPendingReveal(GetIranTourismRowForPendingQueue(), pendingIranTourismTicketCityIds);
    }

    /// <summary>
    /// The row gets its own copy, so later changes to the queue don't reach it unasked. Without a
    /// cached row nothing happens.
    /// </summary>
    public void PatchCachedIranTourismPendingReveal(IranTourismMinigameData? row, List<string>? pending) =>
        GetIranTourismCachedRowById(row?.irantourism_id)?.pending_reveal_city_ids = pending?.ToList();

    public void EnqueuePendingIranTourismTicketForCity(string? cityId) => SetPendingIranTourismTicketCityQueue(pendingIranTourismTicketCityIds.Append(cityId));

    public bool TryConsumeFirstPendingTicketForCity(string cityId)
    {
        if (!pendingIranTourismTicketCityIds.Remove(cityId))
            return false;
        // The list is already shorter; setting it again carries the change over to the cached row.
        SetPendingIranTourismTicketCityQueue(pendingIranTourismTicketCityIds);
        return true;
    }

    /// <summary>Finds a place for tickets that name no destination: each begins to look one further, and is dropped when none has room.</summary>
    public void AddDistributedPendingIranTourismTickets(int count)
    {
        var cities = GetIranTourismRowForPendingQueue()?.Destinations.Where(city => !string.IsNullOrEmpty(city.city_id)).ToArray() ?? [];
        for (var ticket = 0; ticket < count; ticket++)
        {
            // Pending counts are read anew for each ticket, since the last one may have filled a
            // city. Three empty cities with 2 slots each and 4 tickets get them in the order
            // first, second, third, first.
            var withRoom = Enumerable.Range(ticket, cities.Length).Select(place => cities[place % cities.Length])
                .FirstOrDefault(city => GetPendingIranTourismTicketCountForCity(city.city_id) + city.revealed_stamps < city.Slots);
            // No later ticket could find room either, so the rest are dropped. An empty list of
            // cities ends here too, before any division by its length.
            if (withRoom is null)
                return;
            EnqueuePendingIranTourismTicketForCity(withRoom.city_id);
        }
    }

    public void ReplacePendingIranTourismTicketQueueFromServerSnapshot()
    {
        var row = GetIranTourismRowForPendingQueue();
        // Cities a and b with 2 and 1 pending tickets give a, a, b. The clamp to zero is needed
        // because Enumerable.Repeat throws on a negative count. Without destinations the row's own
        // list is used, and without a row the queue is emptied.
        if (row?.Destinations.Any() == true)
            SetPendingIranTourismTicketCityQueue(row.Destinations.SelectMany(city => Enumerable.Repeat(city.city_id, Math.Max(0, city.pending_tickets))));
        else
            SetPendingIranTourismTicketCityQueue(row?.pending_reveal_city_ids);
    }

    public (bool Granted, int Count) ApplyIranTourismFromRewardPayload(RewardAndCosts? reward, string? rewardSourceKey = null)
    {
        if (reward is not { irantourism_granted_stamp_count: > 0 and var count })
            return (false, 0);
        ReceiveIranTourismTickets(count, reward.irantourism_granted_city_tile_id?.Trim(), string.IsNullOrEmpty(rewardSourceKey) ? "other" : rewardSourceKey);
        return (true, count);
    }

    public void ApplyEndGameIranTourismRewards(GameRewards rewards)
    {
        if (rewards.irantourism_granted_stamp_count < 1)
            return;
        AnnounceTicketsAtHome(rewards.irantourism_granted_stamp_count);
        ReceiveIranTourismTickets(rewards.irantourism_granted_stamp_count, rewards.irantourism_granted_city_tile_id, "game");
    }

    /// <summary>A grant that names its destination is queued once, whatever its count.</summary>
    void ReceiveIranTourismTickets(int count, string? cityId, string source)
    {
        // The logged count is that of the grant, even when fewer tickets end up in the queue.
        AnalyticsManager.Instance?.LogIranTourismTicketReceived(source, count);
        if (string.IsNullOrEmpty(cityId))
            AddDistributedPendingIranTourismTickets(count);
        else
            EnqueuePendingIranTourismTicketForCity(cityId);
    }
}
