/*
 * Puts tiles into different states of ownership, sale, loan and development, opens their cards and
 * checks which buttons and texts appear and when a card closes or gives way to another. Begin
 * comes first in each test, since the board and the seats belong to its match. Some tests arrange
 * the tile before showing it, others change it while the card is open to see whether the card
 * follows. The building, loan and offer panels are checked where they depend on the same tile or
 * on the player's money.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TileDetailTests : PanelFixture
{
    // Brown: 1 and 2. Pink: 7, 9 and 10.
    const int Brown = 1;
    const int Pink = 7;

    /// <summary>
    /// Half a second is played before the panel is returned, so a test reads or presses it after
    /// its first frames.
    /// </summary>
    TileDetailBoughtPanel Show(int tileId)
    {
        var panel = Panel<TileDetailBoughtPanel>();
        panel.ShowTile(Match.Board.GetTileById(tileId)!);
        Match.Play(0.5);
        return panel;
    }

    /// <summary>The buttons that are there, a refused one in brackets.</summary>
    static string Offered(TileDetailBoughtPanel panel) => string.Join(' ',
        from entry in new[] { (panel.sellbutton, "sell"), (panel.buildButton, "build"), (panel.loanButton, "loan"), (panel.forSaleBuyButton, "buy"), (panel.forSaleCancelButton, "cancel") }
        where entry.Item1.ActiveInTree
        select entry.Item1.Refused ? $"({entry.Item2})" : entry.Item2);

    /// <summary>
    /// The start of a state names the owner and its end the condition: "partner's, in loan" gives
    /// both Brown tiles to seat 2 and puts tile 1 in loan. The expected buttons stand in the order
    /// in which Offered lists them.
    /// </summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, "other", "")]
    [InlineData(GameMode.OfflineBot, "other, listed", "buy")]
    [InlineData(GameMode.OfflineBot, "other, dear", "(buy)")]
    [InlineData(GameMode.OfflinePlayer, "other, listed", "")]
    [InlineData(GameMode.OfflineBot, "bank", "buy")]
    [InlineData(GameMode.OfflineBot, "own", "sell build")]
    [InlineData(GameMode.FakeOnline4Player, "own", "sell build")]
    [InlineData(GameMode.FakeOnline4Player, "own, half", "sell (build)")]
    [InlineData(GameMode.FakeOnline4Player, "own, built", "(sell) build")]
    [InlineData(GameMode.FakeOnline4Player, "own, in loan", "(sell) (build)")]
    [InlineData(GameMode.OfflineBot, "own, listed", "(build) cancel")]
    [InlineData(GameMode.OfflinePlayer, "own", "")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "own", "sell build loan")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "partner's, in loan", "(sell) (build) loan")]
    [InlineData(GameMode.FakeOnline2Vs2Player, "partner's, and out", "")]
    public void EverybodySeesWhatTheyCanDo(GameMode mode, string state, string buttons)
    {
        Begin(mode, mode == GameMode.FakeOnline2Vs2Player ? GameDifficulty.Difficult : GameDifficulty.Simple);
        var seat = state.StartsWith("own") ? Me : Match[state.StartsWith("partner") ? 2 : 1];
        // The bank's tile is left without a buyer. Of the other states, "own, half" alone stops at
        // one Brown street, which leaves the group incomplete and the build button refused.
        var tile = state == "bank" ? Match.Board.GetTileById(Brown)! : Own(Brown, seat);
        if (state == "bank")
            Match.Board.ConvertTileToBankOffer(tile);
        else if (state != "own, half")
            Own(Brown + 1, seat);
        // It is the viewer who is out here, not the partner who owns the tile.
        Me.isBroke = state.EndsWith("out");
        if (state.EndsWith("built"))
            tile.SyncDevelopment(1, hasHotel: false);
        if (state.EndsWith("in loan"))
            tile.SetLoanState(true, animateVisual: false);
        // A dear tile costs the same 100 as a listed one. What differs is the viewer's money,
        // which is set to 99 below, one coin short.
        if (state.EndsWith("listed") || state.EndsWith("dear"))
            seat.OfferToSellTile(Brown, 100);
        if (state.EndsWith("dear"))
            Me.config.money = 99;
        Assert.Equal(buttons, Offered(Show(Brown)));
    }

    /// <summary>Around one device nobody can build.</summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, false, "game.rent_price game.rent_hotel")]
    [InlineData(GameMode.OfflinePlayer, false, "game.rent_price")]
    [InlineData(GameMode.FakeOnline4Player, true, "game.rent_price game.rent_hotel game.auction_hint")]
    public void AFreeStreetSaysWhatCanBecomeOfIt(GameMode mode, bool hasAuctionSign, string said)
    {
        Begin(mode);
        Match.Board.UpdateForAuction(Brown, hasAuctionSign);
        Match.Board.GetTileById(Brown)!.HandleTileClick();
        var texts = Panel<TileDetailUnBoughtPanel>().FindAll<TextPrefab>().Where(text => text.ActiveInTree).Select(text => text.GetText()).ToHashSet();
        // Other texts on the panel are ignored. The result follows the order of these keys, so the
        // expected string has to use it too.
        string[] keys = ["game.rent_price", "game.rent_hotel", "game.auction_hint"];
        Assert.Equal(said, string.Join(' ', keys.Where(key => texts.Contains(LocalizationManager.Get(key)))));
    }

    [Fact]
    public void DetailsMakeWayForThePawnAndForDecisions()
    {
        Begin(GameMode.FakeOnline4Player);
        Me.dice.ClickOnDice();
        Match.Play(1.3);
        var panel = Show(Pink);
        // The card was opened after the throw, and the start of the walk has to close it.
        Match.PlayUntil(() => Me.isMoving, atMost: 3);
        Assert.False(panel.IsOpen);
        Show(Pink);
        // The second cause is a decision: landing on the tax tile has to close the card that was
        // just opened again.
        Match.Land(Me, Match.Tile(TileType.Tax));
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void AnOpenCardFollowsWhatHappensToItsTile()
    {
        Begin(GameMode.OfflineBot);
        Panel<TileDetailUnBoughtPanel>().ShowTile(Match.Board.GetTileById(Pink)!);
        // Nobody opens the second panel here. The purchase itself has to replace the card of the
        // free tile with that of the owned one.
        Own(Pink, Match[1]);
        var panel = Panel<TileDetailBoughtPanel>();
        Assert.True(panel.IsOpen);
        Assert.Equal("", Offered(panel));
        Match[1].OfferToSellTile(Pink, 130);
        Assert.Equal("buy", Offered(panel));
        Match[1].CancleOffer(Pink);
        Assert.Equal("", Offered(panel));

        // The bank's offer may be told of before the broke seat has let go.
        TilesForSaleManager.Instance!.RegisterBankOffer(Pink, 110);
        Assert.Equal("", Offered(panel));
        // The offer registered above shows its button only now that the seat has given up its
        // tiles.
        Match.Board.ResetPlayerTiles(Match[1], convertToBankForSale: true);
        Assert.Equal("buy", Offered(panel));
        Match.Play(0.5);
        Match.Press(panel.forSaleBuyButton);
        Assert.Equal(Me, Match.Board.GetTileById(Pink)!.owner);

        Show(Pink);
        // This is the way back, from an owned tile to a free one. One frame is played before the
        // check, whereas the changes of owner and offer above are read at once.
        Match.Board.GetTileById(Pink)!.ResetTile();
        Match.PlayFrame();
        Assert.False(Panel<TileDetailBoughtPanel>().IsOpen);
        Assert.True(Panel<TileDetailUnBoughtPanel>().IsOpen);
    }

    [Fact]
    public void AnOpenCardFollowsItsDiscountAndItsGroup()
    {
        Begin(GameMode.OfflineBot);
        var tile = Match.Board.GetTileById(Brown)!;
        Panel<TileDetailUnBoughtPanel>().ShowTile(tile);
        tile.ApplyDiscount(50, showSticker: false);
        tile.ShowDiscountStickerNow();
        // The expected price comes from the tile after its discount, so this checks that the open
        // card follows and not how much is taken off.
        Assert.True(Reads<TileDetailUnBoughtPanel>(tile.GetPrice()));

        Own(Brown, Match[1]);
        var rentAlone = tile.GetRent();
        Assert.True(Reads<TileDetailBoughtPanel>(rentAlone));
        // The second Brown street completes the group, and the rent for a single street has to
        // vanish from the card.
        Own(Brown + 1, Match[1]);
        Assert.False(Reads<TileDetailBoughtPanel>(rentAlone));

        // Looks through the visible texts of the panel for one that equals the formatted number,
        // wherever it stands.
        static bool Reads<T>(int number) where T : GameUIPopup =>
            Panel<T>().FindAll<TextPrefab>().Any(text => text.ActiveInTree && text.GetText() == LocalizationManager.FormatNumber(number));
    }

    [Fact]
    public void AnOpenCardKnowsWhatCanBePaidFor()
    {
        Begin(GameMode.FakeOnline4Player);
        // Leaves exactly 30 coins, whatever the match started with.
        Me.SpendMoney(Me.config.money - 30, playFx: false);
        Own(Pink, Match[1]);
        Match[1].OfferToSellTile(Pink, 130);
        // The loan and building buttons are taken before their panels are shown. That works
        // because Panel gets the panels from the cache, and the same ones are shown below.
        Button[] buttons = [Show(Pink).forSaleBuyButton, Panel<TileLoanPanel>().payLoanButton, Panel<TileColorSetPanel>().buildButton];
        Own(Brown).SetLoanState(true, animateVisual: false);
        Panel<TileLoanPanel>().ShowForTile(Match.Board.GetTileById(Brown));
        // The whole Blue group is owned, so that a missing street is not what makes the build
        // button refuse.
        foreach (var street in Match.Board.GetTilesByColor(TileColor.Blue))
            Own(street.GetId());
        Match.Board.ShowColorSetPanel(TileColor.Blue, Me);

        Assert.All(buttons, button => Assert.True(button.Refused));
        // The same 500 comes and goes while the panels are left alone, so the buttons have to
        // follow the money in both directions.
        Me.RecieveMoney(500, isFromBank: true, playFx: false);
        Assert.All(buttons, button => Assert.False(button.Refused));
        Me.SpendMoney(500, playFx: false);
        Assert.All(buttons, button => Assert.True(button.Refused));
    }

    [Fact]
    public void AListedTileIsBoughtOnceAndThePanelCloses()
    {
        Begin(GameMode.OfflineBot);
        var tile = Own(Pink, Match[1]);
        Match[1].OfferToSellTile(Pink, 130);
        var panel = Show(Pink);
        Match.Press(panel.forSaleBuyButton);
        // The second press goes straight to the handler, past any check of whether the button can
        // still be reached.
        panel.forSaleBuyButton.Pressed!();
        Assert.Equal(Me, tile.owner);
        // One payment of 130 from 800 leaves 670, while a second would leave 540.
        Assert.Equal(670, Me.config.money);
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void APurchaseThatIsRefusedCanBeTriedAgain()
    {
        Begin(GameMode.OfflineBot);
        var tile = Match.Board.GetTileById(Pink)!;
        Match.Board.ConvertTileToBankOffer(tile);
        var panel = Show(Pink);
        // The player goes broke after the card is shown, so the refusal comes in answer to the
        // press.
        Me.isBroke = true;
        Match.Press(panel.forSaleBuyButton);
        AssertRefused("common.bankrupt_player_can_t_buy");
        // A refusal has to end the pending purchase and leave the button usable, or there could be
        // no second try.
        Assert.False(panel.IsMarketplaceBuyPending);
        Assert.True(panel.forSaleBuyButton.Interactable);
    }

    /// <summary>
    /// The limits lie 40 below and above the value, but not below 0: 200 gives 160 and 240, while
    /// 25 gives 0 and 65.
    /// </summary>
    [Theory]
    [InlineData(200, 160, 240)]
    [InlineData(30, 0, 70)]
    [InlineData(25, 0, 65)]
    public void AnOfferGoesInTensAroundTheValue(int value, int lowest, int highest)
    {
        Begin(GameMode.OfflineBot);
        var panel = Panel<OfferPanel>();
        // The tile is made by hand and is not on the board, so that its value can be chosen
        // freely.
        panel.ShowSellOffer(new Tile(new TileData { Type = TileType.Street, Name = "", NameEnglish = "", Picture = "camel", Value = value }));
        Match.Play(0.5);
        Assert.Equal(lowest, PressToTheEnd(panel.downButton));
        // These presses start at the lowest price, where the line above left the panel, and not at
        // the value.
        Assert.Equal(highest, PressToTheEnd(panel.upButton));

        int PressToTheEnd(Button button)
        {
            // The loop relies on the button ceasing to be interactable at the limit, as nothing
            // else ends it.
            while (button.Interactable)
                Match.Press(button);
            return panel.Value;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APriceStaysOnTheTileOnlyIfItIsListed(bool isInLoan)
    {
        Begin(GameMode.FakeOnline4Player);
        var tile = Own(Brown);
        var details = Show(Brown);
        Match.Press(details.sellbutton);
        var offer = Panel<OfferPanel>();
        Match.Play(0.5);
        Match.Press(offer.upButton);
        // The loan state is set between choosing the price and confirming it, so it is the
        // confirmation that has to notice a loan.
        tile.SetLoanState(isInLoan, animateVisual: false);
        Match.Press(offer.okbutton);
        // One press of the up button makes the price 10 more than the value. With a loan the tile
        // has to keep a price of 0.
        Assert.Equal(isInLoan ? 0 : tile.currentConfig.value + 10, tile.GetOfferPrice());
        Assert.Equal(!isInLoan, TilesForSaleManager.Instance!.IsTileForSale(Brown));
        Assert.False(details.IsOpen);
        Assert.False(offer.IsOpen);
    }

    [Fact]
    public void AWishToBuyLeavesNoPriceOnSomebodyElsesTile()
    {
        Begin(GameMode.OfflineBot);
        var tile = Own(Brown, Match[1]);
        Show(Brown).OfferToBuy(tile);
        Match.Play(0.5);
        Match.Press(Panel<OfferPanel>().okbutton);
        // The price belongs to the wish, which is logged as the newest event, and not to the tile
        // of the other seat.
        Assert.Equal(0, tile.GetOfferPrice());
        Assert.Equal(logType.OfferBuy, Match.Events[^1].Type);
    }
}
