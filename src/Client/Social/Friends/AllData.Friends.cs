/*
 * Forwards the screens' friend calls to one FriendService and spreads the news of who is online. A
 * status event enters at OnPresenceUpdate, handler.Presences.Apply turns it into changes of single
 * users, and RaisePresenceChanged tells each change to the listeners, of which FriendPanel is one.
 * A listener stays held by the event until it is removed.
 */
using Nakama;

namespace Brelta.Client;

// The way of the screens to the friend service, and who comes and goes.
public sealed partial class AllData
{
    /// <summary>Hears the user's id, whether they are online and whether in a match.</summary>
    event Action<string, bool, bool>? OnPresenceChanged;

    /// <summary>
    /// Made at the first access and then kept, so that callers share one service and what it knows.
    /// </summary>
    public FriendService Friends => field ??= new(this, loader, handler);

    /// <summary>
    /// Calls a static method, so saving doesn't bring the service into being.
    /// </summary>
    public static void SaveFriendLists() => FriendService.SaveFriendLists();

    public Task FetchFriends() => Friends.FetchFriends();

    public Task<List<PlayerInfo>> GetFriendsList() => Friends.GetFriendsList();

    public Task<List<PlayerInfo>> GetFriendsRequestsList() => Friends.GetFriendsRequestsList();

    public Task<List<PlayerInfo>> GetFriendsRequestsSentList() => Friends.GetFriendsRequestsSentList();

    public bool IsPlayerBlocked(string? userId) => Friends.IsPlayerBlocked(userId);

    public Task RefreshBlockedPlayersCache() => Friends.RefreshBlockedPlayersCache();

    public Task<List<PlayerInfo>> GetFriendsListSortedByLastMessage() => Friends.GetFriendsListSortedByLastMessage();

    public Task<FriendStatus> GetFriendStatusOfUser(string? userId) => Friends.GetFriendStatusOfUser(userId);

    public Task<FriendStatus> GetFriendStatusOfUserByUsername(string? username) => Friends.GetFriendStatusOfUserByUsername(username);

    [Spare]
    public Task<bool> BlockPlayer(string? userId) => Friends.BlockPlayer(userId);

    public Task<bool> UnblockPlayer(string? userId) => Friends.UnblockPlayer(userId);

    public Task<(bool Success, string Message)> RequestFriend(PlayerInfo player, string userId) => Friends.RequestFriend(player, userId);

    public Task<FriendShipRequestResult> RequestFriendShip(string code) => Friends.RequestFriendShip(code);

    public Task<FriendShipRequestResult> UnblockAndRequestFriendShip(string code, string? targetUserId) => Friends.UnblockAndRequestFriendShip(code, targetUserId);

    public Task<(bool Success, string Message)> AcceptFriend(string userId, Action? onSettled = null) => Friends.AcceptFriend(userId, onSettled);

    public Task<bool> RemoveFriend(string userId, bool alsoBlock = false) => Friends.RemoveFriend(userId, alsoBlock);

    public Task AddToFriendsList(string? userId, PlayerInfo? known = null) => Friends.AddToFriendsList(userId, known);

    public void RemoveFromFriendsList(string? userId) => Friends.RemoveFromFriendsList(userId);

    [Spare]
    public void RemoveFromFriendRequestsList(string? userId) => Friends.RemoveFromFriendRequestsList(userId);

    public void RemoveFromFriendRequestsSentList(string? userId) => Friends.RemoveFromFriendRequestsSentList(userId);

    /// <summary>
    /// Hands back no task, unlike AddToFriendsList: a caller can't wait for the entry to be there.
    /// </summary>
    public void AddToFriendsRequestList(string? userId, PlayerInfo? known = null) => Host.Run(() => Friends.AddToFriendsRequestList(userId, known));

    /// <summary>
    /// Removing needs an equal delegate. A method group of the same object matches; a lambda
    /// written anew doesn't, and the listener would stay.
    /// </summary>
    public void AddPresenceChangedListener(Action<string, bool, bool> listener) => OnPresenceChanged += listener;

    public void RemovePresenceChangedListener(Action<string, bool, bool> listener) => OnPresenceChanged -= listener;

    /// <summary>
    /// The listeners run one after another within this call. Without any, nothing happens.
    /// </summary>
    public void RaisePresenceChanged(string userId, bool isOnline, bool isInGame) => OnPresenceChanged?.Invoke(userId, isOnline, isInGame);

    /// <summary>
    /// A null event is passed over. Whatever Apply or a listener throws ends here with a warning,
    /// and the remaining changes of that event are then not told.
    /// </summary>
    public void OnPresenceUpdate(IStatusPresenceEvent? change)
    {
        try
        {
            if (change is not null)
                UpdatePresenceFromEvent(change);
        }
        catch (Exception)
        {
            Log.Warning(nameof(AllData), "presence null occured");
        }
    }

    /// <summary>
    /// One event may concern several users, so each gets a call of its own.
    /// </summary>
    void UpdatePresenceFromEvent(IStatusPresenceEvent change)
    {
        foreach (var (userId, isOnline, isInGame) in handler.Presences.Apply(change))
            RaisePresenceChanged(userId, isOnline, isInGame);
    }
}
