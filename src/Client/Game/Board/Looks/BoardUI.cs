using System.Numerics;

namespace Brelta.Client;

/// <summary>The frame and the field around which the tiles lie.</summary>
public sealed class BoardUI : Node
{
    const float FrameWidth = 12;

    static readonly Brush frame = new(Color.Parse("#17405F"), Look.DeepNight);
    static readonly Brush usualField = new(Color.Parse("#CDEBD8"), Color.Parse("#A9DCC3"));

    Brush field = usualField;
    Picture? emblem;

    /// <summary>As in the middle of a carpet.</summary>
    Shape[] medallion = [];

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
        painter.Shadow(Area.Grown(FrameWidth).MovedBy(new Vector2(0, 10)), 30, 34, Look.Shadow);
        painter.Fill(Area.Grown(FrameWidth), frame, 28);
        painter.Fill(Area.Grown(2), field, 18);
        foreach (var star in medallion)
            painter.Outline(star, Color.White.Fade(0.28f), 3);
        if (emblem is not null)
            painter.Picture(emblem, Rect.Around(Area.Center, new Vector2(180)), alpha: 0.35f);
    }

    protected override void OnResized() => medallion =
    [
        Shape.Star(Size / 2, 16, 318, 280),
        Shape.Star(Size / 2, 16, 290, 232),
        Shape.Star(Size / 2, 8, 236, 180),
        Shape.Star(Size / 2, 8, 120, 84),
    ];

    protected override Rect DrawnArea => Area.Grown(50);
}
