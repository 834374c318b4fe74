using Nakama;

namespace Brelta.Client;

// The way of the screens to the friend service, and who comes and goes.
public sealed partial class AllData
{
    /// <summary>Hears the user's id, whether they are online and whether in a match.</summary>
    event Action<string, bool, bool>? OnPresenceChanged;

    public FriendService friendService => field ??= new(this, handler);

    public Task FetchFriends() => friendService.FetchFriends();

    public Task<List<PlayerInfo>> GetFriendsList() => friendService.GetFriendsList();

    public Task<List<PlayerInfo>> GetFriendsRequestsList() => friendService.GetFriendsRequestsList();

    public Task<List<PlayerInfo>> GetFriendsRequestsSentList() => friendService.GetFriendsRequestsSentList();

    public bool IsPlayerBlocked(string? userId) => friendService.IsPlayerBlocked(userId);

    public Task RefreshBlockedPlayersCache() => friendService.RefreshBlockedPlayersCache();

    public Task GetInChannels() => friendService.GetInChannels();

    public Task RefreshFriendsLastMessages() => friendService.RefreshFriendsLastMessages();

    public void SetNewMessageFromFriend(string senderId, string? messageId) => friendService.SetNewMessageFromFriend(senderId, messageId);

    public void HandleFriendMessageNotification(FriendMessageNotificationDto notification) => friendService.HandleFriendMessageNotification(notification);

    // AWAITS friends: the relation, from the friend service. Until a request can be sent, nobody is offered as a new friend.
    public Task<FriendStatus?> GetFriendStatusOfUser(string userId) => Task.FromResult((FriendStatus?)null);

    // AWAITS friends: the request, with its checks.
    public Task<(bool Success, string Error)> RequestFriend(PlayerInfo player, string userId) => Task.FromResult((false, "FRIEND_SERVICE_NOT_AVAILABLE"));

    public void AddPresenceChangedListener(Action<string, bool, bool> listener) => OnPresenceChanged += listener;

    public void RemovePresenceChangedListener(Action<string, bool, bool> listener) => OnPresenceChanged -= listener;

    public void RaisePresenceChanged(string userId, bool isOnline, bool isInGame) => OnPresenceChanged?.Invoke(userId, isOnline, isInGame);

    /// <summary>A changed status comes as a leave and a join in one event, so the leaves go first.</summary>
    public void OnPresenceUpdate(IStatusPresenceEvent change)
    {
        try
        {
            foreach (var user in change.Leaves.Where(user => !string.IsNullOrEmpty(user.UserId)))
                RaisePresenceChanged(user.UserId, isOnline: false, isInGame: false);
            foreach (var user in change.Joins.Where(user => !string.IsNullOrEmpty(user.UserId)))
                RaisePresenceChanged(user.UserId, isOnline: true, "ingame".Equals(user.Status?.Trim(), StringComparison.OrdinalIgnoreCase));
        }
        catch (Exception)
        {
            Log.Warning(nameof(AllData), "presence null occured");
        }
    }
}
