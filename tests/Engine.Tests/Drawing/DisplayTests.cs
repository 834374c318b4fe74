/*
 * Checks that a display which redraws only changed areas shows the same as a complete drawing.
 * Random changes are made to a tree of cards, the display draws them onto a surface that keeps its
 * earlier pixels, and AssertLooksLikeNew compares that surface with a fresh one. Other tests check
 * the areas that Draw returns, snapshots of nodes that are gone, and the search for nodes that
 * paint outside their declared area.
 */
using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine.Tests;

public sealed class DisplayTests : IDisposable
{
    const float Scale = 0.35f;

    /// <summary>
    /// Both the tested surface and the fresh one have this size, so their pixels can be compared
    /// index by index.
    /// </summary>
    static readonly SKImageInfo Window = new((int)(Host.CanvasWidth * Scale), (int)(1920 * Scale));

    /// <summary>
    /// A fixed seed makes the random changes repeat from run to run; a failure names it.
    /// </summary>
    readonly HeadlessHost host = new(seed: 156);
    readonly SKSurface surface = SKSurface.Create(Window);
    readonly Display display;

    public DisplayTests()
    {
        display = new Display(host);
        host.Display = display;
        display.Use(surface, Window.Rect);
    }

    public void Dispose()
    {
        surface.Dispose();
        host.Dispose();
    }

    /// <summary>
    /// A card with a shadow, which reaches out of its rectangle. No curves: their edges are smoothed a little
    /// differently when only a part is drawn.
    /// </summary>
    sealed class Card(Color color) : Node
    {
        /// <summary>
        /// Changing the colour must call Redraw, or the display would not know that this area is
        /// out of date. The initial value goes straight into the field, without the setter.
        /// </summary>
        public Color Color { get; set { field = value; Redraw(); } } = color;

        /// <summary>
        /// Has to cover everything that Draw paints, since only this area is wiped. Moved by 10 and
        /// grown by 40, it reaches 30 units above the card, 50 below and 40 to each side.
        /// </summary>
        protected internal override Rect DrawnArea => Area.MovedBy(new(0, 10)).Grown(40);

        protected internal override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 10)), 30, 40, Color.Black.Fade(0.5f));
            painter.Fill(Area, new Brush(Color, Color.White));
        }
    }

    [Fact]
    public void DrawingOnlyWhatChangedLooksLikeDrawingEverything()
    {
        host.Root.Add(new Card(Color.White) { Place = Place.Fill() });
        var nodes = new List<Node>();
        for (var i = 0; i < 12; i++)
            AddCard(nodes);

        Node? large = null;
        for (var round = 0; round < 200; round++)
        {
            // Large things that move for a while are drawn over a picture of what lies behind them.
            if (round % 10 == 0)
                large = AddCard(nodes, size: 900);
            large!.Offset = new Vector2(Any(-100, 100), Any(-100, 100));
            // Makes one to three changes before each drawing, so that several outdated areas can
            // meet in one frame.
            for (var i = host.Random.Next(1, 4); i > 0; i--)
                ChangeSomething(nodes);
            display.Draw();

            AssertLooksLikeNew(round);
        }
    }

    [Fact]
    public void ACrowdThatMovesAllOverTheScreenLeavesNoMarks()
    {
        host.Root.Add(new Card(Color.White) { Place = Place.Fill(), Alpha = 0.9f });
        // Six columns and ten rows: number 7, for example, stands in column 1 and row 1, at (180,
        // 190).
        var crowd = Enumerable.Range(0, 60).Select(i => host.Root.Add(new Card(AnyColor()) { Place = Place.TopStart(50, 50, i % 6 * 180, i / 6 * 190), Scale = new(0.5f) })).ToArray();
        display.Draw();
        for (var round = 0; round < 10; round++)
        {
            foreach (var node in crowd)
                node.Offset = new Vector2(Any(-10, 10), Any(-10, 10));
            // The 60 moving cards must be redrawn as many small areas, neither merged into a few
            // nor split without bounds.
            Assert.InRange(display.Draw().Count, 30, 100);
            AssertLooksLikeNew(round);
        }
    }

    [Fact]
    public void ASnapshotLooksLikeTheNodeThatIsGone()
    {
        var card = host.Root.Add(new Card(Color.Black) { Place = Place.Center(300, 200), Scale = new(0.5f) });
        card.Add(new Card(Color.White) { Place = Place.Fill(30), Alpha = 0.5f });
        // Nothing has been drawn yet, so there is no picture to take. The display must draw first.
        Assert.Null(Snapshot.Of(card));
        display.Draw();
        using var before = surface.Snapshot();

        // Taken while the card still exists, then put in its place. The comparison is exact, byte
        // for byte.
        var snapshot = Snapshot.Of(card)!;
        card.Destroy();
        host.Root.Add(snapshot);
        display.Draw();

        using var after = surface.Snapshot();
        Assert.True(before.PeekPixels().GetPixelSpan().SequenceEqual(after.PeekPixels().GetPixelSpan()));
    }

    [Fact]
    public void DrawsNothingWhenNothingChangedAndOnlyTheSurroundingsOfWhatDid()
    {
        var left = host.Root.Add(new Card(Color.White) { Place = Place.TopStart(100, 100, 100, 100) });
        var right = host.Root.Add(new Card(Color.White) { Place = Place.BottomEnd(100, 100, 100, 100) });
        display.Draw();

        Assert.Empty(display.Draw());

        left.Color = right.Color = Color.Black;
        var drawn = display.Draw();
        // Two distant changes stay two areas. Each is 100 + 2 × 40 = 180 units wide including the
        // shadow, with some room for rounding to pixels.
        Assert.Equal(2, drawn.Count);
        Assert.All(drawn, area => Assert.InRange(area.Width, 180 * Scale, 190 * Scale));

        left.Active = false;
        // Hiding a card redraws the place where it was; changing its colour while hidden draws
        // nothing.
        Assert.Single(display.Draw());
        left.Color = Color.White;
        Assert.Empty(display.Draw());
    }

    sealed class Blot : Node
    {
        /// <summary>
        /// The radius is 6 units more than half the width, so the circle leaves the node's
        /// rectangle, and DrawnArea is not overridden to say so.
        /// </summary>
        protected internal override void Draw(Painter painter) => painter.Circle(Size / 2, Size.X / 2 + 6, Color.Black);
    }

    [Fact]
    public void FindsNodesThatDrawWhereNothingWouldWipeThemOff()
    {
        host.Root.Add(new Card(Color.White) { Place = Place.Center(200, 100) });
        host.Root.Add(new Blot { Place = Place.Center(100, 100) });

        // The card paints beyond its rectangle too, but declares it, so only the blot is reported.
        Assert.StartsWith(nameof(Blot), Assert.Single(host.FindStrayMarks()));
    }

    /// <summary>
    /// A size of 0 means a random place and size. The parent is the root in at least one case of
    /// three, otherwise a random card, so the trees grow deep.
    /// </summary>
    Node AddCard(List<Node> nodes, float size = 0)
    {
        // The list can still hold destroyed nodes, and none of them may become a parent.
        nodes.RemoveAll(node => node.IsDestroyed);
        var parent = nodes.Count == 0 || host.Random.Next(3) == 0 ? host.Root : nodes[host.Random.Next(nodes.Count)];
        var place = size > 0 ? Place.Center(size, size) : Place.TopStart(Any(50, 400), Any(50, 400), Any(0, 800), Any(0, 1600));
        nodes.Add(parent.Add(new Card(AnyColor()) { Place = place }));
        return nodes[^1];
    }

    void ChangeSomething(List<Node> nodes)
    {
        nodes.RemoveAll(node => node.IsDestroyed);
        // Tops up the list, which cannot be empty when a node is picked below.
        if (nodes.Count < 5)
            AddCard(nodes);
        var node = nodes[host.Random.Next(nodes.Count)];
        // The numbers run from 0 to 13. Hiding and showing has two of them and comes up twice as
        // often; 13 falls to the default and changes the colour.
        switch (host.Random.Next(14))
        {
            case 0: node.Offset = new Vector2(Any(-200, 200), Any(-200, 200)); break;
            case 1: node.Scale = new Vector2(Any(0, 2)); break;
            case 2: node.Turn = host.Random.Next(4) * 90; break;
            // Fully opaque in about two cases of three, otherwise a random transparency.
            case 3: node.Alpha = Any(0, 3) > 1 ? 1 : Any(0, 1); break;
            case 4: node.Grey = !node.Grey; break;
            case 5: node.Clips = !node.Clips; break;
            case 6: node.Layer = host.Random.Next(3); break;
            case 7 or 8: node.Active = !node.Active; break;
            case 9: node.Place = Place.Center(Any(50, 400), Any(50, 400)); break;
            case 10: node.SiblingIndex = 0; break;
            case 11: node.Destroy(); break;
            case 12: node.MoveUnder(host.Root, keepOnScreen: true); break;
            default: ((Card)node).Color = AnyColor(); break;
        }
    }

    void AssertLooksLikeNew(int round)
    {
        using var fresh = SKSurface.Create(Window);
        fresh.Canvas.Scale(Scale);
        // Draws the whole tree with the same renderer onto an empty surface, so a difference can
        // only come from drawing in parts.
        host.Renderer.Draw(host.Root, fresh.Canvas, [new Rect(0, 0, host.CanvasSize.X, host.CanvasSize.Y)]);
        var expected = fresh.PeekPixels().GetPixelSpan<uint>();
        var actual = surface.PeekPixels().GetPixelSpan<uint>();
        for (var i = 0; i < expected.Length; i++)
        {
            // Differences up to 2 in a channel pass; a larger one fails with the pixel's place,
            // both values and the seed.
            if (Difference(expected[i], actual[i]) > 2)
                Assert.Fail($"Round {round}: pixel {i % Window.Width}, {i / Window.Width} is {actual[i]:x8} and should be {expected[i]:x8} (seed {host.Seed}).");
        }
    }

    /// <summary>The greatest of the four channels; soft edges are rounded a little differently when they are cut.</summary>
    static int Difference(uint a, uint b)
    {
        var greatest = 0;
        // Takes one byte after the other, and equal pixels skip the loop. For ff102030 and
        // ff102233 the bytes differ by 3, 2, 0 and 0, so the result is 3.
        for (var shift = 0; a != b && shift < 32; shift += 8)
            greatest = Math.Max(greatest, Math.Abs((int)(a >> shift & 255) - (int)(b >> shift & 255)));
        return greatest;
    }

    float Any(float from, float to) => from + (to - from) * host.Random.NextSingle();

    Color AnyColor() => new((byte)host.Random.Next(256), (byte)host.Random.Next(256), (byte)host.Random.Next(256));
}
