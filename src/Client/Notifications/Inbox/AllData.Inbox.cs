using System.Runtime.CompilerServices;

namespace Brelta.Client;

// The inbox, which is fetched anew each time, and the news, which are fetched once.
public sealed partial class AllData
{
    List<Message>? news;

    SeenNotifications SeenNotifications => field ??= new();

    /// <summary>Throws when the server can't tell. Invitations of blocked players and requests of friends are left out and deleted.</summary>
    /// <param name="checkNotif">Sets the badge of the home screen. What the player has seen doesn't matter to it, and may be missing from the lists.</param>
    /// <param name="checkBlocks">Not for a caller who has just fetched the friends, and with them who is blocked.</param>
    public async Task<FetchedNotifications> GetNotifications(bool checkNotif = true, bool showLoading = true, bool checkBlocks = true)
    {
        var listing = await WithLoading(LoadingSource.Notif, showLoading, async () =>
        {
            var blocks = checkBlocks ? RefreshBlockedPlayersCache() : Task.CompletedTask;
            var listing = await handler.FetchServerNotifications(checkNotif ? SeenNotifications.Lacks : null);
            await blocks;
            return listing.Data;
        }) ?? throw new InvalidOperationException("Unable to fetch notifications!");

        listing.friendInvites.RemoveAll(invitation => DeleteIfBlocked(invitation.senderId, invitation.notifId));
        listing.partyInviteDatas.RemoveAll(invitation => DeleteIfBlocked(invitation.senderId, invitation.notifId));
        await DeleteSettled(listing.friendInvites);
        var inbox = Loader.LoadServerNotifications(listing);
        if (checkNotif)
            SetHomeNotif(HomeNotificationType.Notification, HasAnyUnseenNotification(inbox));
        inbox.news = news;
        return inbox;
    }

    public bool DeleteIfBlocked(string? senderId, string? notifId)
    {
        if (!IsPlayerBlocked(senderId))
            return false;
        if (!string.IsNullOrEmpty(notifId))
            DeleteNotification(notifId, showLoading: false);
        return true;
    }

    /// <summary>The server keeps the request of somebody whom the player has asked in turn. That of a former friend may be new.</summary>
    async Task DeleteSettled(List<FriendInviteNotifDto> requests)
    {
        foreach (var request in requests.FindAll(request => Friends.FriendOf(request.senderId) is not null))
        {
            if (!await Friends.HasLost(request.senderId!) && requests.Remove(request))
                DeleteNotification(request.notifId!, showLoading: false);
        }
    }

    /// <summary>Deletes a notification while the caller goes on, and sets the badge by what is left.</summary>
    public void DeleteNotification(string notifId, bool showLoading = true) => Host.Run(async () =>
    {
        if ((await WithLoading(LoadingSource.Notif, showLoading, () => handler.DeleteNotification(notifId))).Success)
            await RefreshInboxBadge();
    });

    /// <summary>Something in it may have gone, such as an invitation that was taken back. The open inbox follows, and the badge may go out.</summary>
    public Task RecheckInbox()
    {
        ClientCoordinator.Shown<NotificationPopup>()?.CatchUpSoon();
        return HaveNotification ? RefreshInboxBadge() : Task.CompletedTask;
    }

    async Task RefreshInboxBadge([CallerMemberName] string caller = "")
    {
        try
        {
            await GetNotifications(checkNotif: true, showLoading: false);
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(AllData), $"AllData.{caller}: failed to refresh notification badge: {error.Message}");
        }
    }

    public bool HasAnyUnseenNotification(FetchedNotifications? data) => Enum.GetValues<NotificationPopupType>().Any(tab => HasUnseenNotificationsForTab(tab, data));

    public bool HasUnseenNotificationsForTab(NotificationPopupType tabType, FetchedNotifications? data) =>
        HasUnseenInList(data?.ItemsOf(tabType), item => item.notifId);

    public bool HasUnseenInList<T>(IEnumerable<T>? items, Func<T, string?> idOf) => items?.Select(idOf).Any(SeenNotifications.Lacks) == true;

    public void MarkNotificationsAsSeen(IEnumerable<string?>? ids) => SeenNotifications.Add(ids ?? []);

    /// <summary>Empty when they can't be had; they are not asked for again.</summary>
    public async Task<List<Message>> GetNews() =>
        news ??= loader.LoadNews(await WithLoading(LoadingSource.Notif, true, handler.GetMessages) is { Success: true } reply ? reply.Data : null);

    /// <summary>The news that should pop up now.</summary>
    public async Task<List<Message>> CheckForNewNews() => loader.CheckNewNews(await GetNews());

    public void SetNewsToRead(int newsId) => loader.SetMessageToRead(newsId);

    void ForgetInbox()
    {
        news = null;
        SeenNotifications.Clear();
    }
}
