namespace Brelta.Client;

// AWAITS rewards: real members of these names win by themselves. Delete this file then.
static class AwaitedByHome
{
    public static Task<LevelRewardsPaginatedResponse?> GetLevelRewardProgress(this AllData data, bool showLoading) => Task.FromResult<LevelRewardsPaginatedResponse?>(null);

    public static Task<PlayerInviteRewardProgressResponse?> GetInviteRewardProgress(this AllData data, bool showLoading) => Task.FromResult<PlayerInviteRewardProgressResponse?>(null);

    public static bool HasUnclaimedRewards(this AllData data, LevelRewardsPaginatedResponse progress) => false;

    public static bool HasUnrecievedInviteReward(this AllData data, PlayerInviteRewardProgressResponse progress) => false;
}
