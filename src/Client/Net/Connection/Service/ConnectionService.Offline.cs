namespace Brelta.Client;

// The player's choice to play without the server. It lasts until the program ends and is never stored.
public sealed partial class ConnectionService
{
    public static bool IsOfflineSessionActive => Registered is { UserChoseOfflineMode: true };

    /// <summary>The key of what stands in the place of something that the server didn't give. Only offline does the player have to go online.</summary>
    public static string KeyOfWhatIsMissing(string offlineKey) => Registered is { IsOffline: true } ? offlineKey : "common.connection_error_please_try_again";

    public bool UserChoseOfflineMode { get; private set; }

    static ConnectionService? Registered => ServiceLocator.TryGet<ConnectionService>(out var service) ? service : null;

    bool IsOffline => UserChoseOfflineMode || allData.connectionState == ConnectionState.Offline;

    /// <summary>From now on nothing connects, nothing is sent and no lost line is shown.</summary>
    public void PrepareForOfflineMode()
    {
        CancelHomeEntryWatchdog();
        UserChoseOfflineMode = true;
        Preferences.Current.Delete(Assigner.UserChoseOfflinePrefsKey);
        allData.SetConnectionState(ConnectionState.Offline);
        GiveUpAttempt();
        ForgetQueuedRetry();
        DropConnection();
        ClearDisconnectUiWhenIntentionallyOffline();
    }

    /// <summary>Ends the offline mode: the player wants to be online after all.</summary>
    public void ClearOfflineModeReconnectSuppression()
    {
        UserChoseOfflineMode = false;
        Preferences.Current.Delete(Assigner.UserChoseOfflinePrefsKey);
    }

    async Task StayOffline()
    {
        ForgetQueuedRetry();
        allData.SetConnectionState(ConnectionState.Offline);
        LoadingPopup.Instance?.HideAll();
        if (IsOnHome)
            await OpenUnlessOpen<HomePanel_Offline>();
    }

    public void ClearDisconnectUiWhenIntentionallyOffline()
    {
        ClearPendingDisconnectErrors();
        CancelStuckDisconnectLoadingWatchdog();
        LoadingPopup.Instance?.HideAll();
    }

    /// <summary>Whether the player plays offline. They have no line to lose, so nothing of a lost one is shown any more.</summary>
    bool ClearDisconnectUiIfOffline()
    {
        if (IsOffline)
            ClearDisconnectUiWhenIntentionallyOffline();
        return IsOffline;
    }
}
