using System.Numerics;

namespace Brelta.Client;

/// <summary>The frame and the field around which the tiles lie.</summary>
public sealed class BoardUI : Node
{
    const float FrameWidth = 12;

    static readonly Brush frame = new(Color.Parse("#17405F"), Color.Parse("#0B2138"));
    static readonly Brush usualField = new(Color.Parse("#CDEBD8"), Color.Parse("#A9DCC3"));

    Brush field = usualField;
    Picture? emblem;

    /// <summary>Takes the colour and the picture of a board cosmetic. The colour stays pale, so that tiles and tags stand out.</summary>
    public void UpdateUI(CosmeticConfig? boardConfig)
    {
        if (boardConfig is null)
            return;
        if (boardConfig.Color != default)
            field = new Brush(Color.Mix(boardConfig.Color.Top, Color.White, 0.6f), Color.Mix(boardConfig.Color.Bottom, Color.White, 0.5f));
        emblem = boardConfig.face;
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        var body = new Rect(0, 0, Size.X, Size.Y);
        painter.Shadow(body.Grown(FrameWidth).MovedBy(new Vector2(0, 10)), 30, 34, Look.Shadow);
        painter.Fill(body.Grown(FrameWidth), frame, 28);
        painter.Fill(body.Grown(2), field, 18);
        DrawMedallion(painter, body.Center);
        if (emblem is not null)
            painter.Picture(emblem, Rect.Around(body.Center, new Vector2(180)), alpha: 0.35f);
    }

    /// <summary>As in the middle of a carpet.</summary>
    static void DrawMedallion(Painter painter, Vector2 center)
    {
        foreach (var (points, radius, depth) in new[] { (16, 318f, 0.88f), (16, 290f, 0.8f), (8, 236f, 0.76f), (8, 120f, 0.7f) })
            painter.Outline(Shape.Star(center, points, radius, radius * depth), Color.White.Fade(0.28f), 3);
    }

    protected override Rect DrawnArea => new Rect(0, 0, Size.X, Size.Y).Grown(50);
}
