/*
 * Checks where a fan of cards places and turns its children, how they glide apart when one is
 * added, and how its spacing is limited.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class FanLayoutTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>Nothing is laid out before somebody looks.</summary>
    void Look(double seconds)
    {
        _ = host.Root.Children[0].ScreenRect;
        host.Play(seconds);
    }

    static Node Card() => new() { Width = 100, Height = 150 };

    [Fact]
    public void AHandOfCardsMakesRoomForAnother()
    {
        var fan = host.Root.Add(new NewHorizontalLayoutGroup { spacing = 50, depthFactor = 0.2f, tiltFactor = 0.1f, timeMove = 0.2f, Children = [Card(), Card(), Card()] });
        Look(0.1);
        // The middle card stays at zero. For the outer ones 50 × 0.2 = 10 gives the depth and ±50
        // × 0.1 = ±5 the turn.
        Assert.Equal([new(-50, 10), new(0, 0), new Vector2(50, 10)], fan.Children.Select(card => card.Offset));
        Assert.Equal([-5, 0, 5], fan.Children.Select(card => card.Turn));

        fan.Add(Card());
        Look(0.1);
        // Four cards start at -75. After half of the 0.2 s move, the first is still between there
        // and its old place at -50.
        Assert.InRange(fan.Children[0].Offset.X, -74, -51);
        Look(0.2);
        Assert.Equal([-75, -25, 25, 75], fan.Children.Select(card => card.Offset.X));
    }

    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(500, 100)]
    public void CardsNeverLieOnEachOtherOrFallApart(float asked, float kept) => Assert.Equal(kept, new NewVerticalLayoutGroup { spacing = asked }.spacing);
}
