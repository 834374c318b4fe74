/*
 * Follows nodes through creation, showing, hiding and destruction, and checks how they find each
 * other and where they stand on the screen. Small node types override the hooks; Witness writes
 * its calls into a list given by the test, so that their order and number can be compared. Adding
 * a node and setting Active run hooks at once, while OnFirstFrame and OnFrame wait for PlayFrame.
 */
using System.Numerics;

namespace Brelta.Engine.Tests;

public sealed class NodeTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    class Witness(List<string> seen) : Node
    {
        protected override void OnCreated() => seen.Add("created");
        protected override void OnEnabled() => seen.Add("enabled");
        protected override void OnFirstFrame() => seen.Add("first");
        protected override void OnFrame() => seen.Add("frame");
        protected override void OnDisabled() => seen.Add("disabled");
        protected override void OnDestroyed() => seen.Add("destroyed");
    }

    [Fact]
    public void HooksComeInOrderAndOnlyWhileTheNodeIsShown()
    {
        List<string> seen = [];
        var parent = new Node { Active = false };
        // Under a hidden parent not even OnCreated runs; it waits until the node can be shown.
        var node = parent.Add(new Witness(seen));
        host.Root.Add(parent);
        Assert.Empty(seen);

        parent.Active = true;
        host.PlayFrame();
        parent.Active = false;
        host.PlayFrame();
        // Shown again, the node gets neither OnCreated nor OnFirstFrame a second time, and Destroy
        // comes before another frame could.
        parent.Active = true;
        parent.Destroy();

        Assert.Equal(["created", "enabled", "first", "frame", "disabled", "enabled", "disabled", "destroyed"], seen);
        Assert.False(node.IsAlive());
    }

    sealed class Shy(List<string> seen) : Witness(seen)
    {
        /// <summary>
        /// Replaces the override in Witness, so "created" is not recorded. The node hides before
        /// OnEnabled would come, which must then stay out, and OnDisabled with it.
        /// </summary>
        protected override void OnCreated() => Active = false;
    }

    [Fact]
    public void ANodeThatHidesItselfAtOnceWasNeverShown()
    {
        List<string> seen = [];
        var node = host.Root.Add(new Shy(seen));
        Assert.Empty(seen);
        node.Active = true;
        Assert.Equal(["enabled"], seen);
    }

    sealed class OneShot : Node
    {
        /// <summary>
        /// Destroys the node while it is being hidden; its child must still get OnDisabled and
        /// OnDestroyed, once and in this order.
        /// </summary>
        protected override void OnDisabled() => Destroy();
    }

    [Fact]
    public void ANodeThatGoesWhenItIsHiddenTakesItsChildrenAlong()
    {
        List<string> seen = [];
        var node = host.Root.Add(new OneShot { Children = [new Witness(seen)] });
        seen.Clear();
        node.Active = false;
        host.PlayFrame();
        Assert.Equal(["disabled", "destroyed"], seen);
    }

    sealed class Faulty : Node
    {
        protected override void OnFrame() => throw new InvalidOperationException("broken");

        protected override void Arrange() => throw new InvalidOperationException("out of place");

        protected internal override void Draw(Painter painter) => throw new InvalidOperationException("unseen");
    }

    [Fact]
    public void AFailingHookIsLoggedAndTheOthersGoOn()
    {
        List<string> seen = [];
        host.Root.Add(new Faulty(), new Witness(seen));
        host.Watch(scale: 0.1f);
        host.PlayFrame();
        Assert.Contains("frame", seen);
        // The faults come from the frame, the arranging and the drawing. Each must reach the log
        // as an error without keeping the witness from its frame.
        Assert.All(["broken", "out of place", "unseen"], fault => Assert.Contains(host.Lines, line => line.Level == LogLevel.Error && line.Text.Contains(fault)));
    }

    [Fact]
    public void EverythingOfADestroyedNodeEndsQuietly()
    {
        var node = host.Root.Add(new Node { Children = [new Node()] });
        List<string> late = [];
        // What is started from here on is due after 0.5 seconds or later, so the Destroy at 0.2
        // comes first. Tweens, timers, awaits and routines must then stop without a callback and
        // without a line in the log.
        node.MoveTo(new Vector2(100, 0), 1).Then(() => late.Add("tween"));
        node.After(0.5, () => late.Add("timer"));
        Host.Run(async () =>
        {
            await node.Seconds(0.5);
            late.Add("await");
        });
        Host.Run(async () =>
        {
            await node.FadeTo(0, 1);
            late.Add("awaited tween");
        });
        var routine = node.Run(async steps =>
        {
            await steps.RealSeconds(0.5);
            late.Add("routine");
        });

        host.Play(0.2);
        node.Destroy();
        node.DestroyChildren();
        // A routine begun on a destroyed node must not get past its first wait.
        node.Run(async steps =>
        {
            await steps.NextFrame();
            late.Add("new routine");
        });
        host.Play(2);

        Assert.Empty(late);
        Assert.False(routine.IsRunning);
        Assert.Empty(host.Lines);
    }

    sealed class Manager : Node
    {
        public static Manager? Instance => Single<Manager>.Current;
    }

    [Fact]
    public void ASingleInstanceIsNullOnceDestroyed()
    {
        var first = host.Root.Add(new Manager());
        Assert.True(Single<Manager>.TryClaim(first));
        // A second claim fails while the first node holds the place. Destroying that node empties
        // it, so Instance turns null.
        Assert.False(Single<Manager>.TryClaim(new Manager()));
        first.Destroy();
        Assert.Null(Manager.Instance);
    }

    [Fact]
    public void TheNodesOfASceneFindEachOtherFromTheStart()
    {
        host.Scenes.Register("Game", () => new Seeker { Children = [new Manager()] });
        host.Scenes.Load("Game");
        host.PlayFrame();
        Assert.NotNull(host.Root.Find<Seeker>()!.Found);
    }

    sealed class Seeker : Node
    {
        public Manager? Found;

        /// <summary>
        /// Looks for a node below itself, so Scenes.Root must be set and the children in place
        /// before this hook runs.
        /// </summary>
        protected override void OnCreated() => Found = Host.Scenes.Root?.Find<Manager>();
    }

    [Fact]
    public void ANodeKeepsItsPlaceOnTheScreenUnderAnotherParent()
    {
        var board = host.Root.Add(new Node { Place = Place.Center(600, 600), Scale = new Vector2(0.5f) });
        var tile = board.Add(new Node { Place = Place.TopStart(100, 80, 40, 30) });
        var top = host.Root.Add(new Node());
        var before = tile.ScreenRect;
        // Under the board's half scale the tile shows as 50 by 40. The new parent has no scale of
        // its own, so the tile must take the half over to look the same.
        tile.MoveUnder(top, keepOnScreen: true);
        Assert.Equal(before, tile.ScreenRect);
        Assert.Equal(new Vector2(50, 40), before.Size);
    }

    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 1080 - 30 - 200)]
    public void StartIsWhereReadingBegins(bool rightToLeft, float x)
    {
        host.RightToLeft = rightToLeft;
        var card = host.Root.Add(new Node { Place = Place.TopStart(200, 50, 30, 10) });
        // This direction overrides the host's: the tile stays at 30 where the card moves to 1080 -
        // 30 - 200 = 850.
        var board = host.Root.Add(new Node { Direction = Direction.LeftToRight });
        var tile = board.Add(new Node { Place = Place.TopStart(200, 50, 30, 10) });
        Assert.Equal(new Rect(x, 10, 200, 50), card.ScreenRect);
        Assert.Equal(30, tile.ScreenRect.X);
    }
}
