/*
 * Plays whole matches with bots on every seat and interrupts them at random moments, to find
 * anything that a save loses or changes. Each call of LeaveAndComeBack starts a match if none is
 * running, plays on for a while, trades, notes the state, quits, resumes in a new program and
 * compares. PlayToTheEnd finishes the last match and looks for logged errors. All chance comes
 * from one seeded generator, which is named in the failure so that a run can be repeated.
 */
namespace Brelta.Client.Tests;

/// <summary>Plays matches of one mode without a window, and closes the program in the middle of them.</summary>
public sealed class LeavingPlayer : IDisposable
{
    /// <summary>
    /// Feeds the hosts' seeds, the moments of leaving and the trades. One draw more or less
    /// anywhere changes everything after it for the same seed.
    /// </summary>
    readonly Random moments;
    readonly GameMode mode;
    readonly int players;
    readonly int seed;
    HeadlessHost host = null!;
    /// <summary>
    /// Belongs to one match object, so it is made anew after each start and each resume.
    /// </summary>
    CoinAudit audit = null!;

    public LeavingPlayer(GameMode mode, int players, int seed)
    {
        this.mode = mode;
        this.players = players;
        this.seed = seed;
        moments = new Random(seed);
        StartProgram();
    }

    static GameManager Match => GameManager.Instance!;

    NetworkGameManager Driver => host.Own<NetworkGameManager>();

    void StartProgram()
    {
        host = new HeadlessHost(moments.Next()) { IsWatched = false };
        ClientApp.Start(host);
        // Must be registered before a match opens, and again for every host, because each has its
        // own scenes.
        host.Scenes.Register("Game", () => new GameScene(hasPerson: false));
        host.PlayUntil(() => ServiceLocator.HasService<AllData>());
    }

    /// <summary>False when the match was over before.</summary>
    public bool LeaveAndComeBack()
    {
        if (GameManager.Instance is null)
        {
            // A new program has new data, so this permission is given again before each new match.
            ServiceLocator.Get<AllData>().gameInfo = new GameInfo { can_play_fake_online = true };
            Host.Run(() => Driver.HandleOfflineMode(mode, players));
            host.PlayUntil(() => GameManager.Instance is { gameStarted: true });
            audit = new CoinAudit(Match);
            LetBotsPlay();
        }

        // Up to 300 seconds from now, by the host's own clock.
        var moment = host.Clock.Real + moments.NextDouble() * 300;
        PlayUntil(() => host.Clock.Real >= moment || Match.isGameOver);
        // What is lost against bots isn't kept.
        if (Match.isGameOver || (mode == GameMode.OfflineBot && Match.thisPlayer!.isBroke))
        {
            // Leaves without quitting or comparing. The next call begins a new match in the fresh
            // program.
            host.Dispose();
            StartProgram();
            return false;
        }

        // Comes before the look, so that loans, offers and buildings are part of what must
        // survive.
        Trade();
        var before = Look();
        host.Quit();
        // Read after Quit, so that it includes what is written on leaving. The mode decides which
        // of the two saves exists; the offline one is tried first.
        var offline = LocalGameStatePersistence.GetOfflineState();
        var fakeOnline = LocalGameStatePersistence.GetFakeOnlineStateIfValid().State;
        host.Dispose();

        StartProgram();
        Host.Run(async () => Assert.True(offline is null ? await Driver.HandleFakeOnlineRejoinAsync(fakeOnline!) : await Driver.HandleOfflineResumeAsync(offline)));
        host.PlayUntil(() => GameManager.Instance is { currentPlayer: not null });
        var after = Look();
        // Takes the entries that only one side has. A value that changed shows up twice, once as
        // it was and once as it is, and a lost key once.
        var changes = before.Except(after).Concat(after.Except(before)).ToList();
        if (changes.Count > 0)
            throw new InvalidOperationException($"With seed {seed}, these were or are different: {string.Join(", ", changes)}");
        audit = new CoinAudit(Match);
        LetBotsPlay();
        return true;
    }

    /// <summary>
    /// The audit runs each time the condition is asked, so a coin that goes astray is caught near
    /// its cause. The limit is 4 * 3600 seconds, four hours of play.
    /// </summary>
    void PlayUntil(Func<bool> condition) => host.PlayUntil(() =>
    {
        audit.Check();
        return condition();
    }, atMost: 4 * 3600);

    /// <summary>
    /// The state of the match, the offers as others find them, and what the bots' profiles say. What is under way counts as done, for nobody can stop it:
    /// the walk to jail, and the leave of a broke seat, whose tiles go to the bank.
    /// </summary>
    static SortedDictionary<string, string> Look()
    {
        // A copy, since entries are overwritten below with what they will become.
        var state = new SortedDictionary<string, string>(Match.GetGameData());
        foreach (var (tile, offer) in TilesForSaleManager.Instance!.tilesForSale)
            state[$"offer {tile}"] = $"{offer.Seller?.id} {offer.Price}";
        foreach (var bot in Match.playerList.Select(seat => seat.config.playerInfo).Where(player => player.bot))
            state[$"profile of {bot.UserId}"] = $"{bot.xp}, {bot.gamesWon} of {bot.gamesPlayed}, {bot.entranceTimestamp}, {bot.invite_code}";
        foreach (var seat in Match.playerList.Where(seat => seat.isBroke || seat.isInJail))
        {
            var key = SeatSnapshot.KeyOf(seat.GetThisPlayerUserId, seat.id);
            // A broke seat is described with no money and its pawn on 0, a jailed one with its
            // pawn already on the jail tile. Being broke goes first when both are true.
            state[key] = (seat.isBroke ? seat.Describe() with { PawnTileId = 0, Money = 0 } : seat.Describe() with { PawnTileId = seat.board.jailTileIndex }).Value;
        }

        foreach (var tile in Match.boardManager!.tiles.Where(tile => tile.owner is { isBroke: true } && !Match.is2Versus2Mode))
        {
            // Written as the bank's, at the original price, and the offer gets the same form as
            // one without a seller: an empty name, a space and the price, such as " 60". In the
            // team mode the tiles aren't released, so they are left out here.
            var released = new TileSnapshot { TileId = tile.GetId(), Owner = TileSnapshot.BankOwner, OfferPrice = tile.GetOriginalPrice() };
            state[released.Key] = released.Value;
            state[$"offer {released.TileId}"] = $" {released.OfferPrice}";
        }

        return state;
    }

    /// <summary>People take their time.</summary>
    static void LetBotsPlay()
    {
        // Without this a seat would wait for a person. The resumed match has new seats, so it is
        // needed again after each resume.
        foreach (var seat in Match.playerList)
        {
            seat.config.isBot = true;
            seat.isPlayablePlayer = false;
        }
    }

    /// <summary>Bots only buy and pay. For one of them, this does what people do besides.</summary>
    void Trade()
    {
        var seat = Match.GetNextPlayer();
        var board = Match.boardManager!;
        // Next leaves out its upper bound, so the colours are 1 to 7.
        var group = board.GetTilesByColor((TileColor)moments.Next(1, 8));
        if (group.TrueForAll(tile => !tile.HasOwner))
            group.ForEach(tile => tile.BuyTile(seat));
        // Between 0 and 11 tries, counted downwards, with a hotel whenever the count divides by
        // four. From 5 it goes house, hotel, house, house, house.
        for (var buildings = moments.Next(12); buildings > 0; buildings--)
            (buildings % 4 == 0 ? (Action<TileColor>)seat.BuildHotelOnSet : seat.BuildHouseOnSet)(group[0].GetTileColor());

        // Only tiles without buildings are taken for the loan and the offer, and two are needed so
        // that each gets its own. Shuffling makes the choice vary with the seed.
        var plots = board.GetPropertyTiles().Where(tile => tile.owner == seat && !tile.HasAnyDevelopment).ToArray();
        moments.Shuffle(plots);
        if (plots.Length < 2)
            return;
        seat.PutCityInLoan(plots[0].GetId());
        seat.OfferToSellTile(plots[1].GetId(), moments.Next(10, 300));
    }

    public void PlayToTheEnd()
    {
        if (GameManager.Instance is not null)
            PlayUntil(() => Match.isGameOver);
        // Reads the lines of the host that runs now; those of earlier programs went with their
        // hosts.
        Assert.DoesNotContain(host.Lines, line => line.Level == LogLevel.Error);
    }

    public void Dispose() => host.Dispose();
}
