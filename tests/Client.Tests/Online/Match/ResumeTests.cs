/*
 * Leaves matches that are kept in local files, takes them up again and checks that table, turn,
 * decision and game mode are as they should be. Most tests start a match through
 * NetworkGameManager, let simulated time run until GameManager.Instance has started, and then
 * leave by quitting, restarting or pausing. They resume with a state read through
 * LocalGameStatePersistence, or let the restarted game do it. Match and Me read the current
 * GameManager.Instance at each use, so they mean another match after a resume.
 */
namespace Brelta.Client.Tests.Online;

public sealed class ResumeTests
{
    /// <summary>
    /// Plays matches on and on, leaves them at random moments and takes them up from their files. What the table looked like
    /// then has to be there again, and every match has to come to its end.
    /// </summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, 2)]
    [InlineData(GameMode.OfflinePlayer, 4)]
    [InlineData(GameMode.FakeOnline4Player, 4)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 4)]
    public void AMatchThatIsLeftAtAnyMomentGoesOnAsItWas(GameMode mode, int players) => Parallel.For(0, 8, seed =>
    {
        using var player = new LeavingPlayer(mode, players, seed);
        // Only a call that returns true counts towards the 25; others are repeated without a
        // limit.
        for (var times = 0; times < 25;)
            times += player.LeaveAndComeBack() ? 1 : 0;
        player.PlayToTheEnd();
    });

    /// <summary>The pawn stands there, and nothing is decided yet.</summary>
    [Theory]
    [InlineData(GameMode.OfflineBot, TileType.Tax, false, "tax", logType.Tax)]
    [InlineData(GameMode.OfflineBot, TileType.Street, true, "rent", logType.Rent)]
    [InlineData(GameMode.OfflineBot, TileType.Street, true, "raise sell rent", logType.Rent)]
    [InlineData(GameMode.OfflineBot, TileType.Street, false, "buy", logType.Purchase)]
    [InlineData(GameMode.OfflineBot, TileType.Chance, false, "card", null)]
    [InlineData(GameMode.OfflineBot, TileType.GoToJail, false, "", null)]
    [InlineData(GameMode.FakeOnline2Vs2Player, TileType.Tax, false, "tax", logType.Tax)]
    [InlineData(GameMode.FakeOnline2Vs2Player, TileType.PublicService, true, "rent roll", logType.Rent)]
    [InlineData(GameMode.FakeOnline4Player, TileType.Street, false, "buy", logType.Purchase)]
    [InlineData(GameMode.FakeOnline4Player, TileType.Tax, false, "raise sell tax", logType.Tax)]
    public void WhoLeavesInFrontOfADecisionFindsItAgain(GameMode mode, TileType type, bool isOwned, string decisions, logType? settles)
    {
        // The decisions are the names expected from the person at the table, in their order. Where
        // settles is null, no payment is checked.
        using var world = new World();
        var game = world.AtHome();
        BeginOwnTurn(game, mode);
        var tile = Match.boardManager!.tiles.First(tile => tile.GetTileType() == type);
        if (isOwned)
            tile.BuyTile(Match.playerList[1]);
        if (decisions.StartsWith("raise"))
            SpendAllOnHouses();
        // The pawn is put on the tile and the landing is triggered directly, so no roll or walk
        // comes between and the turn is still hers.
        Me.board.SetPawn(Me.pawn, tile.GetId());
        Me.OnLandOnTile(tile);
        game.Play(0.5);
        // Taken before leaving, so that a payment made twice, or already made before the save,
        // shows in the sum below.
        var money = Me.config.money;

        // The device may be a new one after a restart, so the returned one has to be used from
        // here on.
        game = ComeBack(game);
        Assert.True(Me.IsMyTurn);
        List<LogEntry> lines = [];
        LogManager.Instance!.Added += lines.Add;
        // These three entries are put in beforehand, and Skip(3) drops them again below. Whoever
        // adds one has to change that number too.
        var person = new PersonAtTable(game) { Decisions = { "auction", "pass", "redraw" } };
        // The decision is over when the turn has passed on or when the pawn moves again within the
        // same turn.
        game.PlayUntil(() =>
        {
            person.Act();
            return !Me.IsMyTurn || Me.isMoving;
        });

        Assert.Equal(decisions, string.Join(' ', person.Decisions.Skip(3)));
        if (settles is not null)
        {
            // Money raised by selling buildings counts as income: with 0 at first, 300 from sales
            // and a rent of 200, she must end with 100.
            var raised = lines.Where(line => line.Type == logType.SellBuilding).Sum(line => line.Value);
            // Exactly one entry apart from sales may appear, so a tax, rent or purchase that is
            // settled twice fails here.
            var paid = Assert.Single(lines, line => line.Type != logType.SellBuilding);
            Assert.Equal((settles, money + raised - paid.Value), (paid.Type, Me.config.money));
        }

        Assert.Equal(type == TileType.GoToJail, Me.isInJail);
    }

    /// <summary>
    /// Leaves the player with developed streets and no money, so that a payment can only be made by
    /// selling buildings first.
    /// </summary>
    static void SpendAllOnHouses()
    {
        foreach (var street in Me.board.GetTilesByColor(TileColor.Purple))
        {
            street.BuyTile(Me);
            street.SyncDevelopment(TileFigures.MaxHouseCountBeforeHotel, hasHotel: false);
        }

        // Comes last and reads the money at that moment, so it takes whatever the streets have
        // left.
        Me.SpendMoney(Me.config.money, playFx: false);
    }

    /// <summary>Else whoever put the tile up would owe rent to the one who won it.</summary>
    [Fact]
    public void AnAuctionThatIsOverHasEndedTheTurn()
    {
        using var world = new World();
        var game = world.AtHome();
        BeginOwnTurn(game, GameMode.FakeOnline4Player);
        var tile = Me.board.tiles.First(tile => tile.IsAuctionCandidate);
        Me.board.SetPawn(Me.pawn, tile.GetId());
        Me.OnLandOnTile(tile);
        var auctions = Match.auctionManager!;
        auctions.TryRequestServerAuctionStart(Me, tile);
        auctions.TryRaiseBid(Match.playerList[1], serverMessage: false, out _);
        // Stops as soon as the tile has its new owner. The next assertion makes sure that the turn
        // has not passed on yet, since leaving in just this gap is what is tested.
        game.PlayUntil(() => tile.HasOwner);
        Assert.True(Me.IsMyTurn);
        ComeBack(game);
        // The turn counts as over in the resumed match, and the next player, who won the tile
        // here, is on turn.
        Assert.Same(Match.playerList[1], Match.currentPlayer);
    }

    /// <summary>
    /// Looked up at each use and not kept, because a resume puts another instance in its place.
    /// </summary>
    static GameManager Match => GameManager.Instance!;

    static Player Me => Match.thisPlayer!;

    static void BeginOwnTurn(Device game, GameMode mode)
    {
        game.Get<AllData>().gameInfo!.can_play_fake_online = true;
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(mode, 4));
        // A started match is not enough: the die is clickable only when the player is on turn, and
        // the tests place the pawn by hand then.
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true } && Me.dice.IsClickable, atMost: 60);
    }

    /// <summary>Leaves by the menu, or by closing the window where giving up would end the match.</summary>
    static Device ComeBack(Device game)
    {
        if (Match.isFakeOnline)
        {
            // Nothing here asks for the match after the restart; the game takes it up by itself.
            // The device returned replaces the old one.
            game = game.StartAgain();
        }
        else
        {
            game.Wait(GameExitConfirmation.QuitGameAsync);
            // The state is read only after the game has come home, when quitting has written it.
            game.PlayUntilHome().Wait(() => game.Get<NetworkGameManager>().HandleOfflineResumeAsync(LocalGameStatePersistence.GetOfflineState()!));
        }

        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 60);
        game.Play(1);
        return game;
    }

    [Theory]
    [InlineData(GameMode.OfflineBot, false, true)]
    [InlineData(GameMode.OfflineBot, true, false)]
    [InlineData(GameMode.OfflinePlayer, true, true)]
    [InlineData(GameMode.FakeOnline4Player, false, false)]
    public void WhoeverLeavesIsToldWhetherTheMatchWaits(GameMode mode, bool isOut, bool waits)
    {
        // Whether the match waits depends on mode and state: against bots it does until the player
        // is out, among players at one device even then, and a fake online match does not.
        using var world = new World();
        var game = world.AtHome();
        game.Get<AllData>().gameInfo!.can_play_fake_online = true;
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(mode, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        Ask();
        // Their time may run out while they think about it.
        if (isOut)
            Me.Broke();
        // Nothing is asked anew after the player went out, so the question that is already open
        // has to have changed its text.
        Assert.Equal(waits, SaysSo());
        Ask();
        Assert.Equal(waits, SaysSo());
        // SaysSo is also false when no question is shown. Finding the one button to leave proves
        // that it was open in those cases too.
        game.Press(game.Find<GameConfirmationPopup>()!.FindAll<Button>().Single(button => button.Label.Text == LocalizationManager.Get("game.leave")));
        game.PlayUntilHome();
        // What the player was told has to agree with what is really kept.
        Assert.Equal(waits, LocalGameStatePersistence.GetOfflineState() is not null);

        void Ask()
        {
            GameExitConfirmation.TryShowLeaveMatchConfirmation();
            game.Play(1);
        }

        // Looks at the popup shown now and at its texts, in the current language.
        bool SaysSo() => ClientCoordinator.Shown<GameConfirmationPopup>() is { } question
            && question.FindAll<TextPrefab>().Any(text => text.Text == LocalizationManager.Get("game.sure_want_leave_for_now"));
    }

    [Fact]
    public void AMatchThatIsLostAgainstBotsIsNotOfferedAgain()
    {
        using var world = new World();
        var game = world.AtHome();
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(GameMode.OfflineBot, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        game.SetPaused(true);
        // Pausing writes the save. Seeing it here first means that its absence at the end comes
        // from the loss and not from a save that was never made.
        Assert.NotNull(LocalGameStatePersistence.GetOfflineState());
        game.SetPaused(false);
        GameManager.Instance!.thisPlayer!.Broke();
        // The second pause has to remove the earlier save; merely writing no new one would leave
        // the lost match on offer.
        game.SetPaused(true);
        Assert.Null(LocalGameStatePersistence.GetOfflineState());
    }

    /// <summary>No line answers. The player dismisses the loading and begins another match, which is then left alone.</summary>
    [Theory]
    [InlineData(GameMode.FakeOnline4Player, "fa", true)]
    [InlineData(GameMode.OfflineBot, "fa", false)]
    [InlineData(GameMode.OfflineBot, "en", true)]
    public void AMatchThatIsTakenUpLateLeavesTheNextOneAlone(GameMode mode, string region, bool waits)
    {
        using var world = new World();
        var game = world.AtHome(region: region);
        game.Get<AllData>().gameInfo!.can_play_fake_online = true;
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(mode, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        // The mode decides which of the two states exists. Both are read before closing, and the
        // one that is there is resumed by hand below.
        var offline = LocalGameStatePersistence.GetOfflineState();
        var paid = LocalGameStatePersistence.GetFakeOnlineStateIfValid().State;
        game.Close();
        // Without the file, the restarted game can't take up the fake online match by itself, and
        // the test can do it at a moment of its choice. The state read above stays in memory.
        // Deleting a file that does not exist does nothing.
        File.Delete(Path.Combine(game.DataFolder, LocalGameStatePersistence.FakeOnlineFileName));
        game = game.StartAgain().PlayUntilHome();
        var driver = game.Get<NetworkGameManager>();

        // Silenced only once the game is home, so that the start itself still gets its answers.
        game.Line.IsSilent = true;
        // The task is kept and not awaited, because it has to be still under way when the next
        // match begins.
        var resumed = offline is null ? driver.HandleFakeOnlineRejoinAsync(paid!) : driver.HandleOfflineResumeAsync(offline);
        game.Play(1);
        // Shows whether taking up the match waits for an answer from the line. For bots in region
        // "fa" it does not, and the match is there within the second.
        Assert.Equal(waits, GameManager.Instance is null);
        game.Wait(() => driver.HandleOfflineMode(GameMode.OfflinePlayer, 2));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        var next = GameManager.Instance;
        // Long enough for a resume that hangs on the silent line to run out, and so to do any harm
        // it could.
        game.Play(40);
        // The late resume must end and report success; the checks after it make sure that it has
        // replaced neither the match nor its mode.
        Assert.True(game.Wait(() => resumed));
        Assert.Same(next, GameManager.Instance);
        Assert.Equal(GameMode.OfflinePlayer, driver.GameState.gameMode);
    }

    [Fact]
    public void AnEntryThatWasGivenUpCallsOffNoOther()
    {
        using var world = new World();
        var game = world.AtHome(region: "en");
        var driver = game.Get<NetworkGameManager>();
        game.Line.IsSilent = true;
        // Hangs on the silent line, so it is still waiting when the second entry begins.
        var givenUp = driver.HandleOfflineMode(GameMode.OfflinePlayer, 2);
        game.Play(1);
        // Started without waiting for its end, since the test has to act in the middle of it.
        Host.Run(() => driver.HandleOfflineMode(GameMode.OfflineBot, 4));
        game.PlayUntil(() => MatchFoundTransitionRunner.IsRunning, atMost: 30);
        // The second entry must have ended the first one by now, and the first must not have
        // called off the second on its way out.
        Assert.True(givenUp.IsCompleted);
        game.Line.Cut();
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true }, atMost: 20);
    }

    /// <summary>Not every server names its new accounts.</summary>
    [Fact]
    public void WhoHasNoNameKeepsTheOneFromTheMatch()
    {
        using var world = new World();
        var game = world.AtHome(me => me.Player.playerName = "");
        var driver = game.Get<NetworkGameManager>();
        game.Wait(() => driver.HandleOfflineMode(GameMode.OfflineBot, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        // Read before quitting, because GameManager.Instance belongs to another match after the
        // resume.
        var name = GameManager.Instance!.thisPlayer!.config.playerInfo.playerName;
        // Quitting with resetData false keeps the state that the next step reads.
        game.Wait(() => driver.QuitMatch(resetData: false));
        game.Wait(() => driver.HandleOfflineResumeAsync(LocalGameStatePersistence.GetOfflineState()!));
        game.Play(1);
        Assert.Equal(LocalizationManager.Get("common.player"), name);
        Assert.Equal(name, GameManager.Instance!.thisPlayer!.config.playerInfo.playerName);
    }

    [Fact]
    public void ASaveMayNameTheSeatOnTurnByItsNumberAlone()
    {
        using var world = new World();
        var game = world.AtHome();
        var driver = game.Get<NetworkGameManager>();
        game.Wait(() => driver.HandleOfflineMode(GameMode.OfflinePlayer, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        game.Wait(() => driver.QuitMatch(resetData: false));
        var saved = LocalGameStatePersistence.GetOfflineState()!;
        // With the user id gone, the resume has only the number to go by. The number is the
        // playerIndex itself, so "2" must give the player with index 2.
        saved.GameData!.Remove("turnUserId");
        saved.GameData["turn"] = "2";

        game.Wait(() => driver.HandleOfflineResumeAsync(saved));
        game.Play(3);

        Assert.Equal(2, GameManager.Instance!.currentPlayer!.config.playerIndex);
    }

    [Theory]
    [InlineData(GameMode.FakeOnline2Vs2Player, GameMode.FakeOnline2Vs2Player)]
    [InlineData(GameMode.Online2Vs2, GameMode.FakeOnline4Player)]
    public void AMatchThatLooksLikeAnOnlineOneComesBackAsNothingElse(GameMode written, GameMode played)
    {
        using var world = new World();
        var game = world.AtHome();
        var driver = game.Get<NetworkGameManager>();
        game.Get<AllData>().gameInfo!.can_play_fake_online = true;
        game.Wait(() => driver.HandleOfflineMode(GameMode.FakeOnline4Player, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
        // Writes the state without leaving, so the rejoin below happens while the first match is
        // still there.
        driver.TrySaveLocalStateOnPauseOrQuit();
        var saved = LocalGameStatePersistence.GetFakeOnlineStateIfValid().State!;
        // Changed only in memory: the match was played as FakeOnline4Player, and the state now
        // claims another mode.
        saved.GameMode = written;

        game.Wait(() => driver.HandleFakeOnlineRejoinAsync(saved));
        game.Play(3);

        // A fake online mode is taken as written. Online2Vs2 belongs to the real server and can't
        // be played from a file, so it becomes FakeOnline4Player.
        Assert.Equal(played, driver.GameState.gameMode);
        Assert.True(GameManager.Instance is { currentPlayer: not null });
    }
}
