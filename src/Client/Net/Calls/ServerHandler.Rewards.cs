/*
 * Sends the reward calls and shapes their answers for the screens that show them. Several hand
 * back the server's text unread through Raw or Attempt, while others read it into a record.
 * WheelCall serves the wheel, LadderProgress the two ladders, and SendOrWarn the calendar and the
 * comeback gift, where a missing reply is logged before it is replaced by a record. How failure
 * shows differs: it may be a ServerResult, an error inside a bare record, null or false, so check
 * the return type before handling it.
 */
namespace Brelta.Client;

// What players get for nothing: the wheel, gifts and codes, the two ladders, the calendar and the welcome back.
public partial class ServerHandler
{
    /// <summary>
    /// Serves both as the error in a record and as the end of the warning in SendOrWarn.
    /// </summary>
    const string ReturnedNull = "RPC call returned null";

    public Task<ServerResult<string>> GetWheelData() => Raw("get_wheel_items", null, FailedTo + "get wheel data :");

    /// <param name="uiWheelSlices">The wheel as the player sees it. The server chooses where it stops.</param>
    public Task<WheelSpinRpcResponse> SpinWheel(bool useRewheelTicket, IReadOnlyList<RewardDto?>? uiWheelSlices) =>
        WheelCall<WheelSpinRpcResponse>("spin_wheel", new { useRewheelTicket, slots = WheelSpinRpcPayload.BuildSlotsFromUiSlices(uiWheelSlices) });

    public Task<WheelGrantRpcResponse> GrantWheelReward() => WheelCall<WheelGrantRpcResponse>("grant_wheel_reward", null);

    /// <summary>
    /// Both bad endings build a T: an answer of null gets EmptyResponse, an exception gets its
    /// message. Callers therefore look at the record's error and not for null.
    /// </summary>
    Task<T> WheelCall<T>(string id, object? payload) where T : WheelRpcResponse, new() =>
        Guard($"{id} failed: ", async () => await AskOrNull<T>(id, payload) ?? new T { error = EmptyResponse }, error => new T { error = error.Message });

    public Task<ServerResult<string>> GetDailyGiftData() => Raw("get_all_reward_status", "", FailedTo + "add to GetDailyGiftData :", failure: null);

    public Task<ServerResult<string>> FetchAdPlay() => Raw("get_adplay", "", FailedTo + "FetchAdPlay :", failure: null);

    public Task<ServerResult<string>> GetFreeGiftReward(string code) =>
        Raw("claimfreereward", new { code }, FailedTo + "GetFreeGiftReward :", failure: null);

    /// <summary>
    /// A null reply becomes empty text, which is also the value given for a failure, so the text by
    /// itself does not tell the two apart.
    /// </summary>
    public Task<ServerResult<string>> FetchSecureFreeGiftRewards(bool forceRefresh) => Attempt(
        FailedTo + "FetchSecureFreeGiftRewards: ",
        async () => await Send("get_secure_free_gift_rewards", new { forceRefresh }, ConnectRpcTimeoutMs) ?? "",
        failure: "");

    /// <summary>Names the friend who invited the player. That can be done once, and not with the own code.</summary>
    public Task<ServerResult<InviteRewardStatus>> GetInviteReward(PlayerInfo? thisPlayer, string friendCode) =>
        Guard(FailedTo + "GetInviteReward :", async () =>
        {
            // Thrown inside the guarded work, so a missing player ends as the NotSent result given
            // at the bottom, not as an exception for the caller.
            ArgumentNullException.ThrowIfNull(thisPlayer);
            // Both checks come before Send, so a gift already received or the player's own code
            // costs no call. This one comes first: a player who has the gift and types their own
            // code gets AlreadyReceived, not NotSent.
            if (thisPlayer.haveRecievedInviterGift)
                return new(false, new() { status = InviteRewardStatus.AlreadyReceived });
            if (thisPlayer.invite_code == friendCode)
                return new(false, new() { status = InviteRewardStatus.NotSent });
            // Sent means that Send came back without throwing. The reply is passed on unread in
            // payload, so a refusal written inside it does not change the status.
            return new(true, new() { status = InviteRewardStatus.Sent, payload = await Send("rewardinviter", new { friendCode }) });
        }, new ServerResult<InviteRewardStatus>(false, new() { status = InviteRewardStatus.NotSent }));

    public Task<ServerResult<PlayerInviteRewardProgressResponse>> GetPlayerInviteRewardProgress() =>
        LadderProgress<PlayerInviteRewardProgressResponse>("GetPlayerInviteRewardProgress");

    /// <param name="inviteCount">Names the step of the ladder.</param>
    public Task<bool> RecieveInviteReward(int inviteCount)
    {
        Log.Info(nameof(ServerHandler), "recieveing");
        // True needs the status Claimed. Another status and a failed call both come out as false,
        // with the difference left to the log.
        return Guard("ClaimPlayerInviteReward failed: ", async () =>
            (await Ask<ClaimRewardResult>("ClaimPlayerInviteReward", new { rewardId = inviteCount })).status == ClaimRewardResult.Claimed, false);
    }

    public Task<ServerResult<string>> FetchInviteRewardData() =>
        Attempt(FailedTo + "Fetch Invite Reward Data :", () => ShopCategory("invite_rewards"), failure: "");

    /// <summary>What was granted; null when the server refuses or does not answer.</summary>
    public Task<RewardAndCosts?> RecieveLevelUpReward(int level) => Guard(
        "receive_reward_by_level failed: ",
        async () => Wire.Read<LevelUpRewardDto>(await Demand("receive_reward_by_level", new { level }))?.rewards,
        failure: (RewardAndCosts?)null);

    public Task<ServerResult<LevelRewardsPaginatedResponse>> GetLevelRewardsPaginated() =>
        LadderProgress<LevelRewardsPaginatedResponse>("get_level_rewards_paginated");

    public Task<ServerResult<string>> FetchPassData() => Attempt(FailedTo + "Fetch Pass Data :", () => ShopCategory("levelup_rewards"), failure: "");

    /// <summary>
    /// The id is both the name of the call and the start of the warning.
    /// </summary>
    Task<ServerResult<T>> LadderProgress<T>(string id) where T : class => Attempt($"{id} failed: ", () => AskOrNull<T>(id));

    /// <summary>The reason of a failure travels in the record.</summary>
    public Task<ServerResult<DailyRewardsResponse>> FetchDailyRewards() => Guard<ServerResult<DailyRewardsResponse>>(
        FailedTo + "Fetch Daily Rewards :",
        async () => await SendOrWarn("fetch_daily_rewards", nameof(FetchDailyRewards)) is { } reply
            ? new(true, Wire.Read<DailyRewardsResponse>(reply))
            : new(false, new() { error = ReturnedNull }),
        error => new(false, new() { error = error.Message }));

    /// <summary>
    /// A missing reply and an exception each give a record with an error, but a reply that reads as
    /// null is returned as null, so callers must check for that as well.
    /// </summary>
    public Task<ClaimDailyRewardResponse?> ClaimDailyReward() => Guard(
        FailedTo + "Claim Daily Reward :",
        async () => await SendOrWarn("claim_daily_reward", nameof(ClaimDailyReward)) is { } reply
            ? Wire.Read<ClaimDailyRewardResponse>(reply)
            : new() { error = ReturnedNull },
        error => new() { error = error.Message });

    /// <summary>
    /// A missing reply and an exception both give a blank record without an error, so the caller
    /// cannot tell a failed check from a blank answer.
    /// </summary>
    public Task<ComebackEligibilityResponse?> CheckComebackEligibility() => Guard(
        FailedTo + "Check Comeback Eligibility :",
        async () => await SendOrWarn("check_comeback_eligibility", nameof(CheckComebackEligibility)) is { } reply
            ? Wire.Read<ComebackEligibilityResponse>(reply)
            : new(),
        new ComebackEligibilityResponse());

    /// <summary>
    /// Only an exception fills in the error here. A missing reply gives a blank record, unlike
    /// ClaimDailyReward, which names ReturnedNull.
    /// </summary>
    public Task<ClaimComebackRewardResponse?> ClaimComebackReward() => Guard(
        FailedTo + "Claim Comeback Reward :",
        async () => await SendOrWarn("claim_comeback_reward", nameof(ClaimComebackReward)) is { } reply
            ? Wire.Read<ClaimComebackRewardResponse>(reply)
            : new(),
        error => new() { error = error.Message });

    /// <summary>
    /// Warns about null alone. An empty reply passes through, and since the callers also test just
    /// for null, it goes on to Wire.Read.
    /// </summary>
    async Task<string?> SendOrWarn(string id, string member)
    {
        var reply = await Send(id);
        if (reply is null)
            Warn($"{member} {ReturnedNull}");
        return reply;
    }

    public Task<ServerResult<string>> GetFriendGiftPackages() =>
        Raw("get_friend_gift_packages", null, "Error while fetching friend gift packages: ", failure: null);

    public Task<ServerResult<string>> ReceivedPlayerGift(string messageId) =>
        Raw("received_player_gift", new { messageId }, "Error while receiving player gift: ", failure: null);
}
