/*
 * Draws a safe with coins and a gem inside, and two doors as child nodes of which one shows at a
 * time. The body, its contents and both doors are measured in shares of their own width or height,
 * so the picture keeps its proportions at any size. RewardPopupAnimator scales the whole safe,
 * punches the closed door, and switches to the open one through IsOpen.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The chest that every reward comes out of: a safe with a door. It is drawn at any size.</summary>
public sealed class Safe : Node
{
    static readonly Brush steel = new(Color.Parse("#5F86C9"), Color.Parse("#2C4A85"));
    static readonly Brush plate = new(Color.Parse("#86A9E6"), Color.Parse("#4068B0"));
    static readonly Color edge = Color.Parse("#1C3260");

    public Safe(float size)
    {
        Width = size;
        Height = size;
        Direction = Direction.LeftToRight;
        // These insets match the dark interior painted in Draw, which starts at 0.13 and 0.12 and
        // measures 0.74 by 0.68. Change both together, or the closed door no longer covers the
        // opening.
        var doorway = Place.Fill(size * 0.13f, size * 0.12f, size * 0.13f, size * 0.2f);
        CloseDoor = Add(new ClosedDoor { Place = doorway });
        // The pivot lies in the middle of the left edge, so the door grows out from its hinges
        // when the animator scales it up from zero.
        OpenDoor = Add(new SwungDoor { Place = doorway, Pivot = new Vector2(0, 0.5f), Active = false });
    }

    public Node CloseDoor { get; }
    public Node OpenDoor { get; }

    /// <summary>
    /// No separate flag is kept: the state is read from the open door, and the setter changes both
    /// doors together so that they never show at once.
    /// </summary>
    public bool IsOpen { get => OpenDoor.Active; set => (OpenDoor.Active, CloseDoor.Active) = (value, !value); }

    protected override void Draw(Painter painter)
    {
        var size = Size.X;
        // Turns shares of the width into a rectangle. At 480, the interior's 0.13, 0.12, 0.74 and
        // 0.68 become 62.4, 57.6, 355.2 and 326.4.
        Rect Part(float x, float y, float width, float height) => new(x * size, y * size, width * size, height * size);
        painter.Fill(Part(0.12f, 0.86f, 0.18f, 0.13f), edge, size * 0.04f);
        painter.Fill(Part(0.7f, 0.86f, 0.18f, 0.13f), edge, size * 0.04f);
        // The same shape as the steel body but 0.03 lower, so just a dark strip shows beneath it
        // as thickness.
        painter.Fill(Part(0.02f, 0.04f, 0.96f, 0.89f), edge, size * 0.13f);
        painter.Fill(Part(0.02f, 0.01f, 0.96f, 0.89f), steel, size * 0.13f);
        painter.Outline(Part(0.02f, 0.01f, 0.96f, 0.89f), Color.White.Fade(0.25f), size * 0.012f, size * 0.13f);
        painter.Fill(Part(0.105f, 0.095f, 0.79f, 0.73f), Tone.Gold.Body, size * 0.085f);
        painter.Fill(Part(0.13f, 0.12f, 0.74f, 0.68f), new Brush(Look.DeepNight, Look.DarkGold), size * 0.065f);
        // Painted in this order, so later pieces overlap earlier ones. The entry whose x is
        // exactly 0.5 becomes the gem; moving it sideways would turn it into a coin.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0.2f, 0.6f), (0.62f, 0.6f), (0.34f, 0.52f), (0.5f, 0.54f), (0.3f, 0.62f), (0.46f, 0.62f)])
            painter.Picture(Host.Content.Picture(x == 0.5f ? "gem" : "coin"), Part(x, y, 0.18f, 0.18f));
    }

    sealed class ClosedDoor : Node
    {
        protected override void Draw(Painter painter)
        {
            var size = Size.X;
            var middle = Size / 2;
            painter.Fill(Area, plate, size * 0.088f);
            painter.Outline(Area.Grown(-size * 0.05f), edge.Fade(0.3f), size * 0.012f, size * 0.06f);
            // The hinges begin 0.04 of the width outside the door's left edge, which is why
            // DrawnArea is widened by 0.05.
            foreach (var down in (ReadOnlySpan<float>)[0.18f, 0.66f])
                painter.Fill(new Rect(-size * 0.04f, Size.Y * down, size * 0.1f, Size.Y * 0.16f), Tone.Gold.Edge, size * 0.03f);
            painter.Circle(middle + new Vector2(0, size * 0.02f), size * 0.27f, edge.Fade(0.45f));
            painter.Circle(middle, size * 0.27f, Tone.Gold.Body);
            painter.Circle(middle, size * 0.21f, edge);
            for (var spoke = 0; spoke < 6; spoke++)
            {
                // Six spokes, 60 degrees apart; with the sine as x and the cosine as y, the first
                // one stands upright.
                var (sin, cos) = MathF.SinCos(spoke * MathF.Tau / 6);
                var end = middle + new Vector2(sin, cos) * size * 0.32f;
                painter.Line(middle, end, Look.Gold, size * 0.04f);
                painter.Circle(end, size * 0.042f, Tone.Gold.Body);
            }
            painter.Fill(Shape.Star(middle, 8, size * 0.125f, size * 0.095f), Tone.Gold.Body);
            painter.Circle(middle, size * 0.045f, Look.Red);
        }

        protected override Rect DrawnArea => Area.Grown(Size.X * 0.05f);
    }

    /// <summary>Seen from its inner side, as it stands out towards the player.</summary>
    sealed class SwungDoor : Node
    {
        protected override void Draw(Painter painter)
        {
            var width = Size.X;
            var height = Size.Y;
            // The outer edge runs from -0.1 to 1.1 of the height while the hinge edge keeps the
            // doorway's height, which makes the leaf seem to come nearer. The negative x puts it
            // to the left of the node's own area.
            var leaf = Shape.Polygon(new(0, 0), new(-width * 0.3f, -height * 0.1f), new(-width * 0.3f, height * 1.1f), new(0, height));
            painter.Fill(leaf, plate);
            painter.Outline(leaf, edge, width * 0.025f);
            painter.Fill(new Rect(-width * 0.36f, -height * 0.11f, width * 0.075f, height * 1.22f), Tone.Gold.Body, width * 0.03f);
            foreach (var down in (ReadOnlySpan<float>)[0.2f, 0.5f, 0.8f])
                painter.Circle(new Vector2(-width * 0.15f, height * down), width * 0.028f, Look.Gold);
        }

        /// <summary>
        /// The gold rim reaches 0.36 of the width to the left, so the drawn area has to extend
        /// beyond that.
        /// </summary>
        protected override Rect DrawnArea => Area.Grown(Size.X * 0.4f);
    }
}
