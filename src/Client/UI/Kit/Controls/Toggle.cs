/*
 * Holds an on/off state and a separate position that runs after it from 0 to 1. A press flips
 * IsOn, whose setter starts the tween that feeds Move, and then calls Changed. Draw takes the
 * place of the knob and the ground colour from position, but the mark from IsOn, so the mark
 * changes at once.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Switches something on and off. The knob also carries a mark, for those who can't tell the colours apart.</summary>
public sealed class Toggle : Pressable
{
    const float Margin = 8;

    float position;

    public Toggle(bool isOn = false)
    {
        Width = 152;
        Height = 80;
        IsOn = isOn;
        position = isOn ? 1 : 0;
    }

    /// <summary>Setting it moves the knob but tells nobody.</summary>
    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Host.Tweens.Kill(this, nameof(IsOn));
            // Starts from the current position, so a switch back halfway turns the knob around
            // where it is instead of making it jump.
            Tween.Value(this, position, value ? 1 : 0, 0.18, Move, Ease.OutQuad).OnRealTime().Named(nameof(IsOn));
        }
    }

    /// <summary>The player switched it.</summary>
    public Action<bool>? Changed { get; set; }

    protected override bool Answers => Interactable;

    protected override void OnPressed()
    {
        base.OnPressed();
        if (!Interactable)
            return;
        // Flipped before Changed is called, so a handler that reads IsOn finds the new state.
        IsOn = !IsOn;
        Changed?.Invoke(IsOn);
    }

    void Move(float to)
    {
        position = to;
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.Mix(Look.Grey, Look.Green, position), Size.Y / 2);
        var radius = Size.Y / 2 - Margin;
        var share = RightToLeft ? 1 - position : position;
        // At 152 by 80 the centre runs from 40 to 112, and position 0.5 puts it at 76.
        var knob = new Vector2(Size.Y / 2 + share * (Size.X - Size.Y), Size.Y / 2);
        painter.Circle(knob + new Vector2(0, 4), radius, Look.Shadow);
        painter.Circle(knob, radius, new Brush(Color.White, Look.Cream));
        var mark = Host.Content.Picture(IsOn ? "icon-check" : "icon-close");
        painter.Picture(mark, Rect.Around(knob, new Vector2(radius * 1.2f)), IsOn ? Look.DarkGreen : Look.DarkGrey);
    }
}
