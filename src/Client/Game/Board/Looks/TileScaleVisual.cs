using System.Numerics;

namespace Brelta.Client;

/// <summary>Something that grows when it comes and shrinks when it goes: stickers, houses, the hotel.</summary>
public class TileScaleVisual : Node
{
    const string ScaleMotion = "scale";
    const float AlmostWhole = 0.95f;

    Action? hidden;
    bool isGoing;

    public double showDuration = 0.3;
    public double hideDuration = 0.2;
    public Ease showEase = Ease.OutBack;
    public Ease hideEase = Ease.InBack;

    public TileScaleVisual() => Active = false;

    public bool IsVisible => Active;

    public bool IsFullyVisible => Active && !isGoing && Scale.X > AlmostWhole;

    public void Show(bool animate)
    {
        Interrupt();
        Active = true;
        Scale = Vector2.One;
        if (!animate)
            return;
        Scale = Vector2.Zero;
        this.ScaleTo(1, showDuration, showEase).Named(ScaleMotion);
    }

    /// <summary>Tells once when it is gone, also when it is called back on the way.</summary>
    public void Hide(bool animate, Action? onComplete = null)
    {
        Interrupt();
        if (!IsVisible)
        {
            onComplete?.Invoke();
            return;
        }

        hidden = onComplete;
        isGoing = true;
        if (animate)
            this.ScaleTo(0, hideDuration, hideEase).Named(ScaleMotion).Then(Vanish);
        else
            Vanish();
    }

    void Vanish()
    {
        Active = false;
        Interrupt();
    }

    void Interrupt()
    {
        Host.Tweens.Kill(this, ScaleMotion);
        isGoing = false;
        var call = hidden;
        hidden = null;
        call?.Invoke();
    }

    /// <summary>Coming, it calls back at once; going, when it is gone.</summary>
    public void SetVisible(bool visible, bool animate, Action? onComplete = null)
    {
        if (!visible)
        {
            Hide(animate, onComplete);
            return;
        }

        if (!IsFullyVisible)
            Show(animate);
        onComplete?.Invoke();
    }
}
