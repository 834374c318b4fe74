/*
 * Draws a prize wheel and turns it to a slice. Divide sets how many slices Disc paints and returns
 * the holders that lie on them. SpinWheel then animates the Turn of the disc, and Chosen reads
 * back the holder nearest to the pointer, or null without holders. RestAngle ties these together:
 * a holder is turned by its negative, so a disc turned by the same angle brings that holder under
 * the pointer.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The wheel in its rim, under the pointer. Its slices follow each other against the clock, in every language.</summary>
public sealed class WheelSpinner : Node
{
    public const int sliceCount = 8;
    const float Diameter = 840, Rim = 38;

    readonly Disc wheel = new() { Place = Place.Fill(Rim) };

    public WheelSpinner()
    {
        Width = Diameter;
        Height = Diameter;
        Direction = Direction.LeftToRight;
        Add(wheel, new Pointer());
    }

    /// <summary>The holder that stands under the pointer now.</summary>
    public WheelDataHolder? Chosen => wheel.Children.Cast<WheelDataHolder>().MinBy(holder => MathF.Abs(MathF.IEEERemainder(wheel.Turn + holder.Turn, 360)));

    /// <summary>Divides the wheel, and gives the holders of its slices.</summary>
    public List<WheelDataHolder> Divide(int segmentCount)
    {
        wheel.DestroyChildren();
        // Has to precede the holders, since RestAngle divides by Slices. A count of 0 or 1 still
        // paints eight slices, but makes just 0 or 1 holders.
        wheel.Slices = segmentCount > 1 ? segmentCount : sliceCount;
        return [.. Enumerable.Range(0, segmentCount).Select(slice => wheel.Add(new WheelDataHolder { Turn = -RestAngle(slice) }))];
    }

    /// <summary>Each of the three steps starts from its angle within one turn, so that none runs backwards.</summary>
    /// <param name="sliceIndex">-1 leaves it to chance.</param>
    public Tween SpinWheel(int sliceIndex)
    {
        // Other numbers are clamped: with eight slices, 9 lands on 7 and -2 on 0.
        var chosen = sliceIndex == -1 ? Host.Random.Next(wheel.Slices) : Math.Clamp(sliceIndex, 0, wheel.Slices - 1);
        AudioManager.Play("Wheel");
        // Turn can drop to 0 between the steps unseen, because 720 and 2160 are whole turns. For
        // slice 2 of 8 the last step ends at 1080 + 112.5, which looks the same as 112.5.
        return new Sequence(wheel)
            .Add(Step(wheel.Turn % 360, 720, 1, Ease.InCubic))
            .Add(Step(0, 2160, 1.5, Ease.Linear))
            .Add(Step(0, 1080 + RestAngle(chosen), 2, Ease.OutCubic));
    }

    float RestAngle(int slice) => (slice + 0.5f) * 360 / wheel.Slices;

    Tween Step(float from, float to, double seconds, Ease ease) => Tween.Value(wheel, from, to, seconds, angle => wheel.Turn = angle, ease);

    static Vector2 At(Vector2 middle, float radius, float turns) => middle + radius * new Vector2(MathF.Sin(turns * MathF.Tau), -MathF.Cos(turns * MathF.Tau));

    protected override void Draw(Painter painter)
    {
        const int Lamps = 24;
        Vector2 middle = Size / 2;
        painter.Circle(middle + new Vector2(0, 10), Diameter / 2, Tone.Red.Edge);
        painter.Circle(middle, Diameter / 2, Tone.Red.Body);
        painter.Circle(middle, Diameter / 2 - Rim + 6, Look.Gold);
        for (var lamp = 0; lamp < Lamps; lamp++)
            painter.Circle(At(middle, Diameter / 2 - 16, (float)lamp / Lamps), 9, lamp % 2 == 0 ? Color.White : Look.Gold);
    }

    protected override Rect DrawnArea => Area.Grown(12);

    sealed class Disc : Node
    {
        static readonly Color[] colors = [.. new[] { Look.Gold, Look.Blue, Look.Red, Look.Green }.Select(color => Color.Mix(color, Color.White, 0.58f))];

        public int Slices { get; set { field = value; Redraw(); } } = sliceCount;

        protected override void Draw(Painter painter)
        {
            var middle = Size / 2;
            var radius = Size.X / 2;
            painter.Clip(Area, radius);
            for (var slice = 0; slice < Slices; slice++)
            {
                // The minus lays the slices against the clock, like the holders. Corners lie
                // outside the circle for the clip to cut: with two slices the outer edges come as
                // near as 1.5 * cos 45° = 1.06 radii, so the disc is still covered.
                Vector2 Corner(float part) => At(middle, radius * 1.5f, -(slice + part) / Slices);
                var wedge = Shape.Polygon(middle, Corner(0), Corner(0.5f), Corner(1));
                painter.Fill(wedge, colors[slice % colors.Length]);
                painter.Outline(wedge, Color.White, 6);
            }
            painter.EndClip();
        }
    }

    /// <summary>The pointer and the hub, which stand still.</summary>
    sealed class Pointer : Node
    {
        protected override void Draw(Painter painter)
        {
            Vector2 middle = Size / 2;
            var tip = Shape.Polygon(new(middle.X - 40, -14), new(middle.X + 40, -14), new(middle.X, 66));
            painter.Outline(tip, Tone.Gold.Edge, 16);
            painter.Fill(tip, Tone.Gold.Body);
            painter.Circle(middle + new Vector2(0, 6), 82, Tone.Gold.Edge);
            painter.Circle(middle, 82, Tone.Gold.Body);
            painter.Fill(Shape.Star(middle, 8, 58, 44), Tone.Red.Body);
            painter.Circle(middle, 20, Color.White);
        }

        /// <summary>
        /// Makes room for the tip, which starts 14 above the node, and for its outline.
        /// </summary>
        protected override Rect DrawnArea => Area.Grown(26);
    }
}
