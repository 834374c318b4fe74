namespace Brelta.Client;

// The server speaks every few seconds. A line that has gone quiet is as good as lost, whatever the socket says.
public sealed partial class NetworkGameManager
{
    const double MatchOpcodeSilenceSeconds = 25;

    Timer? matchOpcodeSilenceWatchdogTween;

    bool ShouldRunMatchOpcodeSilenceWatchdog => InGame && !ShouldSuppressDisconnectErrorUi && HasMatch;

    void ArmMatchOpcodeSilenceWatchdog()
    {
        CancelMatchOpcodeSilenceWatchdog();
        if (ShouldRunMatchOpcodeSilenceWatchdog)
            matchOpcodeSilenceWatchdogTween = AfterRealSeconds(MatchOpcodeSilenceSeconds, OnMatchOpcodeSilenceTimeout);
    }

    void CancelMatchOpcodeSilenceWatchdog() => matchOpcodeSilenceWatchdogTween?.Cancel();

    void OnMatchOpcodeSilenceTimeout()
    {
        if (!ShouldRunMatchOpcodeSilenceWatchdog)
            return;
        MarkLineLost();
        connectionService?.NotifyInGameMatchOpcodeSilence();
    }
}
