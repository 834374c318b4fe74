namespace Brelta.Client;

/// <summary>
/// The player's friends, the requests both ways and the chats with them. Nothing of it is stored on the device: every
/// connect fetches it anew. This file holds who is what to the player.
/// </summary>
public sealed partial class FriendService
{
    readonly AllData allData;
    readonly ServerHandler serverHandler;
    readonly HashSet<string> blockedPlayerIds = [];

    /// <summary>None until it is fetched.</summary>
    FriendFetchData? graph;

    public FriendService(AllData allData, ServerHandler serverHandler)
    {
        (this.allData, this.serverHandler) = (allData, serverHandler);
        allData.AddPresenceChangedListener(SetFriendPresence);
    }

    IEnumerable<PlayerInfo> Everybody => graph is null ? [] : [.. graph.friendsList, .. graph.friendsRequests, .. graph.friendsRequestsSent];

    List<PlayerInfo> KnownFriends => graph?.friendsList ?? [];

    PlayerInfo? FriendOf(string? userId) => string.IsNullOrEmpty(userId) ? null : KnownFriends.Find(friend => friend.UserId == userId);

    /// <summary>Throws when the server can't tell, and changes nothing then.</summary>
    public async Task FetchFriends()
    {
        var listing = await allData.WithLoading(LoadingSource.Friends, true, serverHandler.GetFriendsList);
        if (!listing.Success)
            throw new InvalidOperationException("Unable to fetch friends!");
        graph = Loader.GetFriendsData(listing.Data);
        await RefreshBlockedPlayersCache();
        await FollowFriendsStatusAsync();
    }

    /// <summary>Each with their last message as it is now.</summary>
    public async Task<List<PlayerInfo>> GetFriendsList()
    {
        await EnsureFetched();
        await RefreshFriendsLastMessages();
        return KnownFriends;
    }

    public async Task<List<PlayerInfo>> GetFriendsRequestsList()
    {
        await EnsureFetched();
        return graph?.friendsRequests ?? [];
    }

    public async Task<List<PlayerInfo>> GetFriendsRequestsSentList()
    {
        await EnsureFetched();
        return graph?.friendsRequestsSent ?? [];
    }

    Task EnsureFetched() => graph is null ? FetchFriends() : Task.CompletedTask;

    /// <summary>When the server can't tell, nobody counts as blocked.</summary>
    public async Task RefreshBlockedPlayersCache()
    {
        var result = await serverHandler.GetBlockedPlayers();
        ApplyBlockedIdsFromResponse(result is { Success: true, Data: { } reply } ? reply : new());
    }

    public void ApplyBlockedIdsFromResponse(PlayerBlocksRpcResponse reply)
    {
        blockedPlayerIds.Clear();
        blockedPlayerIds.UnionWith(reply.blocked_ids ?? []);
    }

    public bool IsPlayerBlocked(string? userId) => !string.IsNullOrEmpty(userId) && blockedPlayerIds.Contains(userId);

    public IReadOnlyCollection<string> GetBlockedPlayerIds() => blockedPlayerIds;

    public Task FollowFriendsStatusAsync() => serverHandler.FollowUserStatusAsync(Everybody);

    public void SetFriendPresence(string userId, bool isOnline, bool isInGame)
    {
        if (Everybody.FirstOrDefault(person => person.UserId == userId) is { } person)
            (person.online, person.inGame) = (isOnline, isInGame);
    }

    /// <summary>Another account takes over. The blocked players stay until the next fetch.</summary>
    public void Reset()
    {
        graph = null;
        ResetChannelState();
        ForgetUnread();
    }

    // AWAITS friends: relations, blocking, requests and the patches of the lists; history, sending and marking as read.
}
