namespace Brelta.Server;

/// <summary>Matches that a device plays against its own bots, but for a real fee and real rewards.</summary>
sealed class FakeOnlineGames : Feature
{
    const GameMode Mode = GameMode.FakeOnline4Player;

    /// <summary>A player has one at a time.</summary>
    [StoredAs("fake_online_game")]
    sealed class Game
    {
        public string? id;

        /// <summary>None while it is being played.</summary>
        public JsonObject? result;
    }

    /// <summary>The id of the game that the player has begun and not yet reported.</summary>
    public string? OpenGameOf(Account account) => account.Own<Game>() is { result: null } game ? game.id : null;

    /// <summary>A game that is taken up again has been paid for.</summary>
    [Call("start_fake_online_game")]
    object Start(Request request)
    {
        var game = request.Account.Own<Game>();
        if (game.id is null || game.result is not null || game.id != request.TextOrNone("fakeOnlineGameId"))
        {
            if (request.Account.IsBanned)
                throw new Refusal("PLAYER_BANNED");
            request.Account.Book("match_entry", cost: Goods.Coins(Get<GameConfiguration>().EntryFee(Mode)));
            (game.id, game.result) = (NewId(), null);
        }

        return new { success = true, fakeOnlineGameId = game.id };
    }

    /// <summary>A report that comes again gets the first answer, and nothing more.</summary>
    [Call("submit_fake_online_result")]
    object Submit(Request request)
    {
        var game = request.Account.Own<Game>();
        var id = request.TextOrNone("fakeOnlineGameId").OrNone() ?? (game.result is null ? game.id : null);
        if (id is null || id != game.id)
            throw new Refusal("GAME_NOT_STARTED");
        var wasPaid = game.result is not null;
        var result = game.result ?? Get<MatchRewards>().Book(request.Account, id, Mode, request.Int("rank"), Math.Max(0, request.IntOrNone("addingTessik") ?? 0));
        // Asked for again: the booking has had the accounts read anew if one of its listeners failed.
        request.Account.Own<Game>().result = result;
        var reply = result.DeepClone();
        (reply["fakeOnlineGameId"], reply["already_granted"]) = (id, wasPaid);
        return reply;
    }
}
