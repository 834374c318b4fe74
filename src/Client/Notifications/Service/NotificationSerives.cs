/*
 * Connects the server's notifications to their handlers and holds the helpers for moving between
 * screens that those handlers share. SubsribeAll registers a handler for each type of record,
 * through Hear if it returns a task and through HearAtOnce if not. It also fills homeSceneName, on
 * which IsAtHome and with it most handlers' choice between banner and silent update depend. The
 * screen helpers do nothing while there is no ClientCoordinator.
 */
namespace Brelta.Client;

/// <summary>
/// Turns what the server tells unasked into banners, badges and fresh screens. This file holds who hears what; the handlers
/// stand in the file of their subject.
/// </summary>
public sealed partial class NotificationSerives
{
    /// <summary>
    /// Holds for each subscription the action that ends it.
    /// </summary>
    readonly List<Action> unsubscriptions = [];
    string homeSceneName = "";

    static AllData Data => ServiceLocator.Get<AllData>();

    static ClientCoordinator? Screens => ClientCoordinator.Instance;

    bool IsAtHome => Host.Current.Scenes.Active == homeSceneName;

    /// <summary>
    /// Meant to run once before UnSubsribeAll: a second call adds another set of subscriptions, and
    /// a record could then be handled twice.
    /// </summary>
    public void SubsribeAll()
    {
        Hear<ChatMessageDto>(OnChatMessage);
        Hear<FriendReqNotification>(OnFriendRequest);
        Hear<FriendAccNotification>(OnFriendAccepted);
        Hear<PrivateClanJoinNotification>(OnPrivateClanJoin);
        Hear<ClanJoinNotif>(OnClanJoinAccepted);
        Hear<InviteRewardDto>(OnInviteReward);
        Hear<FriendDeclineNotifDto>(OnFriendDeclined);
        Hear<ClanDecline>(OnClanDeclined);
        Hear<FriendRemovedMeNotification>(OnFriendRemovedMe);
        Hear<GameInviteNotifDto>(OnGameInvite);
        Hear<DeclinePartyInviteNotification>(OnPartyDeclined);
        Hear<PartyInviteNotification>(OnPartyGameStarted);
        HearAtOnce<PartyJoinRejectedNotification>(OnPartyJoinRejected);
        Hear<LeaderboardRewardNotificationDto>(OnLeaderboardReward);
        Hear<TournamentLeaderboardRewardNotificationDto>(OnTournamentLeaderboardReward);
        HearAtOnce<FriendMessageNotificationDto>(OnFriendMessageNotification);
        Hear<FriendGiftPackageNotificationDto>(OnFriendGiftPackageNotification);
        Hear<ClanDonationNotificationDto>(OnClanDonationNotification);
        HearAtOnce<PlayerPersonalNotificationDto>(OnPlayerPersonalNotification);
        Hear<GroupJoinRequestSuperAdminNotifContent>(OnGroupJoinRequestSuperAdminRefresh);
        // Needs StaticData to be registered in the ServiceLocator by now.
        homeSceneName = ServiceLocator.Get<StaticData>().HomeSceneName;
    }

    [Spare]
    public void UnSubsribeAll()
    {
        unsubscriptions.ForEach(end => end());
        unsubscriptions.Clear();
    }

    /// <summary>The bus doesn't wait for the handler, so several may be under way at once.</summary>
    void Hear<T>(Func<T, Task> handler) => HearAtOnce<T>(record => Host.Run(() => Screen.Unseen(() => handler(record))));

    /// <summary>
    /// The closure keeps the very delegate that was subscribed. Hear passes a lambda made on the
    /// spot, which nobody could name later to unsubscribe it.
    /// </summary>
    void HearAtOnce<T>(Action<T> handler)
    {
        NakamaEvent<T>.Subscribe(handler);
        unsubscriptions.Add(() => NakamaEvent<T>.Unsubscribe(handler));
    }

    /// <summary>
    /// Gives null without a coordinator, so callers go on with a null check.
    /// </summary>
    static async Task<T?> Open<T>() where T : Popup => Screens is { } screens ? await screens.OpenPopup<T>() : null;

    static Task GoTo<T>() where T : Panel => Screens?.OpenPanel<T>() ?? Task.CompletedTask;

    /// <summary>
    /// Comparing with true makes a missing coordinator count as not open; GoTo then returns a
    /// finished task.
    /// </summary>
    static Task EnsureHomePanel() => Screens?.IsOpenPanel<HomePanel>().IsOpen == true ? Task.CompletedTask : GoTo<HomePanel>();

    /// <summary>
    /// The popups are closed first, since closing them last would take the inbox along. The tab is
    /// chosen once the inbox is open.
    /// </summary>
    static async Task OpenInbox(NotificationPopupType tab)
    {
        Screens?.CloseAllPopups();
        await EnsureHomePanel();
        (await Open<NotificationPopup>())?.StartAt(tab);
    }

    /// <summary>
    /// Reaches only an inbox that is open at the moment; LightInbox sets the mark for one that is
    /// closed.
    /// </summary>
    static void NoteArrival(NotificationPopupType tab) => ClientCoordinator.Shown<NotificationPopup>()?.NoteArrival(tab);

    static void LightInbox() => Data.SetHomeNotif(HomeNotificationType.Notification, true);
}
