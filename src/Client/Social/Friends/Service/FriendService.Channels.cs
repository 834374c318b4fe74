namespace Brelta.Client;

// One channel for each friend. A first connect joins them on demand, a reconnect all at once.
public sealed partial class FriendService
{
    const int JoinsAtOnce = 5;

    /// <summary>The ids of the joined channels by the friend's user id.</summary>
    readonly Dictionary<string, string> directChannels = [];

    bool channelsAreGet, channelsAreSet;

    public FriendChannelsData friendChannelData { get; private set; } = new();

    /// <summary>Joins every friend's channel and reads their last messages, once for each socket. With many friends that takes long, and keeps nobody waiting.</summary>
    public async Task GetInChannels()
    {
        if (channelsAreGet)
            return;
        // At the beginning: when the line breaks meanwhile, the next socket begins anew.
        channelsAreGet = true;
        try
        {
            await EnsureFriendChannelsAreJoined();
            await FetchFriendsLastMessages();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(FriendService), $"Error in GetInChannels: {error.Message}");
            await GetInChannelsFallback();
        }
    }

    public Task EnsureFriendChannelsAreJoined() => InBatches(friend => !HasChannel(friend), friend => EnsureDirectChannelAsync(friend.UserId));

    /// <summary>Asks each channel by itself for the last message, where none is known.</summary>
    public Task GetInChannelsFallback() => InBatches(friend => !HasChannel(friend) || friend.lastMessage is null, async friend =>
    {
        if ((HasChannel(friend) || await EnsureDirectChannelAsync(friend.UserId)) && friend.lastMessage is null)
            await ReadLastMessageFromChannel(friend, directChannels[friend.UserId!]);
    });

    bool HasChannel(PlayerInfo friend) => directChannels.ContainsKey(friend.UserId ?? "");

    async Task InBatches(Predicate<PlayerInfo> isDue, Func<PlayerInfo, Task> work)
    {
        foreach (var batch in KnownFriends.FindAll(isDue).Chunk(JoinsAtOnce))
            await Task.WhenAll(batch.Select(work));
    }

    /// <summary>Forgets the joined channels and joins those of <see cref="friendChannelData"/> in turn, once for each socket.</summary>
    [Spare]
    public async Task SetChannelsData()
    {
        if (channelsAreSet)
            return;
        directChannels.Clear();
        channelsAreSet = await Loading(async () =>
        {
            foreach (var friendId in friendChannelData.friendsIds)
                await EnsureDirectChannelAsync(friendId);
            return true;
        });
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
        channelsAreGet = channelsAreSet = false;
        directChannels.Clear();
        ForgetFollowedMessages();
    }
}
