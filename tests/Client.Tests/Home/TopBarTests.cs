/*
 * Checks what the top bar of the home screen shows while coins, gems, level and experience change.
 * New totals come in through CurrencyUIHolder, or as a change in World that the game fetches or
 * finds at its next start. Play then moves the game's time on, and the tests read the labels, the
 * flying coins and the sounds that were played. An assertion therefore holds for one moment only:
 * a different Play before it would catch the animation in another state.
 */
namespace Brelta.Client.Tests.Home;

public sealed class TopBarTests : HomeFixture
{
    /// <summary>
    /// Takes the new totals, not the difference: after WithPurse a gain of 40 coins is pushed as
    /// 1040.
    /// </summary>
    static void Push(Device game, int coin, int gem) => game.Get<CurrencyUIHolder>().UpdateCurrency(new PlayerInfo { coin = coin, gem = gem, level = 1 });

    static (string, string) Counters(TopBarDataElements bar) => (bar.CoinCounterText.GetText(), bar.GemCounterText.GetText());

    Device WithPurse() => World.AtHome(me => (me.Player.coin, me.Player.gem) = (1000, 30));

    /// <summary>
    /// One more coin flies for a gain of 60 than for one of 40, while 5000 brings only 15.
    /// </summary>
    [Theory]
    [InlineData(40, 5)]
    [InlineData(60, 6)]
    [InlineData(5000, 15)]
    public void AGainFliesInBeforeItIsCounted(int gain, int coins)
    {
        var game = WithPurse();
        Push(game, 1000 + gain, 30);
        // Coins leave 0.05 seconds apart, so 5 of them are under way after 4 * 0.05 + 0.2 = 0.4
        // seconds and 15 after 0.9. By then the last has started and none has been counted, which
        // is why the label still reads 1000.
        game.Play((coins - 1) * 0.05 + 0.2);
        Assert.Equal(coins, CurrencyAnimator.Instance!.Children.Count);
        Assert.Equal(("1000", "30"), Counters(Home.topBarElements));
        game.Play(2);
        Assert.Equal(($"{1000 + gain}", "30"), Counters(Home.topBarElements));
        Assert.Empty(CurrencyAnimator.Instance.Children);
    }

    [Fact]
    public void ASpendRightAfterAGainHasTheLastWord()
    {
        var game = WithPurse();
        // The purse holds 30 gems, so this is a gain of 200. The spend follows 0.2 seconds later,
        // and an animation of the gain that finished after it would leave 230 on the label instead
        // of 80.
        Push(game, 1000, 230);
        game.Play(0.2);
        Push(game, 1000, 80);
        game.Play(3);
        Assert.Equal(("1000", "80"), Counters(Home.topBarElements));
        Assert.Equal(["Coin", "SpendMoney"], game.Audio.Played.TakeLast(2));
    }

    [Fact]
    public void OnlyTheStoresBarPlaysAChangeAndTheNextOneWhenItIsGone()
    {
        var game = WithPurse();
        var store = Home.Add(new TopBarDataElements(belongsToStore: true));
        var later = Home.Add(new TopBarDataElements());
        store.SetData(game.Get<AllData>().thisPlayer);
        later.SetData(game.Get<AllData>().thisPlayer);
        Push(game, 1500, 30);
        // No time has been played, so a bar that takes the change at once reads 1500, and the one
        // that animates it still reads 1000.
        Assert.Equal(["1500", "1500", "1000"], new[] { Home.topBarElements, later, store }.Select(bar => Counters(bar).Item1));
        store.Destroy();
        Push(game, 1700, 30);
        // With the store's bar gone the animation passes to the bar added last, which stays at
        // 1500, while the home bar jumps to 1700.
        Assert.Equal(["1700", "1500"], new[] { Home.topBarElements, later }.Select(bar => Counters(bar).Item1));
    }

    [Theory]
    [InlineData(3, 60, "20/82", false)]
    [InlineData(4, 50, "0/257", true)]
    public void BackHomeTheGaugeRunsFromWhereItWasSeen(int level, int xp, string start, bool celebrates)
    {
        var game = Returning(level: 3, prepare: me => me.Player.xp = 20);
        // The server changes behind the game's back, and the forced fetch brings the new numbers
        // in before home opens again. The gauge then starts from the 20 experience seen last:
        // 20/82 on the same level, but 0/257 on a new one, because the old progress belongs to the
        // level before.
        World.Change(game.UserId, me => (me.Player.level, me.Player.xp) = (level, xp));
        var player = game.Wait(() => game.Get<AllData>().GetThisPlayerData(forceFetch: true, showLoading: false))!;
        Reopen(game);
        Assert.Equal(start, Home.topBarElements.xp.xpPercent.GetText());
        game.Play(1);
        Assert.Equal($"{xp}/{player.levelUpThreshold}", Home.topBarElements.xp.xpPercent.GetText());
        Reopen(game);
        game.Play(3);
        // The count covers both openings, so a celebration that was repeated at the second one
        // would give 2.
        Assert.Equal(celebrates ? 1 : 0, game.Audio.Played.Count(sound => sound == "LevelUp"));
    }

    [Theory]
    [InlineData("fa")]
    [InlineData("en")]
    public void TheExperienceOfAVeteranIsWholeBesideACloseButton(string region)
    {
        // Persian digits differ in width, and this one is the widest.
        var game = Returning(level: 97, region, me => me.Player.xp = 33_333_333);
        var experience = game.Open<LeaguePopup>().Find<XPHolder>()!.xpPercent;
        game.Arrange();
        Assert.Equal(("33333333/88529282", false), (experience.GetText(), experience.IsCut));
    }

    [Fact]
    public void ALevelThatWasReachedAsTheWindowClosedIsCelebratedAtTheNextStart()
    {
        // The game has seen level 3, and no time is played after the change, so level 4 is first
        // met at the next start. The second start expects 0, because the level counts as
        // celebrated by then.
        var game = Returning(level: 3);
        World.Change(game.UserId, me => me.Player.level = 4);
        foreach (var celebrations in new[] { 1, 0 })
        {
            game = game.StartAgain().PlayUntilHome();
            game.Play(3);
            Assert.Equal(celebrations, game.Audio.Played.Count(sound => sound == "LevelUp"));
        }
    }

    [Fact]
    public void AnotherAccountsLevelIsNoLevelUp()
    {
        var game = Returning(level: 3);
        // Level 20 after level 3 would be a level-up for the same player. The differing UserId
        // makes it a change of account, so the gauge shows 5/100 without running and no popup is
        // left pending.
        Home.SetPlayerData(new PlayerInfo { UserId = "somebody else", level = 20, xp = 5, levelUpThreshold = 100 });
        Assert.Equal("5/100", Home.topBarElements.xp.xpPercent.GetText());
        Assert.False(LevelUpChecker.HasPendingLevelUpPopup());
        Assert.Empty(game.Errors);
    }
}
