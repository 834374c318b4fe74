/*
 * Paints a clan's shield in layers, from the gradient over the clipped motif and the gold rim to
 * the pale disc with the emblem.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A clan's coat of arms. Clans count them from 0, their addresses from 1.</summary>
public sealed record GroupAvatarConfig(int ID, Color[] colors, Motif motif, string emblem) : CosmeticConfig(ID)
{
    /// <summary>
    /// ID 0 becomes GroupAvatarConfig1, so the 10 addresses in CosmeticAssets stand for the IDs 0
    /// to 9.
    /// </summary>
    public override string name => $"GroupAvatarConfig{ID + 1}";

    public override Picture face => Drawn("face", new Vector2(200), painter =>
    {
        var shield = new Shape().From(100, 8).Curve(136, 28, 182, 26).Curve(190, 120, 158, 166, 100, 192).Curve(42, 166, 10, 120, 18, 26).Curve(64, 28, 100, 8).Close();
        painter.Fill(shield, new Brush(colors[0], colors[1]));
        painter.Clip(shield);
        Motifs.Draw(painter, motif, new Rect(0, 0, 200, 200), 36, Color.White.Fade(0.18f));
        painter.EndClip();
        // Drawn after EndClip, or the outer half of the rim would be cut off. The line of 7 on top
        // leaves 3 of dark gold on either side.
        painter.Outline(shield, Look.DarkGold, 13);
        painter.Outline(shield, Tone.Gold.Body.Top, 7);
        painter.Circle(new Vector2(100, 94), 56, Look.Cream.Fade(0.92f));
        painter.Picture(Named(emblem), Rect.Around(new Vector2(100, 94), new Vector2(84)));
    });
}
