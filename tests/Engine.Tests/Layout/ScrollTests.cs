/*
 * Scrolls a list and a plain scroll view by calls, fingers and the wheel, and checks where things
 * stand on the screen. List makes a list 400 by 500 that builds its nodes on demand, and the
 * factory counts its calls in built. NodeOf takes an index into Items and not the entry itself,
 * which matters once entries move. Position counts from the start, turns negative when the list is
 * pulled beyond it, and comes to rest between 0 and Range.
 */
using System.Numerics;

namespace Brelta.Engine.Tests;

public sealed class ScrollTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    int built;

    public void Dispose() => host.Dispose();

    /// <summary>Entry i is 50 to 90 high, so that no two neighbours are alike.</summary>
    static float HeightOf(int item) => 50 + item % 5 * 10;

    ScrollList<int> List(int count, bool sideways = false)
    {
        var list = new ScrollList<int>(item =>
        {
            built++;
            return new Node { Name = $"{item}", Width = sideways ? 100 : null, Height = HeightOf(item), Pressed = () => { } };
        })
        { Sideways = sideways, Place = Place.TopStart(400, 500), Gap = 10, Items = [.. Enumerable.Range(0, count)] };
        return host.Root.Add(list);
    }

    static float Top(ScrollList<int> list, int item) => list.NodeOf(item)!.ScreenRect.Y;

    [Fact]
    public void ALongListBuildsOnlyWhatIsInView()
    {
        var list = List(1000);
        Assert.Equal(60, Top(list, 1));
        // Entry 6 begins at 460 and entry 7 at 530, so seven entries are needed to fill the 500 in
        // view.
        Assert.InRange(built, 7, 15);

        list.ShowItem(500);
        Assert.Equal(0, Top(list, 500));
        list.ShowEnd();
        Assert.Equal(500, list.NodeOf(999)!.ScreenRect.Bottom, 0.1);
        Assert.InRange(built, 20, 50);
        Assert.InRange(list.Children.Count, 7, 20);
    }

    [Theory]
    [InlineData(700, 700)]
    [InlineData(10000, 10000)]
    public void AWindowOfAnotherShapeForAMomentCostsNobodyTheirPlace(float position, float expected)
    {
        var list = List(20);
        list.ShowEnd();
        list.JumpTo(position);
        // The 20 entries and their gaps are 1590 high, so a window of 1300 leaves a range of 290
        // and squeezes the position to that. Back at 500 the range is 1090, and a position of 700
        // must return.
        foreach (var height in new[] { 1300, 300, 500 })
        {
            list.Place = Place.TopStart(400, height);
            host.Arrange();
            Assert.Equal(Math.Min(expected, list.Range), list.Position, 0.1);
        }

        // Whoever scrolls meanwhile has another place.
        list.Place = Place.TopStart(400, 1300);
        // Scrolling while the window is tall replaces the remembered place, so 10 stays when the
        // window shrinks again.
        list.JumpTo(10);
        list.Place = Place.TopStart(400, 500);
        host.Arrange();
        Assert.Equal(10, list.Position, 0.1);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.3f)]
    public void TheListFollowsTheFingerAndGlidesOn(float zoom)
    {
        var list = List(1000);
        (list.Pivot, list.Scale) = (default, new(zoom));
        list.ShowItem(500);
        host.PlayFrame();
        // Upwards come lines whose length nobody knows yet: what is under the finger must not jump.
        host.Receive(new PointerDown(0, new Vector2(100, 100)));
        host.PlayFrame();
        // The same entries as a new collection, in the middle of a drag, must not shift what is
        // under the finger.
        list.Items = [.. list.Items];
        host.Receive(new PointerMove(0, new Vector2(100, 130)));
        for (var y = 130; y <= 400; y += 10)
        {
            host.Receive(new PointerMove(0, new Vector2(100, y)));
            host.PlayFrame();
            // Measured on the screen, entry 500 follows the finger one to one. At a zoom of 1.3 a
            // step of 10 is therefore only about 7.7 within the list.
            Assert.Equal(y - 100, Top(list, 500), 0.1);
        }

        host.Receive(new PointerUp(0, new Vector2(100, 400)));
        host.PlayFrame();
        var before = list.Position;
        host.Play(1);
        Assert.InRange(list.Position, before - 400, before - 100);
    }

    [Fact]
    public void PulledBeyondItsBeginningItSpringsBack()
    {
        var list = List(100);
        var pulled = 0f;
        list.LetGo += () => pulled = list.Position;
        host.Drag(new Vector2(100, 100), new Vector2(100, 400));
        // The finger went 300 down, but the list gives way by 200 at most: it resists beyond its
        // beginning.
        Assert.InRange(pulled, -200, -100);
        host.Play(0.5);
        Assert.Equal(0, list.Position);
    }

    [Fact]
    public void AFingerThatStopsAGlidePressesNothing()
    {
        var list = List(100);
        host.Drag(new Vector2(100, 400), new Vector2(100, 100), seconds: 0.1);
        var pressed = 0;
        foreach (var node in list.Children)
            node.Pressed = () => pressed++;
        // The list still glides from the fast drag, so this press only stops it; the next one at
        // the same spot counts.
        host.Press(new Vector2(100, 230));
        Assert.Equal(0, pressed);
        host.Press(new Vector2(100, 230));
        Assert.Equal(1, pressed);

        // A list that moves by itself is no obstacle.
        list.ScrollTo(0);
        host.Press(new Vector2(100, 230));
        Assert.Equal(2, pressed);
    }

    /// <summary>
    /// Entry 1 begins after 100 + 10, counted from the right edge at 1080 in the mirrored case. A
    /// grid column is (400 - 10) / 2 = 195 wide, so the second begins at 205, or at the list's left
    /// edge when mirrored.
    /// </summary>
    [Theory]
    [InlineData(false, 110, 205)]
    [InlineData(true, 1080 - 110 - 100, 1080 - 400)]
    public void ASidewaysListAndAGridBeginWhereReadingDoes(bool rightToLeft, float x, float secondColumn)
    {
        host.RightToLeft = rightToLeft;
        var list = List(20, sideways: true);
        Assert.Equal(x, list.NodeOf(1)!.ScreenRect.X);
        var left = list.ScreenRect.X;
        host.Drag(new Vector2(left + (rightToLeft ? 50 : 350), 50), new Vector2(left + (rightToLeft ? 250 : 150), 50));
        Assert.True(list.Position > 150);
        host.Receive(new Wheel(new Vector2(left + 50, 50), new Vector2(0, 3000)));
        host.Play(1);
        Assert.Equal(0, list.Position);

        var grid = List(20);
        grid.Columns = 2;
        Assert.Equal(secondColumn, grid.NodeOf(1)!.ScreenRect.X);
    }

    [Fact]
    public void ThePlayerStaysWithTheSameEntryWhenOthersComeInBefore()
    {
        var list = List(100);
        list.ShowItem(30);
        host.PlayFrame();
        // Twenty new entries push entry 30 from index 30 to 50. Some of them are lower than the
        // rest, as the remainder keeps its sign: -19 gives 50 - 40 = 10.
        list.Items = [.. Enumerable.Range(-20, 120)];
        Assert.Equal(0, Top(list, 50));
        Assert.Equal("30", list.NodeOf(50)!.Name);

        list.Items = [];
        Assert.Null(list.NodeOf(0));
        Assert.Equal(0, list.Position);
    }

    /// <param name="goer">Goes to another place of the list, or leaves it.</param>
    /// <param name="stays">Stands where it stood.</param>
    [Theory]
    [InlineData(30, 99, 31)]
    [InlineData(30, 0, 31)]
    [InlineData(30, null, 31)]
    [InlineData(31, 99, 30)]
    [InlineData(31, null, 30)]
    [InlineData(80, 0, 30)]
    [InlineData(5, null, 30)]
    public void AnEntryThatGoesElsewhereDoesNotTakeThePlayerAlong(int goer, int? place, int stays)
    {
        var list = List(100);
        list.ShowItem(30);
        // Entry 30 is 50 high and now begins at -20, entry 31 at 40. If the first one in view
        // goes, the list has to hold on to the next.
        list.Position += 20;
        var top = Top(list, stays);
        List<int> items = [.. list.Items];
        items.Remove(goer);
        if (place is { } index)
            items.Insert(index, goer);
        list.Items = items;
        Assert.Equal(top, Top(list, items.IndexOf(stays)), 0.1);
    }

    [Fact]
    public void AViewScrollsItsContentAndCutsItOff()
    {
        var last = new Node { Height = 100, Pressed = () => { } };
        var view = host.Root.Add(new ScrollView { Place = Place.TopStart(400, 500), Padding = 20, Children = [new Column { Children = [new Node { Height = 900 }, last] }] });
        Assert.Throws<InvalidOperationException>(() => host.Press(last));
        view.Share = 1;
        // 900 + 100 and a padding of 20 at both ends make 1040, less the 500 in view. The last
        // node then ends 20 above the lower edge, at 480.
        Assert.Equal(540, view.Range);
        Assert.Equal(480, last.ScreenRect.Bottom);
        host.Press(last);

        // Pulled beyond its end it springs back, even when a finger comes and goes meanwhile.
        host.Drag(new Vector2(100, 400), new Vector2(100, 100));
        host.Press(last);
        host.Play(0.5);
        Assert.Equal(540, view.Position);
    }
}
