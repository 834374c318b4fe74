using System.Numerics;

namespace Brelta.Client;

/// <summary>A tag on a tile that says in a word what is special about it.</summary>
sealed class TileSticker : TileScaleVisual
{
    const float TagWidth = 112;
    const float TagHeight = 42;

    /// <summary>How far a tag stands off a tile without a band to lie on, whose price must stay free.</summary>
    const float Distance = 20;

    /// <summary>Beside a corner a tag is this much shorter, or it would meet the one around the corner.</summary>
    const float CornerRoom = 16;

    readonly Color color;

    public TileSticker(string key, Color color, Color letters)
    {
        this.color = color;
        Add(new TextPrefab(key, Look.Tiny) { Weight = Weight.Bold, Color = letters, Align = TextAlign.Center, MinFontSize = 19, Place = Place.Fill(5, 0) });
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 3)), 12, 10, Look.Shadow);
        painter.Fill(Area, new Brush(Color.Mix(color, Color.White, 0.12f), color), 12);
        painter.Outline(Area, Color.White, 3, 12);
    }

    protected override Rect DrawnArea => Area.Grown(16);

    /// <summary>Puts the tag along the tile's inner edge, partly on it: no neighbour can be meant, and the board's middle stays free for the log.</summary>
    public TileSticker Along(BoardSide side, bool hasBand, Vector2 awayFromCorner)
    {
        Place = side.OnInnerEdge(TagWidth - CornerRoom * awayFromCorner.Length(), TagHeight, hasBand ? 0 : Distance);
        Offset = awayFromCorner * CornerRoom / 2;
        Turn = side switch { BoardSide.Left => 90, BoardSide.Right => -90, _ => 0 };
        return this;
    }

    /// <summary>The place of a tag that lies across the tile's picture.</summary>
    public static Place AcrossTile(BoardSide side) => Place.TopCenter(TagWidth, TagHeight, 0, side == BoardSide.Bottom ? 110 : 5);
}
