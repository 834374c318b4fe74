using System.Numerics;

namespace Brelta.Client;

/// <summary>A tag on a tile that says in a word what is special about it.</summary>
sealed class TileSticker : TileScaleVisual
{
    const float TagHeight = 38;
    readonly Color color;

    public TileSticker(string key, Color color, Color letters)
    {
        this.color = color;
        Add(new TextPrefab(key, 23) { Weight = Weight.Bold, Color = letters, Align = TextAlign.Center, MinFontSize = 16, Place = Place.Fill(7, 0) });
    }

    protected override void Draw(Painter painter)
    {
        var body = new Rect(0, 0, Size.X, Size.Y);
        painter.Shadow(body.MovedBy(new(0, 3)), 12, 10, Look.Shadow);
        painter.Fill(body, new Brush(Color.Mix(color, Color.White, 0.12f), color), 12);
        painter.Outline(body, Color.White, 3, 12);
    }

    protected override Rect DrawnArea => new Rect(0, 0, Size.X, Size.Y).Grown(16);

    /// <summary>Beside the inner edge, in the free field of the board.</summary>
    public static Place BesideTile(BoardSide side, float width) => side.OnInnerEdge(width, TagHeight, side is BoardSide.Bottom or BoardSide.Top ? TagHeight / 2 + 6 : width / 2 + 6);
}
