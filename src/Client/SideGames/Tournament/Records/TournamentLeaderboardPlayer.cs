/*
 * Adds the is_lottory_selected flag to the common leaderboard row.
 */
namespace Brelta.Client;

public sealed class TournamentLeaderboardPlayer : LeaderboardPlayer
{
    public bool is_lottory_selected;
}
