/*
 * Runs the server behind real loopback connections and checks what the outside sees: HTTP,
 * WebSockets, replaced files, ports, and what happens when it stops or is killed. Most tests call
 * Start, which opens a RunningServer on the temporary folder, and talk to it through ClientOf;
 * others use LocalServer, a separate process or, for comparison, the simulated World. The folder
 * holds the server's data and the operator's content, and reports collects what the server says.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Nakama;

namespace Brelta.Server.Tests;

public sealed class DoorTests : IDisposable
{
    /// <summary>
    /// Bounds the waits on a real server, so that one that never answers fails a test instead of
    /// hanging it.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("server-");
    readonly List<string> reports = [];

    public void Dispose()
    {
        // The folder goes first, so that it is gone even when the assertion below fails. The
        // servers are disposed by then, as the tests hold them in using declarations.
        folder.Delete(recursive: true);
        // An unexpected report fails the test in which it came up. A test that provokes reports
        // must therefore check and clear them itself.
        Assert.Empty(reports);
    }

    /// <summary>
    /// Port 0 lets the system choose a free port, so tests can run side by side; the address must
    /// be read from the server afterwards.
    /// </summary>
    async Task<RunningServer> Start() => (await RunningServer.TryStart(folder.FullName, new IPEndPoint(IPAddress.Loopback, 0), reports.Add))!;

    static Nakama.Client ClientOf(Uri address) => new(address, "", new HttpRequestAdapter(new HttpClient()));

    /// <summary>
    /// Takes one player through payment, refusal, an unknown account, a pushed notice and the loss
    /// of the connection, and returns the outcome as five strings that can be compared between
    /// doors. The caller supplies what differs: the socket, how work gets into the server and how
    /// the server is stopped.
    /// </summary>
    static async Task<string[]> Journey(IClient client, ISocketAdapter wire, Func<Action<GameServer>, Task> inServer, Action stopServer)
    {
        var pushed = new TaskCompletionSource<IApiNotification>();
        var lost = new TaskCompletionSource();
        var session = await client.AuthenticateDeviceAsync("the-travellers-device");
        var socket = Nakama.Socket.From(client, wire);
        // SetResult would throw on a second notification, so the journey must cause just one.
        // Closed may be raised more than once, which TrySetResult bears. Both handlers are
        // attached before the connection opens, so that no event is missed.
        socket.ReceivedNotification += pushed.SetResult;
        socket.Closed += _ => lost.TrySetResult();
        await socket.ConnectAsync(session, appearOnline: true);
        var paid = JsonNode.Parse((await socket.RpcAsync("secure_deduct_player_info", """{"deltas":{"gem":-4}}""")).Payload)!;
        var refused = await client.RpcAsync(session, "update_reroll", """{"amount":-1}""");
        var unknown = await Assert.ThrowsAsync<ApiResponseException>(() => client.AuthenticateCustomAsync("nobody at all", create: false));
        // The notice is sent by the server's own timer 0.05 seconds later and not by a request, so
        // it can reach the player only by being pushed.
        await inServer(server => server.At(server.Now.AddSeconds(0.05), () => server.Notices.Send(session.UserId, 1002, "سلام")));
        var notice = await pushed.Task;
        // The pushed notice must also be stored, under the same id, which the last of the five
        // strings confirms.
        var listed = (await client.ListNotificationsAsync(session, 10)).Notifications.Single();
        stopServer();
        await lost.Task;
        return [$"{paid["updated_metadata"]!["gem"]}", refused.Payload, $"{unknown.StatusCode} {unknown.Message}", notice.Subject, $"{listed.Id == notice.Id}"];
    }

    [Fact]
    public async Task AJourneyIsTheSameThroughBothDoors()
    {
        // 26 is what 30 gems leave after 4 are paid.
        string[] expected = ["26", """{"success":false,"error":"INSUFFICIENT_TICKET"}""", "404 User account not found.", "سلام", "True"];
        using (var world = new World())
        {
            var bare = new BareClient(world, "traveller");
            Assert.Equal(expected, world.Wait(() => Journey(bare.Client, bare.Line.NewSocket(), work =>
            {
                world.Do(work);
                return Task.CompletedTask;
            }, world.StopServer)));
        }

        using var real = await Start();
        // The journey itself stops the server through real.Dispose, and the using declaration does
        // so again at the end, so a second Dispose must do no harm.
        Assert.Equal(expected, await Journey(ClientOf(real.Address), new WebSocketStdlibAdapter(), work => real.Do(server =>
        {
            work(server);
            return true;
        }), real.Dispose).WaitAsync(patience));
    }

    [Theory]
    [InlineData(GameServer.MaxFrameBytes + 1, """{"cid":"1","status_update":{}}""", "1009 ")]
    [InlineData(100_000, "{}", "1009 ")]
    [InlineData(0, "{cut", "1000 received malformed payload")]
    [InlineData(0, """{"status_update":{"mood":"fine"}}""", "1000 received malformed payload")]
    [InlineData(GameServer.MaxFrameBytes, """{"cid":"1","status_update":{}}""", """{"cid":"1"}""")]
    public async Task ABadFrameClosesTheRealSocket(int size, string frame, string outcome)
    {
        // PadRight fills the frame with spaces up to the size, and a size of 0 leaves it as it is.
        // Spaces after JSON are allowed, so the length alone decides: a frame of exactly
        // MaxFrameBytes is answered, and one byte more closes the socket with 1009, message too
        // big.
        using var server = await Start();
        using var limit = new CancellationTokenSource(patience);
        var session = await ClientOf(server.Address).AuthenticateDeviceAsync("a-careless-device");
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"ws://{server.Address.Authority}/ws?token={session.AuthToken}"), limit.Token);
        await socket.SendAsync(System.Text.Encoding.UTF8.GetBytes(frame.PadRight(size)), WebSocketMessageType.Text, endOfMessage: true, limit.Token);
        var buffer = new byte[100];
        var answer = await socket.ReceiveAsync(buffer, limit.Token);
        // A close frame is shown as code, space and description, which is why "1009 " ends in a
        // space when there is no description. Other frames are shown as text; 100 bytes are enough
        // for the one short answer.
        Assert.Equal(outcome, answer.CloseStatus is { } code ? $"{(int)code} {answer.CloseStatusDescription}" : System.Text.Encoding.UTF8.GetString(buffer, 0, answer.Count));
    }

    [Fact]
    public async Task WhoAsksAndNeverReadsIsCutOff()
    {
        // The client never receives, so the answers, long lists of up to 100 entries, pile up on
        // the way. The server must close the connection instead of storing them without end, and
        // the client notices when a send fails.
        using var server = await Start();
        using var limit = new CancellationTokenSource(patience);
        var session = await ClientOf(server.Address).AuthenticateDeviceAsync("a-deaf-device");
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"ws://{server.Address.Authority}/ws?token={session.AuthToken}"), limit.Token);
        var question = System.Text.Encoding.UTF8.GetBytes("""{"cid":"1","rpc":{"id":"custom_leaderboard_get_top","payload":"{\"limit\":100}"}}""");
        await Assert.ThrowsAsync<WebSocketException>(async () =>
        {
            // The pauses alone make this at least 15 seconds, within the limit of 30. If all 3000
            // questions can be sent, nothing is thrown and the test fails.
            for (var asked = 0; asked < 3000; asked++)
            {
                await socket.SendAsync(question, WebSocketMessageType.Text, endOfMessage: true, limit.Token);
                await Task.Delay(5);
            }
        });
    }

    [Fact]
    public async Task OthersAreServedAndTheRightPasswordCountsWhileManyWrongOnesAreTried()
    {
        using var server = await Start();
        var client = ClientOf(server.Address);
        Task<ISession> Try(string password) => client.AuthenticateEmailAsync("sara@example.com", password, create: false);
        var sara = await client.AuthenticateEmailAsync("sara@example.com", "open sesame");
        // ToArray starts all 60 attempts at once. Without it the query would run anew, with new
        // attempts, each time that it is enumerated.
        var wrong = Enumerable.Range(0, 60).Select(number => Try($"a wrong password {number}")).ToArray();
        // WhenAny gives the attempt that ends first, and Unwrap brings out its exception, so one
        // refusal is enough to go on while the others are still waiting.
        Assert.Equal(401, (await Assert.ThrowsAsync<ApiResponseException>(() => Task.WhenAny(wrong).Unwrap())).StatusCode);
        await client.AuthenticateDeviceAsync("somebody-elses-device");
        Assert.Equal(sara.UserId, (await Try("open sesame")).UserId);
        // Makes the test mean something: if all wrong attempts had ended by now, the two logins
        // above might merely have waited for them.
        Assert.Contains(wrong, task => !task.IsCompleted);
    }

    [Fact]
    public async Task OthersAreServedWhileOneCallerAsksForManyLongLists()
    {
        using var server = await Start();
        var client = ClientOf(server.Address);
        var greedy = await client.AuthenticateDeviceAsync("a-greedy-device");
        var sara = await client.AuthenticateDeviceAsync("a-modest-device");
        // The body is itself a JSON string that contains JSON, hence the escaped quotes. It is
        // plain ASCII, so its length in characters is also the Content-Length in bytes.
        const string Payload = """
            "{\"limit\":100}"
            """;
        var question = System.Text.Encoding.ASCII.GetBytes(
            $"POST /v2/rpc/custom_leaderboard_get_top HTTP/1.1\r\nHost: here\r\nAuthorization: Bearer {greedy.AuthToken}\r\nContent-Length: {Payload.Length}\r\n\r\n{Payload}");
        // Plain TCP connections let 200 requests be under way at once, with no client that queues
        // them or reads the answers.
        var lines = Enumerable.Range(0, 200).Select(_ => new TcpClient(server.Address.Host, server.Address.Port)).ToList();
        lines.ForEach(line => line.GetStream().Write(question));
        // Once the first answer has arrived, the server is busy with the rest, and that is the
        // moment for the modest caller's request.
        while (!lines.Exists(IsAnswered))
            await Task.Delay(1);
        await client.RpcAsync(sara, "update_last_online");
        // At most half of the 200 may be answered when the modest caller has her reply. More would
        // mean that she had to wait behind the greedy one's queue.
        Assert.InRange(lines.Count(IsAnswered), 1, 100);
        lines.ForEach(line => line.Dispose());

        static bool IsAnswered(TcpClient line) => line.Available > 0;
    }

    [Fact]
    public async Task ASlipInAReplacedFileIsNamedAndWhatCouldLastBeReadCounts()
    {
        // The rows build on each other. The first writes a good file with 700 coins, and the later
        // ones spoil it by type, by unknown key, by syntax, by null or in another file; 700 and
        // the built-in chat_available must still hold each time. A null place means that no report
        // is expected.
        using var server = await Start();
        var client = ClientOf(server.Address);
        var content = Directory.CreateDirectory(Path.Combine(folder.FullName, "content")).FullName;
        foreach (var (name, text, place) in new[]
        {
            ("gifts", GiftsWith("""{"coinCount":700}"""), null),
            ("gifts", GiftsWith("""{"coinCount":"800"}"""), "$.codes.NEW.reward.coinCount"),
            ("gifts", GiftsWith("""{"coinCount":800,"gemsCount":5}"""), "$.codes.NEW.reward.gemsCount"),
            ("gifts", "{\n  cut", "line 2"),
            ("gifts", "null", "$"),
            ("game-info", """{ "chat_available": "yes" }""", "$.chat_available"),
        })
        {
            await File.WriteAllTextAsync(Path.Combine(content, $"{name}.json"), text);
            // The text differs from row to row, so each row gets a new account, and the code NEW
            // is not one that this account has claimed already.
            var session = await client.AuthenticateDeviceAsync($"device-of-a-newcomer-{text.GetHashCode()}");
            Assert.Contains("\"chat_available\":true", (await client.RpcAsync(session, "get_game_config_blob", """{"key":"gameInfo"}""")).Payload);
            Assert.Contains("\"coinCount\":700", (await client.RpcAsync(session, "claimfreereward", """{"code":"NEW"}""")).Payload);
            if (place is not null)
                Assert.Contains($"{name}.json can't be used ({place})", Assert.Single(reports));
            // Lets Single count the reports of the next row alone, and leaves none for Dispose to
            // find.
            reports.Clear();
        }

        static string GiftsWith(string reward)
        {
            var gifts = new ServerContent().Read<JsonObject>("gifts");
            gifts["codes"]!["NEW"] = new JsonObject { ["reward"] = JsonNode.Parse(reward) };
            return gifts.ToJsonString();
        }
    }

    [Fact]
    public async Task GamesGetOnlyWhatTheServerCanReadItself()
    {
        using var server = await Start();
        var client = ClientOf(server.Address);
        var session = await client.AuthenticateDeviceAsync("a-shoppers-device");
        var content = Directory.CreateDirectory(Path.Combine(folder.FullName, "content")).FullName;
        foreach (var (name, key, call, payload) in new[]
        {
            ("game-info", "chat_available", "get_game_config_blob", """{"key":"gameInfo"}"""),
            ("statics", "Online4Player", "get_game_config_blob", """{"key":"Statics"}"""),
            ("banned-words", "bannedWords", "get_game_config_blob", """{"key":"Insults"}"""),
            ("prices", "Coin", "get_shop_items", """{"category":"prices"}"""),
            ("boosters", "price", "get_shop_items", """{"category":"booster"}"""),
            ("store", "value", "get_shop_items", """{"category":"coin_packs"}"""),
            ("collections", "frameId", "get_collections_storage", "{}"),
            ("donations", "gemCost", "get_donation_config", "{}"),
            ("ad", "title_en", "get_adplay", "{}"),
        })
        {
            // The answer from the built-in content, to be compared with the one after the slip.
            var told = (await client.RpcAsync(session, call, payload)).Payload;
            // Renames a key to one that the server doesn't know, such as "price" to "prices". The
            // quotes in the search keep longer names that merely contain the key unchanged.
            await File.WriteAllTextAsync(Path.Combine(content, $"{name}.json"), new ServerContent().Read<JsonObject>(name).ToJsonString().Replace($"\"{key}\"", $"\"{key}s\""));
            Assert.Equal(told, (await client.RpcAsync(session, call, payload)).Payload);
            Assert.Contains($"{key}s)", Assert.Single(reports));
            reports.Clear();
        }
    }

    [Theory]
    [InlineData(null, true)]
    [InlineData("X-Forwarded-For", false)]
    [InlineData("Origin", false)]
    public async Task WhoComesThroughAProxyOrAWebPageHereComesFromAfar(string? header, bool isOpened)
    {
        // All three requests come over loopback. A header that a proxy or a browser adds shows
        // that the real caller may be elsewhere, so creating an account by custom id must then be
        // refused.
        using var server = await Start();
        using var web = new HttpClient { BaseAddress = server.Address };
        web.DefaultRequestHeaders.Authorization = new("Basic", Convert.ToBase64String(":"u8));
        if (header is not null)
            web.DefaultRequestHeaders.Add(header, "203.0.113.7");
        var answer = await web.PostAsync("v2/account/authenticate/custom?create=true", new StringContent("""{"id":"sara@example.org"}"""));
        Assert.Equal(isOpened, answer.IsSuccessStatusCode);
    }

    [Fact]
    public async Task OnlyItsOwnWebFilesAreServed()
    {
        using var server = await Start();
        using var web = new HttpClient { BaseAddress = server.Address };
        // A PNG file begins with a byte that is no letter, followed by the letters PNG, hence the
        // range from 1 to 4.
        Assert.Equal("PNG"u8.ToArray(), (await web.GetByteArrayAsync("web/ad.png"))[1..4]);
        // The slash is encoded because HttpClient would resolve a plain "../" itself, and the
        // server would never see the attempt to leave the folder.
        Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync("web/..%2Fgame-info.json")).StatusCode);
    }

    [Fact]
    public async Task ASecondWindowFindsTheServerAndRunsItWhenTheFirstHasClosed()
    {
        using var second = new LocalServer(folder.FullName, port: 0, reports.Add);
        ISession session;
        using (var first = new LocalServer(folder.FullName, port: 0, reports.Add))
        {
            var address = await first.Reach();
            // Both share one folder, by which the second finds the running server instead of
            // starting another on the same data.
            Assert.Equal(address, await second.Reach());
            session = await ClientOf(address).AuthenticateDeviceAsync("the-second-window");
        }

        // The first has closed, so the second Reach must start the server itself. That the old
        // session still works shows that both the account and the key for the tokens were kept in
        // the folder.
        Assert.Equal(session.UserId, (await ClientOf(await second.Reach()).GetAccountAsync(session)).User.Id);
        // GetUnixFileMode isn't supported on Windows. Elsewhere the key must be readable and
        // writable by its owner alone.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder.FullName, "tokens.key")));
    }

    [Fact]
    public async Task AStrangerOnThePortIsNotTakenForTheServer()
    {
        // The system accepts connections for a listener even if the program never answers them, so
        // being able to connect must not be enough to recognise the server.
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        using var server = new LocalServer(folder.FullName, ((IPEndPoint)stranger.LocalEndpoint).Port, reports.Add);
        await Assert.ThrowsAsync<PortTakenException>(server.Reach);
        stranger.Stop();
        // The same LocalServer must be usable after its failure, once the port is free.
        await server.Reach();
    }

    [Fact]
    public async Task BesideSomebodyElseOnTheUsualPortTheGamesServerTakesAnother()
    {
        using var stranger = new TcpListener(IPAddress.Loopback, LocalServer.UsualPort);
        try
        {
            stranger.Start();
        }
        catch (SocketException)
        {
            // Somebody else is there already, which is as good.
        }

        // Unlike another given port, on which Reach fails when a stranger holds it, the usual one
        // may be exchanged for a free one. The second instance must then learn the actual address
        // and not try the usual port.
        using var first = new LocalServer(folder.FullName, LocalServer.UsualPort, reports.Add);
        using var second = new LocalServer(folder.FullName, LocalServer.UsualPort, reports.Add);
        var address = await first.Reach();
        Assert.Equal(address, await second.Reach());
        await ClientOf(address).AuthenticateDeviceAsync("the-second-person");
    }

    [Fact]
    public async Task TheServerGoesOnWhenItsWordsReachNobody()
    {
        // Each word for it fails, as for a terminal that was closed.
        const string Nobody = "/dev/full";
        if (!File.Exists(Nobody))
            return;
        var program = Path.Combine(AppContext.BaseDirectory, "Brelta.Server.dll");
        // The shell is there for the redirection. Through exec it is replaced by the server, so
        // that Kill below hits the server and not a shell around it. The arguments after the
        // command become $0, $1 and $2, which spares quoting the paths.
        using var process = Process.Start("sh", ["-c", $"exec \"$0\" \"$1\" --port 0 --data \"$2\" >{Nobody} 2>&1", Environment.ProcessPath!, program, folder.FullName]);
        try
        {
            var announcement = Path.Combine(folder.FullName, "address");
            // The server writes its address into this file when it can be reached. If it exits
            // before that, the loop ends too and reading the file fails the test.
            while (!File.Exists(announcement) && !process.HasExited)
                await Task.Delay(50);
            var client = ClientOf(new Uri(File.ReadLines(announcement).First()));
            var session = await client.AuthenticateDeviceAsync("a-patient-device");
            // An unknown call makes the server report something, and here the report can't be
            // written; the requests after it show that it is still running.
            await Assert.ThrowsAsync<ApiResponseException>(() => client.RpcAsync(session, "fly"));
            for (var time = 0; time < 2; time++)
                Assert.Contains("OTP_DELIVERY_FAILED", (await client.RpcAsync(session, "phone_link_request", """{"phone":"09121234567"}""")).Payload);
        }
        finally
        {
            // Waiting for the end matters, as Dispose deletes the folder that the process still
            // uses.
            process.Kill();
            await process.WaitForExitAsync();
        }
    }

    [Fact]
    public async Task AFolderThatCannotBeWrittenIsNotTakenForABusyOne()
    {
        if (OperatingSystem.IsWindows())
            return;
        // Nobody can write into such a file, as on a read-only disk. That holds also for those who may do everything.
        using var unwritable = new System.Net.Sockets.Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        // Binding creates a socket file where the server wants its lock file.
        unwritable.Bind(new UnixDomainSocketEndPoint(Path.Combine(folder.FullName, "lock")));
        await Assert.ThrowsAsync<StorageException>(Start);
    }

    [Fact]
    public async Task AKilledServerHasKeptAllThatItAnswered()
    {
        // One trial is killed twice, so the second round starts from what the first kill left
        // behind.
        using var trial = new KillTrial(seed: 1);
        Assert.Empty(await trial.KillOnce());
        Assert.Empty(await trial.KillOnce());
    }
}
