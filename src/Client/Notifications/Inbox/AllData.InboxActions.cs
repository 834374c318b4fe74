/*
 * Settles inbox matters through the server handler: declining a friend, declining a game
 * invitation and claiming a leaderboard prize. Each call runs inside WithLoading under
 * LoadingSource.Notif. The declines go on to their callback only after a success, while the claim
 * hands its reply back either way and takes over player and inventory data only when the reply
 * reports success.
 */
namespace Brelta.Client;

// What the rows of the inbox do.
public sealed partial class AllData
{
    /// <summary>Ends whatever request stands between the two. The notification stays; after a failure nothing is called.</summary>
    public async Task DeclineFriend(string userId, Action? onComplete = null)
    {
        if (!(await WithLoading(LoadingSource.Notif, true, () => handler.DeclineFriend(userId))).Success)
            return;
        // Comes before onComplete, so the callback already finds the requests dropped.
        Friends.DropRequestsWith(userId);
        AnalyticsManager.Instance?.LogRejectRequest("friendInvite");
        onComplete?.Invoke();
    }

    public async Task DeclineGameInvite(string partySenderId, Action? onComplete = null)
    {
        if ((await WithLoading(LoadingSource.Notif, true, () => handler.DeclineGameInviteNotification(thisPlayer?.UserId, partySenderId))).Success)
            onComplete?.Invoke();
    }

    public Task<ClaimLeaderboardRewardResponse> ClaimLeaderboardRewardAsync(string? historyKey, string? historyCollection, bool showLoading = true) =>
        WithLoading(LoadingSource.Notif, showLoading, async () =>
        {
            var reply = await handler.ClaimLeaderboardReward(historyKey, historyCollection);
            if (!reply.success)
                return reply;
            // If the reply holds both records, updated_metadata wins.
            TakePlayer(reply.updated_metadata ?? reply.playerInfo);
            TakeInventory(reply.inventory);
            // Kept because the forced fetch below may end in null; the inventory known after the
            // claim is then put back.
            var known = inventory;
            await GetThisPlayerData(forceFetch: true, showLoading: false);
            if (await ForceGetInventory(showLoading: false) is null)
            {
                Log.Warning(nameof(AllData), "ClaimLeaderboardRewardAsync: ForceGetInventory failed: no answer");
                TakeInventory(known);
            }

            return reply;
        });
}
