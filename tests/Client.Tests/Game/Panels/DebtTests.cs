namespace Brelta.Client.Tests;

/// <summary>Who is asked for more than they have raises money first, if they can, and is not out before.</summary>
public sealed class DebtTests : PanelFixture
{
    // Simple: a house on 1 or 2 sells for 12, a hotel for 24. Difficult: 16 and 32, and a loan brings half of what the tile costs.
    const int Brown = 1;
    const int Pink = 10;

    void Build(int houses, int neighbours, bool hasHotel = false, Player? owner = null)
    {
        Own(Brown, owner).SyncDevelopment(houses, hasHotel);
        Own(Brown + 1, owner).SyncDevelopment(neighbours, hasHotel: false);
    }

    void SetMoney(int money)
    {
        Me.SpendMoney(Me.config.money, playFx: false);
        Me.RecieveMoney(money, isFromBank: true, playFx: false);
        Match.Play(0.1);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, "tiles", 0)]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, "tiles, offered", 0)]
    [InlineData(GameMode.OfflineBot, GameDifficulty.Simple, "houses", 36)]
    [InlineData(GameMode.Online4Player, GameDifficulty.Simple, "hotel", 48 + 24)]
    [InlineData(GameMode.FakeOnline4Player, GameDifficulty.Difficult, "tiles", 75)]
    [InlineData(GameMode.FakeOnline4Player, GameDifficulty.Difficult, "houses", 48 + 75)]
    [InlineData(GameMode.FakeOnline4Player, GameDifficulty.Difficult, "houses, in loan", 48)]
    [InlineData(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult, "partner's houses", 48 + 75)]
    [InlineData(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult, "partner's houses, in loan", 48)]
    [InlineData(GameMode.OfflinePlayer, GameDifficulty.Difficult, "houses", 0)]
    public void BuildingsAndOneLoanCountAndNothingElse(GameMode mode, GameDifficulty difficulty, string state, int raisable)
    {
        Begin(mode, difficulty);
        var owner = state.StartsWith("partner") ? Match[2] : Me;
        Own(Pink, owner);
        Own(Pink + 3, Match[1]).SyncDevelopment(2, hasHotel: false);
        if (state.Contains("houses"))
            Build(2, 1, owner: owner);
        if (state == "hotel")
            Build(0, 2, hasHotel: true);
        if (state.EndsWith("offered"))
            Me.OfferToSellTile(Pink, 140);
        if (state.EndsWith("in loan"))
            Match.Board.UpdateTileLoan(Pink, isInLoan: true, animate: false);
        SetMoney(30);

        Assert.Equal(Means.InHand, Me.MeansFor(30));
        Assert.Equal(raisable > 0 ? Means.InReach : Means.OutOfReach, Me.MeansFor(31));
        Assert.Equal(raisable > 0 ? Means.InReach : Means.InHand, Me.MeansFor(30 + raisable));
        Assert.Equal(Means.OutOfReach, Me.MeansFor(31 + raisable));
    }

    /// <summary>Asks the person for money, and hands back the button that pays.</summary>
    Button Ask(string what)
    {
        var street = Own(Pink, Match[1]);
        switch (what)
        {
            case "rent":
                Match.Land(Me, street);
                Match.Play(1);
                return Panel<TileLandBoughtPanel>().payButton;
            case "tax":
                Match.Land(Me, Match.Tile(TileType.Tax));
                Match.Play(1);
                return Panel<TileTaxPanel>().payButton;
            case "card":
                var card = new ChanceCardConfig(ChanceCardManager.Catalog.First(each => each.Type == ChanceType.GiveMoney));
                Match.ChanceCard.LandOnTile(card, () => Me.PayForChance(card.value), null);
                Match.Play(1);
                return Match.ChanceCard.okButton;
            default:
                Me.isInJail = true;
                Me.SetAuthoritativeJailTurn(Player.FirstJailTurnWithFine);
                Panel<BreakJail>().ShowBreakPanel(Me);
                Match.Play(1);
                return Panel<BreakJail>().useMoneyScapeWay.okButton;
        }
    }

    [Theory]
    [InlineData("rent", GameMode.FakeOnline4Player)]
    [InlineData("tax", GameMode.OfflineBot)]
    [InlineData("card", GameMode.FakeOnline4Player)]
    [InlineData("fine", GameMode.Online4Player)]
    public void WhoeverCanRaiseTheMoneyIsLedThereAndPaysThen(string what, GameMode mode)
    {
        Begin(mode);
        foreach (var street in Match.Board.GetTilesByColor(TileColor.Purple))
            Own(street.GetId()).SyncDevelopment(2, hasHotel: false);
        var (bringsMoney, bringsNone) = (Match.Board.GetTilesByColor(TileColor.Purple)[0], Own(Brown));
        SetMoney(1);
        var button = Ask(what);
        var place = button.ScreenRect;
        AssertRefused("game.raise_money");
        Assert.True(button.Refused);
        Match.Press(button);
        Assert.Equal((1, false), (Me.config.money, Me.isBroke));

        Assert.False(bringsNone.tileUI!.IsWithin(Match.Board));
        Match.Press(bringsMoney.tileUI!);
    }
}
