/*
 * Draws a medal with the number of a place on it. Setting Rank updates the number and asks for a
 * new drawing, and HasMedal guards both the text and the painting against places outside the
 * table.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The place in a match, on a medal. Places without a medal don't show.</summary>
public sealed class RankBadge : Node
{
    /// <summary>
    /// Ordered by place, the first entry for place 1. The length also sets the last place that has
    /// a medal, so another entry is enough to add one.
    /// </summary>
    static readonly (Color Light, Color Dark, Color Letters)[] medals =
    [
        (Color.Parse("#FFD966"), Look.DarkGold, Color.Parse("#6B3F00")),
        (Color.Parse("#E6EDF5"), Color.Parse("#9AA8BC"), Color.Parse("#3C4A61")),
        (Color.Parse("#F2B27A"), Color.Parse("#B4692F"), Color.Parse("#5A2E0C")),
        (Color.Parse("#B9C7DA"), Color.Parse("#6F7F99"), Color.White),
    ];

    const float Radius = 38;

    /// <summary>
    /// The inner radius is about 33.1, and the disc drawn over it has about 29.6, so a dark rim
    /// stays visible all round.
    /// </summary>
    static readonly Shape seal = Shape.Star(new Vector2(Radius), 12, Radius, Radius * 0.87f);

    readonly TextPrefab rankText = new(fontSize: 40) { Weight = Weight.Bold, Align = TextAlign.Center };

    public RankBadge()
    {
        Width = Radius * 2;
        Height = Radius * 2;
        Add(rankText);
    }

    public int Rank
    {
        get;
        set
        {
            field = value;
            rankText.Active = HasMedal;
            if (HasMedal)
            {
                rankText.SetText(value.ToString());
                rankText.Color = medals[value - 1].Letters;
            }

            // Also needed for a place without a medal, so that the medal of an earlier value
            // disappears.
            Redraw();
        }
    }

    /// <summary>
    /// A badge whose Rank was never set has 0 and stays empty.
    /// </summary>
    bool HasMedal => Rank >= 1 && Rank <= medals.Length;

    protected override void Draw(Painter painter)
    {
        if (!HasMedal)
            return;
        var (light, dark, _) = medals[Rank - 1];
        painter.Fill(seal, dark);
        painter.Circle(new Vector2(Radius), Radius * 0.78f, new Brush(light, Color.Mix(light, dark, 0.45f)));
        painter.Ring(new Vector2(Radius), Radius * 0.78f, Color.White.Fade(0.5f), 3);
    }
}
