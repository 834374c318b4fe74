namespace Brelta.Client;

// Invitations into a party, and what comes of them.
public sealed partial class NotificationSerives
{
    /// <summary>The ids of invitations whose banners wait until somebody can see them.</summary>
    readonly HashSet<string> unseenInvitations = [];

    static NetworkGameManager Match => ServiceLocator.Get<NetworkGameManager>();

    /// <summary>Whether a banner would be seen now. On the way into a match it would go with the home scene.</summary>
    bool IsSomebodyLooking => IsAtHome && !Host.Current.IsHidden && LoadingPopup.Instance is not { IsSeen: true } && !Match.IsEnteringMatch;

    /// <summary>Whether somebody is looking who reads no other banner, nor the inbox.</summary>
    bool IsSomebodyFree => IsSomebodyLooking && Host.Current.HasFocus
        && ClientCoordinator.Shown<DynamicNotificationPopup>() is null && ClientCoordinator.Shown<NotificationPopup>() is null;

    async Task OnGameInvite(GameInviteNotifDto invitation)
    {
        if (Data.DeleteIfBlocked(invitation.senderId, invitation.notifId))
            return;
        if (await ServiceLocator.Get<PartyNetworkGameManager>().FollowsUnasked(invitation))
            return;
        LightInbox();
        NoteArrival(NotificationPopupType.GameInvite);
        if (IsAtHome && !Host.Current.HasFocus)
            Host.Current.AskForAttention();
        var inviter = IsSomebodyLooking || Match.WaitsForPlayer ? await Data.GetPlayerInfo(invitation.senderId) : null;
        if (Match.WaitsForPlayer)
            TextCautionNotif.instance?.Show(Naming("notif.have_game_request_from", inviter?.playerName), delayfactor: 3.5f);
        if (IsSomebodyLooking)
            await ShowInvitationOf(inviter);
        // Behind another window the banner may come and go unseen.
        if (!(IsSomebodyLooking && Host.Current.HasFocus) && unseenInvitations.Add(invitation.notifId ?? "") && unseenInvitations.Count == 1)
            await ShowUnseenInvitations();
    }

    /// <summary>In the lobby there is nothing to press, so that nobody is led out of it by mistake.</summary>
    static Task ShowInvitationOf(PlayerInfo? inviter) => ShowNotif(Naming("notif.have_game_request_from", inviter?.playerName), inviter,
        ClientCoordinator.Shown<MatchmakingPopup>() is null ? UnlessBanned(() => OpenInbox(NotificationPopupType.GameInvite)) : null);

    /// <summary>Waits for the player, and then shows those that are still open.</summary>
    async Task ShowUnseenInvitations()
    {
        FetchedNotifications? inbox = null;
        var pause = LookForHomeEvery;
        while (inbox is null || !IsSomebodyFree)
        {
            await RealTime.Delay(pause);
            inbox = null;
            // Whoever plays offline for long is told as soon as they are back.
            if (!IsSomebodyFree || !ServiceLocator.Get<ServerHandler>().IsConnected)
                continue;
            try
            {
                inbox = await Data.GetNotifications(checkNotif: false, showLoading: false);
            }
            catch (InvalidOperationException error)
            {
                Log.Warning(nameof(NotificationSerives), $"Whether an invitation is still open is unknown: {error.Message}");
                pause *= 2;
            }
        }

        var open = inbox.partyInviteDatas.FindAll(invitation => unseenInvitations.Contains(invitation.notifId ?? ""));
        unseenInvitations.Clear();
        foreach (var invitation in open)
            await ShowInvitationOf(invitation.playerInfo);
    }

    /// <summary>The player is not told that a party has ended, or begun without them. Only their invitation is gone.</summary>
    static Task OnPartyGameStarted(PartyInviteNotification _) => Data.RecheckInbox();

    static async Task OnPartyDeclined(DeclinePartyInviteNotification answer)
    {
        if (ClientCoordinator.Shown<MatchmakingPopup>() is null)
            return;
        await ShowNotif(Naming("notif.didn_t_accept_friendly_game", answer.SenderName), answer.Sender);
        ServiceLocator.Get<PartyNetworkGameManager>().PendingList.Remove(answer.SenderId);
    }

    static void OnPartyJoinRejected(PartyJoinRejectedNotification refusal)
    {
        // It may come after the player has gone on to another lobby, and all their devices hear of it.
        var party = ServiceLocator.Get<PartyNetworkGameManager>();
        if (!party.WaitsFor(refusal.SenderId))
            return;
        var reason = LocalizationManager.Get(party.AsksAgain ? "matchmaking.match_not_made" : "common.time_join_this_game_has");
        Log.Info("PartyJoinRejected", "OnPartyJoinRejected called – closing MatchmakingPopup and showing مهلت ورود به بازی تمام شده!");
        Screens?.ClosePopup<MatchmakingPopup>();
        Screens?.OpenErrorPopup()?.ShowError(reason);
    }
}
