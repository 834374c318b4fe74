/*
 * Holds a reply about one destination and its milestones; counts of -1 were not sent.
 */
namespace Brelta.Client;

public sealed class IranTourismAchieveCityResponse : IranTourismCityResponse
{
    public bool city_achieved;
    public int pending_tickets = -1, revealed_stamps = -1, total_pending_tickets = -1;
    public Dictionary<string, bool>? claimed_safepoints;
    public List<IranTourismSafepointMilestoneStatus>? safepoint_milestone_status;
}
