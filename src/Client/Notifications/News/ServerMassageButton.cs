/*
 * Toggles a bubble with a message below a button. The press and the touch listener both go through
 * SetOpen, which keeps the open flag and the scale animation in step.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A button under which a message unfolds. A second press, or one anywhere else, folds it again.</summary>
[Spare]
public sealed class ServerMassageButton : Node
{
    public readonly IconButton button = new("loudspeaker", Tone.White, 120) { Place = Place.Fill() };
    public readonly TextPrefab message = new(fontSize: 34) { Wrap = true, MaxLines = 4, MinFontSize = Look.Tiny, Align = TextAlign.Center };

    readonly Card bubble;

    public ServerMassageButton()
    {
        Width = 120;
        Height = 120;
        bubble = new Card(message) { Place = Place.TopCenter(640, 240, y: 144), Scale = Vector2.Zero, Active = false };
        button.Pressed = () => SetOpen(!IsOpen);
        Add(button, bubble);
    }

    public bool IsOpen { get; private set; }

    /// <summary>
    /// Listens only while enabled; the handler is taken off again below, so a disabled node doesn't
    /// react to touches.
    /// </summary>
    protected override void OnEnabled() => Host.Input.Touched += CloseUnlessMeant;

    protected override void OnDisabled() => Host.Input.Touched -= CloseUnlessMeant;

    void CloseUnlessMeant()
    {
        // Touches on this node are left to the button. Folding here as well would let its press
        // unfold the bubble again.
        if (IsOpen && !Host.Input.IsOver(this))
            SetOpen(false);
    }

    void SetOpen(bool open)
    {
        IsOpen = open;
        // Also set when folding, so that the bubble is seen shrinking; the last step of the
        // animation hides it.
        bubble.Active = true;
        Host.Tweens.Kill(bubble);
        bubble.ScaleTo(open ? 1 : 0, open ? 0.3 : 0.15, open ? Ease.OutBack : Ease.InQuad).Then(() => bubble.Active = open);
    }
}
