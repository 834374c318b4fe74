namespace Brelta.Client;

/// <summary>
/// Starts the game. The first one builds the services, connects and stays for good. Each return to the home scene brings
/// another, which only leads the player back to the right home screen and then goes.
/// </summary>
public sealed class Assigner : ServiceRoot
{
    public const string UserChoseOfflinePrefsKey = "brelta_user_chose_offline_v1";

    readonly VoiceAppSettings voiceAppSettings = Host.Own<VoiceAppSettings>();

    public static Assigner? Instance => Single<Assigner>.Current;

    protected override void OnCreated()
    {
        if (Single<Assigner>.TryClaim(this))
        {
            Run(StartGame);
            Run(DailyGiftNoonWatcher);
        }
        else
        {
            Run(ReturnHome);
        }
    }

    async Task StartGame()
    {
        AnalyticsManager.Instance?.LogSessionStart();
        Host.Scenes.Keep(this);
        LocalizationManager.EnsureLanguageApplied();
        Preferences.Current.Delete(UserChoseOfflinePrefsKey);
        BuildServices(voiceAppSettings);
        notificationService!.SubsribeAll();
        await connectService!.Connect();
        if (this.IsAlive())
            AskForReminders();
    }

    async Task ReturnHome()
    {
        AnalyticsManager.Instance?.LogSessionStart();
        var first = Instance;
        if (ConnectionService.IsOfflineSessionActive)
        {
            first?.allData?.SetConnectionState(ConnectionState.Offline);
            await Open<HomePanel_Offline>();
        }
        else if (first?.handler is { IsConnected: false })
        {
            await first.connectService!.Connect();
        }
        else
        {
            first?.ListenToServerAgain();
            await Open<HomePanel>();
            first?.connectService?.NotifyBack();
        }

        first.Live()?.AskForReminders();
        Destroy();
    }

    static async Task Open<T>() where T : Panel
    {
        if (ClientCoordinator.Instance is { } coordinator)
            await coordinator.OpenPanel<T>(keepLastPanel: false);
    }

    void ListenToServerAgain()
    {
        try
        {
            gameService.OnConnect();
            partyService.OnConnect();
        }
        catch (Exception error)
        {
            Log.Warning(nameof(Assigner), $"Home return OnConnect rebind: {error.Message}");
        }
    }

    void AskForReminders() => Log.Guard(Name, MobileNotificationBootstrap.RequestPermissionAndInitialize);

    /// <summary>The daily gift is renewed at midnight in Tehran, also while the player just sits there.</summary>
    async Task DailyGiftNoonWatcher(Routine routine)
    {
        const double SecondsBeforeSecondLook = 60;
        while (true)
        {
            var due = NextDay();
            while (Host.Clock.Now < due)
            {
                await routine.RealSeconds(Host.Clock.SecondsTowards(due));

                // A clock that was ahead may have been set right meanwhile.
                if (NextDay() is var next && next < due)
                    due = next;
            }

            // On its own, so that a failure costs one day's gift and not all that follow.
            Run(RenewDailyGift);

            // By a clock that is a little fast, the server's day has only turned since.
            await routine.RealSeconds(SecondsBeforeSecondLook);
            Run(RenewDailyGift);
        }

        static DateTimeOffset NextDay() => AllData.GetNextTehranNoon().AddSeconds(1);
    }

    async Task RenewDailyGift()
    {
        if (allData is null)
            return;

        // Of each weekly reminder the server only ever names the next one.
        Run(() => allData.FetchGameInfo(forceFetch: true, showLoading: false));
        if (await allData.ForceGetDailyGiftData(showLoading: false) is null || ClientCoordinator.Shown<HomePanel>() is not { } home)
            return;
        if (ClientCoordinator.CanRefreshDailyGiftIconOnHome)
            await home.UpdateFreeGifts();

        // Side games end and are announced at midnight, too, and other offers begin.
        await allData.RefreshAllActiveMinigamesAsync();
        home.Live()?.RefreshSideGameBadges();
        await home.RenewOffers();
    }

    /// <summary>Lets the server know when the player was last here.</summary>
    public void RequestLastOnlineUpdate()
    {
        if (Instance == this && allData is { connectionState: ConnectionState.Online })
            connectService?.Connection.UpdateLastOnlineBestEffort();
    }

    protected override void OnPaused()
    {
        connectService?.NotifyAppPaused();
        RequestLastOnlineUpdate();
        gameService.DisconnectOnBackground(forceDisconnectSocket: false);
    }

    protected override void OnResumed()
    {
        connectService?.NotifyAppResumed();
        gameService.OnApplicationForeground();
    }

    protected override void OnQuitting()
    {
        RequestLastOnlineUpdate();
        gameService.DisconnectOnBackground(forceDisconnectSocket: true);
    }
}
