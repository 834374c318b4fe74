/*
 * Checks with which account a device logs in, how it moves to another one and how long its session
 * lasts. The identities tried, the stored credentials and the tokens are set up through the
 * simulated server, the preferences and the clock. A switch of account doesn't replace the player
 * of the running session but decides the next login, so several tests restart the device or break
 * its session before they look at the result. The rule behind many of them is that a passing
 * failure must not turn a known player into a new one.
 */
using System.Text;
using Brelta.Server;
using Nakama;

namespace Brelta.Client.Tests.Net;

public sealed class LoginTests : ConnectionFixture
{
    const string Mail = "sara@example.com";

    [Fact]
    public void AnAddressIsLinkedOnceAndLeadsAnotherDeviceIntoTheAccount()
    {
        var sara = World.AtHome();
        var other = World.AtHome();
        (bool, EmailErrorStat) Link(Device game, string mail) => game.Wait(() => game.Get<NakamaConnection>().LinkEmail(mail));
        // Works on the second device only, whereas Link is told which device to use.
        bool Switch(string mail) => other.Wait(() => other.Get<NakamaConnection>().SwitchAccount(mail)).Success;

        // Spaces around the address are dropped and, as the next line shows, its case is ignored.
        // An account that has an address can't take a second one.
        Assert.Equal((true, EmailErrorStat.Successful), Link(sara, $" {Mail} "));
        Assert.Equal((false, EmailErrorStat.CurrentAccountEmail), Link(sara, Mail.ToUpperInvariant()));
        Assert.Equal((false, EmailErrorStat.AlreadyRegistedrd), Link(sara, "second@example.com"));
        Assert.Equal((false, EmailErrorStat.EmailRegisterdForAnotherAccount), Link(other, Mail));
        Assert.False(Switch("nobody@example.com"));
        Assert.True(Switch(Mail));
        // The running session keeps its own player after the switch. The restart below enters the
        // account that owns the address.
        Assert.Equal(other.UserId, other.Get<NakamaConnection>().GetUserId);
        Assert.Equal(sara.UserId, other.StartAgain().PlayUntilHome().Get<NakamaConnection>().GetUserId);
    }

    [Theory]
    [InlineData(404, true)]
    [InlineData(401, true)]
    [InlineData(429, false)]
    [InlineData(500, false)]
    public void OnlyARefusalLeadsOnToTheNextIdentity(int status, bool goesOn)
    {
        // The email login is always refused, so the status under test belongs to the second
        // identity. On 404 or 401 the device login follows. On 429 or 500 the account may well
        // exist, so the start stops with the error.
        World.Script("POST /v2/account/authenticate/email", _ => throw ApiError.NotFound("User account not found."));
        World.Script("POST /v2/account/authenticate/custom", _ => throw new ApiError(status, 2, "No."));
        var game = World.NewDevice();
        Preferences.Current.Set("Phone", "09121234567");
        Preferences.Current.Set("Email", Mail);
        Secrets.Current.Set("PhoneLoginPassword", "a-password");
        game.Start().Play(3);

        string[] order = ["email", "custom", "device"];
        // Array.Find turns each login request into the name it contains. For 500 the list must be
        // "email", "custom", without "device".
        Assert.Equal(order[..(goesOn ? 3 : 2)], World.Traffic.Where(packet => packet.Head?.Contains("authenticate") == true).Select(packet => Array.Find(order, packet.Is)));
        Assert.Equal(!goesOn, ShowsHomeError);
    }

    [Theory]
    [InlineData("preferences.json")]
    [InlineData("secrets.json")]
    [InlineData("secrets.key")]
    public void WhileAFileOfTheAccountIsHeldNobodyLogsInAsANewPlayer(string held)
    {
        const string Phone = "09121234567";
        var game = World.AtHome();
        var account = game.UserId;
        // Gives the first account a verified phone directly on the server, so that the second
        // device can move into it with a texted code.
        World.Change(account, me => (me.Credentials.Email, me.Player.phone_verified) = ($"{Phone}@phone.invalid", true));
        var other = World.AtHome();
        Assert.Null(other.Wait(() => other.Get<NakamaConnection>().RequestPhoneSwitchOtp(Phone)).Message);
        Assert.True(other.Wait(() => other.Get<NakamaConnection>().SwitchAccountWithPhoneViaOtp(Phone, World.TextMessages[^1].Code)).Success);
        other.Close();

        // FileShare.None keeps the game from opening the file as long as the stream lives. Without
        // the stored account a login would lead to a new player, so no attempt to authenticate may
        // be made.
        using (new FileStream(Path.Combine(other.DataFolder, held), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            other = other.StartAgain();
            other.PlayUntil(() => ShowsHomeError, atMost: 30);
            Assert.Contains(other.Root.FindAll<TextPrefab>(), label => label.GetText() == LocalizationManager.Get("account.files_held"));
            Press(other, "home.retry");
            other.PlayUntil(() => ShowsHomeError, atMost: 30);
            Assert.Empty(other.Line.Sent("authenticate"));
        }

        // Once the file is free, a retry in the same run is enough. The restart after it shows
        // that the stored account came through unharmed.
        Press(other, "home.retry");
        Assert.Equal(account, other.PlayUntilHome().Get<NakamaConnection>().GetUserId);
        Assert.Equal(account, other.StartAgain().PlayUntilHome().Get<NakamaConnection>().GetUserId);
    }

    [Fact]
    public void AnAdminEndsInTheSharedAccount()
    {
        var game = World.NewDevice();
        StackwellRuntime.SetConfigForEditor(new BuildConfig { AdminDeviceId = "shared-by-admins" });
        // Answers for whichever account asks, with its own id. The shared account is therefore an
        // admin as well and must not be sent on once more.
        World.Script("GET /v2/account", request => new
        {
            user = new { id = request.UserId, username = "admin", metadata = """{"level":1,"isAdmin":true,"adminIndex":1}""" },
        });
        game.AtHome();
        var shared = World.Do(server => server.Accounts.WithDevice("shared-by-admins")!.Id);
        Assert.Equal(shared, game.Get<AllData>().thisPlayer!.UserId);
        // The line that is left after the change of account must still be watched, or its loss
        // would go unnoticed.
        World.StopServer();
        game.PlayUntil(() => ShowsHomeError, atMost: 6);
    }

    [Fact]
    public void ASessionIsRenewedOnlyBeforeItIsTooLate()
    {
        var game = World.AtHome();
        int RenewalsAfter(double minutes, bool withRequest)
        {
            // Cleared at each step, so the result counts the renewals of this step alone.
            World.Traffic.Clear();
            World.Jump(TimeSpan.FromMinutes(minutes));
            game.Play(1);
            if (withRequest)
                game.Wait(game.Get<NakamaConnection>().GetAccount);
            return game.Line.Sent("/session/refresh").Count;
        }

        Assert.Empty(game.Line.Sent("/session/refresh"));
        // The calls run from left to right and their times add up. The second half minute brings
        // the renewal, which starts the count afresh, so the third brings none. After 31 minutes
        // it comes without a request.
        Assert.Equal([0, 1, 0, 1], new[] { RenewalsAfter(0.5, true), RenewalsAfter(0.5, true), RenewalsAfter(0.5, true), RenewalsAfter(31, false) });
    }

    [Fact]
    public void ARenewedTokenLivesNoLongerThanTheLogins()
    {
        const int Login = 1000;
        // Only the middle part carries claims. The time of issue is the login's in every token,
        // also in the renewed ones.
        static string Token(int end) => $"e30.{Convert.ToBase64String(Encoding.UTF8.GetBytes($$"""{"uid":"me","usn":"me","iat":{{Login}},"exp":{{end}}}"""))}.x";
        var game = World.NewDevice();
        var session = new PlayerSession(Session.Restore(Token(Login + 60), Token(Login + 3600)));
        for (var renewal = 1; renewal <= 3; renewal++)
        {
            // Five seconds before the end of its sixty the token already counts as expired.
            game.Clock.StartedAt += TimeSpan.FromSeconds(55);
            Assert.True(session.IsExpired);
            Assert.False(session.IsRefreshExpired);
            // By the third renewal the end lies 225 seconds after the time of issue, which is
            // still the login's. A lifetime taken from that difference would be 225 instead of 60,
            // and the next check would find the token valid too long.
            session.Take(Session.Restore(Token(Login + 55 * renewal + 60), Token(Login + 55 * renewal + 3600)));
            Assert.False(session.IsExpired);
        }

        game.Clock.StartedAt += TimeSpan.FromSeconds(3595);
        Assert.True(session.IsRefreshExpired);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterAnHoursSleepTheSamePlayerGoesOnUnlessTheDeviceHasBeenMovedToAnother(bool moved)
    {
        var game = World.AtHome();
        var other = World.AtHome();
        Assert.True(other.Wait(() => other.Get<NakamaConnection>().LinkEmail(Mail)).Success);
        var connection = game.Get<NakamaConnection>();
        if (moved)
            Assert.True(game.Wait(() => connection.SwitchAccount(Mail)).Success);
        var lifetime = World.Settings.TokenLifetime;
        var refreshLifetime = World.Settings.RefreshTokenLifetime;
        // Negative lifetimes make the server hand out tokens that have already run out. The real
        // values return right after the refresh, so that the next login gets a usable session.
        World.Settings.TokenLifetime = -lifetime;
        World.Settings.RefreshTokenLifetime = -lifetime;
        game.Wait(() => connection.Client!.SessionRefreshAsync(connection.Session));
        World.Settings.TokenLifetime = lifetime;
        World.Settings.RefreshTokenLifetime = refreshLifetime;
        // Written to the account the device was playing on. Reading 4321 later proves that this
        // account was read anew, and another amount that the login led elsewhere.
        World.Change(game.UserId, me => me.Player.coin = 4321);
        var socket = connection.Socket;

        game.Get<AllData>().RereadPlayer();
        game.Play(10);
        game.PlayUntilHome();
        Assert.Equal(moved ? other.UserId : game.UserId, game.Get<AllData>().thisPlayer!.UserId);
        Assert.Equal(moved, game.Get<AllData>().thisPlayer!.coin != 4321);
        // The same player keeps the socket although the session had to be replaced. Another player
        // needs a new one.
        Assert.Equal(moved, connection.Socket != socket);
        Assert.False(ShowsHomeError);
    }

    [Fact]
    public void ACallTooLargeForTheSocketGoesOverHttpAndKeepsTheLine()
    {
        var game = World.AtHome();
        var connection = game.Get<NakamaConnection>();
        // Each of the 2500 letters takes two bytes in UTF-8, so the text is at least 5000 bytes
        // long, twice what its length suggests.
        Assert.Contains("names", game.Wait(() => connection.RPCCall("get_bot_name_list", Wire.Write(new { text = new string('س', 2500) }))));
        // A packet with a head went over HTTP.
        Assert.NotNull(game.Line.Sent("get_bot_name_list").Single().Head);
        Assert.True(connection.IsConnected);
    }

    /// <summary>
    /// The error code is compared by case, success without a password means an unknown number, and
    /// a reply that can't be read counts as a wrong code.
    /// </summary>
    [Theory]
    [InlineData("""{"success":false,"error":"OTP_COOLDOWN"}""", "profile.it_s_not_time_resend")]
    [InlineData("""{"success":false,"error":"otp_cooldown"}""", "profile.problem_connecting_server")]
    [InlineData("""{"success":true}""", "server.this_number_isn_t_registered")]
    [InlineData("rubbish", "profile.verification_code_isn_t_valid")]
    public void ASwitchByPhoneThatFailsChangesNothing(string reply, string textKey)
    {
        var game = World.AtHome();
        World.Script("phone_switch_verify", _ => reply);
        var result = game.Wait(() => game.Get<NakamaConnection>().SwitchAccountWithPhoneViaOtp("09121234567", "1234"));
        Assert.Equal((false, LocalizationManager.Get(textKey)), result);
        Assert.False(game.Get<NakamaConnection>().HasPhone);
    }

    [Fact]
    public void NoLogAndNoPlainFileHoldsASecret()
    {
        const string Password = "the-phones-own-password";
        var game = World.AtHome();
        var connection = game.Get<NakamaConnection>();
        World.Script("phone_switch_verify", _ => new { success = true, phone_login_password = Password });
        // Number and code are given with stray spaces. The number must be stored without them.
        Assert.True(game.Wait(() => connection.SwitchAccountWithPhoneViaOtp(" 09121234567", " 1234 ")).Success);
        Assert.Equal(Password, connection.GetPhoneLoginPassword());
        Assert.True(connection.IsPhoneAuthRotated);
        Assert.Equal("09121234567", connection.GetLinkedPhoneNumber());
        // Forces a new login with the stored password, so that this path too has written its log
        // lines before they are searched.
        game.Line.Cut();
        game.Line.Mend();
        game.Play(0.3);
        game.PlayUntilHome();
        // Collected before the game closes, while the session still holds its tokens.
        string[] secrets = [Password, DeviceId.Current, connection.Session!.AuthToken, connection.Session.RefreshToken];
        game.Close();

        var written = game.Lines.Select(line => line.Text)
            .Concat(Directory.GetFiles(game.DataFolder, "*", SearchOption.AllDirectories).Select(File.ReadAllText));
        Assert.DoesNotContain(written, text => secrets.Any(text.Contains));
    }
}
