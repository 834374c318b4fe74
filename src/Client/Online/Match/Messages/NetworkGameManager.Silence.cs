namespace Brelta.Client;

// The server speaks every few seconds. When it has gone quiet, either the line is dead, or the player goes on with the match on another
// device, to which the server speaks now.
public sealed partial class NetworkGameManager
{
    const double SecondsBeforeSignOfLife = 20;

    /// <summary>A dead line is closed by then.</summary>
    const double SecondsForSignOfLife = 5;

    Timer? matchOpcodeSilenceWatchdogTween;

    bool ShouldRunMatchOpcodeSilenceWatchdog => InGame && !ShouldSuppressDisconnectErrorUi && HasMatch;

    void ArmMatchOpcodeSilenceWatchdog()
    {
        CancelMatchOpcodeSilenceWatchdog();
        if (ShouldRunMatchOpcodeSilenceWatchdog)
            matchOpcodeSilenceWatchdogTween = AfterRealSeconds(SecondsBeforeSignOfLife, AskForSignOfLife);
    }

    void CancelMatchOpcodeSilenceWatchdog() => matchOpcodeSilenceWatchdogTween?.Cancel();

    void AskForSignOfLife()
    {
        connection?.AskForSignOfLife();
        matchOpcodeSilenceWatchdogTween = AfterRealSeconds(SecondsForSignOfLife, OnMatchOpcodeSilenceTimeout);
    }

    void OnMatchOpcodeSilenceTimeout()
    {
        if (!ShouldRunMatchOpcodeSilenceWatchdog)
            return;
        MarkLineLost();
        connectionService?.WaitForPlayer();
        connectionService?.NotifyInGameMatchOpcodeSilence();
    }
}
