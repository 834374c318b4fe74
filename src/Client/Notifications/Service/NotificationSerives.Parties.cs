namespace Brelta.Client;

// Invitations into a party, and what comes of them.
public sealed partial class NotificationSerives
{
    async Task OnGameInvite(GameInviteNotifDto invitation)
    {
        if (Data.DeleteIfBlocked(invitation.senderId, invitation.notifId))
            return;
        Data.UpdateNotificationNotif(true);
        if (!IsAtHome)
            return;
        // The banner is gone in a moment. In the lobby none comes.
        if (!Host.Current.HasFocus && ClientCoordinator.Shown<MatchmakingPopup>() is null)
            Host.Current.AskForAttention();
        var inviter = await Data.GetPlayerInfo(invitation.senderId);
        await ShowNotif(Naming("notif.have_game_request_from", inviter?.playerName), inviter, UnlessBanned(() => OpenInbox(NotificationPopupType.GameInvite)));
        LightInbox();
        NoteArrival(NotificationPopupType.GameInvite);
    }

    /// <summary>The player is not told that a party has ended, or begun without them. Only their invitation is gone.</summary>
    static Task OnPartyGameStarted(PartyInviteNotification _)
    {
        ClientCoordinator.Shown<NotificationPopup>()?.CatchUpSoon();
        return Data.RecheckInboxBadge();
    }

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
        if (!ServiceLocator.Get<PartyNetworkGameManager>().WaitsFor(refusal.SenderId))
            return;
        Log.Info("PartyJoinRejected", "OnPartyJoinRejected called – closing MatchmakingPopup and showing مهلت ورود به بازی تمام شده!");
        Screens?.ClosePopup<MatchmakingPopup>();
        Screens?.OpenErrorPopup()?.ShowError(LocalizationManager.Get("common.time_join_this_game_has"));
    }
}
