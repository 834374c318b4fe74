/*
 * Drags a finger over a headless host and checks which gestures are reported. Swipes builds an
 * input whose callbacks write words into told, so a test can compare the list with what it
 * expects. Pulling a list down to refresh it is tested with a counter in the same manner.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class GestureTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly List<string> told = [];

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The child covers the top 300 units, and its name marks it as a part where touches are no
    /// swipes.
    /// </summary>
    SwipeInput Swipes() => host.Root.Add(new SwipeInput
    {
        OnSwipeLeft = () => told.Add("left"),
        OnSwipeRight = () => told.Add("right"),
        OnSwipeUp = () => told.Add("up"),
        OnSwipeDown = () => told.Add("down"),
        OnTouchUp = () => told.Add("slow"),
        Children = [new Node { Name = SwipeInput.CantSwip, Blocks = true, Place = Place.Top(300) }],
    });

    /// <summary>
    /// The longer side decides: (300, -299) is "right", while the tie (200, 200) goes to "down".
    /// The move by (-150, 80) is too short, and 300 units in 0.8 s are too slow and only report the
    /// release.
    /// </summary>
    [Theory]
    [InlineData(-300, 20, 0.2, "left")]
    [InlineData(300, -299, 0.2, "right")]
    [InlineData(0, -200, 0.2, "up")]
    [InlineData(200, 200, 0.2, "down")]
    [InlineData(0, 0, 0.05, "")]
    [InlineData(-150, 80, 0.2, "")]
    [InlineData(-300, 0, 0.8, "slow")]
    public void ATouchIsASwipeWhenItGoesFarAndFast(float x, float y, double seconds, string gesture)
    {
        Swipes();
        host.Drag(new Vector2(500, 900), new Vector2(500 + x, 900 + y), seconds);
        Assert.Equal(gesture, string.Join(' ', told));
    }

    [Fact]
    public void ASwipeIsSeenForOneFrame()
    {
        var swipes = Swipes();
        var frames = 0;
        // Samples the flag once a frame, so a flag that stayed up would count more than 1.
        swipes.Add(new EveryFrame(() => frames += swipes.SwipedLeft ? 1 : 0));
        host.Drag(new Vector2(800, 900), new Vector2(200, 900));
        host.Play(0.1);
        Assert.Equal(1, frames);
    }

    sealed class EveryFrame(Action call) : Node
    {
        protected override void OnFrame() => call();
    }

    [Fact]
    public void SomePartsKeepTheirTouches()
    {
        var swipes = Swipes();
        host.Drag(new Vector2(800, 100), new Vector2(200, 900));
        Assert.False(swipes.IsDraging);
        // Starts outside the protected part but ends in it, and that is enough to silence the
        // swipe.
        host.Drag(new Vector2(800, 900), new Vector2(200, 100));
        Assert.Empty(told);
    }

    [Fact]
    public void AListIsLoadedAnewWhenItIsPulledFarEnough()
    {
        var pulls = 0;
        host.Root.Add(new PullToRefresh(new ScrollView { Children = [new Node { Height = 4000 }] }) { OnRefresh = () => pulls++ });
        void Pull(float units) => host.Drag(new Vector2(500, 300), new Vector2(500, 300 + units), 0.3);

        Pull(150);
        Assert.Equal(0, pulls);
        // Of two long pulls in a row only the first refreshes; after 2 s of rest the next one
        // counts again.
        Pull(500);
        Pull(500);
        Assert.Equal(1, pulls);
        host.Play(2);
        Pull(500);
        Assert.Equal(2, pulls);
        Assert.Equal(["Selection", "Selection"], HapticManager.Felt);
    }
}
