/*
 * Plays the Challenges missions through a simulated world in which server, devices and clock run
 * together, and compares the server's count with what the player's screen shows. The constructor
 * moves the clock on a day and enrols Sara; a test then sets her mission on the server, plays or
 * arranges a match, and watches the banner and its button. Roll produces one exact landing and
 * CountBanners counts appearances over time. The properties look everything up afresh through the
 * current device, so they stay valid when a test restarts it.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

/// <summary>Sara has joined the Challenges; who plays with her has not.</summary>
public sealed class MissionTests : IDisposable
{
    const string ReportCall = "challenge_report_quest_event";

    readonly World world = new(seed: 6);
    Device sara;
    OnlineMatch match = null!;

    public MissionTests()
    {
        world.Jump(TimeSpan.FromDays(1));
        sara = OnlineMatch.People(world, 1)[0];
        // The first active challenge is the one entered, so the mission rows read later belong to
        // it.
        sara.Wait(async () => await Data.EnterChallengesMinigame((await Data.GetActiveChallengesMinigames())[0].challenge_id!));
    }

    public void Dispose()
    {
        // The errors are copied while the device still exists and asserted after disposal, so the
        // world is released even when the assertion fails.
        string[] errors = [.. sara.Errors];
        world.Dispose();
        Assert.Empty(errors);
    }

    AllData Data => sara.Get<AllData>();

    ChallengesProgress Progress => sara.Account.Own<ChallengesProgress>();

    /// <summary>
    /// Null stands for no active mission on the device, which differs from Progress, the server's
    /// own record.
    /// </summary>
    ChallengeQuestState? Mission => Data.TryGetActiveChallengeQuestState(out var state) ? state : null;

    ChallengeQuestHudBinder Banner => sara.Find<ChallengeQuestHudBinder>()!;

    Player Me => sara.Find<GameManager>()!.thisPlayer!;

    /// <summary>
    /// Writes straight into the account on the server. Roll fetches the challenges afterwards, so
    /// that the device starts from the same count.
    /// </summary>
    void Give(string mission, int count = 0) =>
        world.Change(sara.UserId, me => (me.Own<ChallengesProgress>().mission, me.Own<ChallengesProgress>().count) = (mission, count));

    /// <summary>Sara is set down so far before a kind of tile, and rolls.</summary>
    void Roll((string Key, int Count) mission, int face, TileType towards, int before, GameMode mode = GameMode.Online4Player, params Device[] others)
    {
        match = new OnlineMatch(mode, [sara, .. others]);
        var luck = new LoadedLuck(world.Random);
        var tiles = match.Server.Board.Tiles;
        // The table is rearranged while another seat is playing, so Sara's coming turn starts from
        // the new tile.
        match.PlayUntil(() => match.Server.Turn.Seat != match.SeatOf(sara));
        Give(mission.Key, mission.Count);
        sara.Wait(() => Data.GetActiveChallengesMinigames(showLoading: false));
        match.Players[0].IsIdle = true;
        // Adding the number of tiles before the modulo keeps the result in range: one before tile
        // 0 gives -1 + Count, which is the last tile of the board.
        match.Arrange(table => match.SeatOf(sara).Tile = (tiles.First(tile => tile.tileType == towards).id - before + tiles.Count) % tiles.Count);
        match.PlayUntil(() => Me.dice.IsClickable, atMost: 120);
        world.Play(0.5);
        // The loaded dice go in once Sara's own are clickable, otherwise an earlier roll at the
        // table could use up the queued face.
        match.Server.Luck = luck;
        luck.Faces.Enqueue(face);
        sara.Press(Me.dice);
    }

    /// <summary>How often the banner comes in.</summary>
    int CountBanners(double seconds)
    {
        // Counts changes from out to in, sampled every 0.05 seconds. A banner counts as in only
        // while its bar stands at 0, so this suits missions that start from count 0; one already
        // in at the first sample is counted too.
        var count = 0;
        var wasIn = false;
        for (var end = world.Seconds + seconds; world.Seconds < end; world.Play(0.05))
        {
            var isIn = Banner.container.Active && Banner.summary.progressFill.Value == 0;
            count += isIn && !wasIn ? 1 : 0;
            wasIn = isIn;
        }

        return count;
    }

    [Fact]
    public void AfterARejoinTheMissionIsWhereItWasAndItsButtonIsBack()
    {
        // From one tile before Go a 3 passes it and stops two tiles beyond, which raises the count
        // from 1 to 2.
        Roll(("pass_go", 1), face: 3, TileType.Go, before: 1);
        world.PlayUntil(() => Progress.count == 2, atMost: 15);

        sara.Kill();
        // StartAgain returns the device to use from here on; through this assignment Mission and
        // Banner read the restarted client.
        sara = sara.StartAgain();
        sara.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 30);
        sara.Play(3);
        Assert.Equal(2, Mission?.current);
        Assert.True(Banner.showCurrentQuestButton.Active);
        // The count is restored silently: the button returns, but progress made before the restart
        // is not announced again.
        Assert.False(Banner.container.Active);
    }

    [Theory]
    [InlineData("buy_city")]
    [InlineData("pass_go")]
    [InlineData("build_on_city")]
    [InlineData("metro_land")]
    [InlineData("buy_discounted_house")]
    [InlineData("roll_six_move")]
    public void PlayingCompletesEachMissionOnceAndTheDiceAreAnnouncedAtHome(string mission)
    {
        Give(mission);
        // How many matches a mission takes depends on play, so matches repeat until the server has
        // credited dice. The range check stops the loop after nine.
        for (var matches = 0; Progress.dice == 0; matches++)
        {
            Assert.InRange(matches, 0, 8);
            match = new OnlineMatch(GameMode.Online4Player, sara);
            match.PlayToTheEnd();
            match.GoHome();
            match.Verify();
        }

        world.PlayUntil(() => sara.Find<MinigameGrantPopup>() is not null, atMost: 10);
        Assert.Equal(LocalizationManager.GetFormatted("minigame.got_dice", 3), sara.Find<MinigameGrantPopup>()!.messageText.GetText());
        Assert.Equal(3, Progress.dice);
        Assert.Equal(3, Data.GetChallengesDiceInventoryForHomeBadge());
        // A completed mission gives way to another, so the same one cannot be completed twice in a
        // row.
        Assert.NotEqual(mission, Mission!.questKey);
    }

    /// <summary>
    /// A roll of 5 passes Go from both starts: from four before it on the fourth step, from one
    /// before it on the first. The second case adds a slow line, so the news may come after the
    /// pawn has moved on.
    /// </summary>
    [Theory]
    [InlineData(4, 0)]
    [InlineData(1, 0.6)]
    public void TheGoBannerComesWithThePawnsStepAndOnlyToItsPlayer(int before, double delay)
    {
        var other = OnlineMatch.People(world, 1)[0];
        Roll(("pass_go", 3), 5, TileType.Go, before, others: other);
        sara.Line.Delay = delay;
        world.PlayUntil(() => Banner.container.Active, atMost: 15);
        var go = sara.Find<BoardManager>()!.GetTileById(0)!.ScreenRect;
        // The pawn's place is checked only without delay; 20 units of margin allow for a pawn that
        // is not exactly centred on the tile.
        Assert.True(delay > 0 || go.Grown(20).Contains(Me.pawn.ScreenRect.Center));
        // The banner opens on the old count, 3 of 4, and fills to 1 within the next 0.85 seconds.
        Assert.Equal(0.75f, Banner.summary.progressFill.Value);
        Assert.False(Banner.summary.LooksCompleted);
        world.Play(0.85);
        Assert.Equal(1, Banner.summary.progressFill.Value);
        Assert.True(Banner.summary.LooksCompleted);
        // A scale other than 1 shows that the reward and the medal are still in motion at this
        // moment.
        Assert.True(Banner.rewardDiceRoot.Scale.X != 1 && Banner.summary.medal.Scale.X != 1);
        Assert.True(other.Find<ChallengeQuestHudBinder>() is { container.Active: false, showCurrentQuestButton.Active: false });
        world.Play(2.5);
        Assert.False(Banner.container.Active);
    }

    /// <param name="reports">On a slow line the device reports the station itself, before it hears that the server has counted it.</param>
    [Theory]
    [InlineData(MemoryLine.UsualDelay, 0)]
    [InlineData(1, 1)]
    public void AStationInTheServersMatchCountsOnceAndHasOneBanner(double delay, int reports)
    {
        // A 2 from two tiles before lands exactly on the station. The mission starts at 0, as
        // CountBanners needs.
        Roll(("metro_land", 0), 2, TileType.TrainStation, before: 2, GameMode.Online2Vs2);
        sara.Line.Delay = delay;
        Assert.Equal(1, CountBanners(seconds: 12));
        Assert.Equal(reports, sara.Line.Sent(ReportCall).Count);
        // With a delay of 1 the server both sees the landing and receives the device's report, yet
        // the count must rise by one alone.
        Assert.Equal(1, Progress.count);
    }

    [Theory]
    [InlineData(GameMode.FakeOnline2Vs2Player, 1)]
    [InlineData(GameMode.OfflineBot, 0)]
    public void TheDeviceReportsAStationOfAFakeOnlineMatchOnce(GameMode mode, int counted)
    {
        world.Change(sara.UserId, me => me.Player.gamesPlayed = 0);
        Give("metro_land");
        sara.Wait(() => Data.GetActiveChallengesMinigames());
        sara.Wait(() => sara.Get<NetworkGameManager>().HandleOfflineMode(mode, playerCount: 4));
        world.PlayUntil(() => sara.Find<GameManager>() is { gameStarted: true }, atMost: 30);
        world.Play(1);
        Assert.Equal(counted == 1, Banner.showCurrentQuestButton.Active);
        // The landing is called directly on the player, without dice. The offline case takes the
        // same step but expects no button, banner or count.
        if (Me.FindAbove<GameManager>()!.boardManager!.FindAll<Tile>().FirstOrDefault(tile => tile.GetTileType() == TileType.TrainStation) is { } station)
            Me.OnLandOnTile(station);
        world.Play(1.5);
        // Nothing has been sent 1.5 seconds after the landing; the banner and the count are
        // expected within the following two seconds, so the counting starts here.
        Assert.Empty(sara.Line.Sent(ReportCall));
        Assert.Equal(counted, CountBanners(seconds: 2));
        Assert.Equal(counted, Progress.count);
    }

    [Fact]
    public void TheButtonCallsTheMissionAndNoBannerComesInAReconnectOrOnTheLastTile()
    {
        Give("build_on_city", count: 1);
        match = new OnlineMatch(GameMode.Online4Player, sara);
        match.PlayUntil(() => Me.dice.IsClickable, atMost: 120);
        world.Play(3);
        sara.Press(Banner.showCurrentQuestButton);
        world.Play(0.5);
        // The button shows the present state, 1 of 2, without any new progress.
        Assert.Equal(0.5f, Banner.summary.progressFill.Value);
        sara.Press(Banner.container);
        world.Play(0.5);

        var row = Data.ChallengesMinigameRowsForUi[0];
        Tell(count: 2, allowUi: false);
        // With the path finished, even feedback that is allowed to show itself brings no banner.
        row.path_tile = row.totalTiles;
        Tell(count: 3, allowUi: true);

        // Applies feedback as the server would send it and checks that the row takes the new count
        // although the banner stays away.
        void Tell(int count, bool allowUi)
        {
            Data.ApplyMinigameMatchFeedback(new() { challenge = new() { challenge_id = row.challenge_id, mission_current = count } }, allowUi);
            Assert.Equal(count, row.mission_current);
            Assert.False(Banner.container.Active);
        }
    }

    [Fact]
    public void ABannerThatWaitsComesOnceAndOnlyForItsOwnMission()
    {
        Give("pass_go");
        match = new OnlineMatch(GameMode.Online4Player, sara);
        match.PlayUntil(() => Me.dice.IsClickable, atMost: 120);

        // It names no mission, so it is about that of the row.
        Data.ApplyMinigameMatchFeedback(new() { challenge = new() { challenge_id = Mission!.challengeId, mission_current = 1 } }, allowUi: true);
        // Asking for another mission returns false and must leave the waiting banner in place, or
        // the next call would find nothing.
        Assert.False(Data.TryFlushDeferredChallengeQuestHud("metro_land") || Banner.container.Active);
        // The key matches regardless of case, and showing the banner uses it up, so the same
        // request fails afterwards.
        Assert.True(Data.TryFlushDeferredChallengeQuestHud("PASS_GO") && Banner.container.Active);
        Assert.False(Data.TryFlushDeferredChallengeQuestHud("pass_go"));
    }
}
