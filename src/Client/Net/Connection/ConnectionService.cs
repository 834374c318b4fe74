namespace Brelta.Client;

/// <summary>
/// Logs in, keeps the connection and decides which home screen the player sees. Without a server to talk to, that is
/// the offline one.
/// </summary>
public sealed partial class ConnectionService(
    AllData allData,
    ServerHandler handler,
    NetworkGameManager gameService,
    PartyNetworkGameManager partyService,
    NakamaConnection connection,
    Loader loader,
    StaticData staticData,
    VoiceAppSettings? voiceSettings)
{
    readonly ServerHandler handler = handler;
    readonly NetworkGameManager gameService = gameService;
    readonly PartyNetworkGameManager partyService = partyService;
    readonly Loader loader = loader;
    readonly StaticData staticData = staticData;
    readonly VoiceAppSettings? voiceSettings = voiceSettings;

    sealed class Session
    {
        public bool ChoseOffline;
    }

    /// <summary>The player chose to play offline until the program ends.</summary>
    public static bool _sessionChoseOffline
    {
        get => Host.Current.Own<Session>().ChoseOffline;
        private set => Host.Current.Own<Session>().ChoseOffline = value;
    }

    public NakamaConnection Connection => connection;

    public bool UserChoseOfflineMode => _sessionChoseOffline;

    // AWAITS connection: the gate of remote calls.
    public bool BlockRpcAndShowDisconnectIfSocketDown(string rpcId) => false;

    public void NotifyUserRpcTimedOut(string rpcId) { }

    public bool IsAppPaused { get; private set; }

    public async Task Connect(bool keepPopupDisconnect = false)
    {
        await allData.ApplyPendingAbTestToServerAsync();
        allData.StartBackgroundGaAbFetch();
        allData.connectionState = ConnectionState.Offline;
        // Whoever tried from there stays there.
        if (ClientCoordinator.Instance is { } coordinator && !coordinator.IsOpenPanel<HomePanel_Offline>().IsOpen)
            await coordinator.OpenPanel<HomePanel_Offline>();
    }

    /// <summary>From now on the player plays without the server; nothing asks for it again.</summary>
    public void PrepareForOfflineMode()
    {
        _sessionChoseOffline = true;
        Preferences.Current.Delete(Assigner.UserChoseOfflinePrefsKey);
        allData.connectionState = ConnectionState.Offline;
    }

    /// <summary>The player wants to be online after all.</summary>
    public void ClearOfflineModeReconnectSuppression()
    {
        _sessionChoseOffline = false;
        Preferences.Current.Delete(Assigner.UserChoseOfflinePrefsKey);
    }

    public void NotifyAppPaused() => IsAppPaused = true;

    public void NotifyAppResumed() => IsAppPaused = false;

    /// <summary>The player is back from a match.</summary>
    public void SetReturnedFromGame()
    {
        AnalyticsManager.Instance?.LogOnboardingStepForSession(12, "return_to_home");
        AnalyticsManager.Instance?.LogRetentionMilestone("first_return_to_home");
    }
}
