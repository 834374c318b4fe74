/*
 * Paints a leaderboard medal from plain shapes. The constructor reads metal and period out of the
 * number of the key, and Draw uses them to choose colours, outline and picture. MetalOf also
 * serves other code that needs the colours of a place.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A medal on its ribbon: round with a star for a week, eight-pointed with a crown for a month.</summary>
public sealed class Medal : Node
{
    static readonly Tone silver = new(new Brush(Color.Parse("#EEF3FA"), Color.Parse("#B4C1D6")), Color.Parse("#8292AE"), Look.Ink);
    static readonly Tone bronze = new(new Brush(Color.Parse("#F6BE94"), Color.Parse("#D9854C")), Color.Parse("#A45A28"), Color.Parse("#4F2408"));

    readonly Tone metal;
    readonly bool isMonthly;
    readonly float size;

    public Medal(ProfileMedalServerKey key, float size)
    {
        // Relies on the keys standing in threes, as gold, silver, bronze. MonthlyLeaderboardSilver
        // is 4, and 4 % 3 + 1 gives place 2, silver.
        metal = MetalOf((int)key % 3 + 1);
        isMonthly = key >= ProfileMedalServerKey.MonthlyLeaderboardGold;
        this.size = size;
        Width = size;
        Height = size;
    }

    /// <summary>The metal of a place: gold, silver or bronze for 1 to 3.</summary>
    public static Tone MetalOf(int place) => place switch { 1 => Tone.Gold, 2 => silver, _ => bronze };

    protected override void Draw(Painter painter)
    {
        var ribbon = isMonthly ? Tone.Red : Tone.Blue;
        var middle = At(0.5f, 0.62f);
        var radius = size * 0.37f;
        // The order of painting matters: the ribbon's far band, its near band, then the disc over
        // both. The smaller body leaves a rim of the edge colour.
        painter.Fill(Shape.Polygon(At(0.56f, 0), At(0.84f, 0), At(0.62f, 0.45f), At(0.34f, 0.45f)), ribbon.Edge);
        painter.Fill(Shape.Polygon(At(0.16f, 0), At(0.44f, 0), At(0.66f, 0.45f), At(0.38f, 0.45f)), ribbon.Body);
        if (isMonthly)
            painter.Fill(Shape.Star(middle, 8, radius * 1.04f, radius * 0.82f), metal.Edge);
        else
            painter.Circle(middle, radius * 0.92f, metal.Edge);
        painter.Circle(middle, radius * (isMonthly ? 0.72f : 0.8f), metal.Body);
        painter.Picture(Host.Content.Picture(isMonthly ? "icon-crown" : "icon-star"), Rect.Around(middle, new Vector2(radius * 1.1f)), metal.Edge);
    }

    /// <summary>
    /// Turns fractions of the medal into its own units, so it scales as a whole: at size 112, 0.5
    /// across is 56.
    /// </summary>
    Vector2 At(float across, float down) => new Vector2(across, down) * size;
}
