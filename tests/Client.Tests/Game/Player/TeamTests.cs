namespace Brelta.Client.Tests;

public sealed class TeamTests
{
    [Theory]
    [InlineData(new[] { 1, 2, 1, 2 }, "Blue Red Blue Red")]
    [InlineData(new[] { 1, 0, 1, 0 }, "Blue Red Blue Red")]
    [InlineData(new[] { -1, -1, -1, -1 }, "Blue Red Blue Red")]
    public void TwoAgainstTwoASeatWearsTheColourOfItsSide(int[] sides, string colors)
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        foreach (var seat in match.Manager.playerList)
        {
            seat.config.side = sides[seat.id];
            seat.ApplyTwoVsTwoTeamVisuals();
        }

        Assert.Equal(colors, string.Join(' ', match.Manager.playerList.Select(seat => seat.GetTileOwnerMarkColor())));
        Assert.True(match[1].IsSameTeamAs(match[3]));
        Assert.False(match[1].IsSameTeamAs(match[2]));
    }

    [Theory]
    [InlineData("builds", "tax")]
    [InlineData("builds", "card")]
    [InlineData("pays a loan back", "rent")]
    [InlineData("buys a city", "tax")]
    [InlineData("buys a city", "jail")]
    public void NobodySpendsWhatTheBotBesideThemIsAboutToPay(string deed, string debt)
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult, bots: true);
        var (partner, opponent) = (match[2], match[1]);
        var group = match.Board.GetTilesByColor(TileColor.Brown);
        group.ForEach(tile => tile.BuyTile(match.Me));
        var city = match.Board.GetTilesByColor(TileColor.Purple)[0];
        city.BuyTile(opponent);
        var station = match.Tile(TileType.TrainStation);
        station.BuyTile(opponent);
        opponent.OfferToSellTile(city.GetId(), city.GetOriginalPrice());
        group[0].SetLoanState(deed == "pays a loan back", animateVisual: false);

        match.Manager.currentPlayer = partner;
        partner.isInJail = debt == "jail";
        partner.StartTurn();
        var card = new ChanceCardConfig(ChanceCardManager.Catalog.First(each => each.Type == ChanceType.GiveMoney));
        var (where, due) = debt switch
        {
            "tax" => (match.Tile(TileType.Tax), match.Tile(TileType.Tax).GetPrice()),
            "card" => (match.Tile(TileType.Chance), card.value),
            "rent" => (station, station.GetRent()),
            _ => (null, partner.moneyForBreak),
        };
        if (where is not null)
            match.Land(partner, where);
        match.Board.chanceCardManager.chanceCardConfig = card;
        var price = deed == "builds" ? group[0].GetHousePrice() : deed == "buys a city" ? city.GetPrice() : group[0].GetLoanRepayAmount();

        match.Me.config.money = partner.config.money = due + price - 1;
        Spend();
        Assert.Equal((LocalizationManager.Get("game.raise_money"), due + price - 1), (match.Refusal, match.Me.config.money));
        match.Me.config.money = partner.config.money = due + price;
        Spend();
        Assert.Equal(due, match.Me.config.money);

        void Spend()
        {
            if (deed == "builds")
                match.Me.BuildHouseOnSet(TileColor.Brown);
            else if (deed == "buys a city")
                match.Me.TradeTile(city.GetId(), price);
            else
                match.Me.PayLoan(group[0].GetId());
        }
    }

    [Fact]
    public void InOtherMatchesEverySeatStandsForItself()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match[1].config.playerColorType = match[2].config.playerColorType;
        Assert.False(match[1].IsSameTeamAs(match[2]));
        Assert.True(match[1].IsSameTeamAs(match[1]));
        match[1].config.playerColorType = PlayerColorType.None;
        match[1].config.playerInfo.color = 2;
        Assert.Equal(PlayerColorType.Green, match[1].GetTileOwnerMarkColor());
    }
}
