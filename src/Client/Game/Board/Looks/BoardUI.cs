/*
 * Paints the ground of the board from back to front, shadow, frame, cloth and a faint medallion,
 * from the config that UpdateUI sets and the stars that OnResized builds for the current size.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The frame and the field around which the tiles lie.</summary>
public sealed class BoardUI : Node
{
    const float FrameWidth = 12;

    BoardConfig board = (BoardConfig)CosmeticAssets.Find("Board1")!;

    /// <summary>The ornament in the middle, as on a carpet.</summary>
    Shape[] medallion = [];

    public void UpdateUI(BoardConfig? boardConfig)
    {
        // Null keeps the config shown so far, which is Board1 at first.
        board = boardConfig ?? board;
        Redraw();
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.Grown(FrameWidth).MovedBy(new Vector2(0, 10)), 30, 34, Look.Shadow);
        painter.Fill(Area.Grown(FrameWidth), board.Frame, 28);
        painter.Picture(board.Cloth, Area.Grown(2));
        // The config is part of the key, so that one board's emblem is not kept for another.
        painter.Kept((nameof(medallion), board), Rect.Around(Area.Center, new Vector2(650)), () =>
        {
            foreach (var star in medallion)
                painter.Outline(star, Color.White.Fade(0.28f), 3);
            if (board.middleBackgroundSprite is { } emblem)
                painter.Picture(emblem, Rect.Around(Area.Center, new Vector2(520)), alpha: 0.2f);
        });
    }

    protected override void OnResized() => medallion =
    [
        Shape.Star(Size / 2, 16, 318, 280),
        Shape.Star(Size / 2, 16, 290, 232),
        Shape.Star(Size / 2, 8, 236, 180),
        Shape.Star(Size / 2, 8, 120, 84),
    ];

    /// <summary>
    /// The frame reaches 12 units out and the shadow's rectangle 22 at the bottom, so Area alone
    /// would be too small.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(50);
}
