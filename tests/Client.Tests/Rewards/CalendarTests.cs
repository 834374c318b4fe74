/*
 * Takes the daily calendar through days that pass, matches that intervene, lost answers and
 * refusals, and checks what it shows, sends and pays. A test first sets the world's clock or the
 * stored streak, then starts a device and opens the calendar, either as a greeting or from the
 * home button. `World.Script` replaces the server's answer to one call from then on, so it is set
 * only after the calendar has loaded. `StartAgain` hands back the device to go on with, which is
 * why its result is assigned to `game`.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Rewards;

public sealed class CalendarTests : RewardFixture
{
    [Fact]
    public void AfterFourDaysAwayTheComebackAndThenTheFirstDayGreetThePlayerOnce()
    {
        // From a Sunday, so that the weekend's offer greets the player too, now that it can be bought.
        World.Server.Content.Edit("offers", week => week["offers"]![1]!["package"]!["buyLimit"] = 2);
        // `DayOfWeek` counts Sunday as 0, so a Wednesday (3) jumps 4 days and a Sunday a full 7.
        // Either way it lands on a Sunday, and the four days away then end on a Thursday.
        World.Jump(TimeSpan.FromDays(7 - (int)Tehran.DayOf(World.Now).DayOfWeek));
        var game = World.AtHome();
        game.Get<AllData>().SetHasEnteredGameAtLeastOnce();
        game.Close();
        World.Jump(TimeSpan.FromDays(4));
        game = game.StartAgain().PlayUntilHome();

        var comeback = Arrived<ComebackRewardPopup>(game);
        // `??` yields the first window found, so the result is null only when neither is open: the
        // greetings have to queue behind the comeback reward. The cast gives the two popup types a
        // common type.
        Assert.Null(game.Find<DailyRewardPopup>() ?? (Node?)game.Find<PackageDiscountPopup>());
        PressTwice(game, comeback.receiveButton);
        Assert.Equal([500, 20, 1], EmptyChest(game).Select(card => card.value));
        var calendar = Arrived<DailyRewardPopup>(game);
        // A calendar that greets has no cross while its reward can still be taken; closing it
        // would skip the claim.
        Assert.False(calendar.closeButton!.Active);
        PressTwice(game, calendar.receiveButton);
        Assert.Equal([50], EmptyChest(game).Select(card => card.value));
        Assert.True(calendar.IsDestroyed);
        Arrived<PackageDiscountPopup>(game);
        Assert.Empty(game.Errors);

        // A limit of 0 withdraws the offer again, so that the restart on the same day has nothing
        // left to greet with.
        World.Server.Content.Edit("offers", week => week["offers"]![1]!["package"]!["buyLimit"] = 0);
        game = game.StartAgain().PlayUntilHome();
        game.Play(3);
        Assert.Null(game.Find<ComebackRewardPopup>() ?? game.Find<DailyRewardPopup>() ?? (Node?)game.Find<PackageDiscountPopup>());
    }

    [Fact]
    public void WhoHasBegunAMatchMeanwhileIsGreetedAfterIt()
    {
        var game = World.AtHome();
        game.Get<AllData>().SetHasEnteredGameAtLeastOnce();
        game.Close();
        World.Jump(TimeSpan.FromDays(1));
        game = game.StartAgain();
        game.PlayUntil(() => game.Find<HomePanel>() is not null);
        // The slow line keeps the calendar's answer on its way while the match begins, which is
        // the overlap under test.
        game.Line.Delay = 2;
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineBot, 4));
        game.Play(15);
        // Shows that the calendar was asked for, so the missing popup below means it was held back
        // and not that nobody requested it.
        Assert.NotEmpty(game.Line.Sent("fetch_daily_rewards"));
        Assert.Null(game.Find<DailyRewardPopup>());
        game.Line.Delay = MemoryLine.UsualDelay;
        game.Wait(GameExitConfirmation.QuitGameAsync);
        game.PlayUntilHome();
        Arrived<DailyRewardPopup>(game);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWindowThatStaysOpenForDaysOffersTheDaysRewardAfterAMatchUnlessThePlayerHasGoneOn(bool goesOn)
    {
        var game = World.AtHome();
        game.Get<AllData>().SetReturnFromGameFlowCompleted();
        World.Jump(TimeSpan.FromDays(1));
        // Counted before the match, so that the wait below ends on a new request and not on the
        // one from the start.
        var asked = game.Line.Sent("fetch_daily_rewards").Count;
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineBot, 4));
        game.Play(5);
        game.Wait(GameExitConfirmation.QuitGameAsync);
        // Half a second leaves room to look for a loading cover, and to press the settings button,
        // before the answer arrives. With the usual delay the popup might come first.
        game.Line.Delay = 0.5;
        game.PlayUntilHome();
        game.PlayUntil(() => game.Line.Sent("fetch_daily_rewards").Count > asked, atMost: 10);
        Assert.False(ShowsLoading);
        if (goesOn)
        {
            game.Press(game.Find<HomePanel>()!.settingButton);
            game.Play(5);
            Assert.Null(game.Find<DailyRewardPopup>());
            return;
        }

        game.Line.Delay = MemoryLine.UsualDelay;
        game.Press(Arrived<DailyRewardPopup>(game).receiveButton);
        EmptyChest(game);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACalendarThatGreetsAndDoesNotComeOrWasClaimedMeanwhileCanBeClosed(bool comes)
    {
        var game = World.AtHome();
        var calendar = game.Open<DailyRewardPopup>();
        if (!comes)
            game.Line.LoseAnswerTo("fetch_daily_rewards");
        // `calledByHome: false` opens it as a greeting, the kind that starts without a cross.
        // After 11 seconds the cross has to work whether the answer came or was lost.
        calendar.SetData(calledByHome: false);
        game.Play(11);
        game.Press(calendar.closeButton!);
        Assert.True(calendar.IsDestroyed);
    }

    /// <summary>
    /// With 0 midnights the press goes straight to the claim, and that is refused. With 1 the day
    /// has turned under the open calendar, so the press fetches the calendar afresh first, and the
    /// refusal meets that request instead.
    /// </summary>
    [Theory]
    [InlineData("claim_daily_reward", 0)]
    [InlineData("fetch_daily_rewards", 1)]
    public void ACalendarThatGreetsGetsItsCrossWhenItsRewardCannotBeHad(string refused, int midnights)
    {
        var game = World.AtHome(me => me.Own<DailyCalendar.Streak>().claimedOn = default);
        var calendar = game.Open<DailyRewardPopup>();
        calendar.SetData(calledByHome: false);
        game.Play(2);
        World.Jump(TimeSpan.FromDays(midnights));
        World.Script(refused, _ => new { success = false });
        game.Press(calendar.receiveButton);
        // Checked before any time passes: the cross comes with the refusal, not with the press.
        Assert.False(calendar.closeButton!.Active);
        game.Play(1);
        Assert.True(calendar.receiveButton.Interactable);
        game.Press(calendar.closeButton);
        Assert.True(calendar.IsDestroyed);
    }

    /// <summary>
    /// The rows fit a streak that outlives a gap of two days but not of three. Claimed 2 days ago,
    /// it still holds when opened and is broken after midnight, so the calendar changes. Claimed 3
    /// days ago, it is broken both times and the first day's 50 stays right. Claimed 1 day ago, it
    /// holds both times, until another device takes the reward.
    /// </summary>
    [Theory]
    [InlineData(3, 2, true, false)]
    [InlineData(3, 3, false, false)]
    [InlineData(3, 1, false, true)]
    public void ACalendarThatWasLeftOpenOverMidnightPaysOnlyWhatItShows(int day, int daysAgo, bool isNew, bool isTaken)
    {
        var game = World.AtHome(me => (me.Own<DailyCalendar.Streak>().day, me.Own<DailyCalendar.Streak>().claimedOn) = (day, Tehran.DayOf(World.Now).AddDays(-daysAgo)));
        var calendar = OpenFromHome<DailyRewardPopup>(game, home => home.dailyGiftButton);
        World.Jump(TimeSpan.FromDays(1));
        game.Play(1);

        // While the calendar cannot be checked against the new day, a press must claim nothing and
        // leave the button usable for another try.
        World.Script("fetch_daily_rewards", _ => new { success = false });
        game.Press(calendar.receiveButton);
        game.Play(1);
        Assert.True(calendar.receiveButton.Interactable);
        World.Unscript("fetch_daily_rewards");
        if (isTaken)
        {
            // On another device.
            World.Change(game.UserId, me => me.Own<DailyCalendar.Streak>().claimedOn = Tehran.DayOf(World.Now));
            game.Press(calendar.receiveButton);
            game.Play(1);
            AssertToast("gift.ve_already_claimed_this_reward");
            Assert.True(calendar.IsDestroyed);
            Assert.Empty(game.Line.Sent("claim_daily_reward"));
            return;
        }

        game.Press(calendar.receiveButton);
        game.Play(2);
        // Counts the claims of both presses. When the calendar has changed, the second press only
        // redraws it, and the player has to press again to accept what is now shown.
        Assert.Equal(isNew ? 0 : 1, game.Line.Sent("claim_daily_reward").Count);
        if (isNew)
        {
            // Going by the receive button here and in the countdown test, 2 marks a day already
            // taken, 1 the day that can be claimed and 0 a day to come.
            Assert.Equal("1000000", string.Concat(calendar.FindAll<DailyRewardItem>().Select(day => (int)day.Status)));
            game.Press(Key.Enter);
        }

        Assert.Equal([50], EmptyChest(game).Select(card => card.value));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void AtMidnightTheCountdownTurnsTheCalendarIntoItsSecondRoundAlsoByAClockThatIsFast(double fastBy)
    {
        // Thirty seconds before midnight in Tehran, so that the countdown runs out within the 35
        // seconds waited for below.
        World.Jump(Tehran.StartOf(Tehran.DayOf(World.Now).AddDays(1)) - World.Now - TimeSpan.FromSeconds(30));
        var game = World.AtHome(me => me.Own<DailyCalendar.Streak>().day = 28);
        // Puts the device's clock ahead, so its countdown ends up to 2 seconds before the server's
        // day turns; the calendar must still arrive at the new day.
        game.Clock.StartedAt += TimeSpan.FromSeconds(fastBy);
        var calendar = OpenFromHome<DailyRewardPopup>(game, home => home.dailyGiftButton);
        // Writes each chest's day with a plus when its safe is open. After 28 days that is `7+ 14+
        // 21+ 28+`; the next round counts on from there, 35 to 56, with closed safes.
        string Weeks() => string.Join(' ', calendar.FindAll<MileStoneEffect>().Select(chest => $"{chest.Label.GetText()}{(chest.Find<Safe>()!.IsOpen ? "+" : "")}"));
        string Days() => string.Concat(calendar.FindAll<DailyRewardItem>().Select(day => (int)day.Status));
        Assert.Equal("7+ 14+ 21+ 28+", Weeks());
        Assert.Equal("2222222", Days());
        Assert.False(calendar.receiveButton.Active);

        game.PlayUntil(() => calendar.receiveButton.Active, atMost: 35);
        // Loads the calendar twice, 0.3 seconds apart, to check that overlapping loads do not mix
        // their rows or chests.
        calendar.SetData(calledByHome: true);
        game.Play(0.3);
        calendar.SetData(calledByHome: true);
        game.Play(2);
        Assert.Equal("35 42 49 56", Weeks());
        Assert.Equal("1000000", Days());

        World.Script("claim_daily_reward", _ => new { success = false });
        game.Press(calendar.receiveButton);
        game.Play(0.5);
        AssertToast("reward.didn_t_get_daily_reward");
        Assert.True(calendar.receiveButton.Interactable);

        // The reward was booked, and the answer lost.
        World.Script("claim_daily_reward", _ => new { success = false, error = "ALREADY_CLAIMED" });
        // Unlike the plain refusal before it, which leaves the button ready for another try, this
        // error says that nothing is left to claim, so the calendar closes.
        game.Press(calendar.receiveButton);
        game.Play(1);
        AssertToast("gift.ve_already_claimed_this_reward");
        Assert.True(calendar.IsDestroyed);
    }
}
