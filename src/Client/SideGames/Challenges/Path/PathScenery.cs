/*
 * Paints the ground and the road behind the path, and sets pictures beside it. The constructor
 * does the work that depends on the layout: it traces the road through the tile middles and plants
 * pictures in the free places. Draw then only fills the colour bands and strokes the stored road,
 * so a path of another length needs a new scenery.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The land and the road under the tiles: from a meadow through woods, the coast and the desert up to a castle in the snow.</summary>
sealed class PathScenery : Node
{
    sealed record Land(Color Ground, string[] Things);

    static readonly Land[] lands =
    [
        new(Color.Parse("#A5DC72"), ["house-with-garden", "tulip", "sheep", "tree", "sunflower", "horse", "tree", "butterfly"]),
        new(Color.Parse("#6CC47C"), ["evergreen-tree", "deer", "tree", "evergreen-tree", "owl", "wood", "evergreen-tree"]),
        new(Color.Parse("#6FD0DC"), ["sailboat", "island", "dolphin", "spiral-shell", "whale", "tropical-fish", "palm"]),
        new(Color.Parse("#F4CF86"), ["cactus", "camel", "palm", "jeep", "cactus", "camel", "palm"]),
        new(Color.Parse("#D5E8F7"), ["snow-mountain", "evergreen-tree", "goat", "snowflake", "mountain", "eagle", "evergreen-tree"]),
    ];

    static readonly Color road = Color.Parse("#C99A5F"), verge = Color.Parse("#A87742");

    readonly PathLayout layout;
    readonly Shape way = new();

    public PathScenery(PathLayout layout)
    {
        this.layout = layout;
        var start = layout.MiddleOf(0);
        // The road starts one pitch below the bottom edge, so that it seems to come in from
        // outside.
        way.From(start.X, layout.Height + PathLayout.Pitch);
        foreach (var middle in Enumerable.Range(0, layout.Count).Select(layout.MiddleOf))
            way.To(middle.X, middle.Y);
        // Odd rows hold just the bend tile, at step 7, so pictures fit up to step 5.6.
        for (var row = 1; row < layout.Rows; row += 2)
            Plant(row, 0.1f, 1.5f, 2.8f, 4.3f, 5.6f);

        // What the last row leaves free, and the goal above it.
        var top = layout.Rows - 1;
        // For 200 tiles, 199 % 9 = 1, so of the four steps only 3.2, 4.9 and 6.6 lie beyond 2 and
        // are planted. A path that ends in a bend gives 8, and nothing is planted.
        var walked = (layout.Count - 1) % (PathLayout.LongRow + 1);
        Plant(top, [.. new[] { 1.7f, 3.2f, 4.9f, 6.6f }.Where(step => step > walked + 1)]);
        Put("castle", layout.MiddleOf(layout.Count - 1) - new Vector2(0, 140), 140);
        Put("cloud", new Vector2(PathLayout.Width * 0.36f, 110), 130);
        Put("cloud", new Vector2(PathLayout.Width * 0.66f, 130), 96);
    }

    void Plant(int row, params float[] steps)
    {
        // Splits the rows evenly among the lands: with 45 rows, row 8 gives 0 and row 9 gives 1.
        var things = lands[row * lands.Length / layout.Rows].Things;
        foreach (var (index, step) in steps.Index())
        {
            // Carries the count on from one bend row to the next. Row 3 with five steps starts at
            // turn 5: the sixth picture, 5 lower, at size 78.
            var turn = row / 2 * steps.Length + index;
            Put(things[turn % things.Length], layout.At(row, step) + new Vector2(0, turn % 3 * 5 - 5), 96 - turn % 2 * 18);
        }
    }

    void Put(string picture, Vector2 middle, float size) => Add(new Image(picture) { Place = PathLayout.Around(middle, size) });

    protected override void Draw(Painter painter)
    {
        painter.Clip(Area);

        // Each land has its own colour in its middle, and passes into the next.
        var band = Size.Y / lands.Length;
        // One band more than there are lands, as each runs from the middle of one land to the
        // next. The outermost two reach half a band past the edges, where the clip cuts them.
        for (var index = 0; index <= lands.Length; index++)
        {
            var colors = new Brush(lands[Math.Min(index, lands.Length - 1)].Ground, lands[Math.Max(index - 1, 0)].Ground);
            painter.Fill(new Rect(0, Size.Y - (index + 0.5f) * band, Size.X, band + 2), colors);
        }

        // The wider verge goes first; the road over it leaves 6 of it showing on either side.
        painter.Outline(way, verge, 128);
        painter.Outline(way, road, 116);
        painter.EndClip();
    }
}
