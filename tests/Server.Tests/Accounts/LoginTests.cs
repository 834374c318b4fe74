/*
 * Checks logins against the test server: new guests, refusals, tokens, and accounts linked to an
 * e-mail address or custom ID. World holds the server and its Settings, which a test may change
 * between requests. Clients from NewClient are ready to use, while a BareClient is logged in and
 * connected by the test itself, where it can be seen or set up first. Requests go through
 * world.Wait, and Failure turns a refused one into a line of text to compare.
 */
using Microsoft.IdentityModel.JsonWebTokens;
using Nakama;

namespace Brelta.Server.Tests;

public sealed class LoginTests : IDisposable
{
    const string Password = "open sesame";

    readonly World world = new();

    public void Dispose() => world.Dispose();

    string Failure(Func<Task> request)
    {
        // Throws accepts exactly this exception type, so a request that succeeds or fails in
        // another way ends the test. The text reads like "404/5 User account not found.", the HTTP
        // status before the gRPC one.
        var error = Assert.Throws<ApiResponseException>(() => world.Wait(request));
        return $"{error.StatusCode}/{error.GrpcStatusCode} {error.Message}";
    }

    [Fact]
    public void ANewcomerStartsAsAGuestOfTheFirstRegionTold()
    {
        var guest = new BareClient(world, "guest").LogIn().Connect();
        Assert.True(guest.Session.Created);
        guest.Call("get_game_config_blob", new { key = "gameInfo", region = "en" });
        // This second region must change nothing: the player's data below still says en.
        guest.Call("get_game_config_blob", new { key = "Statics", region = "fa" });
        // The same device logs in again and must find its account instead of making another.
        Assert.False(guest.LogIn().Session.Created);

        var user = guest.Http("GET /v2/account")["user"]!;
        var player = JsonNode.Parse((string)user["metadata"]!)!;
        Assert.Matches("^[a-zA-Z]{10}$", (string?)user["username"]);
        Assert.Matches(@"^Guest \d{4}$", (string?)user["display_name"]);
        Assert.Equal("2026-12-26T08:30:00Z", (string?)user["create_time"]);
        // Joining prints the JSON values without quotes, in the order of the keys, so one string
        // checks the whole starting state.
        Assert.Equal("1,1000,30,en,3,1,false", string.Join(',', "level coin gem region memberStatus current_pawn isAdmin".Split().Select(key => player[key])));
        Assert.All(guest.Call("get_inventory_for_user").AsObject(), list => Assert.Equal("[1]", list.Value!.ToJsonString()));
    }

    [Fact]
    public void WhatIsWrongIsToldInTheRealServersWords()
    {
        world.Settings.ServerKey = "the key";
        var sara = world.NewClient();
        var tom = world.NewClient();
        var client = tom.Client;
        var session = tom.Session;
        world.Wait(() => client.LinkEmailAsync(sara.Session, "Sara@example.com", Password));
        world.Wait(() => client.LinkCustomAsync(sara.Session, "saras-id"));
        // Line and device stay tom's, so the server key is the only thing that can cause the
        // refusal.
        Task WithKey(string key) => new Nakama.Client(World.Address, key, tom.Line).AuthenticateDeviceAsync(tom.DeviceId);
        // Bypasses the Nakama client, which writes this header itself, so that a missing or
        // altered one can be sent.
        Task WithHeader(string? header) => tom.Line.SendAsync(
            "GET", new Uri(World.Address, "v2/account"), header is null ? [] : new Dictionary<string, string> { ["Authorization"] = header }, null);
        // Sara's header and claims with the signature of tom's token: each part was issued by the
        // server, but they do not belong together.
        var forged = string.Join('.', [.. sara.Session.AuthToken.Split('.')[..2], session.AuthToken.Split('.')[2]]);

        (string Expected, Func<Task> Request)[] cases =
        [
            ("404/5 User account not found.", () => client.AuthenticateCustomAsync("SARAS-ID", create: false)),
            ("401/16 Server key invalid", () => WithKey("another")),
            ("401/16 Server key required", () => WithKey("")),
            ("400/3 Device ID invalid, must be 10-128 bytes.", () => client.AuthenticateDeviceAsync("short")),
            ("401/16 Invalid credentials.", () => client.AuthenticateEmailAsync("sara@example.com", "wrong password", create: false)),
            ("400/3 Password must be at least 8 characters long.", () => client.LinkEmailAsync(session, "tom@example.com", "short")),
            ("400/3 Invalid email address format.", () => client.LinkEmailAsync(session, "tom.example.com", Password)),
            ("400/3 Invalid email address, must be 10-255 bytes.", () => client.LinkEmailAsync(session, "t@e.com", Password)),
            ("400/3 Invalid custom ID, must be 6-128 bytes.", () => client.LinkCustomAsync(session, "tom")),
            ("409/6 Custom ID is already in use.", () => client.LinkCustomAsync(session, "saras-id")),
            ("409/6 Email is already in use.", () => client.LinkEmailAsync(session, "SARA@example.com", Password)),
            ("409/6 Username is already in use.", () => client.AuthenticateDeviceAsync("a-third-device", sara.Session.Username)),
            ("400/3 rpc error: code = AlreadyExists desc = Username is already in use.", () => client.UpdateAccountAsync(session, sara.Session.Username)),
            ("400/3 Username invalid, must be 1-128 bytes.", () => client.UpdateAccountAsync(session, new string('ش', 65))),
            ("400/3 ID 'bot_1' is not a valid system ID.", () => client.GetUsersAsync(session, [sara.UserId, "bot_1"])),
            ("400/3 Invalid limit - limit must be between 1 and 100.", () => client.ListNotificationsAsync(session, 101)),
            ("401/16 Refresh token invalid or expired.", () => client.SessionRefreshAsync(Session.Restore(session.AuthToken, session.AuthToken))),
            ("401/16 Auth token required", () => WithHeader(null)),
            ("401/16 Auth token invalid", () => WithHeader($"Bearer {forged}")),
            ("401/16 Auth token invalid", () => WithHeader($"Bearer {session.RefreshToken}")),
        ];
        Assert.Equal(cases.Select(one => one.Expected), cases.Select(one => Failure(one.Request)));
    }

    [Fact]
    public void AnExpiredTokenOpensNothingButCanBeRenewed()
    {
        // A negative lifetime makes a token that has already run out when it is issued, so nothing
        // has to wait.
        world.Settings.TokenLifetime = TimeSpan.FromSeconds(-5);
        var sara = new BareClient(world, "sara").LogIn();
        Assert.Equal(401, Assert.Throws<ApiResponseException>(() => sara.Http("GET /v2/account")).StatusCode);
        Assert.Throws<System.Net.WebSockets.WebSocketException>(() => sara.Connect());

        world.Settings.TokenLifetime = TimeSpan.FromSeconds(60);
        // The session still holds the expired token. The call succeeds because the Nakama client
        // first trades the refresh token for a new one, which now lasts a minute; the refresh
        // token must not share the short lifetime.
        Assert.Equal(sara.UserId, world.Wait(() => sara.Client.GetAccountAsync(sara.Session)).User.Id);
    }

    [Fact]
    public void RenewedTokensKeepTheTimeOfTheLogin()
    {
        var sara = new BareClient(world, "sara").LogIn();
        var login = new JsonWebToken(sara.Session.AuthToken);
        // Tokens follow the system's clock, in whole seconds.
        Thread.Sleep(1000);
        var renewed = sara.Session;
        // The second round renews with the token from the first, so the login time has to survive
        // in the refresh token as well.
        for (var time = 0; time < 2; time++)
            renewed = world.Wait(() => sara.Client.SessionRefreshAsync(renewed));
        var token = new JsonWebToken(renewed.AuthToken);
        // More than a second has passed, so equal issue times mean that the login's time was
        // carried over, while the expiry has moved on.
        Assert.Equal(login.IssuedAt, token.IssuedAt);
        Assert.Equal(login.IssuedAt, new JsonWebToken(renewed.RefreshToken).IssuedAt);
        Assert.True(token.ValidTo > login.ValidTo);
    }

    [Fact]
    public void AnAddressThatNobodyChecksOpensNoAccountFromAnotherMachine()
    {
        var sara = world.NewClient();
        var afar = new BareClient(world, "afar");
        world.Wait(() => sara.Client.LinkCustomAsync(sara.Session, "sara@example.com"));
        world.Wait(() => sara.Client.LinkEmailAsync(sara.Session, "sara@example.com", Password));
        // Set before the login, so that the whole session comes from another machine; logging in
        // by device still works from there.
        afar.Line.IsFromAfar = true;
        afar.LogIn().Connect();

        const string Refusal = "403/7 E-mail logins are only for the server's own machine.";
        // Three ways to use an address as a custom ID: one that exists, one that would create an
        // account, and one to be linked to an open account.
        Assert.Equal([Refusal, Refusal, Refusal], new Func<Task>[]
        {
            () => afar.Client.AuthenticateCustomAsync("sara@example.com", create: false),
            () => afar.Client.AuthenticateCustomAsync("afar@example.com"),
            () => afar.Client.LinkCustomAsync(afar.Session, "afar@example.com"),
        }.Select(Failure));
        Assert.Equal([true, false], new[] { sara, afar }.Select(client => (bool)client.Call("get_game_config_blob", new { key = "gameInfo" })["link_email_available"]!));
        // With its password the same address does open the account from afar; the next line shows
        // that on the server's own machine the custom ID is enough.
        Assert.Equal(sara.UserId, world.Wait(() => afar.Client.AuthenticateEmailAsync("sara@example.com", Password, create: false)).UserId);
        Assert.Equal(sara.UserId, world.Wait(() => sara.Client.AuthenticateCustomAsync("sara@example.com", create: false)).UserId);
    }

    [Fact]
    public void ALinkOpensTheSameAccountReplacesTheFormerAndStaysPrivate()
    {
        var sara = world.NewClient();
        var tom = world.NewClient();
        world.Wait(() => sara.Client.LinkEmailAsync(sara.Session, "old@example.com", "an old password"));
        world.Wait(() => sara.Client.LinkEmailAsync(sara.Session, "Sara@example.com", Password));
        Assert.Equal(sara.UserId, world.Wait(() => tom.Client.AuthenticateEmailAsync("sara@EXAMPLE.com", Password, create: false)).UserId);
        // An account keeps one e-mail link, so the second replaced the first, and the old address
        // now leads to no account even with its former password.
        Assert.StartsWith("404", Failure(() => tom.Client.AuthenticateEmailAsync("old@example.com", "an old password", create: false)));
        Assert.DoesNotContain(Password, world.Do(server => server.Db.Dump()));

        // Sends a coin count of the player's own making, which must not turn up in what others
        // see.
        sara.Http("PUT /v2/account", new { display_name = "", metadata = """{"coin":9999}""" });
        // Sara is asked for by ID and by name, next to an ID that nobody has. Single therefore
        // demands that she is listed once and the unknown one is passed over.
        var seen = Assert.Single(tom.Http($"GET /v2/user?ids={sara.UserId}&ids={Guid.Empty}&usernames={sara.Session.Username}")["users"]!.AsArray())!;
        // The exact list keeps further fields from reaching other players unnoticed; the emptied
        // display_name is not among them.
        Assert.Equal(["id", "username", "lang_tag", "metadata", "online", "create_time", "update_time"], seen.AsObject().Select(pair => pair.Key));
        Assert.DoesNotMatch($"example|{sara.DeviceId}|\"coin\": 9999", (string?)seen["metadata"]);
    }
}
