/*
 * Binds the home buttons to their flows and decides whether a flow may start. AssignButtonsActions
 * walks Routes, shows the events, then waits for the configuration before it shows the buttons
 * that depend on it. The flows check bans, configuration and levels when pressed, and the same
 * level gates drive the padlocks, so what a button shows and what it does agree. Open and GoTo do
 * the actual opening and give null when there is no coordinator, which callers must allow for.
 */
namespace Brelta.Client;

// Where each button leads, and when it says no.
public sealed partial class HomePanel
{
    const float ToastHold = 0.2f;

    static StaticData Gates => ServiceLocator.Get<StaticData>();

    /// <summary>Only online matches raise the level, so whoever can't pay for one would have nothing left to play.</summary>
    int LevelForOffline => allData.thisPlayer is { } player && !OnlineMatchEntryUtils.CanPayForAnyMode(player) ? 0 : Gates.offlineGameMinRequiredValue;

    /// <summary>
    /// Takes the player in AllData first, then the panel's own record, and is 0 when neither is
    /// there.
    /// </summary>
    int Level => (allData.thisPlayer ?? playerInfo)?.level ?? 0;

    /// <summary>Where each button leads. It takes no second press until its flow has ended.</summary>
    (Pressable Button, Func<Task> Flow)[] Routes =>
    [
        (topBarElements.xp, OpenPass),
        (profileHolderButton, Open<ThisPlayerProfilePopup>),
        (gameTutorialButton, Open<TutorialChoosePopup>),
        (notificationButton, Open<NotificationPopup>),
        (settingButton, Open<SettingPopup>),
        (FreeGiftButton, Open<FreeGiftPopup>),
        (dailyGiftButton, async () => (await Open<DailyRewardPopup>())?.SetData(calledByHome: true)),
        (gamePassButtonHandler, OpenPass),
        (inviteRewardButtonHandler, async () => (await Open<InviteRewardPopup>())?.SetData(-1)),
        (boosterButton, Open<BoosterPopup>),
        (storeDiscountButton, Open<StorePopup>),
        (onlineGameButton, PlayOnline),
        (offlineGameButton, PlayOffline),
        (shopButton, OpenShop),
        (friendButton, OpenFriends),
        (groupsButton, OpenClans),
        (leaderboardButton, Open<LeaderboardPopup>),
        (tournomentButton, HandleTournamentButtonClick),
        (moneyBasedTournamentButton, SayThatThereIsNoTournament),
        (puzzleMinigameButton, HandlePuzzleButtonClick),
        (challengesMinigameButton, HandleChallengesButtonClick),
        (buildingMinigameButton, HandleBuildingButtonClick),
        (iranTourismMinigameButton, HandleIranTourismButtonClick),
    ];

    /// <summary>False when the game's configuration can't be had, without which nothing is played.</summary>
    async Task<bool> AssignButtonsActions()
    {
        // Routes builds a new array each time it is read. Take is told the button's position in
        // that list along with its flow.
        foreach (var (route, (button, flow)) in Routes.Index())
            button.PressedAsync = () => Take(route, flow);
        // Comes before the configuration is awaited, so the rail of events is set up even when
        // that fetch fails.
        ShowEvents();
        if (await FetchConfiguration() is not { } info)
            return false;
        // Showing the button also counts as having seen the discount, so it is noted right away.
        if (IsReturningPlayer && info.store_has_discount && !allData.HasSeenStoreDiscount())
        {
            storeDiscountButton.Active = true;
            allData.SeenStoreDiscount();
            motions.Rock(storeDiscountButton.Icon, 15, 1.3);
        }

        ShowConfiguredButtons(info);
        return true;
    }

    /// <summary>
    /// Reached from AssignButtonsActions only with a configuration in hand; without one that method
    /// has already returned false.
    /// </summary>
    void ShowConfiguredButtons(GameInfo info)
    {
        boosterButton.Active = info.boosterIsActive;
        onlineGameButton.Active = offlineGameButton.Active = true;
    }

    /// <summary>The game's configuration. Null when it can't be had; home then opens anew, by itself or when the player tries again.</summary>
    async Task<GameInfo?> FetchConfiguration(bool fresh = false)
    {
        // Asking for fresh data both skips what is already known and shows the loading sign; by
        // default the call does neither.
        var info = await Await(allData.FetchGameInfo(forceFetch: fresh, showLoading: fresh));
        if (info is null)
            ShowConnectionErrorAndRetry();
        return info;
    }

    static async Task<T?> Open<T>() where T : Popup => ClientCoordinator.Instance is { } coordinator ? await coordinator.OpenPopup<T>() : null;

    static async Task<T?> GoTo<T>() where T : Panel => ClientCoordinator.Instance is { } coordinator ? await coordinator.OpenPanel<T>() : null;

    static async Task OpenPass() => (await Open<GamePassPopup>())?.SetData(-1);

    static async Task OpenShop() => (await GoTo<ShopPanel>())?.Initialize(false, CosmeticItemKind.dices);

    async Task OpenFriends()
    {
        // True means that a ban stands in the way and the player has been told, so there is
        // nothing more to say here.
        if (!allData.TryNotifyBanBlockedIfNeeded())
            await GoTo<FriendPanel>();
    }

    async Task OpenClans()
    {
        // The checks run in order: ban, configuration, chat, level. A missing configuration has
        // already raised its own error in FetchConfiguration, so this leaves without a toast.
        if (allData.TryNotifyBanBlockedIfNeeded() || await FetchConfiguration() is not { } info)
            return;
        if (!info.chat_available)
        {
            Toast.Plain("home.clans_disabled_right_now", ToastHold);
            return;
        }

        if (!LevelLock.Check(Gates.groupMinRequieredLevel))
            return;
        // Loading the clan and opening its screen share one guard, so a failure in either ends in
        // the same toast. Having no clan is no failure: OpenClan then shows the list of groups.
        if (!await Guarded("OpenClans failed", async () => await OpenClan(await Await(LoadingSource.Panel, () => allData.GetUserGroup()))))
            Toast.Error("common.connection_error_please_try_again");
    }

    /// <summary>The chat slides in over this screen, which closes once it is covered.</summary>
    async Task OpenClan(ClanGroup? clan)
    {
        Popup? opened = clan is null ? await Open<AllGroupsPopup>() : await ChatGroupPopup.Show(clan);
        After(ChatPopup.SlideSeconds, () =>
        {
            // If the popup never opened, or was closed during the slide, home has to stay, or the
            // player would be left with no screen behind it.
            if (opened.IsAlive())
                ClosePanel();
        }, ClockKind.Real);
    }

    async Task PlayOffline()
    {
        // LevelForOffline is 0 for a player who can't pay for any online mode, and the configured
        // minimum for others. The result is kept because it also picks the haptic, which comes
        // after the popup has been opened.
        var isAdmitted = LevelLock.Check(LevelForOffline);
        if (isAdmitted)
            await Open<OfflineGamePopup>();
        HapticManager.Haptic(isAdmitted ? HapticKind.Success : HapticKind.Failure);
    }

    /// <summary>
    /// Uses the same thresholds as OpenClans and PlayOffline. Change a gate in one place only, and
    /// a button could show a padlock yet open, or show none and refuse. The events all share one
    /// minimum level.
    /// </summary>
    void ShowLevelLocks(int level)
    {
        groupsButton.markers.padlock.Compare(level, Gates.groupMinRequieredLevel);
        offlineMarkers.padlock.Compare(level, LevelForOffline);
        foreach (var entry in Events)
            entry.Button.markers.padlock.Compare(level, Gates.eventMinRequiredValue);
    }
}
