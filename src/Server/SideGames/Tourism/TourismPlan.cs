/*
 * Sets how many tickets complete a destination and cap its grants.
 */
namespace Brelta.Server;

public sealed class TourismPlan : EventPlan
{
    public int ticketsPerCity;
}
