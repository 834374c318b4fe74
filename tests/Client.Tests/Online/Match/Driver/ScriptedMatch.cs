/*
 * Gives the online match tests a real client whose server side is played by the test. The
 * constructor scripts the answers to the calls that the client makes and starts a device at home.
 * Begin then runs Find, Open and PlayUntilBegun in this order: search and announcement, the
 * opening data, and time until the match has started. After that, Tell pushes single match
 * messages, and whatever the game sends to the match gathers in Sent. Dispose fails a test that
 * logged an error it hadn't listed in ExpectedErrors.
 */
using System.Text;
using System.Text.Json;

namespace Brelta.Client.Tests;

/// <summary>One real game on a real socket, in a match in which the test speaks for the server.</summary>
public abstract class ScriptedMatch : IDisposable
{
    protected const string Me = "ME";
    protected const string Ali = "ali", Bita = "bita", Robot = "bot_1";

    /// <summary>
    /// Counts the announcements. MatchId is built from it, so after a second Announce, Tell speaks
    /// for the new match unless it is given another id.
    /// </summary>
    int matches;
    /// <summary>
    /// Set by Find and read by Open, which needs it for the sides and the starting money.
    /// </summary>
    GameMode mode;

    protected ScriptedMatch()
    {
        World.Script("matchmaker_add", _ => new { matchmaker_ticket = new { ticket = "ticket" } });
        World.Script("match_join", request => new { match = new { match_id = request.Text("match_id"), authoritative = true, self = Presence(request.UserId) } });
        // The client's state is JSON in Base64. It is kept in flat form, with every value as text,
        // so tests compare strings such as "4".
        World.Script("match_data_send", request =>
        {
            Sent.Add((long.Parse(request.Text("op_code")), FlatMessage.Parse(Encoding.UTF8.GetString(Convert.FromBase64String(request.Text("data"))))));
            return null;
        });
        foreach (var kind in new[] { "matchmaker_remove", "match_leave" })
            World.Script(kind, _ => null);
        foreach (var call in new[] { "start_matchmaking", "setmatchplayerstate", "clear_recent_match" })
            World.Script(call, _ => new { success = true });
        Game = World.AtHome(me => me.Player.coin = 500, region: "en");
        MyId = Game.UserId;
        // What the test says for the server arrives in the moment in which it says so.
        Game.Line.Delay = 0;
    }

    protected World World { get; } = new();

    protected Device Game { get; }

    protected string MyId { get; }

    /// <summary>What the game has sent to the match.</summary>
    protected List<(long OpCode, Dictionary<string, string> State)> Sent { get; } = [];

    /// <summary>The user ids in the server's order.</summary>
    protected List<string> Order { get; private set; } = [];

    protected string MatchId => $"match-{matches}.node";

    protected NetworkGameManager Driver => Game.Get<NetworkGameManager>();

    protected static GameManager Match => GameManager.Instance!;

    /// <summary>
    /// Me is only a placeholder, as the real id is known once the device exists. PlaceOf and Tell
    /// translate it as well.
    /// </summary>
    protected Player Seat(string userId) => Match.FindPlayerByUserId(userId == Me ? MyId : userId)!;

    protected static Tile TileAt(int id) => Match.boardManager!.GetTileById(id)!;

    /// <summary>
    /// Gives -1 for an id that isn't in the order, and so for everyone before Announce has filled
    /// it.
    /// </summary>
    protected int PlaceOf(string userId) => Order.IndexOf(userId == Me ? MyId : userId);

    protected IEnumerable<Dictionary<string, string>> SentAs(long opCode) => Sent.Where(message => message.OpCode == opCode).Select(message => message.State);

    protected bool Shows(string textKey) =>
        ErrorHandler.Instance!.FindAll<Label>().Any(line => line.ActiveInTree && line.Text == LocalizationManager.Get(textKey));

    static object Presence(string userId) => new { user_id = userId, session_id = "session", username = userId };

    /// <summary>Searches, and is told of a match.</summary>
    protected void Find(GameMode wanted = GameMode.Online4Player, int ownPlace = 2)
    {
        Driver.FindMatch(mode = wanted);
        // Time for the search to go out and its ticket to come back before the match for that
        // ticket is announced.
        Game.Play(0.1);
        Announce(ownPlace);
        Game.Play(0.1);
    }

    protected void Announce(int ownPlace = 2)
    {
        // Comes first, because MatchId below must already name the new match.
        matches++;
        Order = [Ali, Bita, Robot];
        // Shifts the later seats back: 2 gives Ali, Bita, ME, robot, and 3 puts the player last.
        // Only 0 to 3 are possible; Insert throws for the rest.
        Order.Insert(ownPlace, MyId);
        var self = new { presence = Presence(MyId) };
        World.Push(MyId, "matchmaker_matched", new { ticket = "ticket", match_id = MatchId, self, users = new[] { self } });
    }

    protected void Open()
    {
        var isTeams = mode == GameMode.Online2Vs2;
        // The order of the seats stands only in turnOrderUserIds and in the numbers of the
        // players, as the list of players is turned round below.
        var data = new Dictionary<string, object> { ["board"] = 1, ["game_mode"] = $"{mode}", ["auctionTileIds"] = "4,9", ["turnOrderUserIds"] = Order, ["start_entry"] = new { } };
        // In the team mode, sides go by place % 2 + 1: places 0 and 2 are side 1, places 1 and 3
        // side 2. The fifth value of the entry must agree with the side in the list of players.
        foreach (var (place, id) in Order.Index())
            data[$"player_{id}"] = isTeams ? $"2000*0*0*0*{place % 2 + 1}*0*0" : "700*0*0*0*0*0*0";
        // Not in the order of the seats.
        var players = Order.Index().Reverse().Select(seat => new
        {
            user_id = seat.Item,
            display_name = seat.Item,
            color = seat.Index + 1,
            side = isTeams ? seat.Index % 2 + 1 : 0,
            metadata = new { level = 3 },
        });
        Tell(OpCodes.GameInitialization, JsonSerializer.Serialize(new { players, game_data = data }));
    }

    /// <summary>Goes all the way to open doors.</summary>
    protected void Begin(GameMode wanted = GameMode.Online4Player, int ownPlace = 2)
    {
        Find(wanted, ownPlace);
        Open();
        PlayUntilBegun();
    }

    protected void PlayUntilBegun() => Game.PlayUntil(() => Driver.InGame && GameManager.Instance is { gameStarted: true }, atMost: 15);

    /// <summary>A message of the match. Single quotes stand for double ones, and ME for the player's id.</summary>
    protected void Tell(long opCode, string json, string? sender = null, string? matchId = null)
    {
        // The quotes are replaced first, as the search for "ME" relies on them. 'player_ME'
        // becomes "player_" and the id. No text can hold an apostrophe, and _ME is replaced
        // wherever it stands.
        var data = Convert.ToBase64String(Encoding.UTF8.GetBytes(json.Replace('\'', '"').Replace("\"ME\"", $"\"{MyId}\"").Replace("_ME", $"_{MyId}")));
        // Without a sender the presence is null, and the message passes as the server's own.
        World.Push(MyId, "match_data", new { match_id = matchId ?? MatchId, op_code = $"{opCode}", data, presence = sender is null ? null : Presence(sender) });
        Game.Play(0.05);
    }

    /// <summary>
    /// The extra fields go in without a leading comma, since it is added here only when there are
    /// any.
    /// </summary>
    protected void GiveTurn(string userId, string more = "") => Tell(OpCodes.StartTurn, $"{{'userId':'{userId}','jailTurn':'0'{(more == "" ? "" : ",")}{more}}}");

    /// <summary>
    /// Owned(1, Bita, houses: 1) gives 'tile1*False':'1:1:0:0:0:0:0' in the usual order: Bita's
    /// place is 1, then one house. Needs the order, so it has to follow Announce.
    /// </summary>
    protected string Owned(int tileId, string userId, int houses = 0) => $"'tile{tileId}*False':'{PlaceOf(userId)}:{houses}:0:0:0:0:0'";

    /// <summary>The errors that a test expects, by a piece of their text.</summary>
    protected List<string> ExpectedErrors { get; } = [];

    public void Dispose()
    {
        // Collected into a list before the world goes, and judged only after it, so that a failing
        // test still cleans up.
        var errors = Game.Errors.Where(error => !ExpectedErrors.Exists(error.Contains)).ToList();
        World.Dispose();
        GC.SuppressFinalize(this);
        Assert.True(errors.Count == 0, string.Join('\n', errors));
    }
}
