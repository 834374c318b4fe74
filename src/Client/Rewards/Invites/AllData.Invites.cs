namespace Brelta.Client;

// Being invited, and the ladder of rewards for inviting others.
public sealed partial class AllData
{
    OrderedDictionary<string, RewardAndCosts>? iviteRewardData;

    /// <summary>Names the friend who invited the player. The status is 1 only when the server has granted something.</summary>
    public async Task<RecieveInviteReward> GetInvitedReward(string code, bool showLoading = true)
    {
        var sent = (await WithLoading(LoadingSource.Daily, showLoading, () => handler.GetInviteReward(thisPlayer, code))).Data;
        if (sent is not { status: InviteRewardStatus.Sent })
            return new() { status = sent?.status ?? InviteRewardStatus.NotSent };
        var verdict = Loader.LoadInviteReward(sent.payload);
        verdict.status = verdict.status == 1 || RewardPopup.HasRenderableRewardPayload(verdict.reward) ? 1
            : verdict.status == -1 ? -1
            : 0;
        if (verdict.status == -1)
            DoubtPlayer();
        return verdict;
    }

    /// <summary>By the number of friends, fewest first. Empty while it can't be had.</summary>
    public async Task<OrderedDictionary<string, RewardAndCosts>> FetchInviteRewardData()
    {
        if (iviteRewardData is null && await handler.FetchInviteRewardData() is { Success: true, Data: var reply } && !string.IsNullOrWhiteSpace(reply))
            iviteRewardData = Loader.LoadInviteRewardData(reply);
        return iviteRewardData ?? [];
    }

    void ForgetInviteRewards() => iviteRewardData = null;

    /// <summary>Fetches how far the player is with invitations, and brings their record up to date. Null when the call fails.</summary>
    public async Task<PlayerInviteRewardProgressResponse?> GetInviteRewardProgress(bool showLoading = true)
    {
        if (await WithLoading(LoadingSource.PlayerData, showLoading, handler.GetPlayerInviteRewardProgress) is not { Success: true, Data: { } progress })
            return null;
        if (thisPlayer is { } record)
        {
            if (progress.claimedPlayerRewards is { } claimed)
                record.claimedPlayerRewards = new(claimed);
            record.numberOfPlayersInvited = progress.numberOfPlayersInvited;
            record.haveRecievedInviterGift = progress.haveRecievedInviterGift;
        }
        return progress;
    }

    /// <summary>Claims the step for so many friends.</summary>
    public async Task<bool> RecieveInviteRewards(int inviteCount, bool showLoading = true)
    {
        if (!await handler.RecieveInviteReward(inviteCount))
            return false;
        await GetThisPlayerData(forceFetch: true, showLoading);
        await GetInviteRewardProgress(showLoading: false);
        return true;
    }

    /// <summary>False while the progress is not known: a badge must not promise what may not be there.</summary>
    public bool HasUnrecievedInviteReward(PlayerInviteRewardProgressResponse? inviteRewards) =>
        inviteRewards is not null && LacksStep(inviteRewards.claimedPlayerRewards, from: 1, to: thisPlayer?.numberOfPlayersInvited ?? 0);

    /// <summary>Whether one of these steps is not claimed yet. Only the key counts, not what stands under it.</summary>
    static bool LacksStep(Dictionary<string, bool>? claimed, int from, int to) =>
        Enumerable.Range(from, Math.Max(0, to - from + 1)).Any(step => claimed?.ContainsKey($"{step}") != true);
}
