using System.Numerics;

namespace Brelta.Client;

/// <summary>A text of any length, as high as it needs to be until it has to scroll. It fades out where it goes on.</summary>
public sealed class LongText : ScrollView
{
    const float FadeHeight = 110;

    readonly Fade fade = new();

    public LongText(TextPrefab text)
    {
        text.Wrap = true;
        Add(text, fade);
    }

    /// <summary>The height from which it scrolls.</summary>
    public float MaxHeight { get; init; } = 1150;

    protected override Vector2 MeasureContent(Vector2 available) => Vector2.Min(base.MeasureContent(available), new Vector2(float.PositiveInfinity, MaxHeight));

    protected override void LayOut()
    {
        base.LayOut();
        SetBounds(fade, new Rect(0, Size.Y - FadeHeight, Size.X, FadeHeight));
        fade.Alpha = Math.Clamp((Range - Position) / FadeHeight, 0, 1);
    }

    sealed class Fade : Node
    {
        static readonly Brush paper = new(Look.DeepCream.Fade(0), Look.DeepCream);

        protected override void Draw(Painter painter) => painter.Fill(Area, paper);
    }
}
