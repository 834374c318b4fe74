/*
 * Passes the comeback check and claim on to the handler; a successful claim with a reward also
 * refetches the player before its reply is returned.
 */
namespace Brelta.Client;

public sealed partial class AllData
{
    public Task<ComebackEligibilityResponse?> CheckComebackEligibility() => handler.CheckComebackEligibility();

    public async Task<ClaimComebackRewardResponse?> ClaimComebackReward(bool showLoading = true)
    {
        var reply = await handler.ClaimComebackReward();
        if (reply is { success: true, reward: not null })
            await GetThisPlayerData(forceFetch: true, showLoading);
        return reply;
    }
}
