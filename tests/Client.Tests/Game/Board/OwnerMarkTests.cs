/*
 * Watches the mark, the for-sale tag and the building tokens of a tile while its holder changes,
 * often frame by frame. Every test starts from a fresh match in which seat 0 already holds tile 1
 * without animation, so its blue mark is in place. Changes go in through the tile or the board,
 * the match is played on for a while, and the outcome is read from the tile's flags and from its
 * display.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>What a player sees between two holders of a tile.</summary>
public sealed class OwnerMarkTests : IDisposable
{
    readonly MatchFixture match = new(GameMode.FakeOnline4Player);
    readonly Tile tile;

    public OwnerMarkTests()
    {
        tile = match.Board.GetTileById(1)!;
        tile.BuyTile(match[0], animateVisual: false);
    }

    public void Dispose() => match.Dispose();

    /// <summary>
    /// Null in a match that nobody watches, so only tests with a watched match may use it.
    /// </summary>
    TileDisplay Display => tile.tileUI!;

    [Fact]
    public void TheForSaleTagAndTheOldMarkGoBeforeTheNewColourComes()
    {
        // A listing alone draws nothing here; the reconcile call turns it into the tag, and the
        // second played lets it settle.
        TilesForSaleManager.Instance!.Register(1, match[0], 90);
        match.Board.ReconcilePlayerListingForSaleVisuals();
        match.Play(1);

        tile.OwnTile(match[1], animateVisual: true);
        // Runs for as long as the old holder's blue is shown. In each of these frames the tag may
        // be visible only while the mark still sits in its owned pose, which means the tag goes
        // first and the mark follows.
        while (Display.CurrentOwnerMarkColor == PlayerColorType.Blue)
        {
            Assert.True(tile.ownerMarkAnimating);
            Assert.False(tile.IsForSaleStickerVisible && !Display.IsOwnerMarkAtOwnedPose);
            match.PlayFrame();
        }

        Assert.False(tile.IsForSaleStickerVisible);
        // The colour has just changed, and the mark must be out of its pose at that moment, or the
        // player would see it switch colour in place.
        Assert.False(Display.IsOwnerMarkAtOwnedPose);
        match.Play(1);
        Assert.True(tile.HasStablePlayerOwnerMarkVisual);
        Assert.Equal(PlayerColorType.Green, Display.CurrentOwnerMarkColor);
    }

    [Fact]
    public void AReleaseThatIsOvertakenByAPurchaseStillEnds()
    {
        // A counter instead of a flag, so that a callback that runs twice fails as well as one
        // that never runs.
        var released = 0;
        match.Board.ResetPlayerTiles(match[0], animateDisown: true, () => released++);

        tile.BuyTile(match[1], animateVisual: true);
        match.Play(2);

        Assert.Equal(1, released);
        Assert.True(tile.HasStablePlayerOwnerMarkVisual);
    }

    [Fact]
    public void TheTilesOfABrokeSeatGoToTheBankOneAfterAnother()
    {
        match.Board.GetTileById(2)!.BuyTile(match[0], animateVisual: false);
        match.Board.UpdateDevelopment(1, 2, false);
        // Seat 2's pawn stands on a tile that changes hands and must still be registered there
        // afterwards.
        match.Board.SetPawn(match[2].pawn, 1);
        var isOver = false;

        match.Board.ResetPlayerTiles(match[0], animateDisown: true, () => isOver = true, staggerBetweenTiles: 0.2f, convertToBankForSale: true);
        // With 0.2 seconds between tiles, the second one still has its owner right after the call;
        // both are done within the 0.3 seconds played next.
        Assert.True(match.Board.GetTileById(2)!.HasOwner);
        match.Play(0.3);

        Assert.True(isOver);
        Assert.Equal(0, tile.GetHouseCount());
        Assert.Equal(tile.currentConfig.value, tile.GetPrice());
        Assert.True(tile.IsOwningPawn(match[2].pawn));
        // The callback does not wait for the bank's sale visuals, which may need up to two seconds
        // more.
        match.PlayUntil(() => tile.IsBankForSaleVisualComplete, atMost: 2);
    }

    [Fact]
    public void ATileThatIsLitAboveThePopupsStaysInItsPlaceAndHidesItsMark()
    {
        match.Root.Add(new PopupUICanves());
        var mark = Display.Find<TileMarkVisual>()!;
        var place = PlaceAndSize();

        tile.BringVisualToFront();
        match.PlayFrame();
        Assert.Equal(place, PlaceAndSize());
        // While lit, the display hangs outside the board's tree, so its place on the screen has to
        // be kept across the change of parent.
        Assert.False(Display.IsWithin(match.Board));
        Assert.Equal(0, mark.Alpha);

        tile.RestoreVisualOrder();
        match.PlayFrame();
        Assert.Equal(place, PlaceAndSize());
        Assert.True(Display.IsWithin(match.Board));
        Assert.Equal(1, mark.Alpha);

        // Rounds to whole units so that tiny float differences from the change of parent do not
        // count.
        string PlaceAndSize() => $"{Display.ScreenRect.Center:0} {Display.ScreenRect.Size:0}";
    }

    [Fact]
    public void AMatchThatNobodyWatchesDoesWithoutLooks()
    {
        // Has to be set before Initialize, and the tile is fetched after it.
        match.IsWatched = false;
        match.Board.Initialize(canSpendGem: false, GameDifficulty.Simple);
        var plain = match.Board.GetTileById(1)!;
        var isFree = false;

        plain.BuyTile(match[0]);
        plain.DisOwnTile(animateDisown: true, () => isFree = true);

        Assert.Null(plain.tileUI);
        // The callback has run inside DisOwnTile, since no time is played in between.
        Assert.True(isFree);
    }

    [Fact]
    public void OneTokenStandsForEachNumberOfHouses()
    {
        // Joins the names of all visible tokens, so two shown at once would give "1 house 2 house"
        // and fail.
        string Shown() => string.Join(' ', Display.Children.OfType<BuildingToken>().Where(token => token.IsVisible).Select(token => token.Name));

        foreach (var (houses, hotel, shown) in new[] { (1, false, "1 house"), (2, false, "2 house"), (0, true, "1 hotel"), (2, false, "2 house"), (1, false, "1 house"), (0, false, "") })
        {
            match.Board.UpdateDevelopment(1, houses, hotel);
            match.Play(0.5);
            Assert.Equal(shown, Shown());
        }
    }
}
