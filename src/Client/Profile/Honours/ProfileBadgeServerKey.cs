/*
 * Names the lifetime achievements and ties each to its key in the server's counts, the key of its
 * title and its picture. ProfileHonours makes one slot per value, and each slot asks Describe for
 * its texts and ToServerKey for the entry to look up.
 */
namespace Brelta.Client;

/// <summary>
/// The numbers set the order of the slots, as Enum.GetValues sorts by value.
/// </summary>
public enum ProfileBadgeServerKey
{
    TournamentFirstPlace = 0,
    MinigamePuzzleFullSafepoints = 1,
    MinigameChallengeFullSafepoints = 2,
    MinigameBuildingFullSafepoints = 3,
    MinigameIranTourismFullSafepoints = 4,
    MatchWinTotal = 5,
    CosmeticOwnedTotal = 6,
    MaxDailyRewardDay = 7,
}

public static class ProfileBadgeServerKeyExtensions
{
    public static string ToServerKey(this ProfileBadgeServerKey key) => key.Describe().ServerKey;

    /// <summary>
    /// A new value needs a case here, or building its slot throws. The server keys are also matched
    /// in ProfileBadgeTierResolver, where an unknown one falls to the default limits, so change
    /// both together.
    /// </summary>
    public static (string ServerKey, string TitleKey, string Picture) Describe(this ProfileBadgeServerKey key) => key switch
    {
        ProfileBadgeServerKey.TournamentFirstPlace => ("tournament_first_place", "profile.tournament_successes", "trophy"),
        ProfileBadgeServerKey.MinigamePuzzleFullSafepoints => ("minigame_puzzle_full_safepoints", "profile.puzzle_successes", "puzzle"),
        ProfileBadgeServerKey.MinigameChallengeFullSafepoints => ("minigame_challenge_full_safepoints", "profile.challenges_rewards_successes", "bullseye"),
        ProfileBadgeServerKey.MinigameBuildingFullSafepoints => ("minigame_building_full_safepoints", "profile.hotel_builder_successes", "crane"),
        ProfileBadgeServerKey.MinigameIranTourismFullSafepoints => ("minigame_irantourism_full_safepoints", "profile.iran_tour_successes", "luggage"),
        ProfileBadgeServerKey.MatchWinTotal => ("match_win_total", "profile.total_wins", "crown"),
        ProfileBadgeServerKey.CosmeticOwnedTotal => ("cosmetic_owned_total", "profile.items_owned", "shopping-bags"),
        ProfileBadgeServerKey.MaxDailyRewardDay => ("max_daily_reward_day", "profile.consecutive_days_played", "fire"),
        _ => throw new ArgumentOutOfRangeException(nameof(key)),
    };
}
