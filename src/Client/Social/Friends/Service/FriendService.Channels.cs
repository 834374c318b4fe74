namespace Brelta.Client;

// One channel for each friend. A first connect joins them on demand, a reconnect all at once.
public sealed partial class FriendService
{
    const int JoinsAtOnce = 5;

    /// <summary>The ids of the joined channels by the friend's user id.</summary>
    readonly Dictionary<string, string> directChannels = [];

    bool channelsAreGet;

    /// <summary>Joins every friend's channel and reads their last messages, once for each socket.</summary>
    public async Task GetInChannels()
    {
        if (channelsAreGet)
            return;
        var isRead = await allData.WithLoading(LoadingSource.Chat, true, async () =>
        {
            await EnsureFriendChannelsAreJoined();
            return await FetchFriendsLastMessages();
        });
        if (!isRead)
            Log.Warning(nameof(FriendService), "Failed to get friends last messages from batch API.");
        channelsAreGet = true;
    }

    public async Task EnsureFriendChannelsAreJoined()
    {
        var missing = KnownFriends.Select(friend => friend.UserId).OfType<string>().Where(id => !directChannels.ContainsKey(id)).ToList();
        foreach (var batch in missing.Chunk(JoinsAtOnce))
            await Task.WhenAll(batch.Select(EnsureDirectChannelAsync));
    }

    /// <summary>Joins it also when it was joined before. False when that failed.</summary>
    public async Task<bool> EnsureDirectChannelAsync(string? friendId)
    {
        if (string.IsNullOrEmpty(friendId) || await serverHandler.JoinDirectChat(friendId) is not { Success: true, Data: { Length: > 0 } channelId })
            return false;
        directChannels[friendId] = channelId;
        return true;
    }

    public void ResetChannelState()
    {
        channelsAreGet = false;
        directChannels.Clear();
    }
}
