using System.Text.RegularExpressions;

namespace Brelta.Client;

// From an open socket to the home screen, or back into the match.
public sealed partial class ConnectionService
{
    const int MaxDropoffReasonLength = 48;

    /// <summary>The whole load has succeeded once; from then on a connect only refreshes what may be stale.</summary>
    public bool fetchedOnce { get; private set; }

    void OnConnect(ConnectAttempt mine)
    {
        BindSocketHandlers();
        mine.IsLoading = true;
        NoteNewSocket(mine.IsAsked);
        Queue(() => Host.Run(() => LoadAndEnter(mine)));
    }

    async Task LoadAndEnter(ConnectAttempt mine)
    {
        var scene = host.Scenes.Root;
        var isInHome = IsOnHome;
        var firstConnect = !fetchedOnce;
        bool isGreeted;
        try
        {
            isGreeted = await Load(mine, firstConnect) && await EnterHomeAfterConnect(mine, isInHome, scene);
        }
        finally
        {
            mine.IsLoading = false;
        }

        if (IsSocketConnected && !mine.IsGivenUp)
            await HomePanel.LeadBack();
        if (isGreeted)
            await new ReturnOffers(allData).Show(withDiscount: firstConnect);
    }

    /// <summary>False when the player stays where the load has left them: with an error, an update, or offline.</summary>
    async Task<bool> Load(ConnectAttempt mine, bool firstConnect)
    {
        if (mine.IsGivenUp || ClearDisconnectUiIfOffline())
            return false;
        SessionIsUp();
        StartLoadLimit(() => OnLoadTimedOut(mine));
        var loaded = false;
        Func<Task> load = async () => loaded = firstConnect ? await CallOnConnectToServer(mine) : await CallOnReConnectToServer(mine);
        await (IsMendedUnseen ? Screen.Unseen(load) : load());
        if (mine.IsGivenUp)
            return false;
        CancelLoadLimit();
        if (ClearDisconnectUiIfOffline())
            return false;
        if (!loaded)
        {
            ShowLoadFailure();
            return false;
        }

        fetchedOnce = true;
        ClearPendingHomeDisconnectError();
        CancelStuckDisconnectLoadingWatchdog();
        ErrorPopup_Connection.Instance?.Dismiss();
        return true;
    }

    void OnLoadTimedOut(ConnectAttempt mine)
    {
        if (mine.IsGivenUp)
            return;
        GiveUpAttempt();
        DisconnectSocketAndNotify();
        ShowLoadFailure();
    }

    void ShowLoadFailure()
    {
        if (IsForcedUpdateShowing || IsAnyConnectionErrorPopupVisible)
            return;
        if (IsInGameDisconnectWatchContext)
            ShowInGameDisconnectErrorImmediate();
        else
            RequestHomeDisconnectErrorUi();
    }

    /// <summary>True when nothing awaits the player there, so that they may be greeted with news and offers.</summary>
    /// <param name="scene">Where the player was when the load began.</param>
    async Task<bool> EnterHomeAfterConnect(ConnectAttempt mine, bool isInHome, Node? scene)
    {
        allData.SetConnectionState(ConnectionState.Online);
        // Whoever has left a match meanwhile got home by themselves, and may be on the way into the next one.
        if (!isInHome && scene != host.Scenes.Root)
        {
            HideHomeRejoinPendingLoading();
            NotifyBack();
            ClientCoordinator.Shown<HomePanel>()?.OnReconnected();
            return false;
        }

        if (!isInHome && gameService.InGame)
        {
            CancelHomeEntryWatchdog();
            inGameReconnect();
            return false;
        }

        // A lobby may have opened since the line was lost.
        AbortMatchmaking("return");
        ResetGameServices();
        if (isInHome)
        {
            gameService.ClearBackgroundAbortForHomeReconnect();
            await ShowHomeRejoinLoadingIfMatchPendingAsync();
            if (mine.IsGivenUp)
                return false;
            ClientCoordinator.Shown<HomePanel>()?.OnReconnected();
            await OpenUnlessOpen<HomePanel>();
            CloseDisconnectionLoading();
            NotifyHomePanelReached();
            UpdateLoadingProgress(0);
        }

        var foundMatch = await gameService.CheckUnCompletedMatchAsync(leadsIntoMatch);
        if (mine.IsGivenUp)
            return false;
        var rejoining = gameService.IsSceneRejoinFlow || gameService.IsAwaitingSceneRejoinBootstrap;
        if (!rejoining)
        {
            HideHomeRejoinPendingLoading();
            // Else the return into the match has just failed.
            if (IsSocketConnected)
                NotifyBack();
        }

        if (!isInHome)
        {
            CancelHomeEntryWatchdog();
            // In the match's scene the loading of a reconnect is the spinner.
            Hide(LoadingSource.Network, LoadingSource.ConnectionService);
        }

        return isInHome && !rejoining && !foundMatch && !allData.IsNewUser && allData.HasEnteredGameAtLeastOnce;
    }

    public void ResetGameServices()
    {
        gameService.ClearData();
        partyService.ClearData();
    }

    /// <summary>Tells the match and the party that there is a new socket, to which they listen themselves.</summary>
    Task TellDriversConnected()
    {
        gameService.OnConnect();
        partyService.OnConnect();
        return Task.CompletedTask;
    }

    /// <summary>Makes free text fit for the name of an event.</summary>
    public static string SanitizeDropoffReason(string? message)
    {
        var words = NoWord().Replace((message ?? "").ToLowerInvariant(), "_").Trim('_');
        return words == "" ? "unknown" : words[..Math.Min(words.Length, MaxDropoffReasonLength)];
    }

    [GeneratedRegex("[^a-z0-9]+")]
    private static partial Regex NoWord();
}
