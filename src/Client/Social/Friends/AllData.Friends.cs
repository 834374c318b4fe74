using Nakama;

namespace Brelta.Client;

// The way of the screens to the friend service, and who comes and goes.
public sealed partial class AllData
{
    /// <summary>Hears the user's id, whether they are online and whether in a match.</summary>
    event Action<string, bool, bool>? OnPresenceChanged;

    public FriendService friendService => field ??= new(this, loader, handler);

    public static void SaveFriendLists() => FriendService.SaveFriendLists();

    public Task FetchFriends() => friendService.FetchFriends();

    public Task<List<PlayerInfo>> GetFriendsList() => friendService.GetFriendsList();

    public Task<List<PlayerInfo>> GetFriendsRequestsList() => friendService.GetFriendsRequestsList();

    public Task<List<PlayerInfo>> GetFriendsRequestsSentList() => friendService.GetFriendsRequestsSentList();

    public bool IsPlayerBlocked(string? userId) => friendService.IsPlayerBlocked(userId);

    public Task RefreshBlockedPlayersCache() => friendService.RefreshBlockedPlayersCache();

    public Task<List<PlayerInfo>> GetFriendsListSortedByLastMessage() => friendService.GetFriendsListSortedByLastMessage();

    public Task<FriendStatus> GetFriendStatusOfUser(string? userId) => friendService.GetFriendStatusOfUser(userId);

    public Task<FriendStatus> GetFriendStatusOfUserByUsername(string? username) => friendService.GetFriendStatusOfUserByUsername(username);

    public Task<bool> BlockPlayer(string? userId) => friendService.BlockPlayer(userId);

    public Task<bool> UnblockPlayer(string? userId) => friendService.UnblockPlayer(userId);

    public Task<(bool Success, string Message)> RequestFriend(PlayerInfo player, string userId) => friendService.RequestFriend(player, userId);

    public Task<FriendShipRequestResult> RequestFriendShip(string code) => friendService.RequestFriendShip(code);

    public Task<FriendShipRequestResult> UnblockAndRequestFriendShip(string code, string? targetUserId) => friendService.UnblockAndRequestFriendShip(code, targetUserId);

    public Task<(bool Success, string Message)> AcceptFriend(string userId, Action? onAccepted = null) => friendService.AcceptFriend(userId, onAccepted);

    public Task<bool> RemoveFriend(string userId, bool alsoBlock = false) => friendService.RemoveFriend(userId, alsoBlock);

    public Task AddToFriendsList(string? userId) => friendService.AddToFriendsList(userId);

    public void RemoveFromFriendsList(string? userId) => friendService.RemoveFromFriendsList(userId);

    public void RemoveFromFriendRequestsList(string? userId) => friendService.RemoveFromFriendRequestsList(userId);

    public void RemoveFromFriendRequestsSentList(string? userId) => friendService.RemoveFromFriendRequestsSentList(userId);

    public void AddToFriendsRequestList(string? userId) => Host.Run(() => friendService.AddToFriendsRequestList(userId));

    public void AddPresenceChangedListener(Action<string, bool, bool> listener) => OnPresenceChanged += listener;

    public void RemovePresenceChangedListener(Action<string, bool, bool> listener) => OnPresenceChanged -= listener;

    public void RaisePresenceChanged(string userId, bool isOnline, bool isInGame) => OnPresenceChanged?.Invoke(userId, isOnline, isInGame);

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

    void UpdatePresenceFromEvent(IStatusPresenceEvent change)
    {
        foreach (var (userId, isOnline, isInGame) in handler.Presences.Apply(change))
            RaisePresenceChanged(userId, isOnline, isInGame);
    }
}
