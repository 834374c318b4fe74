using System.Numerics;

namespace Brelta.Client;

/// <summary>A small button whose press tells a prize for a second.</summary>
public sealed class PrizeButton : Node
{
    const double PopSeconds = 0.2, StaySeconds = 1;

    public readonly IconButton button;
    public readonly TournomantReward panel = new() { Place = Place.Center(340, 112), Active = false };

    public PrizeButton(string picture, float size)
    {
        (Width, Height) = (size, size);
        button = new IconButton(picture, Tone.White, size) { Pressed = Pop };
        (button.Icon!.Width, button.Icon.Height) = (size * 0.68f, size * 0.68f);
        Add(button, panel);
    }

    public void Pop()
    {
        ClosePanel();
        (panel.Active, panel.Scale, Layer) = (true, Vector2.Zero, 1);
        new Sequence(panel).Add(panel.ScaleTo(1, PopSeconds, Ease.OutBack)).Wait(StaySeconds).Add(panel.ScaleTo(0, PopSeconds, Ease.InOutSine)).Then(ClosePanel);
    }

    public void ClosePanel()
    {
        Host.Tweens.Kill(panel);
        (panel.Active, Layer) = (false, 0);
    }
}
