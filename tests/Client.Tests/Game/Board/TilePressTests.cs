/*
 * Presses real points on the screen and checks which tile's card opens. Opened does the work for
 * both tests: it presses, finds the open card, asks which property it shows and closes it again.
 * The first test moves pawns over the properties and compares the own turn with another's; the
 * second presses signs where they stick out beyond their tile.
 */
using System.Numerics;
using static Brelta.Client.Tests.TableFixture;

namespace Brelta.Client.Tests.Game;

public sealed class TilePressTests : IDisposable
{
    /// <summary>
    /// Created at the start of each test because the mode comes from its data; Opened must not be
    /// called before that.
    /// </summary>
    TableFixture table = null!;

    static IEnumerable<Tile> Properties => Manager.boardManager!.GetPropertyTiles();

    /// <summary>What a press there opens.</summary>
    Tile? Opened(Vector2 spot)
    {
        table.Press(spot);
        table.Play(0.5);
        // Fails if two cards are open. With no card open the result is null, which the tests use
        // for a press that the pawn took.
        var card = table.Root.FindAll<TilePopup>().SingleOrDefault(popup => popup.IsOpen);
        var shown = Properties.SingleOrDefault(tile => card?.IsShowing(tile) == true);
        card?.Close();
        // Lets the card finish closing, so that the next press does not land on it.
        table.Play(0.5);
        return shown;
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, false)]
    [InlineData(GameMode.OfflinePlayer, false)]
    [InlineData(GameMode.FakeOnline4Player, false)]
    [InlineData(GameMode.FakeOnline4Player, true)]
    public void InTheOwnTurnThePawnTakesItsPressesAndTheTileBesideItOpens(GameMode mode, bool hasCompany)
    {
        table = new TableFixture(mode);
        Manager.currentPlayer = Seat(0);
        Manager.StartTurn();
        // Each round plays 2.5 seconds, half a second for the pawns and one for each press, so a
        // running timer would end the turn during the loop.
        Seat(0).PauseTurnTimer();
        foreach (var tile in Properties)
        {
            foreach (var seat in Manager.playerList.Take(hasCompany ? 4 : 1))
                Manager.boardManager!.SetPawn(seat.pawn, tile.GetId());
            table.Play(0.5);
            Assert.Null(Opened(Seat(0).pawn.ScreenRect.Center));
            // A quarter of the tile's size from its centre, away from the outer side, lies beside
            // the pawn but still on the tile.
            Assert.Equal(tile, Opened(tile.ScreenRect.Center - tile.tileUI!.Outward * tile.ScreenRect.Size / 4));
        }

        Manager.currentPlayer = Seat(1);
        // In another seat's turn the pawn no longer takes the press, and the tile under it opens.
        Assert.Equal(Seat(0).pawn.finalTile, Opened(Seat(0).pawn.ScreenRect.Center));
    }

    [Theory]
    [InlineData(GameMode.FakeOnline4Player, "fa")]
    [InlineData(GameMode.FakeOnline4Player, "en")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "fa")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "en")]
    public void EverySignThatHangsOverAnEdgeOpensItsTileAndNoTagCoversItsName(GameMode mode, string region)
    {
        table = new TableFixture(mode);
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        foreach (var tile in Properties)
        {
            var look = tile.tileUI!;
            tile.BuyTile(Seat(1), animateVisual: false);
            AssertOpens<TileMarkVisual>();
            look.ShowTradeSticker(true, animate: false, null);
            AssertOpens<TileSticker>();
            Assert.False(look.Find<TileSticker>()!.ScreenRect.Meets(Letters(look.FindAll<Label>().First(label => label.Text == tile.GetName()))));
            look.ShowTradeSticker(false, animate: false, null);
            // Only streets get a building sign, so other properties end their round here.
            if (tile.GetTileType() != TileType.Street)
                continue;
            tile.SyncDevelopment(0, hasHotel: true);
            AssertOpens<BuildingToken>();

            void AssertOpens<T>() where T : Node
            {
                table.Play(0.5);
                var sign = look.FindAll<T>().Single(sign => sign.ActiveInTree).ScreenRect;
                // The sign's inner tip, 3 units inside its edge: for a sign 40 long that is 20 - 3
                // = 17 from its centre.
                var end = sign.Center - look.Outward * (sign.Size / 2 - new Vector2(3));
                // Makes the next check mean something: a point within the tile would open it even
                // if the sign took no presses.
                Assert.False(tile.ScreenRect.Contains(end));
                Assert.Equal(tile, Opened(end));
            }
        }

        // A label's box can be larger than its writing, so it is scaled down to the measured
        // letters. A box 120 wide on the screen with letters measuring 60 of 100 gives 72.
        static Rect Letters(Label name) => Rect.Around(name.ScreenRect.Center, name.ScreenRect.Size * name.Measure(name.Size) / name.Size);
    }

    public void Dispose() => table.Dispose();
}
