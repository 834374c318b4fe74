/*
 * Checks the coins of a match against bots that costs a fee and pays by place, while the line
 * fails or the window closes at awkward times. Begin or StandAtTheDoor brings a device into the
 * match, Ruin decides who is out, and ComeBack ends the program if it still runs, lets minutes
 * pass and starts it again. The tests then compare the account's purse with the fee and the prize
 * for the place. Many return twice, the second time after eleven minutes, to show that nothing
 * more is paid or given back later.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Online;

/// <summary>A match that this device decides costs real coins. Whenever the window closes or the line breaks, the purse comes out right.</summary>
public sealed class PaidMatchTests : ConnectionFixture
{
    const int Purse = 1000, Fee = 100;

    Device game = null!;

    static GameManager Match => GameManager.Instance!;

    /// <summary>
    /// The purse in the account. The device holds a copy of its own in AllData, which some tests
    /// compare with this one.
    /// </summary>
    int Coins => game.Account.Player.coin;

    /// <summary>
    /// Places count from 1, the table from 0.
    /// </summary>
    static int Prize(int place) => PlaceRewards.Solo[place - 1].addingCoin;

    void Begin()
    {
        game = World.AtHome(me => me.Player.coin = Purse);
        EnterMatch(game, GameMode.FakeOnline4Player);
        game.Play(1);
        Assert.Equal(Purse - Fee, Coins);
        Assert.Equal(Purse - Fee, Match.thisPlayer!.config.playerInfo.coin);
    }

    void Ruin(params int[] seats)
    {
        // Whoever is ruined first has the worse place. Seat 0 is the player's own, so Ruin(1, 2,
        // 3) makes the player win. The turn is ended afterwards so that the game moves on.
        foreach (var index in seats)
            Match.playerList[index].Broke();
        Match.currentPlayer!.EndMyTurn();
    }

    void ComeBack(double minutes = 0)
    {
        // A device that was killed is no longer in the world, so a test that calls Kill first gets
        // the hard ending, and the others get a regular close.
        if (World.Devices.Contains(game))
            game.Close();
        World.Jump(TimeSpan.FromMinutes(minutes));
        game = game.StartAgain();
        // Either the match is taken up again or home has loaded. The three seconds after it leave
        // room for payments that are still to be settled.
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true } || game.Find<HomePanel>() is { InitialLoadComplete: true }, atMost: 60);
        game.Play(3);
    }

    void StandAtTheDoor(double secondsBehindIt)
    {
        game = World.AtHome(me => me.Player.coin = Purse);
        Host.Run(() => game.Get<NetworkGameManager>().HandleOfflineMode(GameMode.FakeOnline4Player, 4));
        game.PlayUntil(() => GameManager.Instance is not null);
        game.Play(secondsBehindIt);
        // Makes sure that the opening is still being shown. Otherwise the test would no longer be
        // about the door.
        Assert.True(MatchFoundTransitionRunner.IsRunning);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeavesAtTheDoorHasPaidNothing(bool onASlowLine)
    {
        // Three seconds in, the match exists but its doors aren't open, so neither way of leaving
        // may cost the fee.
        StandAtTheDoor(3);
        if (onASlowLine)
        {
            game.Line.Delay = 0.7;
            Host.Run(GameExitConfirmation.QuitGameAsync);
            game.PlayUntil(() => !ClientCoordinator.IsInGameScene, atMost: 20);
        }
        else
        {
            game.Kill();
        }

        ComeBack();
        Assert.Equal(Purse, Coins);
    }

    void PlayUndisturbed(double seconds)
    {
        // Goes in steps of 0.03 seconds so that an error or a loading sign that shows only for a
        // moment is seen as well.
        for (var end = World.Seconds + seconds; World.Seconds < end;)
        {
            game.Play(0.03);
            Assert.False(ShowsHomeError || ShowsMatchError || ShowsLoading);
        }
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(2.5)]
    public void WhoseLineIsLostAtTheDoorPlaysOnAndIsPaid(double secondsBehindIt)
    {
        StandAtTheDoor(secondsBehindIt);
        game.Line.Cut();
        // The line stays dead for 15 seconds, and the match must start without it and without a
        // word about it.
        PlayUndisturbed(15);
        Assert.True(Match.gameStarted);
        game.Line.Mend();
        PlayUndisturbed(9);
        Assert.Contains("ingame", game.Line.Sent("status_update")[^1].Text);
        // The fee that couldn't be taken at the start is taken once the line is back, and the
        // later win is paid on top of it.
        Assert.Equal(Purse - Fee, Coins);
        Ruin(1, 2, 3);
        game.Play(1);
        Assert.Equal(Purse - Fee + Prize(1), Coins);
    }

    /// <summary>The line is there, was cut just before, or the answer is lost; the window is closed, killed, or stays open.</summary>
    [Theory]
    [InlineData("there", "kill", 0)]
    [InlineData("there", "close", 11)]
    [InlineData("cut", "kill", 0)]
    [InlineData("cut", "close", 11)]
    [InlineData("cut", "stay", 0)]
    [InlineData("unheard", "kill", 0)]
    [InlineData("unheard", "close", 11)]
    public void AWinIsPaidOnceWhateverHappensAtThatMoment(string line, string window, int minutes)
    {
        Begin();
        if (line == "cut")
            game.Line.Cut();
        // The request is heard and only its answer is lost. The game can't know that it was paid,
        // so it may ask again and must not be paid again.
        if (line == "unheard")
            game.Line.LoseAnswerTo("submit_fake_online_result");
        Ruin(1, 2, 3);
        // Short enough for the end of the program to fall while the result is on its way.
        game.Play(0.2);
        if (window == "stay")
        {
            game.PlayUntil(() => game.Find<GameOverPanel>() is { IsOpen: true }, atMost: 20);
            PlayUndisturbed(8);
            // The standings come without a line too, with a notice that the reward will follow. It
            // does so after the line is mended, without a restart.
            Assert.Equal(LocalizationManager.Get("gameover.claim_later"), TextCautionNotif.instance!.Find<Label>()!.Text);
            game.Line.Mend();
            PlayUndisturbed(9);
            game.Press(game.Find<GameOverPanel>()!.homeButton);
            game.PlayUntilHome();
        }
        else
        {
            if (window == "kill")
                game.Kill();
            ComeBack(minutes);
        }

        // A second return, late enough for any refund. Purse, wins and games must still count the
        // match once.
        ComeBack(minutes: 11);
        var me = game.Account.Player;
        Assert.Equal(Purse - Fee + Prize(1), me.coin);
        Assert.Equal(1, me.gamesWon);
        Assert.Equal(1, me.gamesPlayed);
        Assert.Equal(me.coin, game.Get<AllData>().thisPlayer!.coin);
    }

    [Fact]
    public void WhoIsOutAsTheThirdIsPaidAtOnce()
    {
        Begin();
        // Seat 2 goes first and is fourth, the player follows and is third. The prize is due at
        // once, though two others play on.
        Ruin(2, 0);
        game.Play(0.5);
        Assert.Equal(Purse - Fee + Prize(3), Match.thisPlayer!.config.playerInfo.coin);
        game.Kill();
        // Read after the kill, so the coins are in the account and not just on the screen.
        Assert.Equal(Purse - Fee + Prize(3), Coins);
        ComeBack(minutes: 11);
        Assert.Equal(Purse - Fee + Prize(3), Coins);
    }

    /// <summary>
    /// After 9 minutes the match can still be taken up and the fee stays paid; after 11 it can't,
    /// and the 100 come back.
    /// </summary>
    [Theory]
    [InlineData(9, Purse - Fee)]
    [InlineData(9, Purse - Fee, true)]
    [InlineData(11, Purse)]
    public void TheFeeOfAMatchThatCanNoLongerBeTakenUpIsBack(int minutes, int coins, bool wasCutLongBefore = false)
    {
        Begin();
        if (wasCutLongBefore)
        {
            game.Line.Cut();
            PlayUndisturbed(10);
            game.Line.Mend();
            PlayUndisturbed(9);
            // Passes while the match is running, so it must not count: the time to return runs
            // from the leaving, not from the earlier cut or the start.
            World.Jump(TimeSpan.FromMinutes(11));
        }

        game.Play(30);
        game.Close();
        ComeBack(minutes);
        Assert.Equal(coins, Coins);
        Assert.Equal(minutes < 10, GameManager.Instance is not null);
        // Eleven more minutes end the chance for the resumed match as well, so the full purse is
        // back in every case.
        ComeBack(minutes: 11);
        Assert.Equal(Purse, Coins);
    }

    /// <summary>Leaving on purpose makes the player the last, also with two others out, and whatever the line or the window does just then.</summary>
    [Theory]
    [InlineData("there", 0)]
    [InlineData("there", 2)]
    [InlineData("unheard", 0)]
    [InlineData("silent", 0)]
    [InlineData("closed", 0)]
    public void WhoLeavesOnPurposeGetsNoFeeBack(string line, int othersOut)
    {
        Begin();
        // For 2 this ruins seats 1 and 2, and without the leave the player would be at least
        // second. For 0 nobody is ruined and only the turn ends.
        Ruin([.. Enumerable.Range(1, othersOut)]);
        game.Play(1);
        if (line == "unheard")
            game.Line.LoseAnswerTo("submit_fake_online_result");
        game.Line.IsSilent = line == "silent";
        Host.Run(GameExitConfirmation.QuitGameAsync);
        // In the closed case nobody waits for home: ComeBack closes the window while the leaving
        // is still under way.
        if (line != "closed")
            game.PlayUntil(() => !ClientCoordinator.IsInGameScene, atMost: 20);
        game.Line.Mend();
        ComeBack();
        Assert.Null(GameManager.Instance);
        ComeBack(minutes: 11);
        // The prize for the fourth place and no refund, even after the time in which an unfinished
        // match would give its fee back.
        Assert.Equal(Purse - Fee + Prize(4), Coins);
        Assert.Equal(1, game.Account.Player.gamesPlayed);
    }

    /// <summary>The answer to the fee comes to a player who is at home again, or on the way into the next match, which is free.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoGivesUpBeforeTheFeeIsAnsweredIsAtHomeAtOnceAndLast(bool beginsAnother)
    {
        game = World.AtHome(me => me.Player.coin = Purse);
        game.Line.Delay = 1.5;
        EnterMatch(game, GameMode.FakeOnline4Player);
        // The answer needs longer than this, as the line is slow by 1.5 seconds, so the player
        // leaves with the fee still open.
        game.Play(0.2);
        Host.Run(GameExitConfirmation.QuitGameAsync);
        // Half a second is less than the delay of the line, so going home can't be waiting for an
        // answer.
        game.PlayUntil(() => !ClientCoordinator.IsInGameScene, atMost: 0.5);
        if (beginsAnother)
            EnterMatch(game, GameMode.FakeOnline4Player);
        game.Play(12);
        var left = Purse - Fee + Prize(4);
        Assert.Equal(left, Coins);
        Assert.Equal(Coins, game.Get<AllData>().thisPlayer!.coin);

        game.Line.Delay = MemoryLine.UsualDelay;
        ComeBack();
        Assert.Equal(beginsAnother, GameManager.Instance is not null);
        // The second match runs out in its turn. It cost nothing, so nothing may come back, and
        // only the first counts as played.
        ComeBack(minutes: 11);
        Assert.Equal(left, Coins);
        Assert.Equal(1, game.Account.Player.gamesPlayed);
    }

    /// <summary>The standings still wait for the reward, or for the purse with it, when the player goes on to the next match.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void WhoLeavesTheStandingsEarlyIsNotFollowedByThem(double seconds)
    {
        Begin();
        game.Line.Delay = 2;
        Ruin(1, 2, 3);
        game.PlayUntil(() => game.Find<GameOverPanel>() is { IsOpen: true }, atMost: 20);
        // With 0 the standings have just opened, and with 6 they have been up for a while, so that
        // the player goes at different steps of the reward's way.
        game.Play(seconds);
        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.PlayUntil(() => !ClientCoordinator.IsInGameScene, atMost: 0.5);
        EnterMatch(game, GameMode.OfflineBot);
        game.Play(10);
        // The state of the old match must not reach into the new one, yet the prize still has to
        // arrive in the device's own copy of the purse.
        Assert.False(game.Get<NetworkGameManager>().ShouldSuppressDisconnectErrorUi);
        Assert.Equal(Purse - Fee + Prize(1), game.Get<AllData>().thisPlayer!.coin);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhatWasSpentSinceIsGoneWhenTheMatchIsTakenUp()
    {
        Begin();
        var games = Match.thisPlayer!.config.playerInfo.gamesPlayed;
        for (var avatar = 2; avatar < 4; avatar++)
        {
            // The account changes while the saved match still holds the old values. The rounds set
            // avatar 2 with 0 rerolls, then avatar 3 with 1, and the resumed seat must show the
            // account's values each time.
            World.Change(game.UserId, me => (me.Player.current_avatar, me.Player.ticketInventory.reroll) = (avatar, avatar - 2));
            game.Kill();
            ComeBack();
            var seat = Match.thisPlayer!.config.playerInfo;
            Assert.Equal(avatar, seat.current_avatar);
            Assert.Equal(avatar - 2, seat.ticketInventory.reroll);
            // Taking a match up again isn't another game played.
            Assert.Equal(games, seat.gamesPlayed);
        }
    }

    [Fact]
    public void AMatchThatWasBegunUnheardIsNotPaidForTwice()
    {
        game = World.AtHome(me => me.Player.coin = Purse);
        // The fee is taken, as the 900 below shows, but the game never hears of it.
        game.Line.LoseAnswerTo("start_fake_online_game");
        EnterMatch(game, GameMode.FakeOnline4Player);
        game.Play(1);
        game.Kill();
        ComeBack();
        Ruin(1, 2, 3);
        game.Play(5);
        // The resumed match is won and yet pays no prize at this point. The fee comes back after
        // the eleven minutes, so the player ends with the purse as it was.
        Assert.Equal(Purse - Fee, Coins);
        ComeBack(minutes: 11);
        Assert.Equal(Purse, Coins);
    }
}
