/*
 * Checks when a discount comes, which tiles may get it and that its announcement always lets the
 * turns go on. Discounts run as tasks that advance only while the match is played, so the tests
 * start one, play time and then look at the task.
 */
namespace Brelta.Client.Tests.Game;

public sealed class DiscountTests : IDisposable
{
    readonly MatchFixture match = new(GameMode.FakeOnline4Player);
    readonly TileDiscountManager discounts;

    public DiscountTests()
    {
        match.Root.Add(new PopupUICanves());
        discounts = match.Manager.tileDiscountManager = match.Manager.Add(new TileDiscountManager());
    }

    public void Dispose() => match.Dispose();

    [Fact]
    public void TheFifthRoundLowersThePriceOfAFreeProperty()
    {
        for (var round = 1; round <= 4; round++)
            Assert.Null(CompleteRound());
        var tile = match.Board.GetTileById(CompleteRound()!.Value)!;

        Assert.Equal(tile.GetOriginalPrice() / 2, tile.GetPrice());
        // After a discount the wait is drawn anew, as 3 or 4 rounds.
        Assert.InRange(discounts.roundsUntilNextDiscount, 3, 4);
    }

    int? CompleteRound()
    {
        var round = discounts.OnRoundCompletedAsync();
        // Playing the match is what lets the task finish; reading Result before that would block.
        match.PlayUntil(() => round.IsCompleted, atMost: 5);
        return round.Result.TileId;
    }

    /// <summary>The turns wait for the announcement: they must go on however it ends.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAnnouncementThatIsCutShortEnds(bool isDestroyed)
    {
        var announced = discounts.ApplyTileDiscount(1, 50, serverMessage: false);
        match.Play(0.5);
        Assert.False(announced.IsCompleted);

        Assert.True(GameUICache.TryGet<TileDiscountPanel>(out var panel));
        if (isDestroyed)
            panel.Destroy();
        else
            panel.Close();
        // A single frame must be enough for the waiting task to notice that its panel is gone.
        match.PlayFrame();

        Assert.True(announced.IsCompleted);
        // Plays on past the cut, so that anything still running on the panel would show up as an
        // error.
        match.Play(5);
        Assert.Empty(match.Errors);
    }

    [Fact]
    public void ATileThatWaitsForAnAuctionGetsNoDiscount()
    {
        var properties = match.Board.GetPropertyTiles().ToList();
        // Leaves only the first property free of auctions, so it alone may be returned.
        properties.Skip(1).ToList().ForEach(tile => tile.SetAuctionCandidate(true));
        Assert.Equal([properties[0]], discounts.GetUnboughtStreetTiles());
    }
}
