namespace Brelta.Client;

// Between two fetches, the lists follow what the server announces.
public sealed partial class FriendService
{
    enum LastWord { None, Came, Left, Declined }

    /// <summary>What each person did last towards the player. What they did before that may still be on its way into the lists.</summary>
    readonly Dictionary<string, LastWord> lastWords = [];

    /// <summary>Somebody asks or accepts. To be told at once, since the answers that the lists wait for overtake each other.</summary>
    public void NoteApproach(string? userId) => lastWords[userId ?? ""] = LastWord.Came;

    /// <summary>Somebody has parted, declined or taken a request back. To be told at once, too.</summary>
    public void NoteDeparture(string? userId)
    {
        if (LastWordOf(userId) != LastWord.Declined)
            lastWords[userId ?? ""] = LastWord.Left;
        graph?.friendsRequests.RemoveAll(person => person.UserId == userId);
        NoteChange();
    }

    LastWord LastWordOf(string? userId) => lastWords.GetValueOrDefault(userId ?? "");

    bool HasGone(string? userId) => LastWordOf(userId) is LastWord.Left or LastWord.Declined;

    /// <summary>A fresh listing tells who is a friend or asks to be one. Whoever was asked has said nothing yet.</summary>
    void TakeLastWords(FriendFetchData people)
    {
        foreach (var person in people.friendsList.Concat(people.friendsRequests))
            NoteApproach(person.UserId);
        foreach (var person in people.friendsRequestsSent)
            lastWords.Remove(person.UserId ?? "");
    }

    /// <param name="known">Their record, if it was just fetched.</param>
    public async Task AddToFriendsList(string? userId, PlayerInfo? known = null)
    {
        if (FriendOf(userId) is not null || (known ?? await allData.GetPlayerInfo(userId)) is not { UserId: { } id } friend || FriendOf(id) is not null || HasGone(id))
            return;
        Graph.friendsList.Add(friend);
        DropRequestsWith(id);
        await Follow(friend);
        // They may have written, or sent a gift, before they stood in the list.
        await RefreshFriendLastMessageFromServer(id);
    }

    /// <inheritdoc cref="AddToFriendsList"/>
    public async Task AddToFriendsRequestList(string? userId, PlayerInfo? known = null)
    {
        // A listing may have brought them meanwhile.
        if ((known ?? await allData.GetPlayerInfo(userId)) is not { } asker || Graph.friendsRequests.Exists(person => person.UserId == userId) || HasGone(userId))
            return;
        NoteChange();
        Graph.friendsRequests.Add(asker);
    }

    public void RemoveFromFriendsList(string? userId)
    {
        NoteChange();
        if (FriendOf(userId) is not { UserId: { } id } friend)
            return;
        KnownFriends.Remove(friend);
        FreeCodeOf(friend);
        directChannels.Remove(id);
        ClearUnreadFriendMessagesForFriend(id);
        UpdateFriendHaveNewMessageFlag();
    }

    public void RemoveFromFriendRequestsList(string? userId) => Host.Run(() => RemoveRequest(graph?.friendsRequests, userId));

    public void RemoveFromFriendRequestsSentList(string? userId) => Host.Run(() => RemoveRequest(graph?.friendsRequestsSent, userId));

    /// <summary>A request by code stands in no list until the next fetch, so its player may have to be looked up.</summary>
    async Task RemoveRequest(List<PlayerInfo>? requests, string? userId)
    {
        NoteChange();
        var listed = requests?.Find(person => person.UserId == userId);
        if (listed is not null)
            requests?.Remove(listed);
        if (codesSent.Count > 0)
            FreeCodeOf(listed ?? await allData.GetPlayerInfo(userId));
    }

    /// <summary>False when it is no news: the server tells a decline in two ways, and they may have come back since.</summary>
    public bool NoteDeclineBy(string? userId)
    {
        RemoveFromFriendRequestsSentList(userId);
        if (LastWordOf(userId) is LastWord.Came or LastWord.Declined)
            return false;
        lastWords[userId ?? ""] = LastWord.Declined;
        return true;
    }

    public void DropRequestsWith(string userId)
    {
        NoteChange();
        FreeCodeOf(graph?.friendsRequestsSent.Find(person => person.UserId == userId));
        graph?.friendsRequests.RemoveAll(person => person.UserId == userId);
        graph?.friendsRequestsSent.RemoveAll(person => person.UserId == userId);
    }

    /// <summary>A listing that is under way doesn't know of it yet, and open screens are told as soon as it is done.</summary>
    void NoteChange()
    {
        listings.OutdateThoseUnderWay();
        NotifyFriendsChanged();
    }

    /// <summary>Open screens hear how a new friend is found.</summary>
    Task Follow(PlayerInfo friend) => serverHandler.FollowUserStatusAsync(
        [friend], (userId, isOnline, isInGame) => Host.Current.Post(() => allData.RaisePresenceChanged(userId, isOnline, isInGame)));
}
