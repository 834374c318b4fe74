using System.Numerics;

namespace Brelta.Client;

/// <summary>A small button whose press shows a panel for a second.</summary>
public class PoppingButton<T> : Node where T : Node
{
    const double PopSeconds = 0.2, StaySeconds = 1;

    public readonly IconButton button;
    public readonly T panel;

    public PoppingButton(string picture, float size, T panel)
    {
        (Width, Height, this.panel, panel.Active) = (size, size, panel, false);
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
