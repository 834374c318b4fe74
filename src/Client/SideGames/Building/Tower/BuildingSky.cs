/*
 * Paints the whole backdrop in code, from back to front: colour bands, stars, pictures, then the
 * street. BuildingTower sizes it with HeightFor and adds the floor slots to it as children, so sky
 * and floors scroll together. Things in the air are placed by shares of the size and keep their
 * colour band as the tower grows, while the street is measured in fixed units from the lower edge.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>What lies behind the tower: a street by day, the evening half-way up, and the stars above the roof.</summary>
public sealed class BuildingSky : Node
{
    /// <summary>From the lower edge to the first floor.</summary>
    public const float Ground = 130;

    const float Headroom = 560;

    /// <summary>From the street upwards.</summary>
    static readonly Color[] hues = [.. new[] { "#CDEEFF", "#6DBBF7", "#4A8FE8", "#8A7BDD", "#E58AA8", "#6B4AA8", "#27286B", "#111A45" }.Select(hex => Color.Parse(hex))];

    /// <summary>Across and up as shares of the sky, beside the tower.</summary>
    static readonly (string Name, float Across, float Up, float Size)[] things =
    [
        ("sun", 0.18f, 0.205f, 150), ("cloud", 0.1f, 0.18f, 170), ("dove", 0.82f, 0.17f, 70), ("cloud", 0.85f, 0.215f, 150), ("kite", 0.87f, 0.37f, 110),
        ("cloud", 0.08f, 0.375f, 220), ("balloon", 0.2f, 0.42f, 90), ("cloud", 0.9f, 0.43f, 240), ("airplane", 0.14f, 0.52f, 140), ("eagle", 0.83f, 0.55f, 100),
        ("cloud", 0.93f, 0.61f, 170), ("cloud", 0.1f, 0.63f, 150), ("rocket", 0.86f, 0.71f, 140), ("satellite", 0.13f, 0.76f, 120),
        ("ringed-planet", 0.85f, 0.81f, 150), ("glowing-star", 0.2f, 0.85f, 70),
    ];

    /// <summary>On the street, by their distance from its middle.</summary>
    static readonly (string Name, float X, float Foot, float Size)[] street =
    [
        ("tree", -450, 112, 190), ("palm", -310, 116, 170), ("construction", 300, 112, 96), ("evergreen-tree", 440, 112, 190), ("car", -330, 14, 120),
    ];

    /// <summary>
    /// Ten floors give 130 + 1200 + 560 = 1890. BuildingTower uses the height of the view instead
    /// where that is larger.
    /// </summary>
    public static float HeightFor(int floors) => Ground + floors * FloorPictures.Height + Headroom;

    protected override void Draw(Painter painter)
    {
        // Eight hues make seven bands, since each band runs from one hue to the next. They are
        // painted upwards, and the 2 extra units cover the seam with the band below.
        var band = Size.Y / (hues.Length - 1);
        for (var index = 1; index < hues.Length; index++)
            painter.Fill(new Rect(0, Size.Y - index * band, Size.X, band + 2), new Brush(hues[index], hues[index - 1]));

        // Steps that never repeat scatter the stars, the same way every time.
        for (var star = 1; star < 70; star++)
        {
            // The fractional parts are shares of the width and of the top 34% of the sky. Star 1
            // lies at 0.75 across and 0.57 down that part, with radius 3 and an opacity of about
            // 0.54; lower stars are fainter.
            var across = star * 0.7549f % 1;
            var down = star * 0.5698f % 1;
            painter.Circle(new Vector2(across * Size.X, down * Size.Y * 0.34f), 2 + star % 3, Color.White.Fade(1 - down * 0.8f));
        }

        foreach (var (name, across, up, size) in things)
            painter.Picture(Host.Content.Picture(name), Rect.Around(new Vector2(across * Size.X, (1 - up) * Size.Y), new Vector2(size)));
        DrawStreet(painter, Size.X / 2, Size.Y - Ground);
    }

    /// <summary>
    /// 120 is half the size of the largest thing in the air, the cloud of 240, so one centred near
    /// an edge still fits.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(120);

    void DrawStreet(Painter painter, float middle, float level)
    {
        for (var house = 0; house * 92 < Size.X; house++)
        {
            // The remainder varies the heights between 130 and 299 without chance, so every redraw
            // gives the same street. House 3 gets 130 + 201 % 170 = 161.
            var height = 130 + house * 67 % 170;
            painter.Fill(new Rect(house * 92 - 10, level - height, 86, height + 10), Color.Parse("#8FC3EC"), 8);
            for (var y = level - height + 22; y < level - 20; y += 40)
                painter.Fill(new Rect(house * 92 + 8, y, 50, 12), Color.White.Fade(0.4f), 4);
        }

        painter.Fill(new Rect(0, level - 6, Size.X, 50), new Brush(Color.Parse("#7ED36F"), Color.Parse("#4FB04A")));
        painter.Fill(new Rect(0, level + 40, Size.X, 14), Look.DeepCream);
        painter.Fill(new Rect(0, level + 54, Size.X, Ground - 54), Color.Parse("#4A5873"));
        for (var x = 20f; x < Size.X; x += 120)
            painter.Fill(new Rect(x, level + 88, 64, 8), Color.White.Fade(0.7f), 4);
        painter.Fill(new Rect(middle - FloorPictures.Width / 2 - 14, level - 2, FloorPictures.Width + 28, 28), Tone.Grey.Body, 8);
        // Foot counts up from the lower edge. The car at 14 stands on the road, which fills the
        // lowest 76 units, and the trees at 112 stand on the grass.
        foreach (var (name, x, foot, size) in street)
            painter.Picture(Host.Content.Picture(name), new Rect(middle + x - size / 2, Size.Y - foot - size, size, size));
    }
}
