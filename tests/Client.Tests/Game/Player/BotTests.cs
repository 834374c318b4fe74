/*
 * Checks what a bot does from the start of its turn: whether it first takes a tile that is for
 * sale, and how often it rolls. The last two tests let the device play for a person, once for a
 * whole turn and once until the person takes over. Each test sets up the match, calls StartTurn
 * itself and then plays on until the outcome can be read.
 */
namespace Brelta.Client.Tests.Game;

public sealed class BotTests
{
    /// <summary>How often a bot rolls to move in one turn.</summary>
    static int Rolls(GameMode mode, int seed)
    {
        using var match = new MatchFixture(mode, bots: true, seed: seed);
        var bot = match[1];
        var rolls = 0;
        var wasRolling = false;
        match.Manager.currentPlayer = bot;
        bot.StartTurn();
        while (!bot.isMoving)
        {
            match.PlayFrame();
            // Counts the change from resting to rolling, so a roll that lasts many frames counts
            // once.
            rolls += bot.dice.IsRolling && !wasRolling ? 1 : 0;
            wasRolling = bot.dice.IsRolling;
        }

        return rolls;
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, 1)]
    [InlineData(GameMode.FakeOnline4Player, 2)]
    public void BotsRollAgainNowAndThenButOnlyWherePeopleCan(GameMode mode, int most)
    {
        var rolls = Enumerable.Range(1, 40).Select(seed => Rolls(mode, seed)).ToArray();
        Assert.Equal(1, rolls.Min());
        Assert.Equal(most, rolls.Max());
        // Among 40 seeds no bot may roll twice where the most is 1. Otherwise between 4 and 22 of
        // them have to.
        Assert.InRange(rolls.Count(count => count == 2), most == 1 ? 0 : 4, most == 1 ? 0 : 22);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, "at its value", 1)]
    [InlineData(GameMode.FakeOnline4Player, "at its value", 1)]
    [InlineData(GameMode.FakeOnline2Vs2Player, "at its value", 1)]
    [InlineData(GameMode.OfflineTutorial, "at its value", 0)]
    [InlineData(GameMode.OfflineBot, "too dear", 0)]
    [InlineData(GameMode.OfflineBot, "to a poor bot", 0)]
    [InlineData(GameMode.OfflineBot, "to a prisoner", 0)]
    [InlineData(GameMode.OfflineBot, "by a bot", 0)]
    [InlineData(GameMode.FakeOnline2Vs2Player, "to a partner", 0)]
    public void BeforeItRollsABotTakesOneTileThatAPersonOffers(GameMode mode, string offer, int taken)
    {
        using var match = new MatchFixture(mode, bots: true);
        var bot = match.Manager.currentPlayer = match[offer == "to a partner" ? 2 : 1];
        var seller = match[offer == "by a bot" ? 3 : 0];
        var tiles = match.Board.GetTilesByColor(TileColor.Brown);
        // Ten coins above the original price is already too dear.
        var price = tiles[0].GetOriginalPrice() + (offer == "too dear" ? 10 : 0);
        // Both Brown tiles are offered at the same price, so a bot that took more than one would
        // be noticed.
        foreach (var tile in tiles)
        {
            tile.BuyTile(seller);
            seller.OfferToSellTile(tile.GetId(), price);
        }

        // Read after the seller has the tiles, so that only the sale itself can change it.
        var money = seller.config.money;
        // The poor bot is one coin short of twice the price: at a price of 60 it has 119, and the
        // others have 240.
        bot.config.money = offer == "to a poor bot" ? 2 * price - 1 : 4 * price;
        bot.isInJail = offer == "to a prisoner";
        bot.StartTurn();
        // Stops as the die starts to roll, so a purchase has to come before that to be counted.
        match.PlayUntil(() => bot.dice.IsRolling, atMost: 5);
        Assert.Equal(taken, tiles.Count(tile => tile.owner == bot));
        Assert.Equal(money + taken * price, seller.config.money);
        Assert.Equal(taken, match.Events.Count(line => line.Type == logType.Trade));
        Assert.Equal(tiles.Count - taken, TilesForSaleManager.Instance!.tilesForSale.Count);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.FakeOnline4Player)]
    public void TheDevicePlaysAWholeTurnForItsPerson(GameMode mode)
    {
        using var match = new MatchFixture(mode);
        match.Me.EnableAutoPlay();
        match.Me.StartTurn();
        match.PlayUntil(() => !match.Me.IsMyTurn, atMost: 20);
        // The pawn has to have left tile 0, so a turn that ends without a move does not pass.
        Assert.NotEqual(0, match.Me.pawn.finalTile!.GetId());
        Assert.Empty(match.Errors);
    }

    [Fact]
    public void WhoTakesOverBeforeTheRollGetsTheDie()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match.Me.EnableAutoPlay();
        match.Me.StartTurn();
        // The person takes over before a single frame is played, so the device has had no time to
        // roll.
        match.Me.DisableAutoPlay();
        match.Play(2);
        Assert.True(match.Me.dice.IsClickable);
        Assert.Equal(0, match.Me.pawn.finalTile!.GetId());
    }
}
