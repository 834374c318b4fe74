/*
 * Sets up a match whose people do nothing by themselves, as a base for tests of online play. Find
 * lets new players search and puts them in the order of turns; Begin also joins them and waits for
 * the first turn. Tests then send messages, load dice and cards through Luck, and may change seats
 * and tiles directly on the server's Match. What clients hear is collected when it is asked for.
 */
using System.Text;

namespace Brelta.Server.Tests;

/// <summary>A match of players without a game, who send just what a test says.</summary>
public abstract class BareTable : IDisposable
{
    /// <summary>
    /// Taking frames removes them from the client, so they are kept here for later questions about
    /// other codes.
    /// </summary>
    readonly Dictionary<BareClient, List<(long OpCode, JsonObject Keys)>> heard = [];

    /// <summary>
    /// World is set by its initializer, which runs before this body, so its Random is ready here.
    /// </summary>
    protected BareTable() => Luck = new LoadedLuck(World.Random);

    protected World World { get; } = new();

    protected LoadedLuck Luck { get; }

    protected LiveMatch Match { get; private set; } = null!;

    /// <summary>In the order of turns, from the one who begins.</summary>
    protected BareClient[] People { get; private set; } = [];

    protected BareClient Ali => People[0];

    protected BareClient Bita => People[1];

    protected MatchSeat Seat(BareClient client) => Match.SeatOf(client.UserId)!;

    protected MatchTile Tile(int id) => Match.Board.Tiles[id];

    /// <summary>Everything that a start of turn tells.</summary>
    protected string Table => string.Join(' ', Match.Seats.Select(seat => seat.Snapshot.Value).Concat(Match.Board.Tiles.Select(tile => tile.Snapshot.Value)));

    /// <summary>
    /// The preparation comes last, so a test can override these values.
    /// </summary>
    protected BareClient NewPlayer(Action<Account>? prepare = null) => World.NewClient(me =>
    {
        me.Player.level = GameModeDifficultyRules.TwoVsTwoFromLevel;
        me.Player.gamesPlayed = 1;
        me.Player.coin = 1000;
        prepare?.Invoke(me);
    });

    protected static JsonObject Search(BareClient client, GameMode mode = GameMode.Online4Player) =>
        client.Ask("matchmaker_add", new { min_count = 2, max_count = 4, string_properties = new { game_type = $"{mode}" } });

    /// <summary>Searches until the match has been found; nobody has joined it.</summary>
    protected void Find(GameMode mode = GameMode.Online4Player, int people = 4)
    {
        People = [.. Enumerable.Range(0, people).Select(_ => NewPlayer())];
        foreach (var client in People)
            Search(client, mode);
        World.PlayUntil(() => World.Server.Get<Matches>().All.Any());
        Match = World.Server.Get<Matches>().All.Single();
        Match.Luck = Luck;
        // Sorts by distance from the seat whose turn it is; the + 4 keeps the remainder from being
        // negative. If seat 2 begins, seat 1 gets (1 - 2 + 4) % 4 = 3 and comes last.
        People = [.. People.OrderBy(client => (Seat(client).Index - Match.Turn.Seat.Index + 4) % 4)];
    }

    protected JsonObject Join(BareClient client) => client.Ask("match_join", new { match_id = Match.Id });

    /// <summary>Plays until the first turn of a person.</summary>
    protected void Begin(GameMode mode = GameMode.Online4Player, int people = 4)
    {
        Find(mode, people);
        Array.ForEach(People, client => Join(client));
        World.Play(0.1);
        Array.ForEach(People, client => Send(client, OpCodes.MatchLogGet));
        AwaitTurn(Ali);
    }

    /// <summary>
    /// The "or" belongs to the pattern, so the seat has to match in both phases.
    /// </summary>
    protected void AwaitTurn(BareClient client) =>
        World.PlayUntil(() => Match.Turn.Seat == Seat(client) && Match.Phase is MatchPhase.Roll or MatchPhase.JailChoice);

    protected void Send(BareClient client, long opCode, object? payload = null)
    {
        client.Tell("match_data_send", new { match_id = Match.Id, op_code = $"{opCode}", data = Convert.ToBase64String(Encoding.UTF8.GetBytes(ServerJson.Write(payload ?? "{}"))) });
        // Gives the server time to handle the message before the test goes on.
        World.Play(0.05);
    }

    /// <summary>Rolls a one from the tile before, walks and lands.</summary>
    protected void LandOn(BareClient client, int tile)
    {
        // The tile must be at least 1, and it must be the client's turn to roll. Faces are a
        // queue, so one left over from earlier would be rolled first.
        Seat(client).Tile = tile - 1;
        Luck.Faces.Enqueue(1);
        Send(client, OpCodes.TossDice);
        Send(client, OpCodes.Move);
        Send(client, OpCodes.LandOnMoveTarget, new { tileId = tile });
    }

    /// <summary>
    /// Gives the messages of one code since the client's start, oldest first, however often it is
    /// asked.
    /// </summary>
    protected List<JsonObject> Heard(BareClient client, long opCode)
    {
        var all = heard.GetValueOrDefault(client) ?? (heard[client] = []);
        foreach (var frame in client.Take("match_data"))
            all.Add((long.Parse((string?)frame["op_code"] ?? "0"), JsonNode.Parse(Convert.FromBase64String((string)frame["data"]!))!.AsObject()));
        return [.. all.Where(message => message.OpCode == opCode).Select(message => message.Keys)];
    }

    /// <summary>
    /// Throws if no such message was heard; a missing key gives an empty text.
    /// </summary>
    protected string Last(BareClient client, long opCode, string key) => $"{Heard(client, opCode)[^1][key]}";

    protected static JsonNode? RecentMatch(BareClient client) => client.Call("get_game_config_blob", new { key = "gameInfo" })["recentMatch"];

    /// <summary>Its next turn ends on a tax that it can't pay.</summary>
    protected void Ruin(BareClient client)
    {
        AwaitTurn(client);
        Seat(client).Wallet.Money = 1;
        LandOn(client, Match.Board.Tiles.First(tile => tile.tileType == TileType.Tax).id);
        Send(client, OpCodes.PayTax);
    }

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }
}
