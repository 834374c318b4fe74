namespace Brelta.Client;

// Whose turn it is, and how much of its time has passed.
public sealed partial class PlayerDisplay
{
    /// <summary>So many seconds before the end the ring turns red.</summary>
    const double AlmostOver = 7.5;

    /// <summary>Fills while the turn runs.</summary>
    readonly Ring timerImage = new() { Active = false, Thickness = 13, Rail = Look.Hollow };
    Tween? turnTime;

    public event Action? TurnBegan;

    /// <summary>The seat on turn stands out: bright, in a golden frame.</summary>
    public void ActiveTurn(bool isActive)
    {
        if (Selected == isActive)
            return;
        Selected = isActive;
        Body = isActive ? awake : resting;
        gameAvatarHolder.SetNameActive(isActive);
        if (isActive)
            TurnBegan?.Invoke();
    }

    /// <summary>From here on the ring fills until the time is over.</summary>
    public void RunTurnTime(double elapsed, double duration)
    {
        StopTurnTime();
        ShowRing(true);
        turnTime = Tween.Value(timerImage, (float)(elapsed / duration), 1, duration - elapsed, share => FillRing(share, duration), Ease.Linear).OnRealTime();
    }

    /// <summary>The ring runs where the player's frame lies, which steps back for it.</summary>
    void ShowRing(bool isShown)
    {
        timerImage.Active = isShown;
        gameAvatarHolder.Frame?.Alpha = isShown ? 0 : 1;
    }

    void FillRing(float share, double duration)
    {
        timerImage.Value = share;
        timerImage.Color = (1 - share) * duration > AlmostOver ? Look.Gold : Look.Red;
    }

    public void PauseTurnTime() => turnTime?.Pause();

    public void StopTurnTime()
    {
        turnTime?.Kill();
        ShowRing(false);
    }
}
