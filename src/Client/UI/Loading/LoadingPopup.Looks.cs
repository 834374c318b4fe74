namespace Brelta.Client;

public sealed partial class LoadingPopup
{
    /// <summary>Most answers come sooner, and the window would only flicker.</summary>
    const double MinBrightnessSeconds = 0.35;

    /// <summary>After so long the player must see why nothing can be pressed, even if it was one short loading after the other.</summary>
    const double MaxBrightnessSeconds = 1;

    readonly Node popup;
    readonly WaitingSign sign = new();
    readonly PopupFrame NormalGameObjects;
    readonly Node DCGameObjects = new() { Active = false };
    readonly ProgressBar progresBar = new() { Height = 40, Rail = Look.Glass };
    readonly TextPrefab progresText = new("home.loading", Look.Heading) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };
    Tween? progressTween;
    Timer? dusk;
    double unseenSince, unseenUntil, brightUntil;

    public LoadingPopup()
    {
        NormalGameObjects = new PopupFrame(sign) { Active = false };
        popup = Add(new Node { Active = false, Blocks = true, Children = [NormalGameObjects, DCGameObjects] });
        DCGameObjects.Add(
            new RoadTrip(),
            new GameLogo { Place = Place.Anchored(0.5f, 0.14f, 900, 220) },
            new Column { Place = Place.Bottom(150, sides: 120, y: 150).Upright, Gap = 18, Children = [progresText, progresBar] });
    }

    /// <summary>The player sees that it is there. Before, it only takes the presses.</summary>
    public bool IsSeen => IsVisible && (NormalGameObjects.Active || DCGameObjects.Active);

    /// <summary>For a screen that fills itself while it is looked at: nothing darkens it for so long, whatever else loads.</summary>
    public void StayBright(double seconds)
    {
        brightUntil = Host.Clock.Real + seconds;
        if (dusk is { IsPending: true })
            AwaitDusk();
    }

    void AwaitDusk()
    {
        dusk?.Cancel();
        var due = Math.Max(Host.Clock.Real + MinBrightnessSeconds, brightUntil);
        dusk = After(Math.Min(due, unseenSince + MaxBrightnessSeconds) - Host.Clock.Real, Darken, ClockKind.Real);
    }

    void Darken()
    {
        if (IsAnswered)
            return;
        NormalGameObjects.Active = true;
        NormalGameObjects.Arrive();
    }

    void Appear()
    {
        // One that comes in the moment in which another goes lets no press through in between.
        if (!popup.Active && Host.Clock.Real > unseenUntil)
            unseenSince = Host.Clock.Real;
        popup.Active = popup.Blocks = true;
    }

    void Disappear()
    {
        dusk?.Cancel();
        if (IsVisible && !IsSeen)
            unseenUntil = Host.Clock.Real;
        NormalGameObjects.LeaveTrace(popup);
        popup.Active = NormalGameObjects.Active = DCGameObjects.Active = false;
    }

    void ShowNormalLook()
    {
        // What lay behind the drive is seen only now.
        if (DCGameObjects.Active)
            unseenSince = Host.Clock.Real;
        DCGameObjects.Active = false;
        if (!NormalGameObjects.Active && dusk is not { IsPending: true })
            AwaitDusk();
        sign.SaysReconnecting = IsShowingGameReconnect || IsShowingGameStartInReconnect || IsShowingMatchRejoinPending
            || (IsShowingConnectionService && ClientCoordinator.IsInGameScene);
    }

    void ShowDisconnectionLook()
    {
        dusk?.Cancel();
        NormalGameObjects.Active = false;
        if (DCGameObjects.Active)
            return;
        DCGameObjects.Active = true;
        progressTween?.Kill();
        progresBar.Value = 0;
        progresText.SetLocalizedText("home.loading");
    }

    /// <summary>How far the connection is, from 0 to 1.</summary>
    public void UpdateProgressBar(float value)
    {
        progressTween?.Kill();
        var from = progresBar.Value;
        if (value <= 0)
            progresText.SetLocalizedText("home.loading");
        progressTween = Tween.Value(this, from, value, 0.5, share =>
        {
            progresBar.Value = share;
            if (value < 1 && value > from)
                ShowPercent(share * 100);
        }, Ease.Linear);
    }

    void ShowPercent(float percent)
    {
        var whole = (int)MathF.Round(percent, MidpointRounding.ToEven);
        if (whole < 1)
            progresText.SetLocalizedText("home.loading");
        else
            progresText.SetText(LocalizationManager.IsRightToLeft ? $"% {whole}" : $"{whole}%");
    }
}
