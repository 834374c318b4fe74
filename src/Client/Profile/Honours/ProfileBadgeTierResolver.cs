/*
 * Turns the count of an achievement into its display tier, by limits that depend on the server
 * key.
 */
namespace Brelta.Client;

public enum ProfileBadgeDisplayTier { Normal = 0, Special = 1, Rare = 2, Legendary = 3 }

public static class ProfileBadgeTierResolver
{
    public static ProfileBadgeDisplayTier Resolve(string serverKey, int amount)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(amount, 1);
        int[] higherTiersFrom = serverKey switch
        {
            "match_win_total" => [11, 101, 501],
            "cosmetic_owned_total" => [20, 30, 40],
            "max_daily_reward_day" => [11, 31, 101],
            _ => [2, 3, 10],
        };
        // The tier is the number of limits reached: 100 wins pass only 11 and give Special, 101
        // give Rare. Three limits keep the result within the enum.
        return (ProfileBadgeDisplayTier)higherTiersFrom.Count(least => amount >= least);
    }

    [Spare]
    public static ProfileBadgeDisplayTier ResolveEventSuccessCountTier(int amount) => Resolve(ProfileBadgeServerKey.TournamentFirstPlace.ToServerKey(), amount);
}
