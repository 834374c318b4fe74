/*
 * Turns a touch into a value from 0 to 1 and draws the rail, its gold part and the knob from it.
 * Touches and drags both go through Follow, which sets Value and then calls Moved; setting Value
 * from code only redraws.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A bar with a knob that the player can pull, or set by a press anywhere on it.</summary>
public sealed class Slider : Node
{
    const float Thickness = 18;

    public Slider() => (Height, Blocks) = (72, true);

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set { field = Math.Clamp(value, 0, 1); Redraw(); } }

    /// <summary>The player set it.</summary>
    public Action<float>? Moved { get; set; }

    protected override void OnTouched(Touch touch) => Follow(touch);

    protected override bool WantsDrag(Touch touch) => true;

    protected override void OnDragged(Touch touch) => Follow(touch);

    void Follow(Touch touch)
    {
        // The knob's centre stays half the height away from both ends. At 400 by 72, a touch at
        // 200 gives (200 - 36) / 328 = 0.5. The minimum of 1 prevents a division by zero when the
        // width equals the height.
        var share = (FromScreen(touch.Position).X - Size.Y / 2) / Math.Max(1, Size.X - Size.Y);
        Value = RightToLeft ? 1 - share : share;
        // Passes on Value rather than share, since the setter has clamped it.
        Moved?.Invoke(Value);
    }

    protected override void Draw(Painter painter)
    {
        var reach = Size.X - Size.Y;
        var middle = Size.Y / 2;
        var rail = new Rect(middle, middle - Thickness / 2, reach, Thickness);
        var knob = new Vector2(middle + reach * (RightToLeft ? 1 - Value : Value), middle);
        painter.Fill(rail, Look.Hollow, Thickness / 2);
        painter.Fill(RightToLeft ? rail with { X = knob.X, Width = rail.Right - knob.X } : rail with { Width = knob.X - rail.X }, Tone.Gold.Body, Thickness / 2);
        painter.Shadow(Rect.Around(knob + new Vector2(0, 3), new Vector2(44)), 22, 8, Look.Shadow);
        painter.Circle(knob, 22, Color.White);
        painter.Circle(knob, 13, Look.Gold);
    }
}
