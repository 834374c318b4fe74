/*
 * Follows what happens once a player stands on a tile: rent, a bot's turn ending, panels that load
 * late, chance cards online and the time for a decision. No dice are thrown; the tests put the
 * pawn down or call the landing or payment directly, then let the match run and compare money,
 * panels or the clock. Bots and people share the landing call, but a person's payment waits for a
 * panel or for the end of the time.
 */
namespace Brelta.Client.Tests.Game;

public sealed class LandingTests
{
    const int Street = 1;

    [Theory]
    [InlineData("own", false)]
    [InlineData("other", true)]
    [InlineData("in loan", false)]
    [InlineData("bank", true)]
    [InlineData("too dear", false)]
    public void ABotPaysWhatIsDueAndEndsItsTurn(string holder, bool paysRent)
    {
        using var match = new MatchFixture(GameMode.OfflineBot, people: false, bots: true);
        var tile = match.Board.GetTileById(Street)!;
        var bot = match[0];
        // A tile in loan goes to seat 1 just like "other", so the loan alone explains why no rent
        // is due.
        if (holder is "own" or "other" or "in loan")
            tile.BuyTile(match[holder == "own" ? 0 : 1]);
        if (holder == "in loan")
            tile.SetLoanState(true, animateVisual: false);
        if (holder == "bank")
            match.Board.ConvertTileToBankOffer(tile);
        // One short of the price, so the bot cannot buy and its money must stay as it is.
        if (holder == "too dear")
            bot.config.money = tile.currentConfig.value - 1;
        // Read only after the "too dear" case has changed the balance, or that change would count
        // as a payment.
        var before = bot.config.money;

        match.Board.SetPawn(bot.pawn, Street);
        tile.LandOnTile(bot);
        match.PlayUntil(() => match.Manager.currentPlayer != bot, atMost: 3);

        Assert.Equal(paysRent ? tile.currentConfig.consRent : 0, before - bot.config.money);
        Assert.Empty(match.Errors);
    }

    [Fact]
    public void WithoutAPanelThePersonPaysWhenTheTimeIsOver()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        var tile = match.Board.GetTileById(Street)!;
        tile.BuyTile(match[1]);
        match.Manager.StartTurn();

        match.Board.SetPawn(match[0].pawn, Street);
        tile.LandOnTile(match[0]);
        // The limit is two turn lengths because landing can give the seat a whole turn's time
        // again.
        match.PlayUntil(() => match[0].config.money < 800, atMost: 2 * match.Me.playerTurnManager.duration);

        // Both seats start with 800, so what leaves one must arrive in full at the other.
        Assert.Equal(800 - tile.currentConfig.consRent, match[0].config.money);
        Assert.Equal(800 + tile.currentConfig.consRent, match[1].config.money);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APanelThatComesLateOpensOnlyIfTheSeatStillWaits(bool stillWaits)
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Root.Add(new PopupUICanves());
        // Keeps the panel's loading unfinished until SetResult, which leaves room to change the
        // turn between the request and the arrival.
        var gate = new TaskCompletionSource<Node?>();
        match.Own<ScreenTemplates>().Register(nameof(TileTaxPanel), () => gate.Task);
        var panel = new TileTaxPanel();

        match.Board.SetPawn(match[0].pawn, 15);
        match.Board.GetTileById(15)!.LandOnTile(match[0]);
        if (!stillWaits)
            match.Manager.currentPlayer = match[1];
        gate.SetResult(panel);
        match.Play(0.1);

        Assert.Equal(stillWaits, panel.IsOpen);
    }

    [Fact]
    public void OnlineTheDeviceNeverDrawsAChanceCard()
    {
        using var match = new MatchFixture(GameMode.Online4Player);

        match.Board.GetTileById(3)!.LandOnTile(match[0]);

        // The landing is only remembered on the player; chanceCardConfig stays null because no
        // card was drawn on the device.
        Assert.Same(match.Board.GetTileById(3), match[0].pendingChanceLandingTile);
        Assert.Null(match.Board.chanceCardManager.chanceCardConfig);
    }

    [Fact]
    public void ADecisionGetsTheTimeOfAWholeTurn()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Manager.StartTurn();
        // Two seconds are left when the player lands. Having at least the duration minus one
        // afterwards is only possible if the landing gave the time back.
        match.Play(match.Me.playerTurnManager.duration - 2);
        match.Land(match.Me, match.Tile(TileType.Tax));
        Assert.True(match.Me.HasTurnTimeAtLeast(match.Me.playerTurnManager.duration - 1));
    }

    [Fact]
    public void AUtilityWhoseDieWasNeverRolledStillCostsRent()
    {
        using var match = new MatchFixture(GameMode.OfflineBot, GameDifficulty.Difficult);
        var utility = match.Tile(TileType.PublicService);
        var before = match.Me.config.money;
        utility.BuyTile(match[1]);
        match.Me.PayRent(utility.GetId());
        // No roll was set, so the exact amount is open: one die from 1 to 6 times 10 for a single
        // utility gives 10 to 60.
        Assert.InRange(before - match.Me.config.money, 10, 60);
    }
}
