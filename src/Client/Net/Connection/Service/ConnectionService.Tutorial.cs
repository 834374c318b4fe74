namespace Brelta.Client;

// The tutorial runs on this device and only needs its socket back: one short attempt, without a load.
public sealed partial class ConnectionService
{
    const double TutorialReconnectSeconds = 12;

    /// <summary>The tutorial's retry is under way. Meanwhile nothing else reacts to the line.</summary>
    bool tutorialDisconnectRetryInProgress;

    async Task RunTutorialInGameDisconnectRetryAsync()
    {
        tutorialDisconnectRetryInProgress = true;
        try
        {
            var over = host.Clock.Real + TutorialReconnectSeconds;
            if (await ReplaceSocket())
            {
                await Tolerate("Tutorial reconnect OnConnect", TellDriversConnected);
                // The one thing that nobody would ask for later: what was claimed on the old line may have been booked unheard.
                allData.RereadPlayer();
                ClearInGameReconnectLoadingState();
                return;
            }

            // An error that is back at once looks as if nothing had been tried.
            if (over - host.Clock.Real > 0.1)
                await RealTime.Delay(over - host.Clock.Real);
        }
        finally
        {
            tutorialDisconnectRetryInProgress = false;
        }

        ShowLoadFailure();
    }

    async Task<bool> ReplaceSocket()
    {
        BeginAttempt();
        OpenInGameRetryLoading();
        DropConnection();
        if (!await Connection.Connect(onConnect: BindSocketHandlers, onClose: null).EndsWithin(TutorialReconnectSeconds))
            GiveUpAttempt();
        if (!IsSocketConnected)
            return false;
        SessionIsUp();
        FirstLoadIsDone();
        allData.SetConnectionState(ConnectionState.Online);
        return true;
    }
}
