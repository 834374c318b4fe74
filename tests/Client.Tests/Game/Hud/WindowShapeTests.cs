/*
 * Sets the table to the canvas that belongs to a window of given pixels, and then compares the
 * screen rectangles of board, cards, tiles and panels with each other. Sizes change only through
 * Window, which also lets the table play for a moment, so rectangles have to be read after it and
 * not kept from before. Some tests open a panel in a window that stays as it is; others change the
 * window while a panel is open or a pawn walks, to see that it follows. The test runner makes a
 * new instance, and so a new table, for each case.
 */
using System.Numerics;
using static Brelta.Client.Tests.TableFixture;

namespace Brelta.Client.Tests.Game;

/// <summary>The table in the windows that people have, whose canvases are no round numbers.</summary>
public sealed class WindowShapeTests : IDisposable
{
    readonly TableFixture table = new(GameMode.FakeOnline4Player);

    static BoardManager Board => Manager.boardManager!;

    /// <summary>
    /// The tenth of a second lets the layout settle on the new canvas before a test measures
    /// anything.
    /// </summary>
    void Window(int width, int height)
    {
        table.Resize(table.CanvasFor(width, height));
        table.Play(0.1);
    }

    [Theory]
    [InlineData(546, 972, 510)]
    [InlineData(1366, 700, 650)]
    [InlineData(1920, 1080, 950)]
    [InlineData(1024, 768, 540)]
    [InlineData(800, 800, 420)]
    public void TheBoardTakesTheRoomAndNothingCoversIt(int width, int height, int leastBoardPixels)
    {
        Window(width, height);
        // Rectangles are in canvas units, so the height is scaled to window pixels first. On a
        // canvas half as high as its window, a board of 475 units would count as 950 pixels.
        Assert.True(Board.ScreenRect.Height * height / table.CanvasSize.Y >= leastBoardPixels);
        // Six parts: the board, the four seats' cards and the chat button.
        Rect[] parts = [Board.ScreenRect, .. Enumerable.Range(0, 4).Select(seat => Card(seat).ScreenRect), table.Root.Find<GameChatOpenButton>()!.ScreenRect];
        foreach (var (i, part) in parts.Index())
        {
            // Two opposite corners are enough to prove that a whole rectangle is inside.
            Assert.True(table.Root.ScreenRect.Contains(part.Position) && table.Root.ScreenRect.Contains(part.Position + part.Size));
            // Skipping up to i + 1 compares each pair once and no part with itself, which makes 15
            // pairs for six parts.
            Assert.DoesNotContain(parts.Skip(i + 1), part.Meets);
        }

        // A line has to be in the log, or there would be no rectangle for the toast to keep clear
        // of.
        LogManager.Instance!.AddLog(logType.Tax, 50, Seat(1));
        TextCautionNotif.instance!.Show("A notice that is as long as two lines, which the toast has to find room for above the log", delayfactor: 1);
        table.Play(0.6);
        Assert.False(TextCautionNotif.instance.Children[0].ScreenRect.Meets(table.Root.Find<LogManager.Log>()!.ScreenRect));
    }

    [Fact]
    public void ALiftedTileStaysOnItsPlaceBesideItsCardAndTakesNoPress()
    {
        foreach (var tile in Board.GetPropertyTiles())
        {
            tile.BuyTile(Seat(0), animateVisual: false);
            // The offer opens in the narrow window and stays open through the change to the wide
            // one, so both the first placing and the move are checked.
            Window(546, 972);
            Board.offerPanel!.ShowSellOffer(tile);
            table.Play(0.5);
            AssertBeside(tile);
            Window(1366, 700);
            AssertBeside(tile);
            table.Press(tile.ScreenRect.Center);
            // The pattern also holds when the panel was never made, which counts as not open.
            Assert.False(table.Root.Find<TileDetailBoughtPanel>() is { IsOpen: true });
            Board.offerPanel.Close();
            table.Play(0.5);
        }

        void AssertBeside(Tile tile)
        {
            // The tile keeps its place on the board while its tileUI is drawn elsewhere in the
            // tree, so the two positions must agree to a tenth of a unit.
            Assert.InRange(Vector2.Distance(tile.ScreenRect.Position, tile.tileUI!.ScreenRect.Position), 0, 0.1f);
            Assert.False(Board.offerPanel!.Find<Sheet>()!.ScreenRect.Meets(tile.ScreenRect));
        }
    }

    [Theory]
    [InlineData(546, 972, 1)]
    [InlineData(1024, 768, 1.09f)]
    [InlineData(1366, 700, 1.3f)]
    public void ACardIsMagnifiedAsFarAsItLeavesTheTableInSight(int width, int height, float zoom)
    {
        Window(width, height);
        var tile = Board.GetPropertyTiles().First();
        var card = GameUICache.GetOrLoadSync<TileLandUnBoughtPanel>()!;
        card.LandOnTile(tile, () => { }, () => { }, () => { }, showAuctionButton: true, auctionEntryCost: 10);
        table.Play(0.5);
        var sheet = card.Find<Sheet>()!;
        // Drawn width divided by laid out width gives the magnification.
        Assert.Equal(zoom, sheet.ScreenRect.Width / sheet.Size.X, 0.01);
        Assert.False(sheet.ScreenRect.Meets(tile.ScreenRect));

        // A taller card may have to shrink. Its limit is 85% of the canvas height: a sheet as high
        // as the canvas may be drawn at 0.85 at most, while a low one keeps its zoom.
        sheet.Add(new Node { Height = 100 });
        table.Arrange();
        Assert.Equal(Math.Min(zoom, 0.85f * table.CanvasSize.Y / sheet.Size.Y), sheet.ScreenRect.Width / sheet.Size.X, 0.01);
    }

    /// <summary>The card of a debt makes itself small enough, also when the window changes under it.</summary>
    [Fact]
    public void EveryTileThatBringsMoneyIsInReachBesideADebt()
    {
        foreach (var street in Board.GetStreetTiles())
        {
            // Every street gets an owner and one house, so each of them has something to turn into
            // money.
            street.BuyTile(Seat(0), animateVisual: false);
            street.SyncDevelopment(1, hasHotel: false);
        }

        // The purse is emptied so that the tax can't be paid and becomes a debt.
        Seat(0).SpendMoney(Seat(0).config.money, playFx: false);
        Manager.currentPlayer = Seat(0);
        // Opened once before the loop, so the same card has to adapt to all four windows in turn.
        GameUICache.GetOrLoadSync<TileTaxPanel>()!.LandOnTile(Board.tiles.First(tile => tile.GetTileType() == TileType.Tax), () => { });
        foreach (var (width, height) in new[] { (546, 972), (1366, 700), (1024, 768), (800, 800) })
        {
            Window(width, height);
            // The red line goes by itself.
            table.Play(5);
            // The topmost node at the street's centre must be its own tileUI; anything lying over
            // it would take the press instead.
            Assert.All(Board.GetStreetTiles(), street => Assert.Equal(street.tileUI, table.Input.NodeAt(street.ScreenRect.Center)));
        }
    }

    [Fact]
    public void NoTileLiesOnAnAuction()
    {
        Window(546, 972);
        var own = Board.GetTilesByColor(TileColor.Blue)[0];
        own.BuyTile(Seat(0), animateVisual: false);
        // This offer lifts a tile and is not closed by the test, so the first auction meets a tile
        // that is already up.
        Board.offerPanel!.ShowSellOffer(own);
        var auction = GameUICache.GetOrLoadSync<AuctionPanel>()!;
        foreach (var tile in Board.GetPropertyTiles().Where(tile => tile != own))
        {
            auction.ShowPanel(new() { Tile = tile, TileName = tile.GetName(), TileSprite = tile.GetSprite(), OwnMoney = 800 }, () => { }, () => { });
            table.Play(0.5);
            // A tile is lifted when its tileUI hangs under another node than the tile itself.
            var lifted = Board.tiles.Where(any => any.tileUI!.Parent != any);
            // Fails on two things: a lifted tile that isn't the one being auctioned, and a lifted
            // tile that overlaps the auction's sheet.
            Assert.DoesNotContain(lifted, any => any != tile || auction.Find<Sheet>()!.ScreenRect.Meets(any.ScreenRect));
        }
    }

    [Fact]
    public void AWalkEndsOnItsTileWhenTheWindowChangesOnTheWay()
    {
        var pawn = Seat(0).pawn;
        Manager.currentPlayer = Seat(0);
        Manager.StartTurn();
        Seat(0).dice.ClickOnDice();
        // Waits for the first step, so that the window changes in the middle of the walk.
        table.PlayUntil(() => Seat(0).isMoving);
        Window(1366, 700);
        table.PlayUntil(() => !Seat(0).isMoving);
        // Without this, a pawn that never left tile 0 could pass the next check.
        Assert.NotEqual(0, pawn.finalTile!.GetId());
        Assert.True(pawn.finalTile.ScreenRect.Contains(pawn.ScreenRect.Center));
    }

    [Fact]
    public void ADiscountIsStampedOnItsTileWhenTheWindowChangesBefore()
    {
        var tile = Board.GetPropertyTiles().First();
        var panel = GameUICache.GetOrLoadSync<TileDiscountPanel>()!;
        panel.ShowForTile(tile, () => { });
        table.Play(0.5);
        Window(1366, 700);
        table.Play(1.5);
        // The arm is the last child of the animation. The middle of its lower edge has to meet the
        // tile's centre within 3 units.
        var arm = panel.Find<TileDiscountPanelAnimation>()!.Children[^1].ScreenRect;
        Assert.InRange(Vector2.Distance(tile.ScreenRect.Center, new Vector2(arm.Center.X, arm.Bottom)), 0, 3);
    }

    [Theory]
    [InlineData(1366, 700)]
    [InlineData(1920, 1080)]
    [InlineData(1024, 768)]
    public void BesideAnOpenCardADiscountHangsOnNoProperty(int width, int height)
    {
        Window(width, height);
        // Tiles in the middle column are left out, because they lie on neither side and the
        // comparison of sides below would mean nothing for them.
        foreach (var tile in Board.GetPropertyTiles().Where(tile => Math.Abs(tile.ScreenRect.Center.X - Board.ScreenRect.Center.X) > 1))
        {
            // The open card is that of another property, so the discount has to find room beside a
            // card that isn't its own.
            Board.tileDetailUnBoughtPanel!.ShowTile(Board.GetPropertyTiles().First(other => other != tile));
            var panel = GameUICache.GetOrLoadSync<TileDiscountPanel>()!;
            panel.ShowForTile(tile, () => { });
            table.Play(0.5);
            var seal = panel.Find<TileDiscountPanelAnimation>()!.Children[0].ScreenRect;
            Assert.True(table.Root.ScreenRect.Contains(seal.Position) && table.Root.ScreenRect.Contains(seal.Position + seal.Size));
            Assert.DoesNotContain(Board.tiles, any => any.ScreenRect.Meets(seal));
            // The seal hangs on the same side of the board as the tile it is for.
            Assert.Equal(tile.ScreenRect.Center.X < Board.ScreenRect.Center.X, seal.Center.X < Board.ScreenRect.Center.X);
            panel.Close();
            table.Play(0.5);
        }
    }

    [Fact]
    public void ADiscountBesideACardStaysInSightWhenTheWindowChanges()
    {
        Window(1366, 700);
        Board.tileDetailUnBoughtPanel!.ShowTile(Board.GetPropertyTiles().Last());
        var panel = GameUICache.GetOrLoadSync<TileDiscountPanel>()!;
        panel.ShowForTile(Board.GetPropertyTiles().First(), () => { });
        table.Play(0.5);
        // Card and discount are both open when the wide window turns narrow, so both have to find
        // new places.
        Window(546, 972);
        var seal = panel.Find<TileDiscountPanelAnimation>()!.Children[0].ScreenRect;
        Assert.True(table.Root.ScreenRect.Contains(seal.Position) && table.Root.ScreenRect.Contains(seal.Position + seal.Size));
        Assert.False(seal.Meets(Board.tileDetailUnBoughtPanel!.Find<Sheet>()!.ScreenRect));
    }

    [Fact]
    public void TheArmWithTheStampAppearsAboveItsTile()
    {
        var tile = Board.GetPropertyTiles().First();
        var panel = GameUICache.GetOrLoadSync<TileDiscountPanel>()!;
        panel.ShowForTile(tile, () => { });
        var arm = panel.Find<TileDiscountPanelAnimation>()!.Children[^1];
        // Stops at the first frame in which the arm is there. Only the horizontal distance is
        // checked, as the arm is still above the tile.
        table.PlayUntil(() => arm.Active);
        Assert.InRange(Math.Abs(arm.ScreenRect.Center.X - tile.ScreenRect.Center.X), 0, 3);
    }

    public void Dispose() => table.Dispose();
}
