/*
 * Draws a die either flat from above or as a cube with three visible sides. Both lay down a body
 * in the edge colour first and then paint sides through a transform, so DrawSide can work in a
 * plain square of 200. The skin supplies three colours, a motif, a pip ornament and a corner given
 * as a percentage of the side. Rarity adds the outlines and sparkles.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Draws a die in its skin. The rarer it is, the richer its edge.</summary>
static class DiceArt
{
    const float Side = 200;

    public static readonly Vector2 Size = new(Side);

    /// <summary>Where the pips lie, in halves of the way from the middle to the edge, for the faces 1 to 6.</summary>
    static readonly Vector2[][] places =
    [
        [new(0, 0)],
        [new(-1, -1), new(1, 1)],
        [new(-1, -1), new(0, 0), new(1, 1)],
        [new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)],
        [new(-1, -1), new(1, -1), new(0, 0), new(-1, 1), new(1, 1)],
        [new(-1, -1), new(1, -1), new(-1, 0), new(1, 0), new(-1, 1), new(1, 1)],
    ];

    /// <summary>
    /// Takes pips from 1 to 6, as DrawSide uses pips - 1 as an index.
    /// </summary>
    public static void DrawFromAbove(Painter painter, DiceConfig die, int pips)
    {
        painter.Fill(new Rect(0, 0, Side, Side), EdgeOf(die), Side * die.corner / 100);
        // Squeezes the side to 193 of 200 towards the top, which leaves 7 units of edge colour
        // below.
        painter.Through(Matrix3x2.CreateScale(1, 0.965f), () => DrawSide(painter, die, pips, Side * die.corner / 100));
    }

    public static void DrawCube(Painter painter, DiceConfig die)
    {
        const float Length = 112;
        // System.Numerics applies these from left to right: the turn about Y, then X, then Z.
        // Another order would show the cube from another angle.
        var turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(45)) * Matrix4x4.CreateRotationX(float.DegreesToRadians(-30)) * Matrix4x4.CreateRotationZ(float.DegreesToRadians(-15));
        var right = Seen(Vector3.UnitX);
        var down = Seen(Vector3.UnitY);
        var left = Seen(-Vector3.UnitZ);
        // The corner that the three visible sides share. Going back half of the three edges from
        // the middle centres the whole cube in the picture.
        var near = Size / 2 - (right + down + left) / 2;
        // Capped at 20 percent, though DrawFromAbove uses the full value.
        var corner = Math.Min(die.corner, 20) / 100f;

        // The body shows between the sides, and rounds the outline as they are rounded.
        Vector2[] rim = [right, right + down, down, down + left, left, left + right];
        // Pulls the corners inwards, and the thick outline below fills that out again with rounder
        // ones. At a corner of 0.2 they move 19 percent towards the middle and the outline is 37.6
        // wide.
        var body = Shape.Polygon([.. rim.Select(way => Vector2.Lerp(near + way, Size / 2, corner * 0.95f))]);
        painter.Fill(body, EdgeOf(die));
        painter.Outline(body, EdgeOf(die), Length * corner * 1.5f + 4);
        Show(5, right, left, Color.White.Fade(0.1f));
        Show(3, left, down, Look.DeepNight.Fade(0.06f));
        Show(1, right, down, Look.DeepNight.Fade(0.2f));

        // Dropping the depth gives a parallel projection. With these turns right is about (66,
        // -59), down (25, 94) and left (-87, -18).
        Vector2 Seen(Vector3 edge) => Vector3.Transform(edge * Length, turn).AsVector4().AsVector2();

        void Show(int pips, Vector2 across, Vector2 along, Color light) => painter.Through(
            Matrix3x2.CreateScale(0.97f, Size / 2) * new Matrix3x2(across.X / Side, across.Y / Side, along.X / Side, along.Y / Side, near.X, near.Y), () =>
            {
                DrawSide(painter, die, pips, Side * corner);
                painter.Fill(new Rect(0, 0, Side, Side), light, Side * corner);
            });
    }

    static Color EdgeOf(DiceConfig die) => die.rarity == RareVal.Legendary ? Look.DarkGold : Color.Mix(die.colors[1], Look.DeepNight, 0.25f);

    static void DrawSide(Painter painter, DiceConfig die, int pips, float radius)
    {
        var area = new Rect(0, 0, Side, Side);
        var body = new Brush(die.colors[0], die.colors[1]);
        var ink = die.colors[2];
        painter.Clip(area, radius);
        painter.Fill(area, body);
        Motifs.Draw(painter, die.motif, area, 50, ink.Fade(0.14f));
        // Ended before the outlines are drawn, so that the clip doesn't cut them.
        painter.EndClip();
        if (die.rarity == RareVal.Special)
            painter.Outline(area.Grown(-8), ink.Fade(0.55f), 4, Math.Max(2, radius - 8));
        if (die.rarity >= RareVal.Rare)
            painter.Outline(area, Look.Gold, 9, radius);
        if (die.rarity == RareVal.Legendary)
        {
            painter.Outline(area.Grown(-13), Color.White.Fade(0.8f), 3, Math.Max(2, radius - 13));
            for (var degrees = 0; degrees < 360; degrees += 90)
                Ornaments.Draw(painter, Ornament.Sparkle, Ornaments.Around(area.Center, 86, degrees), 11, Color.White);
        }

        // One step is 200 * 0.24 = 48, so a pip at (-1, -1) lies at (52, 52). A single pip is
        // drawn larger.
        foreach (var place in places[pips - 1])
            Ornaments.Draw(painter, die.pip, area.Center + place * Side * 0.24f, pips == 1 ? 27 : 18, ink);
    }
}
