/*
 * Checks loans, buildings, offers and trades on the brown streets, along with what the bank does
 * with tiles it holds. Prepare gives the own seat the first two brown streets, sets its money to
 * 500 and then applies a named state. The tests call the seat's actions by tile id and compare
 * money, owner, offer and signs. Prices come from the tile's own config wherever possible, so the
 * expected sums follow the board's values.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>Loans, buildings and trades, which any seat may do between the steps of its turn.</summary>
public sealed class SideActionTests
{
    static Tile Group(MatchFixture match, int nth) => match.Board.GetTilesByColor(TileColor.Brown)[nth];

    /// <summary>Brings the first brown street into a state.</summary>
    static Tile Prepare(MatchFixture match, string state)
    {
        var tile = Group(match, 0);
        tile.BuyTile(match.Me);
        // Owning both streets lets the group be built on, and the second one carries the "other"
        // states.
        Group(match, 1).BuyTile(match.Me);
        // Set after the purchases and before the state, so every test starts from 500 whatever
        // came before. A name without a branch, such as "free", leaves both streets bare and
        // unlisted.
        match.Me.config.money = 500;
        if (state == "in loan")
            tile.SetLoanState(true, animateVisual: false);
        else if (state == "other in loan")
            Group(match, 1).SetLoanState(true, animateVisual: false);
        else if (state == "built on")
            tile.SyncDevelopment(1, hasHotel: false);
        else if (state == "other built on")
            Group(match, 1).SyncDevelopment(1, hasHotel: false);
        else if (state == "listed")
            match.Me.OfferToSellTile(tile.GetId(), 77);
        else if (state == "poor")
            match.Me.config.money = 5;
        return tile;
    }

    /// <summary>
    /// Each row holds the action, the state for Prepare and the key of the expected refusal. Some
    /// states concern the other street of the group, which can block an action on this one.
    /// </summary>
    public static TheoryData<string, string, string> Refusals => new()
    {
        { "borrow", "in loan", "game.this_property_currently_mortgaged" },
        { "borrow", "built on", "game.need_sell_this_property_s" },
        { "borrow", "other in loan", "game.can_only_have_one_mortgaged" },
        { "pay back", "free", "game.this_property_isn_t_mortgaged" },
        { "offer", "in loan", "game.this_property_mortgaged_bank_pay" },
        { "offer", "built on", "game.need_demolish_this_property_s" },
        { "offer", "other built on", "game.need_demolish_this_property_s" },
        { "offer", "listed", "game.cancel_previous_sale_first" },
    };

    [Theory]
    [MemberData(nameof(Refusals))]
    public void WhatIsNotAllowedSaysWhyAndChangesNothing(string action, string state, string reason)
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = Prepare(match, state);
        // Read before the action, since a listed tile already carries an offer of 77, which the
        // refused one of 100 must not replace.
        var offer = tile.GetOfferPrice();
        var inLoan = tile.IsInLoan;
        Action<int> act = action switch
        {
            "borrow" => id => match.Me.PutCityInLoan(id),
            "pay back" => id => match.Me.PayLoan(id),
            _ => id => match.Me.OfferToSellTile(id, 100),
        };
        act(tile.GetId());
        Assert.Equal(LocalizationManager.Get(reason), match.Refusal);
        Assert.Equal(500, match.Me.config.money);
        Assert.Equal(offer, tile.GetOfferPrice());
        Assert.Equal(inLoan, tile.IsInLoan);
    }

    [Fact]
    public void ALoanWithdrawsTheOfferAndCostsTenToPayBack()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = Prepare(match, "listed");
        match.Me.PutCityInLoan(tile.GetId());
        // A loan pays half the tile's value, and paying it back costs that half plus 10. For a
        // value of 60 the money goes from 500 to 530 and then to 490.
        Assert.Equal(500 + tile.currentConfig.value / 2, match.Me.config.money);
        Assert.True(tile.IsInLoan);
        Assert.Equal(0, tile.GetOfferPrice());
        match.Me.PayLoan(tile.GetId());
        Assert.Equal(490, match.Me.config.money);
        Assert.False(tile.IsInLoan);
    }

    [Fact]
    public void AGroupIsBuiltAndSoldHouseByHouse()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = Prepare(match, "free");
        // Each call builds a single house, and four calls spread over the two streets make two on
        // each.
        for (var house = 0; house < 4; house++)
            match.Me.BuildHouseOnSet(TileColor.Brown);
        match.Me.BuildHotelOnSet(TileColor.Brown);
        var price = tile.currentConfig;
        // The houses of both streets are paid for, but just one hotel, which stands on the first
        // street.
        var left = 500 - 2 * price.HousePrice - 2 * Group(match, 1).GetHousePrice() - price.HotelPrice;
        Assert.Equal(left, match.Me.config.money);
        Assert.True(tile.HasHotel);
        match.Me.SellDevelopmentOnSet(TileColor.Brown);
        Assert.Equal(left + price.HotelSellPrice, match.Me.config.money);
        // Selling takes off the hotel alone and leaves the two houses beneath it.
        Assert.Equal(2, tile.GetHouseCount());
        // Four houses, one hotel and one sale make six events.
        Assert.Equal(6, match.Events.Count);
    }

    [Fact]
    public void AnOfferAndItsEndLeaveTheOwnersMarkAlone()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = Prepare(match, "free");
        // Lets the mark and the sound of the purchase finish, so that whatever shows up later
        // comes from the offer.
        match.Play(5);
        foreach (var isOffered in new[] { true, false })
        {
            if (isOffered)
                match.Me.OfferToSellTile(tile.GetId(), 90);
            else
                match.Me.CancleOffer(tile.GetId());
            // Checked before any time passes, as a replayed mark would leave its resting pose at
            // once.
            Assert.True(tile.tileUI!.IsOwnerMarkAtOwnedPose);
            match.Play(1);
            Assert.Null(match.Root.Find<SoundSource>("GetTile"));
            Assert.Equal(isOffered, tile.IsForSaleTagShowing);
        }
    }

    [Fact]
    public void ATileThatIsOfferedAgainAtOnceKeepsItsTag()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = Prepare(match, "listed");
        match.Play(1);
        match.Me.CancleOffer(tile.GetId());
        // The new offer comes with no time played since the cancel, so the removal of the old tag
        // must not take the new one with it.
        match.Me.OfferToSellTile(tile.GetId(), 90);
        match.Play(1);
        Assert.True(tile.IsForSaleTagShowing);
    }

    [Fact]
    public void ATileGoesBackAndForthAndIsPaidEveryTime()
    {
        using var match = new MatchFixture(GameMode.OfflinePlayer);
        var tile = Prepare(match, "free");
        var other = match[1];
        for (var round = 0; round < 3; round++)
        {
            match.Me.OfferToSellTile(tile.GetId(), 90);
            other.TradeTile(tile.GetId(), 90);
            // The seller goes from 500 to 590 and the buyer from 800 to 710. The trade back
            // restores both sums, so the same numbers hold in each of the three rounds.
            Assert.Equal(590, match.Me.config.money);
            Assert.Equal(710, other.config.money);
            Assert.Equal(other, tile.owner);
            other.OfferToSellTile(tile.GetId(), 90);
            match.Me.TradeTile(tile.GetId(), 90);
            Assert.Equal(500, match.Me.config.money);
            Assert.Equal(800, other.config.money);
            Assert.Equal(match.Me, tile.owner);
            // A finished trade must also leave the sale list, or the next round's offer would meet
            // an old one.
            Assert.False(TilesForSaleManager.Instance!.IsTileForSale(tile.GetId()));
        }
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, true)]
    [InlineData(GameMode.OfflinePlayer, false)]
    public void TheBankPutsUpASignOnlyWhereItsTilesCanBeBought(GameMode mode, bool isForSale)
    {
        using var match = new MatchFixture(mode);
        var tile = Prepare(match, "free");
        match.Me.Broke();
        match.Play(6);
        // The bank gets the tile in both modes, and only the sticker differs.
        Assert.True(tile.IsBankOwnedForSale);
        Assert.Equal(isForSale, tile.IsForSaleStickerVisible);
    }

    [Fact]
    public void TheBankSellsWhatItHoldsAndItsOffersCannotBeCancelled()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = match.Tile(TileType.Street);
        // The tile goes straight to the bank, without a seat having to go broke first.
        match.Board.ConvertTileToBankOffer(tile);
        match.Me.CancleOffer(tile.GetId());
        Assert.Equal(LocalizationManager.Get("game.bank_sale_can_t_be"), match.Refusal);
        Assert.True(match.Me.TryPurchaseBankTileFromMarketplace(tile.GetId()));
        Assert.Equal(800 - tile.currentConfig.value, match.Me.config.money);
        Assert.Equal(match.Me, tile.owner);
        // The second try fails because the tile now has an owner and is no longer the bank's to
        // sell.
        Assert.False(match.Me.TryPurchaseBankTileFromMarketplace(tile.GetId()));
    }

    [Fact]
    public void BetweenRollAndWalkNothingIsLost()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        var tile = Prepare(match, "free");
        match.Me.StartTurn();
        match.Me.dice.ClickOnDice();
        match.Play(1.3);
        // Looking at a tile takes the tap away from the pawn that is waiting to walk. The loan
        // must bring it back and keep the destination, or the turn could not go on.
        match.Me.SuppressPawnMoveHintsForTileInspection();
        Assert.Null(match.Me.pawn.Pressed);
        match.Me.PutCityInLoan(tile.GetId());
        Assert.NotNull(match.Me.pawn.Pressed);
        Assert.NotNull(match.Board.recentDestinationTile);
    }
}
