using Nakama;

namespace Brelta.Client;

// The inbox and the news.
public partial class ServerHandler
{
    const int InboxPage = 50;
    const int InboxPages = 3;

    /// <summary>Sorts the inbox by kind, and deletes from it what the game has no use for.</summary>
    /// <param name="needsSender">Says by an id whose senders to look up, for the badge. What comes from others is left out.</param>
    public Task<ServerResult<FetchedNotificationsDtos>> FetchServerNotifications(Predicate<string>? needsSender = null) =>
        Attempt<FetchedNotificationsDtos>(FailedTo + "add to playreInfo :", async () =>
        {
            var sorter = new InboxSorter(needsSender);
            await ReadInbox(sorter.Add);
            if (sorter.Useless.Count > 0)
                await Api.DeleteNotificationsAsync(Login, sorter.Useless);
            var senders = sorter.SenderIds.Count > 0 ? await GetUsers(sorter.SenderIds) : new(true, []);
            // The badge does without them.
            if (!senders.Success && needsSender is null)
                throw new InvalidOperationException("The senders are unknown.");
            return sorter.WithSenders(senders.Data ?? []);
        });

    /// <summary>The rewards of matches that ended without the player. They stay in the inbox; a failure gives those found so far.</summary>
    public Task<ServerResult<List<OfflineMatchRewardsNotificationDto>>> FetchOfflineMatchRewardNotificationsAsync()
    {
        List<OfflineMatchRewardsNotificationDto> found = [];
        return Guard<ServerResult<List<OfflineMatchRewardsNotificationDto>>>(FailedTo + "FetchOfflineMatchRewardNotificationsAsync :", async () =>
        {
            await ReadInbox(notification =>
            {
                if (OfflineMatchRewardsService.TryParse(notification) is { } rewards)
                    found.Add(rewards);
            });
            return new(true, found);
        }, error => new(false, found, error.Message));
    }

    async Task ReadInbox(Action<IApiNotification> take)
    {
        string? cursor = null;
        for (var pages = 0; pages < InboxPages; pages++)
        {
            var page = await Api.ListNotificationsAsync(Login, InboxPage, cursor);
            foreach (var notification in page.Notifications)
                take(notification);
            if (string.IsNullOrEmpty(page.CacheableCursor) || page.CacheableCursor == cursor)
                break;
            cursor = page.CacheableCursor;
        }
    }

    public Task<ServerResult<string>> DeleteNotification(string notifId) =>
        Act(FailedTo + "DeleteNotification :", () => Api.DeleteNotificationsAsync(Login, [notifId]));

    public Task<ServerResult<string>> GetMessages() =>
        Guard("Failed to fetch messages : ", async () => new ServerResult<string>(true, await Send("get_messages", "")), error => new(false, error.Message));
}
