/*
 * Plays the Challenges side game through its screen on a simulated device, against a server whose
 * clock, answers and network delay the tests control. A test usually calls Open, which places the
 * player on a tile with some dice, then presses the die, the mission swap or the reward buttons
 * and lets time run. It then compares what the screen shows with the server's own record. Tiles
 * count from 1 on the server and from 0 on the path, so tile 50 is pawn index 49.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

public sealed class ChallengesScreenTests : EventFixture
{
    const string RollCall = "challenge_roll_challenge_dice", RerollCall = "challenge_reroll_mission", ListCall = "challenge_get_active_challenge_minigames";

    /// <summary>
    /// Worked out anew at each use from the world's clock, so after a jump it measures to the
    /// following midnight in Tehran. At midnight itself it is a whole day.
    /// </summary>
    TimeSpan UntilMidnight => Tehran.StartOf(Tehran.DayOf(world.Now).AddDays(1)) - world.Now;

    /// <summary>
    /// The server's record, not the client's copy. Comparing it with the screen shows whether the
    /// two agree.
    /// </summary>
    ChallengesProgress Progress => game.Account.Own<ChallengesProgress>();

    /// <summary>
    /// A day after the fixture's Saturday the event is open to join. Joining goes through the
    /// client first, so that there is progress to change. Tile and dice are then set on the server,
    /// before the screen opens and reads them.
    /// </summary>
    ChallengesGamePopup Open(int tile, int dice)
    {
        world.Jump(TimeSpan.FromDays(1));
        game.Wait(async () => await Data.EnterChallengesMinigame((await Data.GetActiveChallengesMinigames())[0].challenge_id!));
        world.Change(game.UserId, me => (me.Own<ChallengesProgress>().tile, me.Own<ChallengesProgress>().dice) = (tile, dice));
        return Enter<ChallengesGamePopup>(home => home.challengesMinigameButton);
    }

    [Fact]
    public void ThePawnWalksTheTossedFaceTileByTileAndStaysInView()
    {
        var screen = Open(tile: 44, dice: 1);
        game.Press(screen.rewardBarView.safepointSlots[4].slotButton);
        Assert.DoesNotContain(LocalizationManager.Get("minigame.not_reached"), TextsOf(screen));
        var scrolled = screen.path.Position;
        // The scripted dice_value of 9 disagrees with the tiles on purpose of the check below:
        // from 44 to 50 are 6 steps, and 6 is the face that has to show. The empty dice_inventory
        // makes the last press of the test fail without a second call.
        world.Script(RollCall, _ => new { success = true, dice_value = 9, path_tile = 50, path_position = 50, dice_inventory = 0 });
        // The die doesn't hide from a banner, as it does from other popups.
        game.Wait(() => NotificationSerives.ShowNotif("You have a gift"));
        game.Press(screen.challengesDice);
        world.Play(0.5);
        // The second press comes while the first roll is still running. It must neither move the
        // pawn nor send another call.
        game.Press(screen.challengesDice);
        Assert.Equal(43, screen.path.PawnIndex);
        List<int> way = [];
        for (var frame = 0; frame < 150; frame++, world.Play(1 / 60.0))
            way.Add(screen.path.PawnIndex);
        // From index 43, seven different values end at 49, which is tile 50. A pawn that jumped
        // would leave gaps in the list.
        Assert.Equal(Enumerable.Range(43, 7), way.Distinct());
        Assert.Contains(LocalizationManager.Get("minigame.not_reached"), TextsOf(screen));
        Assert.Equal(6, screen.challengesDice.Face);
        Assert.Equal(0.5f, screen.rewardBarView.fillBar.Value);
        Assert.Equal(scrolled - 2 * PathLayout.RowHeight, screen.path.Position, tolerance: 1);

        game.Press(screen.challengesDice);
        world.Play(0.3);
        Assert.Contains(LocalizationManager.Get("challenge.no_dice"), Toasts);
        Assert.Single(game.Line.Sent(RollCall));
    }

    [Fact]
    public void TheWholePathPaysFiveRewardsOfWhichOneCompletesACollection()
    {
        world.Server.Content.Edit("collections", file => file["collections"]![0]!["frameId"] = 19);
        ChangePlayer(me => (me.Inventory.banners, me.Inventory.logos) = ([4], [20]));
        game.Wait(() => Data.RecheckCollectionCompletionAsync());
        // The path from tile 1 to 100 takes 99 steps, so 99 dice are enough even if every toss
        // moves the pawn by one tile only. The loop below ends when the die disappears, not when
        // the dice run out.
        var screen = Open(tile: 1, dice: 99);
        while (screen.challengesDice.Active)
        {
            game.Press(screen.challengesDice);
            world.Play(2);
            Assert.Equal(Progress.tile - 1, screen.path.PawnIndex);
        }

        Assert.Equal(100, Progress.tile);
        Assert.False(screen.questView.Active);
        // Index 79 is tile 80, and pressing it selects the fourth reward, index 3.
        game.Press(screen.path.Tiles[79]);
        Assert.Equal(3, screen.rewardBarView.ShownIndex);
        foreach (var slot in screen.rewardBarView.safepointSlots)
        {
            game.Press(slot.slotButton);
            game.Press(screen.rewardBarView.claimButton);
            Shown<RewardPopup>().ClosePopup();
            world.Play(1);
        }

        Assert.Equal(5, Progress.claimed.Count);
        Assert.Equal([1], Data.GetPendingCollectionCelebrationIds());
        Assert.True(screen.rewardBarView.allRewardsClaimed.Active);
        Assert.False(Data.HasUnclaimedChallengesSafepoints());

        // The dice that are left lead nowhere any more.
        game.Press(screen.closeButton!);
        Assert.True(Progress.dice > 0);
        Assert.False(Shown<HomePanel>().challengesMinigameButton.markers.badge.Active);
    }

    /// <summary>
    /// The cases vary how slowly the server answers and how quickly the player presses: within the
    /// same moment, 0.4 or 0.55 seconds apart, and with a delayed answer. Six presses cost one swap
    /// of 10 gems each time.
    /// </summary>
    [Theory]
    [InlineData(0.2, 0)]
    [InlineData(0, 0.4)]
    [InlineData(0, 0.55)]
    [InlineData(0.5, 0.55)]
    public void WhoeverPressesOnBuysOneMissionAndAShortPurseLeadsToTheStore(double delay, double pause)
    {
        var screen = Open(tile: 1, dice: 1);
        var gems = game.Account.Player.gem;
        var mission = screen.questView.summary.titleText.GetText();
        game.Line.Delay = delay;
        for (var press = 0; press < 6; press++)
        {
            game.Press(screen.questView.RerollButton.ScreenRect.Center);
            world.Play(pause);
        }

        world.Play(3);
        Assert.Equal(gems - 10, game.Account.Player.gem);
        Assert.Equal(gems - 10, Data.GetCachedPlayerData()!.gem);
        Assert.NotEqual(mission, screen.questView.summary.titleText.GetText());

        // Spent elsewhere: only the server knows.
        world.Change(game.UserId, me => me.Book("test", cost: Goods.Gems(gems - 13)));
        game.Press(screen.questView.RerollButton);
        Shown<StorePopup>();
        Assert.Equal(3, game.Account.Player.gem);
    }

    /// <summary>
    /// The counterpart to the impatient presses above. A gap of 0.9 seconds makes a second
    /// purchase, while presses 0.55 apart count as one, even though the third of them comes 1.1
    /// seconds after the first. The pause since the latest press decides, not the time since the
    /// purchase.
    /// </summary>
    [Fact]
    public void ASwapThatIsMeantIsHeardSoonAfterTheLast()
    {
        var screen = Open(tile: 1, dice: 1);
        var gems = game.Account.Player.gem;
        game.Press(screen.questView.RerollButton);
        world.Play(0.9);
        game.Press(screen.questView.RerollButton);
        world.Play(1);
        Assert.Equal(gems - 20, game.Account.Player.gem);
    }

    [Fact]
    public void TheDieHearsWhoeverHasGoneOnToItBeforeTheSwapIsAnswered()
    {
        var screen = Open(tile: 1, dice: 2);
        game.Line.Delay = 0.5;
        game.Press(screen.questView.RerollButton);
        // The first press on the die comes after 0.4 seconds, before the swap's answer, which
        // takes at least 0.5. The twelve presses stretch over 4.8 seconds, enough for both dice to
        // be rolled one after the other.
        for (var press = 0; press < 12; press++)
        {
            world.Play(0.4);
            game.Press(screen.challengesDice.ScreenRect.Center);
        }

        Assert.Equal(0, Progress.dice);
    }

    [Fact]
    public void TheDieHidesUnderAPopupAndItsRollGoesOn()
    {
        var screen = Open(tile: 1, dice: 2);

        // It rolls as soon as it is touched, wherever the finger goes from there.
        game.Drag(screen.challengesDice.ScreenRect.Center, screen.path.ScreenRect.Center);
        Assert.Single(game.Line.Sent(RollCall));
        world.Play(0.1);
        var popup = game.Open<SettingPopup>();
        Assert.False(screen.challengesDice.ActiveInTree);
        world.Play(2);
        popup.ClosePopup();
        Assert.True(screen.challengesDice.ActiveInTree);
        Assert.True(screen.challengesDice.IsClickable);
        Assert.Equal(Progress.tile - 1, screen.path.PawnIndex);
    }

    [Fact]
    public void ARollWhoseAnswerIsLostStillMovesThePawn()
    {
        var screen = Open(tile: 1, dice: 2);
        game.Line.LoseAnswerTo(RollCall);
        game.Press(screen.challengesDice);
        // The server has booked the roll although its answer never arrives. After the message the
        // client still has to learn the new tile, or the pawn would stay behind the server's
        // record.
        world.PlayUntil(() => Toasts.Contains(LocalizationManager.Get("error.no_answer")), atMost: 60);
        world.Play(2);
        Assert.Equal(1, Progress.dice);
        Assert.Equal(Progress.tile - 1, screen.path.PawnIndex);
        Assert.True(screen.challengesDice.IsClickable);
    }

    [Fact]
    public void ARollTakesNoStepBackForARewardThatIsStillBeingCollected()
    {
        var screen = Open(tile: 42, dice: 1);
        game.Line.Delay = 0.4;
        game.Press(screen.rewardBarView.claimButton);
        game.Press(screen.challengesDice);
        List<int> way = [];
        for (var frame = 0; frame < 300; frame++, world.Play(1 / 60.0))
            way.Add(screen.path.PawnIndex);
        // A landing on tile 45 gives Range(41, 4), the indices 41 to 44. Distinct would hide a
        // return to an index already visited, so the next line also checks that the values never
        // fall.
        Assert.Equal(Enumerable.Range(41, Progress.tile - 41), way.Distinct());
        Assert.Equal(way.Order(), way);
    }

    [Fact]
    public void ASwapWhoseAnswerIsLostShowsTheNewMissionAndItsPriceAndIsPaidOnce()
    {
        var screen = Open(tile: 1, dice: 0);
        var gems = game.Account.Player.gem;
        var mission = screen.questView.summary.titleText.GetText();
        var price = screen.questView.RerollButton.Price;
        game.Line.LoseAnswerTo("challenge_reroll_mission");
        game.Press(screen.questView.RerollButton);
        for (var step = 0; step < 24; step++)
        {
            game.Play(0.5);
            // An active label may hold an empty text, so the texts are joined instead of counted.
            // No message may appear at any step of the 12 seconds in which the lost answer is made
            // good.
            Assert.Equal("", string.Concat(Toasts));
            game.Press(screen.questView.RerollButton.ScreenRect.Center);
        }

        Assert.NotEqual((mission, price), (screen.questView.summary.titleText.GetText(), screen.questView.RerollButton.Price));
        Assert.Equal(gems - 10, game.Account.Player.gem);
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(1.25)]
    public void ClosingInMidRollLosesNothing(double after)
    {
        // One tile is left, so whatever the die shows, the roll ends on tile 100, index 99. The
        // screen is closed half a second or 1.25 seconds into the roll and has to show that tile
        // when it opens again.
        var screen = Open(tile: 99, dice: 2);
        game.Press(screen.challengesDice);
        world.Play(after);
        game.Press(screen.closeButton!);
        Assert.Equal(99, Enter<ChallengesGamePopup>(home => home.challengesMinigameButton).path.PawnIndex);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void MidnightBringsAMissionAlsoToAClockThatIsFastAndLeftoverDiceOutlastTheDeadline(double fastBy)
    {
        // Moves the device's clock ahead of the server's. At its own midnight the client is then
        // two seconds early and may still be told yesterday's mission.
        game.Clock.StartedAt += TimeSpan.FromSeconds(fastBy);
        var screen = Open(tile: 1, dice: 1);
        var mission = screen.questView.summary.titleText.GetText();
        world.Jump(UntilMidnight - TimeSpan.FromSeconds(10));
        // Seventeen seconds from ten before midnight end seven after it, which leaves time to ask
        // again if the first answer came too early.
        world.Play(17);
        Assert.NotEqual(mission, screen.questView.summary.titleText.GetText());

        // The mission after this one is never told.
        world.Script(ListCall, _ => new { success = false });
        world.Jump(UntilMidnight);
        world.Traffic.Clear();
        world.Play(600);
        // Ten minutes of refusals may cause ten calls at most, yet at least one. The screen keeps
        // trying without flooding the server.
        Assert.InRange(game.Line.Sent(ListCall).Count, 1, 10);
        world.Unscript(ListCall);

        // Past the deadline the mission and the countdown are gone, but the one die left can still
        // be rolled. Once it is spent, the die hides as well.
        world.Jump(TimeSpan.FromDays(3));
        world.Play(2);
        Assert.False(screen.questView.Active);
        Assert.False(screen.Find<CountdownPill>()!.Active);
        Assert.DoesNotContain(LocalizationManager.Get("minigame.not_reached"), TextsOf(screen));
        game.Press(screen.challengesDice);
        world.Play(2);
        Assert.Equal(0, Progress.dice);
        Assert.False(screen.challengesDice.Active);
    }

    [Theory]
    [InlineData(0.8)]
    [InlineData(1.6)]
    public void ARollAcrossMidnightKeepsNoMissionOfYesterday(double before)
    {
        var screen = Open(tile: 1, dice: 1);
        var mission = screen.questView.summary.titleText.GetText();
        world.Jump(UntilMidnight - TimeSpan.FromSeconds(5));
        // Leaves 0.8 or 1.6 seconds until midnight, so the day changes while the roll is still
        // being answered or shown. An answer from before midnight must not bring the old mission
        // back.
        world.Play(5 - before);
        game.Press(screen.challengesDice);
        world.Play(10);
        Assert.NotEqual(mission, screen.questView.summary.titleText.GetText());
    }
}
