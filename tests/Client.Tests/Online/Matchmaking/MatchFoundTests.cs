/*
 * Checks how a found match is shown and entered from the home screen, and how two popups of
 * offline play behave. The seating test calls MatchFoundTransitionDataFactory directly. The three
 * door tests open the transition popup through Coordinator and hand it to
 * MatchFoundTransitionRunner, whose abort request and running state are static and therefore
 * shared by successive runs. A started run is carried on by Game.PlayUntil, with a limit that
 * keeps a stuck run from hanging the test.
 */
namespace Brelta.Client.Tests.Online;

public sealed class MatchFoundTests() : ScreenFixture("Home")
{
    /// <summary>Seats as their colours' initials, clockwise from the bottom left corner; a dot is an empty corner.</summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, "BGYR", 0, "BGYR")]
    [InlineData(GameMode.Online4Player, "BGYR", 2, "YRBG")]
    [InlineData(GameMode.OfflinePlayer, "BG", 0, "B.G.")]
    [InlineData(GameMode.OfflinePlayer, "BGY", 0, "BGY.")]
    [InlineData(GameMode.Online2Vs2, "RBRB", 1, "BRBR")]
    [InlineData(GameMode.Online2Vs2, "RRBB", 1, "RBRB")]
    public void ThePlayerOfThisDeviceStandsAtTheBottomLeftAndPartnersFaceEachOther(GameMode mode, string seats, int local, string corners)
    {
        // The index in the text is the seat number, so "YRBG" for local seat 2 of "BGYR" is a
        // plain rotation that starts at Y. In "RRBB" the partners sit side by side, and local seat
        // 1 must give "RBRB", with the partner moved to the opposite corner.
        List<MatchFoundPlayerSlotData> slots = [.. seats.Select((color, seat) => new MatchFoundPlayerSlotData(new PlayerInfo(), ColorOf(color), seat, seat == local))];
        var ordered = MatchFoundTransitionDataFactory.OrderForLocalBottomLeft(slots, MatchFoundTransitionDataFactory.ResolveMode(mode, seats.Length));
        // Empty corners may come as null slots or as a shorter list, and the padding makes both
        // read as dots. Two players stand diagonally, "B.G.", while three leave the last corner
        // free.
        Assert.Equal(corners, string.Concat(ordered.Select(slot => slot is null ? '.' : slot.Color.ToString()[0])).PadRight(4, '.'));
        Assert.True(ordered[0]!.IsLocal);
    }

    /// <summary>
    /// Takes the first enum value whose name begins with the initial, so two colours with the same
    /// initial could not be told apart here.
    /// </summary>
    static PlayerColorType ColorOf(char initial) => Enum.GetValues<PlayerColorType>().First(color => color.ToString()[0] == initial);

    [Fact]
    public void AMatchThatIsCalledOffWhileItsSceneLoadsLeavesNoDoorBehind()
    {
        var door = Finish(Coordinator.OpenMatchFoundTransitionPopupAsync())!;
        var hasLoaded = false;
        var run = MatchFoundTransitionRunner.RunAsync(door, GameMode.Online4Player, [new GamePlayerInfo()], () =>
        {
            // The abort arrives from inside the load, after the point where the run could still
            // have skipped it. The load then ends normally, and the run must still destroy the
            // door and clear IsRunning.
            MatchFoundTransitionRunner.RequestAbort();
            hasLoaded = true;
            return Task.CompletedTask;
        });
        Game.PlayUntil(() => run.IsCompleted, atMost: 2);
        Assert.True(hasLoaded && door.IsDestroyed && !MatchFoundTransitionRunner.IsRunning);
    }

    [Fact]
    public void AWayThatIsOvertakenLeavesTheDoorToTheNextOne()
    {
        var door = Finish(Coordinator.OpenMatchFoundTransitionPopupAsync())!;
        // If this load were called its exception would fault the run, and the check of
        // IsCompletedSuccessfully at the end would fail.
        var first = Go(() => throw new InvalidOperationException("Loaded."));
        Game.Play(0.3);
        MatchFoundTransitionRunner.RequestAbort();
        var hasLoaded = false;
        // Both runs hold the same door. The overtaken one must finish without destroying it,
        // because the second still needs it for its own load.
        var second = Go(() =>
        {
            hasLoaded = true;
            return Task.CompletedTask;
        });
        Game.PlayUntil(() => first.IsCompleted, atMost: 2);
        Assert.False(hasLoaded || door.IsDestroyed);
        Game.PlayUntil(() => second.IsCompleted, atMost: 10);
        Assert.True(first.IsCompletedSuccessfully && hasLoaded && door.IsDestroyed);

        Task Go(Func<Task> load) => MatchFoundTransitionRunner.RunAsync(door, GameMode.Online4Player, [new GamePlayerInfo()], load);
    }

    [Fact]
    public void ADoorThatTheDriverHasCalledOffLoadsNothing()
    {
        var door = Finish(Coordinator.OpenMatchFoundTransitionPopupAsync())!;
        // The block is set before the run starts, so the run has to end by itself, without an
        // exception and without calling the load.
        ServiceLocator.Get<NetworkGameManager>().BlockMatchEntryUntilFreshMatchmaking();
        var run = MatchFoundTransitionRunner.RunAsync(door, GameMode.Online4Player, [new GamePlayerInfo()], () => throw new InvalidOperationException("Loaded."));
        Game.PlayUntil(() => run.IsCompleted, atMost: 3);
        Assert.True(run.IsCompletedSuccessfully && door.IsDestroyed);
    }

    [Fact]
    public void TheMarkerOfOfflinePlayGoesOnceItWasOpened()
    {
        var data = ServiceLocator.Get<AllData>();
        data.ApplyPassLevelThresholdUnlockHints(claimedLevel: 2);
        Assert.True(data.IsLevelUnlockNotifPending(GameFeature.OfflineGame));
        Finish(Coordinator.OpenPopup<OfflineGamePopup>());
        Assert.False(data.IsLevelUnlockNotifPending(GameFeature.OfflineGame));
    }

    [Fact]
    public void RewardsShowOnlyWhatChangedAndTheirCallerHearsOnceThatTheyWereSeen()
    {
        var popup = Finish(Coordinator.OpenPopup<OfflineMatchRewardsPopup>())!;
        var dismissed = 0;
        popup.SetData(new OfflineMatchRewardsNotificationDto { rank = 30, coins = 30, xp = -5 }, () => dismissed++);
        Game.Play(0.5);
        var texts = popup.FindAll<TextPrefab>().Where(text => text.ActiveInTree).Select(text => text.GetText()).ToList();
        Assert.Equal([30, -5], popup.FindAll<RewardTile>().Where(tile => tile.Active).Select(tile => tile.Value));
        Assert.Contains(texts, text => text.Contains("30") || text.Contains("۳۰"));

        Game.Press(popup.closeButton!);
        // Closes a second time after the button has done so; the callback must not be counted
        // twice.
        popup.ClosePopup();
        Assert.Equal(1, dismissed);
    }
}
