/*
 * Plays the building event from joining to the finished tower, and checks screen, client data and
 * server against each other. Join books a starting amount and some floors on the server, Open also
 * enters the screen, and Build presses one of the options there. The sums rest on a few prices
 * that the tests bear out: a normal floor costs 800, fancy 1500 for two floors, super fancy 2200
 * for three, and the chest brings 800. Many tests delay or lose an answer, because the screen must
 * end up showing what the server booked.
 */
using Brelta.Server;
using static Brelta.Client.BuildingFloorOptionKind;

namespace Brelta.Client.Tests.SideGames;

public sealed class BuildingTests : EventFixture
{
    const string BuildCall = "building_build_floor", ChestCall = "building_open_chest", ClaimCall = "building_claim_building_safepoint_rewards";

    /// <summary>
    /// Read from the server's own account, so it can be held against what the client shows.
    /// </summary>
    int TessikOnServer => world.Do(server => server.Accounts[game.UserId].Own<BuildingProgress>().tessik);

    void Join(int tessik, int floors = 0)
    {
        game.Wait(async () => await Data.EnterBuildingMinigame((await Data.GetActiveBuildingMinigames())[0].building_id!));
        world.Change(game.UserId, me => (me.Own<BuildingProgress>().tessik, me.Own<BuildingProgress>().floors) = (tessik, [.. Enumerable.Repeat("normal", floors)]));
        // The amounts were written behind the client's back, so it has to fetch the rows again to
        // know them.
        game.Wait(() => Data.GetActiveBuildingMinigames());
    }

    BuildingGamePopup Open(int tessik, int floors = 0)
    {
        Join(tessik, floors);
        return Enter<BuildingGamePopup>(home => home.buildingMinigameButton);
    }

    void Build(BuildingGamePopup screen, BuildingFloorOptionKind kind, double seconds = 5)
    {
        // The kind's number doubles as the index of its button, so the enum and the views must
        // keep the same order.
        game.Press(screen.floorOptionViews[(int)kind]);
        world.Play(seconds);
    }

    [Fact]
    public void TheTowerStandsAsSoonAsTheScreenIsOpen()
    {
        Join(tessik: 1000, floors: 4);
        // The slow line would expose a screen that appears first and fills in its floors later:
        // all four must stand at the moment it is found.
        game.Line.Delay = 0.3;
        game.Press(Shown<HomePanel>().buildingMinigameButton);
        world.PlayUntil(() => game.Find<BuildingGamePopup>() is not null, atMost: 5);
        Assert.Equal(4, game.Find<BuildingGamePopup>()!.tower.Slots.Count);
    }

    [Fact]
    public void AMatchAnnouncesWhatItBroughtAndNoMore()
    {
        ChangePlayer(me => (me.Player.level, me.Player.gamesPlayed) = (20, OnlineMatch.GamesBefore));
        Join(tessik: 1000);
        var match = new OnlineMatch(GameMode.Online4Player, game);
        match.PlayToTheEnd();
        match.GoHome();
        world.Play(3);
        // Announces the rise, not the total: what the server holds now minus the 1000 booked
        // before the match.
        Assert.Equal(LocalizationManager.GetFormatted("minigame.got_tessiks", TessikOnServer - 1000), Shown<MinigameGrantPopup>().messageText.GetText());
        Assert.Equal(TessikOnServer, Data.GetBuildingTessikInventoryForHomeBadge().Inventory);
    }

    /// <summary>
    /// Announced is the last known total minus the one last seen: 180 - 100 = 80, not 50 and 80
    /// added up. A total of -1 is passed over, which leaves 150 - 100 = 50.
    /// </summary>
    [Theory]
    [InlineData(100, 150, 180, 80)]
    [InlineData(100, 150, -1, 50)]
    [InlineData(-1, 150, 180, 0)]
    public void TwoRecordsAnnounceTheRiseOnce(int seen, int first, int second, int announced)
    {
        // With -1 nothing has been seen yet. There is then no amount to compare with, and nothing
        // is announced, not even the rise from 150 to 180.
        if (seen >= 0)
            Data.SetBuildingTessikInventoryLastSeen(seen);
        foreach (var total in new[] { first, second })
            Data.ApplyEndGameMinigameRewards(new GameRewards { building_remaining_drava = total });
        Assert.Equal(announced, Data.ConsumePendingReturnMinigameGrants().Tessik);
    }

    [Fact]
    public void FloorsComeOneByOneAndTessikCountsDownLast()
    {
        var screen = Open(tessik: 5000, floors: 2);
        Build(screen, SuperFancy, seconds: 0.1);
        // Pressed while the first order is still being built, this must have no effect: the end
        // sum of 2800 is 5000 - 2200, with no 800 taken for a normal floor.
        Build(screen, Normal, seconds: 0);
        for (var floors = 3; floors <= 5; floors++)
        {
            world.PlayUntil(() => screen.tower.carrier.Active, atMost: 2);
            Assert.Equal(floors, screen.tower.Slots.Count);
            // While the carrier is moving, the new slot already exists but has no kind. It gets
            // one when the floor is set down, and the counter moves on with it.
            Assert.Null(screen.tower.Slots[^1].Kind);
            world.PlayUntil(() => screen.floorCounter.GetText() == LocalizationManager.GetFormatted("building.floor", floors, 20), atMost: 2);
            Assert.Equal(SuperFancy, screen.tower.Slots[^1].Kind);
            // The money stays at 5000 until the last floor stands, although the server has long
            // booked the price.
            Assert.Equal(5000, screen.tessikHolder.Amount);
        }

        world.Play(1);
        Assert.Equal(2800, screen.tessikHolder.Amount);
        Assert.Equal(2800, TessikOnServer);
        // Five of twenty floors fill a quarter of the bar.
        Assert.Equal(0.25f, screen.rewardBarView.fillBar.Value);
        Assert.True(screen.rewardBarView.claimButton.Active);
    }

    [Fact]
    public void WhatIsTakenWhileFloorsComeTurnsNoCountBack()
    {
        var screen = Open(tessik: 5000, floors: 4);
        var money = screen.tessikHolder.FindAll<Counter>().Single();
        List<(int Money, float Bar)> shown = [];
        void Watch(double seconds)
        {
            // Takes a reading every 0.05 seconds, so that even a brief jump back is caught.
            // GetNumericValue also turns non-Latin digits into numbers, and separators drop out.
            for (var end = world.Seconds + seconds; world.Seconds < end; world.Play(0.05))
                shown.Add((int.Parse(string.Concat(money.GetText().Where(char.IsDigit).Select(char.GetNumericValue))), screen.rewardBarView.fillBar.Value));
        }

        Build(screen, SuperFancy, seconds: 0.1);
        // The chest and the reward are both taken while the three floors are still arriving, so
        // their answers meet a count that is in motion.
        foreach (var button in new Node[] { screen.chestController, screen.rewardBarView.claimButton })
        {
            game.Press(button);
            Watch(0.6);
            game.Find<RewardPopup>()!.ClosePopup();
            Watch(0.4);
        }

        Assert.Equal(6, screen.tower.Slots.Count);
        Watch(6);
        // 5000 - 2200 for the floors + 800 from the chest = 3600, and 7 of 20 floors give 0.35.
        Assert.Equal((3600, 0.35f), shown[^1]);
        // Sorting keeps equal values in place, so the list equals its sorted self just when the
        // money never rose. The next line shows in the same way that the bar never fell.
        Assert.Equal(shown.OrderByDescending(now => now.Money), shown);
        Assert.Equal(shown.OrderBy(now => now.Bar), shown);
    }

    [Fact]
    public void AFinishedTowerStaysFinishedWhenARewardWasBeingCollected()
    {
        var screen = Open(tessik: 5000, floors: 19);
        game.Line.Delay = 0.4;
        game.Press(screen.rewardBarView.claimButton);
        // The build starts while the claim is still unanswered. An answer that knows of 19 floors
        // must not take the twentieth away again.
        Build(screen, Normal);
        Assert.Equal(LocalizationManager.GetFormatted("building.floor", 20, 20), screen.floorCounter.GetText());
        // At least 4200 tessiks are left, so it is the full tower and not the price that rules the
        // options out.
        Assert.All(screen.floorOptionViews, view => Assert.False(view.CanAfford));
    }

    [Fact]
    public void TheTowerIsBuiltToItsRoofAndOutlastsARestart()
    {
        var screen = Open(tessik: 4500, floors: 15);
        // One image in each option is not a floor, so it is taken off the count.
        int[] DrawnFloors() => [.. screen.floorOptionViews.Select(view => view.FindAll<Image>().Count() - 1)];
        Assert.Equal([1, 2, 3], DrawnFloors());
        game.Press(screen.chestController);
        Assert.Equal([(RewardItem.BuildingTessik, 4500, 5300)], Shown<RewardPopup>().Holders.Select(card => (card.item, card.fromValue, card.toValue)));
        game.Find<RewardPopup>()!.ClosePopup();
        world.Play(1);
        foreach (var kind in new[] { Fancy, Normal })
            Build(screen, kind);
        // 18 of 20 floors stand by now, so the largest option draws the two that still fit instead
        // of three.
        Assert.Equal([1, 2, 2], DrawnFloors());
        // Super fancy adds the last two floors at its full price. The normal floor after it finds
        // a finished tower and costs nothing.
        foreach (var kind in new[] { SuperFancy, Normal })
            Build(screen, kind);
        // The view must have followed the tower up, so that its top floor is visible.
        Assert.True(screen.tower.ScreenRect.Contains(screen.tower.Slots[^1].ScreenRect.Center));
        for (var milestone = 0; milestone < 5; milestone++)
        {
            game.Press(screen.rewardBarView.claimButton);
            Shown<RewardPopup>().ClosePopup();
            world.Play(1);
        }

        game.Close();
        world.StopServer();
        world.StartServer();
        game = game.StartAgain().PlayUntilHome();
        screen = Enter<BuildingGamePopup>(home => home.buildingMinigameButton);
        // Begins at the fifteenth floor, the last of those booked at the start, and shows the
        // order of building after it.
        Assert.Equal([Normal, Fancy, Fancy, Normal, SuperFancy, SuperFancy], screen.tower.Slots.Skip(14).Select(slot => slot.Kind));
        Assert.Equal(SlotRole.Door, screen.tower.Slots[0].Role);
        Assert.Equal(SlotRole.Roof, screen.tower.Slots[^1].Role);
        // 4500 + 800 from the chest - 1500 - 800 - 2200 leaves 800.
        Assert.Equal(800, screen.tessikHolder.Amount);
        Assert.False(screen.chestController.CanOpen);
        Assert.True(screen.rewardBarView.allRewardsClaimed.Active);
    }

    [Fact]
    public void WhatCannotBeHadSaysWhyAndTheChestTurnsReadyByItself()
    {
        var screen = Open(tessik: 100);
        Assert.Contains(LocalizationManager.Get("minigame.not_reached"), TextsOf(screen));
        game.Press(screen.chestController);
        Shown<RewardPopup>().ClosePopup();
        Assert.DoesNotContain(LocalizationManager.Get("minigame.not_reached"), TextsOf(screen));
        world.Play(1);
        // 100 + 800 from the chest makes 900, enough for a normal floor at 800 but for neither of
        // the others.
        Assert.Equal([true, false, false], screen.floorOptionViews.Select(view => view.CanAfford));
        Build(screen, Fancy, seconds: 0.3);
        Assert.Contains(LocalizationManager.Get("building.not_enough_dravo"), Toasts);
        world.Play(2);
        game.Press(screen.chestController);
        world.Play(0.3);
        Assert.Contains(LocalizationManager.Get("building.chest_not_ready"), Toasts);
        // The client turned the press down by its own count, without asking the server.
        Assert.Empty(game.Line.Sent(BuildCall));

        world.Jump(TimeSpan.FromHours(4));
        world.Play(2);
        // Time alone makes the chest ready again: the screen stays open and nothing is pressed.
        Assert.True(screen.chestController.CanOpen);
    }

    /// <summary>
    /// From 1600 tessiks and four floors: a floor costs 800, the chest adds 800, and the claim
    /// leaves the amount as it is. Each must show although its own answer was lost.
    /// </summary>
    [Theory]
    [InlineData(BuildCall, 5, 800)]
    [InlineData(ChestCall, 4, 2400)]
    [InlineData(ClaimCall, 4, 1600)]
    public void AfterALostAnswerTheScreenShowsWhatWasBooked(string call, int floors, int tessik)
    {
        var screen = Open(tessik: 1600, floors: 4);
        game.Line.LoseAnswerTo(call);
        game.Press(call switch { BuildCall => screen.floorOptionViews[0], ChestCall => screen.chestController, _ => screen.rewardBarView.claimButton });
        world.Play(15);
        Assert.Equal(floors, screen.tower.Slots.Count);
        Assert.Equal(tessik, screen.tessikHolder.Amount);
        Assert.True(screen.floorOptionViews[0].CanAfford);
        // What was done counts as done: the chest can't be opened twice, nor the reward claimed
        // twice, while the untouched one remains available.
        Assert.Equal(call != ChestCall, screen.chestController.CanOpen);
        Assert.Equal(call != ClaimCall, screen.rewardBarView.claimButton.Active);
    }

    [Fact]
    public void AFloorThatIsBuiltWhileTheChestOpensIsPaidOnTheScreenToo()
    {
        var screen = Open(tessik: 1600);
        game.Line.Delay = 0.2;
        game.Line.LoseAnswerTo("/v2/account");
        game.Press(screen.chestController);
        game.Play(0.1);
        // A second press on the same spot while the chest is opening must not send a second
        // request.
        game.Press(screen.chestController.ScreenRect.Center);
        Build(screen, Normal, seconds: 15);
        Assert.Single(game.Line.Sent(ChestCall));
        Assert.Equal(1600, TessikOnServer);
        // Chest and floor cancel out: 1600 + 800 - 800. A screen that missed one of the two would
        // show 800 or 2400 instead.
        Assert.Equal(1600, screen.tessikHolder.Amount);
    }

    [Fact]
    public void WhoPressesOnWhileAnAnswerIsLostBuildsOneFloor()
    {
        var screen = Open(tessik: 1600, floors: 4);
        game.Line.LoseAnswerTo(BuildCall);
        game.Line.Delay = 0.2;
        // Presses ten times a second, for at most 15 seconds, until the fifth floor shows. With
        // its answer lost, the order stays open for a while, and none of these presses may send
        // another.
        for (var press = 0; press < 150 && screen.tower.Slots.Count == 4; press++)
        {
            game.Press(screen.floorOptionViews[0].ScreenRect.Center);
            game.Play(0.1);
        }

        Assert.Single(game.Line.Sent(BuildCall));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.5)]
    public void ClosingInMidMotionKeepsTheFloors(double seconds)
    {
        // 2200 pays for exactly one super fancy order. Leaving at once or half a second later must
        // not lose any of its three floors.
        Build(Open(tessik: 2200), SuperFancy, seconds);
        game.Press(Key.Back);
        Assert.Equal(3, Enter<BuildingGamePopup>(home => home.buildingMinigameButton).tower.Slots.Count);
    }

    [Fact]
    public void AfterTheDeadlineTheChestGoesAndTheOptionsWithTheLastTessik()
    {
        var screen = Open(tessik: 900);
        world.Jump(TimeSpan.FromDays(2));
        world.Play(3);
        Assert.DoesNotContain(LocalizationManager.Get("minigame.not_reached"), TextsOf(screen));
        Assert.False(screen.chestController.Active);
        // 900 tessiks still buy a normal floor, so the options outlast the deadline. Once that
        // floor is paid, 100 remain, which buy nothing, and the options go.
        Assert.True(screen.floorOptionsHolder.Active);
        Build(screen, Normal);
        Assert.Single(screen.tower.Slots);
        Assert.False(screen.floorOptionsHolder.Active);
    }

    [Fact]
    public void ASparseServerStillGivesEachFloorAndEachButtonItsOwnKind()
    {
        var row = new BuildingMinigameData { total_floors = 10, built_floor_count = 1, floor_options = [new() { option_key = "normal", tessik_cost = 5 }] };
        // The row names a single option. ToArray has all three made before any key is read, which
        // would expose one shared object that is relabelled for each kind.
        Assert.Equal(["super_fancy", "fancy", "normal"], new[] { SuperFancy, Fancy, Normal }.Select(row.GetFloorOptionFor).ToArray().Select(option => option.GetResolvedKey()));

        var reply = new BuildingBuildFloorResponse { built_floor_count = 3, built_variant_key = "fancy" };
        row.ApplyBuild(reply, "fancy");
        // The reply carries the total number of floors, not an increase, so applying it twice must
        // add nothing. The first call fills up from one floor to three, and the floor whose kind
        // was never sent counts as normal.
        row.ApplyBuild(reply, "fancy");
        Assert.Equal(["normal", "fancy", "fancy"], row.built_floor_variants);
    }
}
