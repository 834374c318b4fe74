/*
 * Holds the podium's prizes; SeasonStrip hides the button of a null one.
 */
namespace Brelta.Client;

public sealed class LeaderboardRewards
{
    public RewardAndCosts? first, second, third;
}
