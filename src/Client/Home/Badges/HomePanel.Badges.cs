namespace Brelta.Client;

// The marks that say where something waits. They keep no state: each refresh reads the data anew.
public sealed partial class HomePanel
{
    const double SecondsBetweenQuestions = 5;

    LevelRewardsPaginatedResponse? levelUpData;
    PlayerInviteRewardProgressResponse? inviteData;
    bool arePromisesInDoubt, areRefreshingPromises;

    public Badge BadgeOf(HomeNotificationType type) => (type switch
    {
        HomeNotificationType.Notification => inboxMarkers,
        HomeNotificationType.Group => groupsButton.markers,
        HomeNotificationType.Friend => friendButton.markers,
        HomeNotificationType.InviteReward => inviteRewardButtonHandler.markers,
        _ => gamePassButtonHandler.markers,
    }).badge;

    public void UpdateNotif(HomeNotificationType type, bool active) => BadgeOf(type).Active = active;

    public void SetNotifs() => Run(async () =>
    {
        // On a line that is sound, too, an answer may get lost.
        if (await Guarded("SetNotifs failed", ShowServerBadges) || await Guarded("SetNotifs failed again", ShowServerBadges))
            return;
        // By the end of the opening a line that is gone has been found out, and has an error of its own.
        await Until(() => InitialLoadComplete);
        ShowConnectionErrorAndRetry();
        // The line may stand all the same. Then no new socket takes the error away, but the next answer does.
        do
        {
            await RealSeconds(SecondsBetweenQuestions);
            if (!ConnectionService.IsConnectionErrorPopupVisible)
                return;
        }
        while (!connectionService.IsSocketConnected || !await Guarded("SetNotifs still fails", ShowServerBadges));
        ErrorPopup_Connection.Instance?.Dismiss();
        await ConnectAndFill();
    });

    async Task ShowServerBadges()
    {
        await Await(allData.Clans.GetUserGroupAndBadge(forceFetch: true));
        if (await FetchConfiguration() is not { } info)
            return;
        UpdateNotif(HomeNotificationType.Notification, allData.HaveNotification);
        if (info.chat_available)
        {
            UpdateNotif(HomeNotificationType.Group, allData.GroupHaveNewMessage);
            UpdateNotif(HomeNotificationType.Friend, allData.FriendHaveNewMessage);
        }

        UpdatePassButton(forceFetch: false);
        UpdateInviteButton(forceFetch: false);
    }

    public void UpdatePassButton(bool forceFetch) => Run(async () =>
    {
        if (forceFetch)
            await Await(FetchPassProgress());
        if (levelUpData is not null)
            UpdateNotif(HomeNotificationType.Pass, allData.HasUnclaimedRewards(levelUpData));
    });

    public void UpdateInviteButton(bool forceFetch) => Run(async () =>
    {
        if (forceFetch)
            await Await(FetchInviteProgress());
        if (inviteData is not null)
            UpdateNotif(HomeNotificationType.InviteReward, allData.HasUnrecievedInviteReward(inviteData));
    });

    protected override Task CatchUp()
    {
        ShowLevelLocks(Level);
        RefreshPromises();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Something may have been claimed without an answer. Whatever says that there is something to claim asks again: one after another,
    /// since the server answers them in turn, and what the player presses next would wait for them all. Who presses on has them ask once
    /// more at the end.
    /// </summary>
    public void RefreshPromises() => Run(async () =>
    {
        arePromisesInDoubt = true;
        if (areRefreshingPromises)
            return;
        areRefreshingPromises = true;
        try
        {
            while (arePromisesInDoubt)
            {
                arePromisesInDoubt = false;
                await AskForPromises();
            }
        }
        finally
        {
            areRefreshingPromises = false;
        }
    });

    async Task AskForPromises()
    {
        await Await(FetchPassProgress());
        UpdatePassButton(forceFetch: false);
        await Await(FetchInviteProgress());
        UpdateInviteButton(forceFetch: false);
        await Guarded("ForceGetDailyGiftData failed", () => Await(allData.ForceGetDailyGiftData(showLoading: false)));
        await UpdateFreeGifts();
    }

    async Task FetchPassProgress() => levelUpData = await allData.GetLevelRewardProgress(showLoading: false);

    async Task FetchInviteProgress() => inviteData = await allData.GetInviteRewardProgress(showLoading: false);

    /// <summary>A marker is part of its button, and so is only seen with it.</summary>
    public void RefreshLevelUnlockNotifs()
    {
        groupsButton.markers.news.Active = allData.IsLevelUnlockNotifPending(GameFeature.Clan);
        offlineMarkers.news.Active = allData.IsLevelUnlockNotifPending(GameFeature.OfflineGame);
        foreach (var entry in Events)
            entry.Button.markers.news.Active = allData.IsLevelUnlockNotifPending(GameFeature.Event);
    }

    public void RefreshNewCosmeticProfileNotif() => profileMarkers.badge.Active = allData.ShowsHomeProfileMarker;
}
