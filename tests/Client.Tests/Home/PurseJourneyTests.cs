namespace Brelta.Client.Tests;

public sealed class PurseJourneyTests : ShopFixture
{
    [Fact]
    public void AGiftAndAPurchaseRightAfterItLeaveEveryBarOnTheServersFigures()
    {
        Start(me => (me.Player.level, me.Player.coin, me.Player.gem) = (9, 50_000, 5000));
        OpenShop(CosmeticItemKind.logos);
        game.Wait(() => Data.GetFreeGiftReward("salam"));
        var gifted = (game.Account.Player.coin, game.Account.Player.gem);
        Assert.NotEqual((50_000, 5000), gifted);
        game.Get<CurrencyUIHolder>().UpdateCurrency(Data.thisPlayer);
        game.Play(0.6);
        Choose(20);
        game.Play(4);

        var me = game.Account.Player;
        Assert.NotEqual(gifted, (me.coin, me.gem));
        var bars = game.Root.FindAll<TopBarDataElements>().ToList();
        Assert.NotEmpty(bars);
        Assert.All(bars, bar => Assert.Equal(($"{me.coin}", $"{me.gem}"), (bar.CoinCounterText.GetText(), bar.GemCounterText.GetText())));
    }

    [Fact]
    public void ARecordThatWasLostOnTheWayIsFetchedAgainAndReachesTheBar()
    {
        Start(me => me.Player.coin = 100);
        game.World.Change(game.UserId, me => me.Player.coin = 700);
        game.Line.LoseAnswerTo("/v2/account");
        Data.RereadPlayer();
        game.Play(20);

        Assert.Equal("700", game.Find<TopBarDataElements>()!.CoinCounterText.GetText());
    }
}
