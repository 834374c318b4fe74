using System.Numerics;

namespace Brelta.Client;

/// <summary>The eight-pointed star of the background, in gold, for a level to stand in.</summary>
public sealed class LevelStar(float size) : Node
{
    readonly Shape edge = Points(size, down: size * 0.05f);
    readonly Shape body = Points(size, down: 0);

    static Shape Points(float size, float down) => Shape.Star(new Vector2(size / 2, size / 2 + down), 8, size * 0.48f, size * 0.385f);

    protected override void Draw(Painter painter)
    {
        painter.Fill(edge, Tone.Gold.Edge);
        painter.Fill(body, Tone.Gold.Body);
        painter.Circle(new Vector2(size / 2), size * 0.32f, Color.White.Fade(0.38f));
    }

    protected override Rect DrawnArea => Area.Grown(size * 0.06f);
}
