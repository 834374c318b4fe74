namespace Brelta.Server;

/// <summary>
/// Matches that a device plays against its own bots, but for a real fee and real rewards. Each is known by its id: it is paid
/// for once, and its place is paid out once. Nobody can check that place, so only an account's first match is played like this.
/// </summary>
sealed class FakeOnlineGames : Feature
{
    const GameMode Mode = GameMode.FakeOnline4Player;

    /// <summary>So long a device can take up a match that was left.</summary>
    const int ResumeSeconds = 600;

    sealed class Game
    {
        public required string id;

        /// <summary>When the player began it, or was last seen to go from it.</summary>
        public long seenAt;

        public int fee;
        public bool isFeeBack, hadBooster;

        /// <summary>Null while it is being played.</summary>
        public JsonObject? result;
    }

    // Earlier versions kept only the last game of an account, without its fee.
    public override Schema Tables => new("fake_online_games", """
        CREATE TABLE fake_online_games (id TEXT PRIMARY KEY, user_id TEXT NOT NULL, json TEXT NOT NULL);
        CREATE INDEX fake_online_games_user ON fake_online_games (user_id);
        INSERT INTO fake_online_games SELECT json ->> '$.id', user_id, json FROM account_records WHERE kind = 'fake_online_game' AND json ->> '$.id' IS NOT NULL;
        DELETE FROM account_records WHERE kind = 'fake_online_game';
        """);

    /// <summary>The id of the game that the player has begun last, unless it was reported.</summary>
    public string? OpenGameOf(Account account) => Running(account.Id)?.id;

    Game? Running(string userId) =>
        Db.One<Game>($"SELECT json FROM fake_online_games WHERE user_id = {userId} ORDER BY rowid DESC LIMIT 1") is { result: null } game ? game : null;

    Game? Find(Account account, string? id) => Db.One<Game>($"SELECT json FROM fake_online_games WHERE id = {id} AND user_id = {account.Id}");

    void Save(Game game) => Db.Run($"UPDATE fake_online_games SET json = {game} WHERE id = {game.id}");

    /// <summary>A game that is taken up again has been paid for. If its fee is back, the report takes it again.</summary>
    [Call("start_fake_online_game")]
    object Start(Request request)
    {
        var account = request.Account;
        if (Running(account.Id) is not { } game)
        {
            if (account.IsBanned)
                throw new Refusal("PLAYER_BANNED");
            if (account.Player.gamesPlayed > 0)
                throw new Refusal("NOT_FIRST_MATCH");
            game = new Game { id = NewId(), seenAt = UnixNow, fee = Get<GameConfiguration>().EntryFee(Mode), hadBooster = account.HasBooster };
            account.Book("match_entry", cost: Goods.Coins(game.fee));
            Db.Run($"INSERT INTO fake_online_games VALUES ({game.id}, {account.Id}, {game})");
        }

        return new { success = true, fakeOnlineGameId = game.id };
    }

    /// <summary>A report that comes again gets the first answer, and nothing more.</summary>
    [Call("submit_fake_online_result")]
    object Submit(Request request)
    {
        var account = request.Account;
        if (Find(account, request.TextOrNull("fakeOnlineGameId").OrNull() ?? OpenGameOf(account)) is not { } game)
            throw new Refusal("GAME_NOT_STARTED");
        var wasPaid = game.result is not null;
        if (game.result is null)
        {
            game.result = Get<MatchRewards>().Book(account, game.id, Mode, request.Int("rank"), Math.Max(0, request.IntOrNull("addingTessik") ?? 0), game.hadBooster);
            // It went on after all. What the player has spent meanwhile is let go.
            if (game.isFeeBack)
                account.Book("match_entry", cost: Goods.Coins(Math.Min(game.fee, account.Player.coin)));
            Save(game);
        }

        var reply = game.result.DeepClone();
        reply["fakeOnlineGameId"] = game.id;
        reply["already_granted"] = wasPaid;
        return reply;
    }

    /// <summary>Friends are told of a player who is in a match, and so is the server.</summary>
    [On]
    void Leave(SocketClosed closed)
    {
        if (closed.Socket.Status is not "ingame" || Running(closed.Socket.UserId) is not { } game)
            return;
        game.seenAt = UnixNow;
        Save(game);
    }

    /// <summary>Whoever was away from a match for so long can't take it up any more, and has no place in it.</summary>
    [On]
    void PayBack(LoggedIn login)
    {
        foreach (var game in Db.List<Game>($"SELECT json FROM fake_online_games WHERE user_id = {login.Account.Id} AND json ->> '$.result' IS NULL"))
        {
            if (game.isFeeBack || EndOfPause(game.seenAt + ResumeSeconds, ResumeSeconds) > UnixNow)
                continue;
            login.Account.Book("match_entry_back", reward: Goods.Coins(game.fee));
            game.isFeeBack = true;
            Save(game);
        }
    }
}
