/*
 * Sends ten thousand broken requests to a server in the simulated world, partly as socket frames
 * and partly as HTTP calls, and checks that all are refused and the database stays as it was.
 * Templates from calls are filled with nonsense, cut short, sent with a forged token or made too
 * long. Frame and Http turn either kind of answer into one string, so that a single assertion can
 * judge them all.
 */
using System.Text;

namespace Brelta.Server.Tests;

public sealed class RubbishTests
{
    /// <summary>
    /// Valid JSON tokens that the calls must not accept: 1e400 is too large for a double,
    /// 99999999999999999999 for a 64-bit integer, and the last is half of a surrogate pair, which
    /// is no character.
    /// </summary>
    static readonly string[] nonsense = ["[[]]", "1e400", "99999999999999999999", "-0.5", "[7]", "\"\\ud800\""];

    /// <summary>Each would be carried out as it stands, and is refused with nonsense in the place of its <c>@</c>.</summary>
    static readonly (string Name, string Json)[] calls =
    [
        ("secure_deduct_player_info", """{"deltas":{"gem":@}}"""), ("secure_deduct_player_info", """{"deltas":@}"""),
        ("update_reroll", """{"amount":@}"""), ("update_realtime_gift", """{"giftId":@,"amount":-1}"""),
        ("get_inventory_for_user_by_payload", """{"user_id":@}"""), ("get_game_config_blob", """{"key":@}"""),
        ("update_user_ab_test", """{"key":"rewards_v1","value":{"details":@}}"""),
    ];

    /// <summary>
    /// Stands in for the network and keeps just the latest event, so a close replaces an answer
    /// sent before it.
    /// </summary>
    sealed class End : ISocketEnd
    {
        public string Last { get; set; } = "";

        public void Send(byte[] frame) => Last = Encoding.UTF8.GetString(frame);

        public void Close(int code, string reason) => Last = $"closed {code}";
    }

    [Fact]
    public void TenThousandBrokenRequestsAreEachRefusedAndChangeNothing()
    {
        using var world = new World();
        // One token serves all rounds, so it must outlast them; otherwise requests would be
        // refused for its age and not for their content.
        world.Settings.TokenLifetime = TimeSpan.FromHours(1);
        var sara = world.NewClient(me => me.Player.ticketInventory = new() { reroll = 5, realTimeGifts = { [7] = 5 } });
        var server = world.Server;
        var random = world.Random;
        var token = sara.Session.AuthToken;
        var end = new End();
        string[] ids = [.. server.Handlers.CallIds], kinds = [.. server.Handlers.MessageKinds];
        // Routes that ask for a token. Those for logging in and refreshing are left out, as they
        // would not be judged by a forged bearer token.
        string[] guarded = [.. server.Handlers.Routes.Where(route => route.Contains("/v2/") && !route.Contains("authenticate") && !route.Contains("refresh"))];
        var before = world.Do(_ => server.Db.Dump());
        PlayerSocket? socket = null;

        for (var round = 0; round < 10_000; round++)
        {
            var (id, json) = Any(calls);
            var spoilt = json.Replace("@", Any(nonsense));
            var whole = json.Replace("@", "-1");
            // Where the content is broken, the token is good, and where the token is forged, the
            // content is good, so a refusal has one cause. Whole requests use -1, which would be
            // carried out; they appear here too long, cut, or with a forged token.
            var answer = random.Next(10) switch
            {
                0 => Frame(Call(id, spoilt)),
                1 => Frame(Call(Any(ids), Cut(whole))),
                2 => Frame(Cut(Call(id, whole))),
                3 => Frame($$"""{"cid":"1","{{Any(kinds)}}":{{Any(nonsense)}}}"""),
                4 => Frame(Call("get_inventory_for_user_by_payload", $$"""{"user_id":"{{server.NewId()}}"}""")),
                5 => Frame(random.Next(2) == 0 ? Call(id, whole) + new string(' ', GameServer.MaxFrameBytes) : """{"rpc":{"id":"update_last_online","more":1}}"""),
                6 => Http($"POST /v2/rpc/{id}", token, random.Next(2) == 0 ? Quoted(spoilt) : Cut(Quoted(whole))),
                7 => Http(Any(guarded), Forged(), Quoted(whole)),
                8 => Http(Any(["PUT /v2/account", "POST /v2/account/link/custom"]), token, $$"""{"id":{{Any(nonsense)}},"username":{{Any(nonsense)}}}"""),
                _ => Http($"POST /v2/account/authenticate/{Any(["device", "custom", "email"])}", null, Cut("""{"id":"a-new-device-id"}""")),
            };
            // A refusal is a closed socket, a status from 400 to 499 or success false. The quotes
            // are escaped because the payload is a JSON string inside the answer. A frame left
            // without any answer gives "nothing" and fails.
            Assert.True(answer.StartsWith("closed") || answer.StartsWith('4') || answer.Contains("\\\"success\\\":false"), $"Round {round} was answered: {answer}");
        }

        // The spaces alone fill the limit, and the two quotes around them exceed it.
        Assert.StartsWith("400", Http("POST /v2/rpc/update_last_online", token, Quoted(new string(' ', GameServer.MaxBodyBytes))));
        Assert.Equal(before, world.Do(_ => server.Db.Dump()));
        // The server must still serve a proper request after all this: 5 - 1 = 4.
        Assert.Equal(4, (int)sara.Call("update_reroll", new { amount = -1 })["ticketInventory"]!["reroll"]!);

        T Any<T>(T[] choices) => choices[random.Next(choices.Length)];
        // The upper bound is exclusive, so at least one character stays and at least one goes. The
        // text must have two or more.
        string Cut(string text) => text[..random.Next(1, text.Length)];
        string Quoted(string text) => JsonValue.Create(text).ToJsonString();
        string Call(string id, string payload) => ServerJson.Write(new { cid = "1", rpc = new { id, payload } });

        string Forged()
        {
            // Either cuts the token or changes one character before the last. An A becomes Q and
            // anything else becomes A, so the result always differs from the real token.
            var place = random.Next(token.Length - 1);
            return random.Next(4) == 0 ? token[..place] : $"{token[..place]}{(token[place] == 'A' ? 'Q' : 'A')}{token[(place + 1)..]}";
        }

        string Frame(string frame)
        {
            // Many broken frames close the socket, so the next one needs a new connection.
            if (socket is not { IsOpen: true })
                socket = server.OpenSocket(new WebCall("GET", new Uri(World.Address, $"ws?token={token}"), null, []), end)!;
            // Clears the last answer, so that one from an earlier round can't pass for this one.
            // It relies on Receive answering before it returns.
            end.Last = "nothing";
            server.Receive(socket, Encoding.UTF8.GetBytes(frame));
            return end.Last;
        }

        string Http(string line, string? bearer, string body)
        {
            var words = line.Split(' ');
            var answer = server.Answer(new WebCall(words[0], new Uri(World.Address, words[1]), bearer is null ? null : $"Bearer {bearer}", Encoding.UTF8.GetBytes(body)));
            // The status comes first, so that the assertions can look at the beginning of the
            // string.
            return $"{answer.Status} {Encoding.UTF8.GetString(answer.Body)}";
        }
    }
}
