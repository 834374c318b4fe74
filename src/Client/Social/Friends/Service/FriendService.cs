namespace Brelta.Client;

/// <summary>
/// The player's friends, the requests both ways and the chats with them. Nothing of it is stored on the device: every
/// connect fetches it anew. This file holds who is what to the player.
/// </summary>
public sealed partial class FriendService
{
    readonly AllData allData;
    readonly ServerHandler serverHandler;
    readonly Loader loader;
    readonly FreshAnswers listings;

    /// <summary>The friends and the requests both ways; null until they are fetched.</summary>
    FriendFetchData? graph;

    /// <summary>Who asks to be a friend, by the last listing. Null when somebody may lie beyond its end.</summary>
    HashSet<string>? askers;

    public FriendService(AllData allData, Loader loader, ServerHandler serverHandler)
    {
        this.allData = allData;
        this.loader = loader;
        this.serverHandler = serverHandler;
        listings = new(serverHandler, allData.FollowUps.ReadSoon);
        allData.AddPresenceChangedListener(SetFriendPresence);
    }

    /// <summary>Raised after friends or requests have come or gone, and after all were fetched anew.</summary>
    public event Action? FriendsChanged;

    /// <summary>The friends and the requests both ways. Before the first fetch the lists are empty, and can be added to.</summary>
    FriendFetchData Graph => graph ??= new([], [], []);

    IEnumerable<PlayerInfo> Everybody => graph is null ? [] : [.. graph.friendsList, .. graph.friendsRequests, .. graph.friendsRequestsSent];

    /// <summary>The friends as far as they are known, without asking the server.</summary>
    public List<PlayerInfo> KnownFriends => graph?.friendsList ?? [];

    /// <summary>A friend, or whoever has asked to be one or was asked.</summary>
    public PlayerInfo? PersonOf(string? userId) => Everybody.FirstOrDefault(person => person.UserId == userId);

    public PlayerInfo? FriendOf(string? userId) => string.IsNullOrEmpty(userId) ? null : KnownFriends.Find(friend => friend.UserId == userId);

    /// <summary>Fetches the friends and the requests. Throws when the server can't tell, and changes nothing then.</summary>
    public Task FetchFriends() => FetchFriends(showLoading: true);

    /// <inheritdoc cref="FetchFriends()"/>
    public async Task FetchFriends(bool showLoading)
    {
        var listing = await allData.WithLoading(LoadingSource.Friends, showLoading, () => listings.Ask(serverHandler.GetFriendsList));
        if (listing is not { Success: true, Data: { } people })
            throw new InvalidOperationException("Unable to fetch friends!");
        var before = KnownFriends;
        graph = Loader.GetFriendsData(people);
        askers = people.Count < ServerHandler.FriendsPage ? [.. people.Where(person => person.State == Loader.RequestReceived).Select(person => person.User.Id)] : null;
        before.ForEach(KeepWhatIsKnownOf);
        if (before.Exists(friend => friend.haveNewMessage && FriendOf(friend.UserId) is null))
            UpdateFriendHaveNewMessageFlag();
        TakeLastWords(graph);
        await Task.WhenAll(RefreshBlockedPlayersCache(), FollowFriendsStatusAsync());
        NotifyFriendsChanged();
    }

    /// <summary>Whether the friendship was ended unheard, as by another device of the player. All friends are read only if it seems so.</summary>
    public async Task<bool> HasLost(string friendId)
    {
        if (!await serverHandler.IsStranger(friendId))
            return false;
        await FetchFriends();
        return FriendOf(friendId) is null;
    }

    /// <summary>Fetches the friends, each with their last message as it is now.</summary>
    public async Task<List<PlayerInfo>> GetFriendsList()
    {
        await EnsureFetched();
        await FetchFriendsLastMessagesOnly();
        return KnownFriends;
    }

    /// <summary>
    /// For a screen that opens. Names, looks and levels change unheard, so all friends are fetched anew at the same time as their last
    /// messages. Nobody waits for that: <see cref="FriendsChanged"/> tells when they are there.
    /// </summary>
    public Task<List<PlayerInfo>> GetFriendsListAnew()
    {
        if (graph is not null)
            Host.Run(FetchKnownFriendsAnew);
        return GetFriendsList();
    }

    async Task FetchKnownFriendsAnew()
    {
        var before = KnownFriends.Select(friend => friend.UserId).ToHashSet();
        try
        {
            await FetchFriends(showLoading: false);
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(FriendService), error.Message);
        }

        if (KnownFriends.Exists(friend => !before.Contains(friend.UserId)))
            await FetchFriendsLastMessagesOnly();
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

    public async Task<List<PlayerInfo>> GetFriendsListSortedByLastMessage() => PlayerPresenceSort.ByPresenceAndLastMessage(await GetFriendsListAnew());

    public async Task<FriendStatus> GetFriendStatusOfUser(string? userId)
    {
        await EnsureRelations();
        return KnownStatusOf(userId);
    }

    /// <summary>As far as it is known, without asking the server.</summary>
    public FriendStatus KnownStatusOf(string? userId) =>
        RelationTo(person => person.UserId == userId) ?? (IsPlayerBlocked(userId) ? FriendStatus.Blocked : FriendStatus.None);

    /// <summary>What another person is to the player. It never says blocked: those are known by their ids only.</summary>
    public async Task<FriendStatus> GetFriendStatusOfUserByUsername(string? username)
    {
        await EnsureRelations();
        return RelationTo(person => person.username == username) ?? FriendStatus.None;
    }

    async Task EnsureRelations()
    {
        if (!blockedCacheLoaded)
            await RefreshBlockedPlayersCache();
        await GetFriendsList();
    }

    FriendStatus? RelationTo(Predicate<PlayerInfo> isMeant) => graph is null ? null
        : graph.friendsList.Exists(isMeant) ? FriendStatus.Friend
        : graph.friendsRequests.Exists(isMeant) ? FriendStatus.SentMeRequest
        : graph.friendsRequestsSent.Exists(isMeant) ? FriendStatus.Requested
        : null;

    public Task FollowFriendsStatusAsync() => serverHandler.FollowUserStatusAsync(Everybody);

    public void SetFriendPresence(string userId, bool isOnline, bool isInGame) => PersonOf(userId)?.TakePresence(isOnline, isInGame);

    /// <summary>Does nothing: friends and their last messages live in memory, and every connect brings them anew.</summary>
    public static void SaveFriendLists() { }

    /// <summary>Forgets everybody, since another account takes over.</summary>
    public void Reset()
    {
        graph = null;
        codesSent.Clear();
        lastWords.Clear();
        directChannelsCursor.Clear();
        friendChannelData = new();
        ResetChannelState();
        ForgetUnread();
        ForgetBlocks();
    }

    Task<T> Loading<T>(Func<Task<T>> work) => allData.WithLoading(LoadingSource.Friends, true, work);

    void NotifyFriendsChanged() => Host.Current.Post(() => FriendsChanged?.Invoke());
}
