namespace Brelta.Client;

public sealed partial class AllData
{
    /// <summary>For the own profile, whose snapshot may lack them.</summary>
    public (bool Found, int Achieved, int Total) TryGetIranTourismCityCountsFromCache(string? id) =>
        cachedIranTourismMinigames?.Find(row => ProfileEvents.SnapshotIdsMatch(id, row.irantourism_id)) is { city_stamps: { Count: > 0 } cities }
            ? (true, cities.Count(IsIranTourismDestinationAchieved), cities.Count)
            : default;
}
