namespace Brelta.Client;

// From an empty screen to a filled one. Going offline or closing the panel ends the opening at its next step.
public sealed partial class HomePanel
{
    const double SecondsBetweenLooks = 0.25;

    /// <summary>Within this time it has usually filled itself.</summary>
    const double BrightSeconds = 1;

    static readonly LoadingSource[] rejoinLoadings =
        [LoadingSource.MatchRejoinPending, LoadingSource.GameReconnect, LoadingSource.GameStartInReconnect, LoadingSource.ConnectionService];

    /// <summary>The last opening had the server from its first step to its last.</summary>
    bool isWhole;

    /// <summary>False while the opening runs, however that ends.</summary>
    public bool InitialLoadComplete { get; private set; }

    static ConnectionService connectionService => ServiceLocator.Get<ConnectionService>();

    static bool ShouldAbortHomeOpenForOffline => connectionService.UserChoseOfflineMode || ServiceLocator.Get<AllData>().connectionState == ConnectionState.Offline;

    /// <summary>Events and offers are kept from a newcomer until the first match is over.</summary>
    bool IsReturningPlayer => allData.HasEnteredGameAtLeastOnce && (!allData.IsNewUser || allData.HasAlreadyRunReturnFromGameFlow);

    public override void OnOpen()
    {
        base.OnOpen();
        ClientCoordinator.Instance?.PopupClosed += OnPopupClosedForFreeGifts;
        ClientCoordinator.Instance?.PopupClosed += FollowPurseAfter;
        allData.PlayerChanged += FollowPurseSoon;
        allData.CosmeticMarkersChanged += RefreshNewCosmeticProfileNotif;
        ShopPopup.OnCosmeticSelected += OnCosmeticSelected;
        Run(Open);
    }

    public override void OnClose()
    {
        base.OnClose();
        ServiceLocator.Get<CurrencyUIHolder>().RemoveElement(topBarElements);
    }

    /// <summary>What must not wait for <see cref="OnClose"/>: when the scene ends, nobody calls that.</summary>
    protected override void OnDestroyed()
    {
        ClientCoordinator.Instance?.PopupClosed -= OnPopupClosedForFreeGifts;
        ClientCoordinator.Instance?.PopupClosed -= FollowPurseAfter;
        allData.PlayerChanged -= FollowPurseSoon;
        allData.CosmeticMarkersChanged -= RefreshNewCosmeticProfileNotif;
        ShopPopup.OnCosmeticSelected -= OnCosmeticSelected;
        RememberSideGameAmountsAsSeen();
    }

    /// <summary>The server is back. What a lost line kept from the screen is fetched now.</summary>
    public void OnReconnected() => Run(async () =>
    {
        await Until(() => InitialLoadComplete);
        if (!isWhole || playerInfo?.UserId != allData.thisPlayer?.UserId)
        {
            await Open();
            return;
        }

        UpdatePlayerInfo();
        SetNotifs();
        RefreshTournamentAndStoreDiscountButtons();
    });

    async Task Open()
    {
        InitialLoadComplete = false;
        isWhole = false;
        if (ShouldAbortHomeOpenForOffline)
        {
            if (connectionService.IsReturnedFromGame || allData.HasPendingChangeNameOnReturnFromGame)
                Run(connectionService.FetchAndShowWhenReturnedFromGame);
            LoadingPopup.Instance?.HideAll();
            InitialLoadComplete = true;
            return;
        }

        connectionService.TryShowHomeRejoinLoadingFromCache();
        ShowCachedPlayer();
        SyncFirstLoginOnboardingFlags();
        if (allData.gameInfo is { } known)
        {
            ShowConfiguredButtons(known);
            ShowEvents();
        }

        var overlay = ClientCoordinator.Instance?.OpenLoadingPopup();
        overlay?.Show(LoadingSource.Panel);
        overlay?.StayBright(BrightSeconds);
        try
        {
            await Fill();
        }
        finally
        {
            Finish(overlay.Live());
        }
    }

    async Task Fill()
    {
        SetNotifs();
        Run(allData.RecheckInbox);
        var player = allData.GetThisPlayerData();
        await Step(
            player, allData.GetTournamentForClient(showLoading: false), allData.RefreshAllActiveMinigamesAsync(), FetchPassProgress(), FetchInviteProgress(),
            UpdateFreeGifts(), Guarded("GetFriendsList failed", allData.GetFriendsList));
        var buttons = AssignButtonsActions();
        await Step(buttons);
        if (IsReturningPlayer)
            await Step(Guarded("SetupAdsPlayAsync failed", SetupAdsPlayAsync), Guarded("SetupDiscountPackages failed", SetupDiscountPackages));

        // A newer record may have come meanwhile.
        SetPlayerData(allData.thisPlayer ?? player.Result);
        await Step(TryShowBanPopupIfNeededAsync());
        CelebrateNewLevel();
        if (playerInfo is { level: >= 2 })
            TutorialManager.SetTurtorialDone();
        RefreshNewCosmeticProfileNotif();
        RefreshLevelUnlockNotifs();
        UpdateInviteButton(forceFetch: false);
        UpdatePassButton(forceFetch: false);
        AudioManager.Play("HomeMainTrack");
        isWhole = buttons.Result && playerInfo is not null && connectionService.IsSocketConnected;
        // Not awaited: it waits for the player, who could not reach it through the overlay.
        if (isWhole)
            Run(ShowPendingReturnMinigameGrantPopupsAsync);
    }

    static void CelebrateNewLevel()
    {
        if (LevelUpChecker.HasPendingLevelUpPopup())
            LevelUpChecker.Instance?.StartCheking();
    }

    /// <summary>What a match has brought, one after the other: the new level, the side games' grants, the offers.</summary>
    async Task ShowPendingReturnMinigameGrantPopupsAsync()
    {
        CelebrateNewLevel();
        while (LevelUpChecker.Instance is { IsChecking: true } || ClientCoordinator.Instance is { OpenAddressablePopupCount: > 0 })
            await RealSeconds(SecondsBetweenLooks);
        MinigameGrantPopup.ShowReturnGrants(this, afterTheLast: () => Run(connectionService.FetchAndShowWhenReturnedFromGame));
    }

    /// <summary>Waits for fetches that are on their way together, and ends the opening if nobody wants it any more.</summary>
    async Task Step(params Task[] fetches)
    {
        await Await(Task.WhenAll(fetches));
        if (IsDestroyed || ShouldAbortHomeOpenForOffline)
            throw new OperationCanceledException();
    }

    void Finish(LoadingPopup? overlay)
    {
        // A home screen that has taken this one's place looks after the overlay itself.
        if (!IsDestroyed || ClientCoordinator.Shown<HomePanel>() is not { InitialLoadComplete: false })
            ClearHomeOpenLoadingsBestEffort(overlay);
        InitialLoadComplete = true;
        if (ShouldAbortHomeOpenForOffline)
        {
            overlay?.HideAll();
            return;
        }

        if (IsDestroyed)
            return;
        connectionService.TryShowPendingHomeDisconnectError();
        var isBusy = overlay is { IsShowingMatchRejoinPending: true } or { IsShowingGameReconnect: true }
            || connectionService.HasPendingHomeDisconnectError
            || ClientCoordinator.Shown<MatchmakingPopup>() is { IsMatchmakingActive: true };
        if (!isBusy)
            SetOnlineGameButtonInteractable(true);
    }

    /// <summary>Takes the opening's overlays away. The one over the way back into a running match stays.</summary>
    static void ClearHomeOpenLoadingsBestEffort(LoadingPopup? overlay)
    {
        overlay?.Hide(LoadingSource.Panel, hideWithDelay: false);
        if (ServiceLocator.Get<NetworkGameManager>().IsAwaitingSceneRejoinBootstrap)
            return;
        foreach (var source in rejoinLoadings)
            overlay?.Hide(source, hideWithDelay: false);
    }

    /// <summary>Shows the error with a retry, unless the connection shows one already: that has its own way back.</summary>
    public static void ShowConnectionErrorAndRetry()
    {
        if (ErrorPopup_Connection.Instance is not { IsShowing: true } && !ShouldAbortHomeOpenForOffline)
            ClientCoordinator.Instance?.OpenConnectionErrorPopup()?.ShowError(LocalizationManager.Get("error.home_connection"), () => Run(ConnectAndFill));
    }

    /// <summary>Where the line was not the trouble, nothing but this brings what the screen lacks.</summary>
    static async Task ConnectAndFill()
    {
        await connectionService.Connect();
        if (connectionService.IsSocketConnected && ClientCoordinator.Shown<HomePanel>() is { isWhole: false } home)
            home.OnReconnected();
    }

    /// <summary>Does something that the home screen can do without. False when it failed.</summary>
    static async Task<bool> Guarded(string warning, Func<Task> work)
    {
        try
        {
            await work();
            return true;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(HomePanel), $"{warning}: {error.Message}");
            return false;
        }
    }
}
