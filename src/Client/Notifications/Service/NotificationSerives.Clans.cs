/*
 * Handles joining, leaving and donating in a clan. Handlers update Data first where a later step
 * reads it, then show a banner whose press usually ends in OpenClanChat. The open chat is looked
 * up through ClanChat at the moment of use, because it can close during an await.
 * RefreshJoinRequests and OnKicked also serve the clan lines that OnClanMessageAtHome receives.
 */
namespace Brelta.Client;

// Who comes into the clan and who has to leave it, and the tickets that its members give.
public sealed partial class NotificationSerives
{
    /// <summary>
    /// How long a press on a donation's banner waits between opening the chat and scrolling in it.
    /// </summary>
    const double ChatSettleSeconds = 0.4;

    static ChatGroupPopup? ClanChat => ClientCoordinator.Shown<ChatGroupPopup>();

    static void SetClanBadge(bool active) => Data.SetHomeNotif(HomeNotificationType.Group, active);

    async Task OnPrivateClanJoin(PrivateClanJoinNotification request)
    {
        if (!IsAtHome)
            return;
        await ShowNotif(Naming("notif.wants_join_clan", request.SenderName), request.Sender, UnlessBanned(OpenClanChat));
        await RefreshJoinRequests();
        Screens?.ClosePopup<GroupProfilePopup>();
    }

    /// <summary>
    /// The clan is fetched before anything is shown. If that fails with an
    /// InvalidOperationException, it is logged and the welcome goes on; a press on the banner then
    /// reads the clan again.
    /// </summary>
    async Task OnClanJoinAccepted(ClanJoinNotif welcome)
    {
        try
        {
            await Data.GetUserGroup(forceFetch: true);
            ShowAnswerOf(welcome.GroupId);
            // Else nothing of the clan would be heard before its chat was opened, not even a kick.
            await Data.Clans.EnsureGroupChatChannelReady();
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(NotificationSerives), $"OnClanJoinAccepted GetUserGroup failed: {error.Message}");
        }

        if (!IsAtHome)
        {
            await Data.RefreshGroupHomeNotifAsync();
            return;
        }

        await ShowNotif(Naming("notif.joined_group", welcome.GroupName), UnlessBanned(async () =>
        {
            // Still null if the fetch above failed, and OpenClanChat would then close the popups
            // and open nothing.
            if (Data.GetCurrentGroup is null)
                await Data.RereadGroup();
            await OpenClanChat();
        }));
        await Data.RefreshGroupHomeNotifAsync();
        await Data.GetThisPlayerData(forceFetch: true);
        Screens?.ClosePopup<GroupsListPopup>();
    }

    static Task OnClanDeclined(ClanDecline answer)
    {
        ShowAnswerOf(answer.clanId);
        return ShowNotif(Naming("notif.didn_t_accept_clan_membership", answer.clanName));
    }

    static void ShowAnswerOf(string? clanId) => ClientCoordinator.Shown<GroupProfilePopup_NonMemberView>()?.NoteAnswerOf(clanId);

    static async Task OnGroupJoinRequestSuperAdminRefresh(GroupJoinRequestSuperAdminNotifContent _)
    {
        try
        {
            await RefreshJoinRequests();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // A failed refresh costs only an out-of-date badge, so it ends in the log;
            // cancellation passes through.
            Log.Warning(nameof(NotificationSerives), $"OnGroupJoinRequestSuperAdminRefresh failed: {error.Message}");
        }
    }

    static async Task RefreshJoinRequests()
    {
        await Data.RefreshGroupHomeNotifAsync();
        if (ClanChat is null)
            return;
        var isSomebodyWaiting = await Data.CheckGroupJoinRequest();
        // Asked for again, since the chat may have been closed while the requests were checked.
        ClanChat?.UpdateNewMemberNotif(isSomebodyWaiting);
    }

    static async Task OnKicked()
    {
        // The data goes first, so that whatever opens next no longer finds the clan. Then a player
        // outside the chat gets a banner, while one inside it is taken out to the home panel
        // without one.
        Data.RemoveGroupDataAfterKick();
        if (ClanChat is not { } chat)
        {
            await ShowNotif(LocalizationManager.Get("notif.ve_been_kicked_from_clan"));
            return;
        }

        chat.CloseForOutsider();
        await GoTo<HomePanel>();
    }

    async Task OnClanDonationNotification(ClanDonationNotificationDto donation)
    {
        if (!IsAtHome)
            return;
        // The check for an empty id keeps a donation without a requester from matching a player
        // who is not loaded yet, as null would equal null.
        var isMine = !string.IsNullOrEmpty(donation.requesterId) && donation.requesterId == Data.thisPlayer?.UserId;
        if (ClanChat is { } chat)
        {
            await chat.RefreshDonationHubQuietAsync();
            if (isMine)
                ScrollToDonation();
        }
        else if (isMine)
        {
            Data.Clans.NoteTicket();
            // A donation that is filled or ready to collect gets the text for filled; anything
            // less gets the one for help received. Donations to others bring no banner.
            await ShowNotif(LocalizationManager.Get(donation.readyToCollect || donation.filled ? "donation.notif_filled" : "donation.notif_helped"), UnlessBanned(async () =>
            {
                await OpenClanChat();
                await RealTime.Delay(ChatSettleSeconds);
                ScrollToDonation();
            }));
        }

        // Looks the chat up anew, so if it was closed during the wait or the refresh, nothing
        // scrolls.
        void ScrollToDonation() => ClanChat?.ScrollToDonationMessage(donation.channelMessageId, donation.requestId);
    }

    /// <summary>The player may have lost the clan since the banner came.</summary>
    static async Task OpenClanChat()
    {
        Screens?.CloseAllPopups();
        if (Data.GetCurrentGroup is { } clan)
            await ChatGroupPopup.Show(clan);
    }
}
