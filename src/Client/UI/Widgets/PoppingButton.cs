/*
 * Pairs an icon button with a panel that stays inactive until the button is pressed. Pop grows the
 * panel from nothing, holds it and shrinks it again, 0.2 + 1 + 0.2 = 1.4 seconds in all, and
 * ClosePanel ends the sequence.
 */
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
        Width = size;
        Height = size;
        this.panel = panel;
        panel.Active = false;
        button = new IconButton(picture, Tone.White, size) { Pressed = Pop };
        button.Icon!.Width = size * 0.68f;
        button.Icon.Height = size * 0.68f;
        Add(button, panel);
    }

    public void Pop()
    {
        // Ends what an earlier press started, so that its closing step cannot hide the panel
        // during the new showing.
        ClosePanel();
        panel.Active = true;
        panel.Scale = Vector2.Zero;
        Layer = 1;
        new Sequence(panel).Add(panel.ScaleTo(1, PopSeconds, Ease.OutBack)).Wait(StaySeconds).Add(panel.ScaleTo(0, PopSeconds, Ease.InOutSine)).Then(ClosePanel);
    }

    public void ClosePanel()
    {
        Host.Tweens.Kill(panel);
        panel.Active = false;
        Layer = 0;
    }
}
