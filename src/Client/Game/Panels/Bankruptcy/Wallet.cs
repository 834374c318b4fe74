/*
 * Draws a wallet in two halves with a node between them: its own Draw paints the shadow, the back
 * and the lining, and the nested Front paints the leather, the seams and the strap.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>An open wallet. Whatever is in it looks out over its front, and can fly away.</summary>
public sealed class Wallet : Node
{
    static readonly Brush leather = new(Color.Parse("#B9743F"), Color.Parse("#8A4E25"));
    static readonly Color lining = Color.Parse("#4E2A13");
    static readonly Color thread = Color.Parse("#F0C48E");

    /// <summary>
    /// The order counts: the content is added before the front, so that the front covers its lower
    /// part.
    /// </summary>
    public Wallet(Node content) => Add(content, new Front());

    protected override void Draw(Painter painter)
    {
        var width = Size.X;
        var height = Size.Y;
        painter.Shadow(new Rect(0, height * 0.2f, width, height * 0.84f), 50, 50, Look.Shadow);
        painter.Fill(new Rect(width * 0.03f, 0, width * 0.94f, height * 0.7f), new Brush(Color.Parse("#A5642F"), lining), 44);
        painter.Fill(new Rect(width * 0.08f, height * 0.08f, width * 0.84f, height * 0.5f), lining, 32);
    }

    /// <summary>
    /// The drawing leaves the node's own area: the strap ends at 1.02 of the width, and the shadow
    /// reaches 1.04 of the height before its blur.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(60);

    sealed class Front : Node
    {
        protected override void Draw(Painter painter)
        {
            var width = Size.X;
            var height = Size.Y;
            var front = new Rect(0, height * 0.3f, width, height * 0.7f);
            painter.Fill(front.MovedBy(new Vector2(0, 8)), lining, 50);
            painter.Fill(front, leather, 50);
            // Stitches of 14 with gaps of 16 keep clear of the round corners. At a width of 440
            // they start at 44, 74 and so on up to 374.
            for (var x = 44f; x < width - 44; x += 30)
            {
                painter.Line(new Vector2(x, front.Y + 22), new Vector2(x + 14, front.Y + 22), thread, 5);
                painter.Line(new Vector2(x, front.Bottom - 22), new Vector2(x + 14, front.Bottom - 22), thread, 5);
            }

            var strap = new Rect(width * 0.72f, front.Center.Y - 38, width * 0.3f, 76);
            painter.Fill(strap.MovedBy(new Vector2(0, 6)), lining, 34);
            painter.Fill(strap, new Brush(Color.Parse("#D08A4E"), Color.Parse("#A5642F")), 34);
            painter.Circle(new Vector2(strap.X + 38, strap.Center.Y), 18, Look.DarkGold);
            // Smaller and 2 higher than the dark disc, which leaves a rim of 1 above and 5 below,
            // like a shaded stud.
            painter.Circle(new Vector2(strap.X + 38, strap.Center.Y - 2), 15, Look.Gold);
        }

        protected override Rect DrawnArea => Area.Grown(60);
    }
}
