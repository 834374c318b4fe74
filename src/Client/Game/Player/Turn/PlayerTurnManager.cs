namespace Brelta.Client;

/// <summary>
/// The time a seat has for its turn. It runs on the real clock, so that a frozen game doesn't stretch a turn, warns
/// the person at the device shortly before the end, and then has the seat settle what is still open.
/// </summary>
public class PlayerTurnManager : Node
{
    const string WarningSound = "TimeOutWarning";

    /// <summary>How long a turn lasts.</summary>
    public float duration;

    /// <summary>How long before the end the warning sounds.</summary>
    public float warningTime = 2;

    Player? player;
    bool hasPlayedWarningSound;
    double turnStartTime;
    double elapsedWhenPaused;

    /// <summary>How far a turn had come that stands still while the game is paused; null while its clock runs, or is stopped anyway.</summary>
    double? elapsedWhenGamePaused;
    Timer? warning;
    Timer? expiry;

    /// <summary>A turn is being timed, even if the clock is stopped at the moment.</summary>
    public bool IsTurnRunning { get; private set; }

    public bool IsPaused { get; private set; }

    double Elapsed => IsPaused ? elapsedWhenPaused : elapsedWhenGamePaused ?? Host.Clock.Real - turnStartTime;

    /// <summary>In a pause everything else in a match of this device stands still, too, and nobody waits for it.</summary>
    bool StandsStillWhenGamePaused => player is { isOnline: false };

    public void Initialize(Player seat)
    {
        player = seat;
        duration = seat is { isPlayablePlayer: true, gameState.gameMode: GameMode.OfflineBot or GameMode.OfflinePlayer }
            ? MatchSettings.Shipped.TurnSecondsOnDevice
            : MatchSettings.Shipped.TurnSeconds;
        ActiveTurn(false);
    }

    /// <summary>Starts a whole new turn, or ends it without a word.</summary>
    public void ActiveTurn(bool isActive)
    {
        IsTurnRunning = isActive;
        if (isActive)
            StartFromFull();
        else
            Halt();
    }

    /// <summary>Gives the running turn its full time again.</summary>
    public void ResetTimer()
    {
        if (IsTurnRunning)
            StartFromFull();
    }

    public void PauseTimer()
    {
        if (!IsTurnRunning || IsPaused)
            return;
        elapsedWhenPaused = Elapsed;
        IsPaused = true;
        player?.playerDisplay.Live()?.PauseTurnTime();
        CancelTimers();
        StopWarningSound();
    }

    /// <summary>Goes on with the time that was left.</summary>
    public void ResumeTimer()
    {
        if (IsTurnRunning && IsPaused)
            RunFrom(elapsedWhenPaused);
    }

    /// <summary>Ends the countdown; nothing will run out.</summary>
    public void StopTimeoutWarning() => ActiveTurn(false);

    /// <summary>More than so many seconds are left.</summary>
    public bool HasTurnTimeAtLeast(float seconds) => IsTurnRunning && duration > Elapsed + seconds;

    void StartFromFull()
    {
        StopWarningSound();
        hasPlayedWarningSound = false;
        RunFrom(0);
    }

    void RunFrom(double elapsed)
    {
        IsPaused = false;
        CancelTimers();
        elapsedWhenGamePaused = Host.IsPaused && StandsStillWhenGamePaused ? elapsed : null;
        if (elapsedWhenGamePaused is not null)
            return;
        turnStartTime = Host.Clock.Real - elapsed;
        player?.playerDisplay.Live()?.RunTurnTime(elapsed, duration);
        if (!hasPlayedWarningSound)
            warning = After(duration - warningTime - elapsed, Warn, ClockKind.Real);
        expiry = After(duration - elapsed, Expire, ClockKind.Real);
    }

    protected override void OnPaused()
    {
        if (!IsTurnRunning || IsPaused || !StandsStillWhenGamePaused)
            return;
        elapsedWhenGamePaused = Elapsed;
        player?.playerDisplay.Live()?.PauseTurnTime();
        CancelTimers();
        StopWarningSound();
    }

    protected override void OnResumed()
    {
        if (elapsedWhenGamePaused is { } elapsed && IsTurnRunning && !IsPaused)
            RunFrom(elapsed);
        elapsedWhenGamePaused = null;
    }

    void Halt()
    {
        IsPaused = false;
        player?.playerDisplay.Live()?.StopTurnTime();
        CancelTimers();
        StopWarningSound();
    }

    void CancelTimers()
    {
        warning?.Cancel();
        expiry?.Cancel();
    }

    void Warn()
    {
        hasPlayedWarningSound = true;
        if (player is { isGoinToJail: false })
            PlayWarningSound();
    }

    void PlayWarningSound()
    {
        if (player is { isPlayablePlayer: true })
            AudioManager.Play(WarningSound);
    }

    void Expire()
    {
        // Over before the seat acts: whatever goes wrong there, it runs out only once.
        ActiveTurn(false);
        player?.RegisterMissedTurn();
        player?.DoUnCompletedAction();
    }

    void StopWarningSound()
    {
        if (hasPlayedWarningSound && player is { isPlayablePlayer: true })
            AudioManager.Stop(WarningSound);
    }
}
