/*
 * Puts children into rows, columns, grids and flows and compares the rectangles they get with
 * numbers worked out by hand. Layout adds the container to the scene and reads ScreenRect, which
 * gives the finished layout without a frame being played. One test counts measurements instead, to
 * show that a change in one row leaves the other alone.
 */
namespace Brelta.Engine.Tests;

public sealed class ContainerTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    static Node Box(float width, float height, float grow = 0) => new() { Width = width, Height = height, Grow = grow };

    /// <summary>Puts a container into the upper left corner and tells where its children stand, as "x y width height".</summary>
    string[] Layout(Container container, float width, float height, bool rightToLeft = false)
    {
        host.RightToLeft = rightToLeft;
        container.Place = new Place(new Extent(0, 0, 0, width), new Extent(0, 0, 0, height));
        container.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        // The wrapper reads left to right even if the host does not, so the container keeps its
        // corner and only its children are mirrored.
        host.Root.Add(new Node { Direction = Direction.LeftToRight }).Add(container);
        return [.. container.Children.Where(child => child.Active).Select(child =>
        {
            var rect = child.ScreenRect;
            return $"{rect.X} {rect.Y} {rect.Width} {rect.Height}";
        })];
    }

    [Theory]
    [InlineData(false, "10 15 30 20", "45 5 110 40", "160 10 30 30")]
    [InlineData(true, "160 15 30 20", "45 5 110 40", "10 10 30 30")]
    public void ARowSharesWhatIsLeftAndFollowsTheLanguage(bool rightToLeft, params string[] expected)
    {
        // Inside the padding the row is 180 by 40. The fixed boxes take 60 and two gaps 10, which
        // leaves 110 for the growing one; the hidden node costs neither width nor gap. The box 20
        // high is centred at 5 + 10 = 15.
        var row = new Row { Gap = 5, Padding = new Edges(10, 5), Children = [Box(30, 20), Box(0, 40, grow: 1), new Node { Active = false, Width = 50 }, Box(30, 30)] };
        Assert.Equal(expected, Layout(row, 200, 50, rightToLeft));
    }

    /// <summary>
    /// Boxes and gap take 70 of 200, so 130 are free: Center puts 65 before the first box, End 130,
    /// and Fill widens the gap from 10 to 140.
    /// </summary>
    [Theory]
    [InlineData(Align.Start, "0 0 30 10", "40 0 30 10")]
    [InlineData(Align.Center, "65 0 30 10", "105 0 30 10")]
    [InlineData(Align.End, "130 0 30 10", "170 0 30 10")]
    [InlineData(Align.Fill, "0 0 30 10", "170 0 30 10")]
    public void ARowAlignsItsChildren(Align along, params string[] expected) =>
        Assert.Equal(expected, Layout(new Row { Gap = 10, Along = along, Across = Align.Start, Children = [Box(30, 10), Box(30, 10)] }, 200, 50));

    [Fact]
    public void AColumnFillsItsWidthExceptForThoseWithAWidthOfTheirOwn()
    {
        var column = new Column { Gap = 10, Children = [new Node { Height = 20 }, Box(40, 30), new Spacer(), new Node { Height = 20 }] };
        // The fixed heights and three gaps take 100, so the spacer gets the other 100.
        Assert.Equal(["0 0 100 20", "30 30 40 30", "0 70 100 100", "0 180 100 20"], Layout(column, 100, 200));
    }

    /// <summary>
    /// Two columns share the width less the gap: (100 - 10) / 2 = 45. The highest node sets the
    /// height of its line, so the one 5 high is stretched to 20.
    /// </summary>
    [Theory]
    [InlineData(false, "0 0 45 20", "55 0 45 20", "0 30 45 10")]
    [InlineData(true, "55 0 45 20", "0 0 45 20", "55 30 45 10")]
    public void AGridHasEqualColumns(bool rightToLeft, params string[] expected) =>
        Assert.Equal(expected, Layout(new Grid { Gap = 10, Children = [new Node { Height = 20 }, new Node { Height = 5 }, new Node { Height = 10 }] }, 100, 100, rightToLeft));

    [Fact]
    public void AFlowGoesOnInTheNextLine()
    {
        var flow = new Flow { Gap = 10, Along = Align.Center, Children = [Box(40, 20), Box(50, 10), Box(60, 10)] };
        // 40 + 10 + 50 fill the first line exactly; the third box wraps and is centred at (100 -
        // 60) / 2 = 20.
        Assert.Equal(["0 0 40 20", "50 5 50 10", "20 30 60 10"], Layout(flow, 100, 100));
    }

    sealed class Text(float width) : Node
    {
        public int Measured { get; private set; }

        public float Length { get; set { field = value; Relayout(); } } = width;

        protected override System.Numerics.Vector2 MeasureContent(System.Numerics.Vector2 available)
        {
            Measured++;
            return new(Length, 10);
        }
    }

    [Fact]
    public void OnlyWhatChangedIsMeasuredAgain()
    {
        Text changing = new(30), still = new(40);
        var after = Box(10, 10);
        host.Root.Add(new Column
        {
            Children =
            [
                new Row { Direction = Direction.LeftToRight, Children = [changing, after] },
                new Row { Children = [still] },
            ],
        });
        Assert.Equal(30, after.ScreenRect.X);
        var before = still.Measured;

        changing.Length = 50;
        Assert.Equal(50, after.ScreenRect.X);
        Assert.Equal(before, still.Measured);
    }

    [Fact]
    public void AFloatingChildTakesNoRoom()
    {
        var badge = new Node { Floats = true, Place = Place.TopEnd(20, 20, -10, -10) };
        // The badge sticks out by 10 at the end: 100 - 20 + 10 = 90. The other child begins at 0,
        // as if it were alone.
        Assert.Equal(["90 -10 20 20", "0 0 30 100"], Layout(new Row { Across = Align.Fill, Children = [badge, new Node { Width = 30 }] }, 100, 100));
    }
}
