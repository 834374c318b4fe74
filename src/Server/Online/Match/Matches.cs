namespace Brelta.Server;

/// <summary>The matches that the server runs, and the ways into and out of them.</summary>
public sealed class Matches : Feature
{
    const int NotFound = 4, JoinRefused = 5;

    readonly Dictionary<string, MatchRoom> rooms = [];

    public IEnumerable<LiveMatch> All => rooms.Values.Select(room => room.Match);

    /// <summary>Whether somebody would lose a match if the server stopped now.</summary>
    public bool ArePlayed => All.Any(match => match.Phase != MatchPhase.Over && match.Seats.Any(seat => seat is { IsStillIn: true, IsBroke: false }));

    public MatchRoom? Find(string? matchId) => rooms.GetValueOrDefault(matchId ?? "");

    /// <summary>The match that this player has been found for, or is playing and not out of.</summary>
    public LiveMatch? Binding(Account account) =>
        All.FirstOrDefault(match => match.Phase == MatchPhase.Players && match.SeatOf(account.Id) is not null)
        ?? (Get<RecentMatches>().ActiveFor(account)?.Match is { } recent && recent.SeatOf(account.Id) is { IsBroke: false } ? recent : null);

    /// <summary>What keeps a player from a match of this mode; null when nothing does.</summary>
    public string? Obstacle(Account account, GameMode mode) =>
        account.IsBanned ? "PLAYER_BANNED"
        : Get<GameConfiguration>().Switches.IsServerUpdating ? "SERVER_UPDATING"
        : Binding(account) is not null ? "ALREADY_IN_MATCH"
        : !account.CanPay(Goods.Coins(Get<GameConfiguration>().EntryFee(mode))) ? Refusal.InsufficientBalance
        : GameModeDifficultyRules.IsTwoVsTwo(mode) && account.Player.level < GameModeDifficultyRules.TwoVsTwoFromLevel ? "LEVEL_TOO_LOW"
        : null;

    /// <summary>Makes a match for these people, who have passed <see cref="Obstacle"/>. It starts when all of them have joined.</summary>
    /// <param name="groups">Those who came together, by their ids. Bots take the seats that are left.</param>
    public LiveMatch Create(GameMode mode, IReadOnlyList<IReadOnlyList<string>> groups)
    {
        foreach (var userId in groups.SelectMany(group => group))
        {
            foreach (var former in rooms.Values.ToArray())
            {
                if (former.Match.SeatOf(userId) is { } seat)
                    former.Dismiss(seat);
            }
        }

        var room = new MatchRoom(Server, $"{NewId()}.nakama", mode, new Lineup(Server, mode, groups));
        rooms[room.Match.Id] = room;
        Server.OnRollback(() => Remove(room));
        return room.Match;
    }

    internal void Remove(MatchRoom room)
    {
        if (rooms.Remove(room.Match.Id))
            Server.OnRollback(() => rooms[room.Match.Id] = room);
    }

    [Message("match_join", "match_id", "token", "metadata")]
    object Join(Request request)
    {
        var matchId = MatchIdIn(request);
        if (Find(matchId) is not { Match.Phase: not MatchPhase.Over } room)
            throw ApiError.OnSocket(NotFound, "Match not found");
        if (room.Match.SeatOf(request.UserId) is not { IsStillIn: true } seat)
            throw ApiError.OnSocket(JoinRefused, "Not a player of this match");
        var present = room.Sockets.Select(socket => socket.Presence()).ToArray();
        var socket = request.Socket;
        room.Join(seat, socket);
        return new
        {
            match = new { match_id = matchId, authoritative = true, label = $"{room.Match.Mode}", self = socket.Presence(), presences = present.OrNull(), size = present.Length.OrNull() },
        };
    }

    [Message("match_leave", "match_id")]
    void Leave(Request request) => Find(MatchIdIn(request))?.Part(request.Socket, onPurpose: true);

    [On]
    void Lose(SocketClosed closed)
    {
        foreach (var room in rooms.Values.ToArray())
            room.Part(closed.Socket, onPurpose: false);
    }

    /// <summary>What comes from outsiders or can't be read is dropped without a word.</summary>
    [Message("match_data_send", "match_id", "op_code", "data", "presences", "reliable")]
    void Receive(Request request)
    {
        var data = request.TextOrNull("data") ?? "";
        var bytes = new byte[data.Length];
        if (Convert.TryFromBase64String(data, bytes, out var length) && Fields.TryParse(bytes[..length]) is { } json)
            Find(request.TextOrNull("match_id"))?.Receive(request.Socket, request.LongOrNull("op_code") ?? 0, new Fields(json));
    }

    static string MatchIdIn(Request request) => request.TextOrNull("match_id") is { } id && id.Contains('.') ? id : throw ApiError.Invalid("Invalid match ID");
}
