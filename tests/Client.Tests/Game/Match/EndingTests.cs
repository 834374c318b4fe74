/*
 * Drives whole matches to their end by making seats go broke in a chosen order, then follows the
 * panels up to the home scene. Begin has to come first: it loads the match and puts a recording
 * server in place, whose Claims show which rewards were asked for. GoBroke decides the places,
 * Opened waits for a panel, and the tests then press its buttons or leave by the exit. The person
 * at this device has seat 0.
 */
using System.Numerics;
using System.Text.Json.Nodes;

namespace Brelta.Client.Tests.Game;

/// <summary>A person at this device sees each kind of match to its end.</summary>
public sealed class EndingTests : IDisposable
{
    /// <summary>
    /// A spot on the canvas that the match's own controls would answer if no panel lay over it.
    /// </summary>
    static readonly Vector2 MenuCorner = new(60, 70);

    readonly HeadlessHost game = new(seed: 3);
    readonly AnsweringServer server = new();

    GameManager Match => GameManager.Instance!;

    void Begin(GameMode mode)
    {
        game.LoadMatch(mode);
        ServiceLocator.Register(new ServerHandler(server, new StaticData()));
        // This id comes back in the claims as fakeOnlineGameId.
        Match.networkGameManager.SetActiveFakeOnlineGameId("paid");
    }

    /// <summary>
    /// The order of the seats sets the places: the first of four to go broke is fourth. With 2, 1,
    /// 0 seat 0 is the third to fall and ends second.
    /// </summary>
    void GoBroke(params int[] seats)
    {
        foreach (var index in seats)
        {
            var seat = Match.playerList[index];
            seat.Broke();
            // A broke seat that is on turn has to hand the turn on, or the match would stand
            // still.
            if (seat.IsMyTurn)
                seat.EndMyTurn();
        }

        // Matches end between two turns.
        if (Match.IsGameOver().Over)
            Match.currentPlayer!.EndMyTurn();
    }

    T Opened<T>() where T : GameUIPopup
    {
        game.PlayUntil(() => GameUICache.TryGet<T>(out var panel) && panel.IsOpen, atMost: 200);
        // Asked again because the variable inside the lambda can't be seen out here; the wait has
        // already made sure that the panel exists.
        GameUICache.TryGet<T>(out var open);
        return open!;
    }

    static string Outcome(Node panel) => panel.Find<Ribbon>()!.Find<TextPrefab>()!.Text;

    [Theory]
    [InlineData(GameMode.OfflineBot, new[] { 1, 3, 2 }, "gameover.won", null)]
    [InlineData(GameMode.OfflineBot, new[] { 1, 0, 2 }, "gameover.lost", null)]
    [InlineData(GameMode.FakeOnline4Player, new[] { 2, 1, 3 }, "gameover.won", 1)]
    [InlineData(GameMode.FakeOnline4Player, new[] { 2, 1, 0 }, "gameover.lost", 2)]
    [InlineData(GameMode.FakeOnline2Vs2Player, new[] { 0, 1, 3 }, "gameover.team_won", 1)]
    [InlineData(GameMode.FakeOnline2Vs2Player, new[] { 1, 0, 2 }, "gameover.team_lost", 2)]
    public void EveryMatchEndsWithItsStandingsAndTheWayHome(GameMode mode, int[] broke, string outcome, int? claimedPlace)
    {
        Begin(mode);
        // Whoever was about to leave is no longer asked.
        GameExitConfirmation.TryShowLeaveMatchConfirmation();
        game.Play(1);
        Assert.NotNull(ClientCoordinator.Shown<GameConfirmationPopup>());
        GoBroke(broke);
        GameOverPanel panel = Match.is2Versus2Mode ? Opened<GameOverPanel2Vs2>() : Opened<GameOverPanel>();
        // The button has to be fully visible and at rest before it is pressed.
        game.PlayUntil(() => panel.homeButton is { Alpha: 1, Offset.Y: 0 }, atMost: 12);

        Assert.Equal(LocalizationManager.Get(outcome), Outcome(panel));
        // Matches against offline bots claim nothing, so the list must be empty there; otherwise
        // there is exactly one claim.
        Assert.Equal(claimedPlace is { } place ? [place] : [], server.Claims.Select(claim => (int)claim["rank"]!));
        // Only the first place adds its money to the claim. A missing value counts as 0.
        Assert.All(server.Claims, claim => Assert.Equal(claimedPlace == 1 ? Match.thisPlayer!.config.money : 0, (int?)claim["addingTessik"] ?? 0));
        // The server's answer stands in the own row.
        Assert.All(panel.FindAll<GameOverItem>().Where(row => row.Active && claimedPlace is not null), row =>
        {
            var place = PlaceRewards.Of(row.Find<RankBadge>()!.Rank, Match.is2Versus2Mode)!;
            var shown = row.FindAll<Counter>().TakeLast(3).Select(counter => counter.Value).ToArray();
            // The last three counters are money, coins and cups. The own row must show the 5 and 1
            // of the server's reply, the others what their rank pays. For those, the money is
            // compared with itself and so isn't checked.
            Assert.Equal(row.isLocalPlayerItem ? [Match.thisPlayer!.config.money, 5, 1] : [shown[0], place.addingCoin, place.addingCup], shown);
            Assert.Equal(row.isLocalPlayerItem && claimedPlace != 1 ? Look.Red : Look.Gold, row.FindAll<YouTag>().Single().Color);
        });
        // Nothing of the match behind it can be pressed any more.
        Assert.True(game.Input.NodeAt(MenuCorner)!.IsWithin(panel));
        game.Press(panel.homeButton);
        game.PlayUntil(() => game.Scenes.Active == "Home");
        // A single warning or error in the log fails the test.
        Assert.DoesNotContain(game.Lines, line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void ATeamsWinCanBeTriedOutWithoutEndingTheMatch()
    {
        Begin(GameMode.FakeOnline2Vs2Player);
        GameManager.WinMe();
        var panel = Opened<GameOverPanel2Vs2>();
        game.PlayUntil(() => panel.homeButton is { Alpha: 1, Offset.Y: 0 }, atMost: 12);
        Assert.False(Match.isGameOver);
        Assert.Empty(server.Claims);

        // Each team stands before its own colour in every window.
        game.Resize(game.CanvasFor(420, 960));
        game.Play(0.1);
        Rect[] rows = [.. panel.FindAll<GameOverItem>().Select(row => row.ScreenRect)];
        // Rows 0 and 1 are one team, 2 and 3 the other. The lower edge of the upper door must fall
        // between the two pairs.
        Assert.InRange(panel.FindAll<TeamDoor>().Min(door => door.ScreenRect.Bottom), rows[1].Bottom, rows[2].Y);
    }

    [Fact]
    public void TheFirstToGoBrokeLearnsTheirPlaceClaimsItOnceAndWatchesOn()
    {
        Begin(GameMode.FakeOnline4Player);
        GoBroke(0);
        var panel = Opened<YouAreBorkePanel>();
        game.Play(6);
        Assert.Contains(panel.FindAll<TextPrefab>(), text => text.Text == LocalizationManager.GetFormatted("game.with_rank", LocalizationManager.Get("ordinal.4")));
        game.Press(panel.watchButton);
        // Another seat being on turn shows that the match goes on without this person.
        game.PlayUntil(() => Match.currentPlayer is { isThisPlayer: false, IsMyTurn: true });
        Assert.Single(server.Claims);

        GoBroke(2, 1);
        Assert.Equal(LocalizationManager.Get("gameover.lost"), Outcome(Opened<GameOverPanel>().Find<AnimationGameOverPanel>()!));
        // Still the one claim from the bankruptcy: the end of the match must not add a second.
        Assert.Equal([4], server.Claims.Select(claim => (int)claim["rank"]!));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoGoesHomeBeforeTheEndGetsWhatTheBankruptcyPanelShowed(bool watchesFirst)
    {
        Begin(GameMode.FakeOnline4Player);
        // Puts a saved match on disk, so that its removal at the end can be seen.
        LocalGameStatePersistence.SaveFakeOnlineState(new FakeOnlineSavedState());
        GoBroke(3, 0);
        var panel = Opened<YouAreBorkePanel>();
        game.Play(6);
        game.Press(watchesFirst ? panel.watchButton : panel.homeButton);
        if (watchesFirst)
            Host.Run(GameExitConfirmation.QuitGameAsync);
        game.PlayUntil(() => game.Scenes.Active == "Home");
        var claim = Assert.Single(server.Claims);
        // Seat 0 is the second of four to fall, hence rank 3. The exact text also shows that no
        // money is added.
        Assert.Equal("""{"rank":3,"fakeOnlineGameId":"paid"}""", claim.ToJsonString());
        Assert.False(File.Exists(LocalGameStatePersistence.FakeOnlinePath));
    }

    [Theory]
    [InlineData(new[] { 0, 2, 1 }, 4)]
    [InlineData(new[] { 3, 2, 1 }, 1)]
    public void WhoLeavesJustBeforeTheStandingsStillClaimsTheirPlace(int[] broke, int place)
    {
        Begin(GameMode.FakeOnline4Player);
        GoBroke(broke);
        // Stops as soon as the match counts as over, without waiting for the standings, so that
        // leaving falls in between.
        game.PlayUntil(() => Match.isGameOver);
        Host.Run(GameExitConfirmation.QuitGameAsync);
        game.PlayUntil(() => game.Scenes.Active == "Home");
        Assert.Equal([place], server.Claims.Select(claim => (int)claim["rank"]!));
    }

    [Fact]
    public void NobodyIsAskedAfterTheEndWhetherToLeaveInTheMiddle()
    {
        Begin(GameMode.OfflineBot);
        GameExitConfirmation.TryShowLeaveMatchConfirmation();
        // The question was asked just before, and the end has to withdraw it.
        Match.GameOver(myResult: null);
        game.Play(1);
        Assert.Null(ClientCoordinator.Shown<GameConfirmationPopup>());
    }

    [Fact]
    public void NoOfferIsMadeAfterTheEnd()
    {
        Begin(GameMode.OfflineBot);
        var offer = Match.boardManager!.offerPanel!;
        offer.ShowSellOffer(Match.boardManager.tiles[1]);
        Match.GameOver(myResult: null);
        // Checked without playing a frame: the offer must close within the call itself.
        Assert.False(offer.IsOpen);
    }

    [Fact]
    public void WhoIsOutAmongBotsNeedNotWaitForTheEnd()
    {
        Begin(GameMode.OfflineBot);
        // The program was hidden before, while there still was hope.
        LocalGameStatePersistence.SaveOfflineState(new OfflineSavedState());
        GoBroke(0);
        game.PlayUntil(() => Match.currentPlayer is { isThisPlayer: false, IsMyTurn: true });
        // The button in the person's own corner leads home while the bots play on.
        game.Press(Match.thisPlayer!.thisPlayerUI!.Find<IconButton>()!);
        game.PlayUntil(() => game.Scenes.Active == "Home");
        Assert.False(File.Exists(LocalGameStatePersistence.OfflinePath));
    }

    [Fact]
    public void RewardsThatTheServerDoesNotConfirmAreShownWithANotice()
    {
        Begin(GameMode.FakeOnline4Player);
        // Set before anyone goes broke, because a claim is answered with whatever Reply holds at
        // that moment.
        server.Reply = """{"success":false,"error":"RESULT_REJECTED"}""";
        GoBroke(1, 2, 3);
        var panel = Opened<GameOverPanel>();
        game.Play(7);
        // The rewards are shown although refused; the notice and the log line tell of the refusal.
        Assert.Contains(panel.FindAll<RewardCell>(), cell => cell.Value > 0);
        Assert.Contains(TextCautionNotif.instance!.FindAll<Label>(), line => line is { ActiveInTree: true } && line.Text == LocalizationManager.Get("gameover.claim_failed"));
        Assert.Contains(game.Lines, line => line.Text.Contains("RESULT_REJECTED"));
    }

    public void Dispose() => game.Dispose();

    sealed class AnsweringServer : NakamaConnection
    {
        public readonly List<JsonNode> Claims = [];

        public string Reply { get; set; } = """{"success":true,"rewards":{"coins":5,"cups":1,"xp":9}}""";

        /// <summary>
        /// Records every call whatever its id and answers at once. The payload has to be JSON, or
        /// parsing throws.
        /// </summary>
        public override Task<string?> RPCCall(string id, string payload)
        {
            Claims.Add(JsonNode.Parse(payload)!);
            return Task.FromResult<string?>(Reply);
        }
    }
}
