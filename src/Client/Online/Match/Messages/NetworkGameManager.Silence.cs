namespace Brelta.Client;

// The server speaks every few seconds. A line that has gone quiet is as good as lost, whatever the socket says.
public sealed partial class NetworkGameManager
{
    const double MatchOpcodeSilenceSeconds = 25;

    Timer? matchOpcodeSilenceWatchdog;

    bool ShouldRunMatchOpcodeSilenceWatchdog => InGame && !ShouldSuppressDisconnectErrorUi && HasMatch;

    void ArmMatchOpcodeSilenceWatchdog()
    {
        CancelMatchOpcodeSilenceWatchdog();
        if (ShouldRunMatchOpcodeSilenceWatchdog)
            matchOpcodeSilenceWatchdog = AfterRealSeconds(MatchOpcodeSilenceSeconds, OnMatchOpcodeSilenceTimeout);
    }

    void CancelMatchOpcodeSilenceWatchdog() => matchOpcodeSilenceWatchdog?.Cancel();

    void OnMatchOpcodeSilenceTimeout()
    {
        if (!ShouldRunMatchOpcodeSilenceWatchdog)
            return;
        isDisconnected = true;
        connectionService?.NotifyInGameMatchOpcodeSilence();
    }
}
