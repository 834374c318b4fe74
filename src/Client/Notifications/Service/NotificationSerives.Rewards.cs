/*
 * Tells of rewards and of personal messages. Prizes and personal messages are flagged in Data
 * before the scene is checked, so they are not lost away from home; an invite reward is dropped
 * there. Banners lead to the inbox or to the reward's own popup, which opens over the home panel
 * after the other popups are closed. Their presses are not wrapped in UnlessBanned.
 */
namespace Brelta.Client;

// Prizes and the operator's messages. A ban keeps nobody from them.
public sealed partial class NotificationSerives
{
    async Task OnInviteReward(InviteRewardDto reward)
    {
        if (!IsAtHome)
            return;
        await ShowNotif(Naming("user_id.confirmed", reward.recieverName), await Data.GetPlayerInfo(reward.recieverID), async () =>
        {
            Screens?.CloseAllPopups();
            await EnsureHomePanel();
            (await Open<InviteRewardPopup>())?.SetData(-1);
        });
        Screens?.ClosePopup<InviteRewardPopup>();
        var home = ClientCoordinator.Shown<HomePanel>();
        // The home screen can close during this fetch, so it goes through Live() before its button
        // is touched. The loading display is asked for only if that screen was up.
        await Data.GetThisPlayerData(forceFetch: true, showLoading: home is not null);
        home.Live()?.UpdateInviteButton(forceFetch: true);
    }

    async Task OnLeaderboardReward(LeaderboardRewardNotificationDto prize)
    {
        Data.UpdateNotificationNotif(true);
        if (!IsAtHome)
            return;
        await ShowNotif(PrizeTexts.Banner(prize.leaderboard_type, prize.GetDisplayPlace()), () => OpenInbox(NotificationPopupType.News));
        LightInbox();
    }

    async Task OnTournamentLeaderboardReward(TournamentLeaderboardRewardNotificationDto prize)
    {
        Data.UpdateNotificationNotif(true);
        // Unlike the prizes of the leaderboards, this one has been paid already.
        Data.RereadPlayer();
        if (!IsAtHome)
            return;
        await ShowNotif(RichText.Escape(prize.message ?? ""), async () =>
        {
            Screens?.CloseAllPopups();
            await EnsureHomePanel();
            (await Open<TournamentNewsPopup>())?.SetNews(prize);
        });
        LightInbox();
    }

    /// <summary>
    /// No banner and no check of the scene: the content is left unread here, and only the inbox is
    /// marked.
    /// </summary>
    static void OnPlayerPersonalNotification(PlayerPersonalNotificationDto _)
    {
        Data.UpdateNotificationNotif(true);
        LightInbox();
    }
}
