using System.Numerics;

namespace Brelta.Client;

/// <summary>The frame and the field around which the tiles lie.</summary>
public sealed class BoardUI : Node
{
    const float FrameWidth = 12;

    static readonly Brush frame = new(Color.Parse("#17405F"), Color.Parse("#0B2138"));
    static readonly Brush field = new(Color.Parse("#CDEBD8"), Color.Parse("#A9DCC3"));

    protected override void Draw(Painter painter)
    {
        var body = new Rect(0, 0, Size.X, Size.Y);
        painter.Shadow(body.Grown(FrameWidth).MovedBy(new Vector2(0, 10)), 30, 34, Look.Shadow);
        painter.Fill(body.Grown(FrameWidth), frame, 28);
        painter.Fill(body.Grown(2), field, 18);
    }

    protected override Rect DrawnArea => new Rect(0, 0, Size.X, Size.Y).Grown(50);
}
