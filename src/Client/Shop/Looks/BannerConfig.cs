/*
 * Paints a banner from its colours and motif, as a long strip or as a rounded shop card, both
 * through the same Draw. Rarity decides the colour of the thread, whether there are hems, and what
 * sits on them. DrawHem measures from zero, so the area has to start at the origin.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>What a player's name stands on. It is dark enough for white letters.</summary>
public sealed record BannerConfig(int ID, RareVal rarity, Color[] colors, Motif motif) : CosmeticConfig(ID)
{
    public override string name => $"Banner_{ID}";

    /// <summary>A strip with square ends, to be shown with <see cref="Fit.Cover"/> and the radius of its place.</summary>
    public override Picture face => Drawn("face", new Vector2(600, 120), painter => Draw(painter, new Rect(0, 0, 600, 120), 0));

    public override Picture ShopFace => Drawn("shop", new Vector2(280, 120), painter => Draw(painter, new Rect(0, 0, 280, 120), 36));

    void Draw(Painter painter, Rect area, float radius)
    {
        var thread = rarity >= RareVal.Rare ? Look.Gold : Color.White;
        painter.Clip(area, radius);
        painter.Fill(area, new Brush(colors[0], colors[1]));
        Motifs.Draw(painter, motif, area, 40, thread.Fade(rarity >= RareVal.Rare ? 0.24f : 0.15f));
        // The hems are drawn before EndClip, so that the rounded corners cut them too.
        if (rarity >= RareVal.Special)
        {
            DrawHem(painter, area, 11, thread);
            DrawHem(painter, area, area.Height - 11, thread);
        }

        painter.EndClip();
    }

    void DrawHem(Painter painter, Rect area, float y, Color thread)
    {
        painter.Line(new Vector2(0, y), new Vector2(area.Width, y), thread.Fade(0.8f), rarity == RareVal.Legendary ? 6 : 3);
        // Starting half a step in keeps both ends even: a width of 600 has places from 20 to 580,
        // 15 in all, and one of 280 has 7.
        for (var x = 20; x < area.Width && rarity >= RareVal.Rare; x += 40)
        {
            if (rarity == RareVal.Legendary)
                Ornaments.Draw(painter, Ornament.Sparkle, new Vector2(x, y), 11, Look.Cream);
            else
                Ornaments.Draw(painter, Ornament.Diamond, new Vector2(x, y), 6, thread);
        }
    }
}
