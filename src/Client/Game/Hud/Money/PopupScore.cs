using System.Numerics;

namespace Brelta.Client;

/// <summary>An amount that rises from where money was paid or received, and fades.</summary>
public sealed class PopupScore : TextPrefab
{
    const float Rise = 110;

    /// <summary>From its appearance to its end.</summary>
    public float duration = 1;

    public PopupScore()
    {
        FontSize = 56;
        Weight = Weight.Bold;
        Align = TextAlign.Center;
        Outline = Color.White;
        Place = Place.Center(260, 84);
        Active = false;
    }

    /// <summary>Raised when the amount has been seen, and its node can serve again.</summary>
    public event Action<PopupScore>? OnPopupComplete;

    /// <param name="value">Received, or paid when it is negative.</param>
    public void DisplayScorePopup(int value, double delay)
    {
        Color = value < 0 ? Look.Red : Look.DarkGreen;
        After(delay, () => Appear((value > 0 ? "+" : "") + LocalizationManager.FormatNumber(value)), ClockKind.Real);
        After(delay + duration, Vanish, ClockKind.Real);
    }

    void Appear(string amount)
    {
        SetText(amount);
        Active = true;
        Offset = Vector2.Zero;
        Scale = new Vector2(0.5f);
        this.ScaleTo(1, 0.25, Ease.OutBackBy(3));
        this.MoveTo(new Vector2(0, -Rise), duration, Ease.OutCubic);
        this.FadeTo(0, duration, Ease.InCubic);
    }

    void Vanish()
    {
        ResetPopup();
        OnPopupComplete?.Invoke(this);
    }

    void ResetPopup()
    {
        Host.Tweens.Kill(this);
        Active = false;
    }
}
