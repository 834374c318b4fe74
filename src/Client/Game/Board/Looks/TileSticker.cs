using System.Numerics;

namespace Brelta.Client;

/// <summary>A tag on a tile that says in a word what is special about it.</summary>
sealed class TileSticker : TileScaleVisual
{
    const float TagWidth = 108;
    const float TagHeight = 38;
    const float Distance = 6;

    readonly Color color;

    public TileSticker(string key, Color color, Color letters)
    {
        this.color = color;
        Add(new TextPrefab(key, 23) { Weight = Weight.Bold, Color = letters, Align = TextAlign.Center, MinFontSize = 16, Place = Place.Fill(7, 0) });
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 3)), 12, 10, Look.Shadow);
        painter.Fill(Area, new Brush(Color.Mix(color, Color.White, 0.12f), color), 12);
        painter.Outline(Area, Color.White, 3, 12);
    }

    protected override Rect DrawnArea => Area.Grown(16);

    /// <summary>Beside the inner edge, in the free field of the board.</summary>
    public static Place BesideTile(BoardSide side) =>
        side.OnInnerEdge(TagWidth, TagHeight, (side is BoardSide.Bottom or BoardSide.Top ? TagHeight : TagWidth) / 2 + Distance);

    /// <summary>Over the picture on its face.</summary>
    public static Place AcrossTile(BoardSide side) => Place.TopCenter(TagWidth, TagHeight, 0, side == BoardSide.Bottom ? 110 : 5);
}
