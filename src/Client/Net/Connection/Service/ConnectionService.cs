namespace Brelta.Client;

/// <summary>
/// Owns the session with the game server as the screens see it: it connects, loads the player's data, leads home, and
/// decides what is shown when the line is lost.
/// </summary>
public sealed partial class ConnectionService
{
    public const int ConnectTimeoutSeconds = 25;

    readonly Host host = Host.Current;
    readonly AllData allData;
    readonly ServerHandler serverHandler;
    readonly NetworkGameManager gameService;
    readonly PartyNetworkGameManager partyService;
    readonly Loader loader;
    readonly StaticData staticData;
    readonly VoiceAppSettings? voiceSettings;

    /// <summary>The newest one. All before it have been given up.</summary>
    ConnectAttempt attempt = new();

    bool queuedUserRetryConnect;

    public ConnectionService(
        AllData allData, ServerHandler serverHandler, NetworkGameManager gameService, PartyNetworkGameManager partyService,
        NakamaConnection nakamaConnection, Loader loader, StaticData staticData, VoiceAppSettings? voiceSettings)
    {
        this.allData = allData;
        this.serverHandler = serverHandler;
        this.gameService = gameService;
        this.partyService = partyService;
        Connection = nakamaConnection;
        this.loader = loader;
        this.staticData = staticData;
        this.voiceSettings = voiceSettings;
        Connection.SocketDropped += allData.GotOutfChannels;
    }

    public NakamaConnection Connection { get; }

    public bool IsSocketConnected => Connection.IsConnected;

    /// <summary>Login and socket are under way. The load that follows does not count.</summary>
    public bool IsConnectInProgress { get; private set; }

    /// <summary>After the socket has opened: the player's data comes, and then leads home or back to where they were.</summary>
    public bool IsLoading => attempt.IsLoading;

    static ClientCoordinator? Coordinator => ClientCoordinator.Instance;

    bool IsOnHome => host.Scenes.Active == staticData.HomeSceneName;

    /// <summary>
    /// Ends when the socket is open or that has failed; the load goes on by itself. Any number of calls during an attempt
    /// give one more attempt.
    /// </summary>
    public Task Connect()
    {
        waitsForPlayer = false;
        HomePanel.ForgetPage();
        return Connect(isAsked: true);
    }

    /// <param name="isAsked">Else the game tries by itself, behind what the player looks at.</param>
    async Task Connect(bool isAsked)
    {
        if (ServerLine.Current.Address is null || (UserChoseOfflineMode && !IsInGameDisconnectWatchContext))
        {
            await StayOffline();
            return;
        }

        if (IsConnectInProgress)
        {
            OpenDisconnectionLoading();
            queuedUserRetryConnect = true;
            // It may hang since before the line was back.
            if (!attempt.IsAsked)
                GiveUpAttempt();
            return;
        }

        IsConnectInProgress = true;
        try
        {
            await ConnectInternal(isAsked);
        }
        finally
        {
            var again = queuedUserRetryConnect;
            queuedUserRetryConnect = IsConnectInProgress = false;
            if (again && (IsInGameDisconnectWatchContext || !IsOffline))
                await Connect();
        }
    }

    void ForgetQueuedRetry() => queuedUserRetryConnect = false;

    /// <summary>What a button does that says "again".</summary>
    void Retry() => Host.Run(Connect);

    async Task ConnectInternal(bool isAsked)
    {
        if (serverHandler.IsConnected)
        {
            await GoOnWithOpenSocket();
        }
        else if (!IsInGameDisconnectWatchContext && allData.connectionState != ConnectionState.Online)
        {
            CancelHomeEntryWatchdog();
            await OpenUnlessOpen<HomePanel_Offline>();
        }
        else
        {
            await LogIn(isAsked);
        }
    }

    async Task LogIn(bool isAsked)
    {
        // A match is played to its end by whoever began it.
        if (!IsInGameDisconnectWatchContext && Connection.TakeAccountSwitch())
        {
            allData.ResetAllData();
            hasOtherPlayer = isAsked = true;
        }

        var mine = BeginAttempt(isAsked);
        if (isAsked)
            ShowLoadingAlone();
        var connecting = Connection.Connect(onClose: null, onConnect: () =>
        {
            // What the player was looking at stays until there is something better.
            if (!isAsked)
                ShowLoadingAlone();
            OnConnect(mine);
        });
        if (!await Task.WhenAny(connecting, mine.GivenUp).EndsWithin(isAsked ? ConnectTimeoutSeconds : SecondsForTry))
        {
            GiveUpAttempt();
            if (isAsked)
                LogOnboardingDropoff("connection_timeout");
            OnSocketDisconnected();
        }
        else if (!mine.IsGivenUp && !IsSocketConnected)
        {
            OnSocketDisconnected();
        }
    }

    /// <summary>Covers the screen until the game is back. At home everything is opened anew.</summary>
    void ShowLoadingAlone()
    {
        OpenDisconnectionLoading();
        if (!IsInGameDisconnectWatchContext)
        {
            Coordinator?.CloseAllPanels();
            Coordinator?.CloseAllPopupsExcept(popup => popup.OutlivesBreak(isSamePlayer: !hasOtherPlayer));
        }

        if (IsOnHome)
            StartHomeEntryWatchdog();
    }

    /// <summary>Called when the session is over and its player gone from this device. Whoever is in a match plays it to the end first.</summary>
    public void GoOnAsAnotherPlayer() => Queue(() =>
    {
        if (!IsOnHome || IsMatchmakingUiActive || IsConnectInProgress)
            return;
        DropConnection();
        Retry();
    });

    /// <summary>The socket is there already; only the screen may lag behind.</summary>
    async Task GoOnWithOpenSocket()
    {
        if (attempt.IsLoading)
            return;
        if (allData.connectionState == ConnectionState.Online && IsOnHome && !IsOpen<HomePanel>())
        {
            if (Coordinator is { HasAnyOpenPanel: true })
                CancelHomeEntryWatchdog();
            else if (!fetchedOnce)
                DisconnectSocketAndNotify();
            else if (await OpenUnlessOpen<HomePanel>())
                NotifyHomePanelReached();
            else
                RequestHomeDisconnectErrorUi();
        }
        else if (IsInGameDisconnectWatchContext && !TryFinishInGameLocalOfflineRetry())
        {
            CancelHomeEntryWatchdog();
            OpenInGameRetryLoading();
            inGameReconnect();
        }
    }

    ConnectAttempt BeginAttempt(bool isAsked)
    {
        GiveUpAttempt();
        // Whoever asks for it hears at once when it fails.
        if (isAsked)
            quietUntil ??= host.Clock.Real;
        return attempt = new ConnectAttempt { IsAsked = isAsked };
    }

    void GiveUpAttempt()
    {
        attempt.GiveUp();
        Connection.AbandonConnect();
    }

    /// <summary>Does something once the caller has ended, unless a new attempt has begun by then: it is not to blame.</summary>
    void Queue(Action work)
    {
        var mine = attempt;
        host.Post(() =>
        {
            if (mine == attempt)
                work();
        });
    }

    static bool IsOpen<T>() where T : Panel => Coordinator?.IsOpenPanel<T>().IsOpen ?? false;

    /// <summary>False when it did not open.</summary>
    static async Task<bool> OpenUnlessOpen<T>() where T : Panel =>
        IsOpen<T>() || (Coordinator is { } coordinator && await coordinator.OpenPanel<T>(keepLastPanel: false) is not null);

    public void LogOnboardingDropoff(string reason) => AnalyticsManager.Instance?.LogOnboardingDropoff(reason, allData.IsNewUser);
}
