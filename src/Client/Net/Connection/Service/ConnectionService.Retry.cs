namespace Brelta.Client;

// A lost line is brought back by the game itself. Whatever shows that it is lost also sees to the next try, until one has brought a new
// socket, and the error goes. "Try again" only saves the player the wait. The pauses between the tries grow (backoff).
public sealed partial class ConnectionService
{
    /// <summary>For login and socket, when nobody has asked for the try.</summary>
    const double SecondsForTry = 10;

    const double ShortestGap = 1;
    const double UsualLongestGap = 5;

    /// <summary>For a line that is lost again and again on the way back.</summary>
    const double LongestGapOfAll = 40;

    /// <summary>A break that is mended sooner costs no word.</summary>
    const double QuietSeconds = 5;

    const double SecondsBetweenQuietTries = 1;

    Timer? nextTry;

    /// <summary>From one try to the next, in seconds. It doubles up to the longest one, and begins anew once the player is back.</summary>
    double gap = ShortestGap;

    /// <summary>It doubles with each new socket, until the player is back.</summary>
    double longestGap = UsualLongestGap;

    /// <summary>Until then a lost line costs no word, however often it breaks on the way back. Null while the player is back.</summary>
    double? quietUntil;

    /// <summary>
    /// Only a press brings the line back: the player goes on with the match on another device, or the game has closed the line itself.
    /// </summary>
    bool waitsForPlayer;

    /// <summary>
    /// The next home screen leads into a match that still runs: the player has started the game, or a press has brought the line back, or
    /// they were on the way into the match. Whoever has pressed in vain may be playing it on another device by now.
    /// </summary>
    bool leadsIntoMatch = true;

    bool IsQuiet => host.Clock.Real < quietUntil;

    /// <summary>The line is lost, and the player is to hear of it only if that lasts.</summary>
    public static bool IsMendingQuietly => Registered is { IsQuiet: true };

    /// <summary>
    /// The lessons and a match that only looks like an online one need no line, nor does an online one that is over. It is mended behind
    /// them, and nothing is seen of that.
    /// </summary>
    bool IsMendedUnseen => IsOfflineTutorialInGameContext || (IsInGameDisconnectWatchContext && (Mode.IsFakeOnline || IsOnlineMatchOver));

    bool MayTryByItself => !IsOffline && !IsForcedUpdateShowing && !waitsForPlayer && !IsPlayingWithoutServer;

    /// <summary>Called whenever the line turns out to be lost, also by a try that has failed.</summary>
    void TryAgainSoon()
    {
        if (nextTry is { IsPending: true } || !MayTryByItself)
            return;
        var pause = SecondsBetweenQuietTries;
        if (!IsQuiet)
        {
            // A program start that has failed takes its time: it has torn nobody from anything.
            pause = fetchedOnce ? gap : Math.Max(gap, UsualLongestGap);
            gap = Math.Min(2 * gap, longestGap);
        }

        // By chance, or after a restart of the server all games would be back in the same instant.
        nextTry = host.After(pause * (0.5 + host.Random.NextDouble()), Try, ClockKind.Real);
    }

    void Try()
    {
        if (MayTryByItself && !IsSocketConnected && !IsConnectInProgress)
            Host.Run(() => Connect(isAsked: false));
    }

    /// <summary>Begins to mend the line, at first without a word. False when the player is to be told now.</summary>
    bool MendQuietly()
    {
        if (quietUntil is not null || !MayTryByItself)
            return IsQuiet;
        quietUntil = host.Clock.Real + QuietSeconds;
        HomePanel.NoteBreak();
        // A page may have noticed it first.
        ErrorPopup_Connection.Instance?.Dismiss();
        host.After(QuietSeconds, () =>
        {
            // Whoever has pressed meanwhile hears from their own attempt how it went.
            if (!IsQuiet && !IsSocketConnected && !(IsConnectInProgress && attempt.IsAsked))
                ShowLoadFailure();
        }, ClockKind.Real);
        // A match doesn't wait.
        if (IsInGameDisconnectWatchContext)
            Try();
        return true;
    }

    void NoteNewSocket(bool isAsked)
    {
        // Whoever comes from a match wants to be home.
        leadsIntoMatch |= isAsked && !IsReturnedFromGame;
        nextTry?.Cancel();
        longestGap = Math.Min(2 * longestGap, LongestGapOfAll);
        ErrorPopup_Connection.Instance?.Dismiss();
        if (IsInGameDisconnectWatchContext)
            ErrorPopup.Instance?.Dismiss();
    }

    /// <summary>Called before the error of a line that the game may not bring back by itself.</summary>
    public void WaitForPlayer() => waitsForPlayer = true;

    public void NotifySearchLost() => leadsIntoMatch = true;

    /// <summary>Called when the player is at home or sees the table again.</summary>
    public void NotifyBack()
    {
        (gap, longestGap) = (ShortestGap, UsualLongestGap);
        quietUntil = null;
        leadsIntoMatch = false;
        ErrorPopup.Instance?.GoOn();
    }
}
