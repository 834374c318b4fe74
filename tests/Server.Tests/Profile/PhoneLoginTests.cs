/*
 * Checks how a phone number is linked to an account and how another device enters that account
 * with it. A request sends a code as a text message, a verify call consumes it, and a password
 * then comes from the claim of a link reward or directly from a switch. UserOf proves each
 * password by a real login. Requests have a waiting time, so the tests jump the clock and connect
 * again between them.
 */
using Nakama;

namespace Brelta.Server.Tests;

public sealed class PhoneLoginTests : IDisposable
{
    /// <summary>
    /// The address under which the server keeps a phone login. It is used with the password like an
    /// e-mail login.
    /// </summary>
    const string Phone = "09121234567", Identity = Phone + "@phone.invalid";

    readonly World world = new();

    /// <summary>
    /// The newest message whatever number it went to, so a further request changes what this gives.
    /// </summary>
    string LastCode => world.TextMessages[^1].Code;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Gives the error of the call, or null when it succeeded. Requests leave the code out.
    /// </summary>
    static string? Ask(BareClient client, string call, string? code = null, string kind = "link", string phone = Phone) =>
        (string?)client.Call(call, new { phone, code, kind })["error"];

    static string? Claim(BareClient client, string kind) => (string?)client.Call("claim_account_link_reward", new { kind })["phone_login_password"];

    string UserOf(BareClient client, string password) => world.Wait(() => client.Client.AuthenticateEmailAsync(Identity, password, create: false)).UserId;

    [Fact]
    public void ACodeIsGoodForOneCallerAndNumberOnceAndForFiveMinutesAndFiveTries()
    {
        var sara = world.NewClient();
        var tom = world.NewClient();
        Assert.Equal("INVALID_PHONE", Ask(sara, "phone_link_request", phone: "0212345"));
        var reply = sara.Call("phone_link_request", new { phone = Phone, kind = "link" });
        Assert.DoesNotContain(LastCode, reply.ToJsonString());
        // The waiting time holds for the caller and for the number: the second player has asked
        // for nothing yet and is still told to wait.
        Assert.All([sara, tom], asker => Assert.Equal("OTP_COOLDOWN", Ask(asker, "phone_link_request")));
        // A code belongs to the pair of caller and number. With either one changed it is not
        // found.
        Assert.Equal("OTP_NOT_FOUND", Ask(tom, "phone_link_verify", LastCode));
        Assert.Equal("OTP_NOT_FOUND", Ask(sara, "phone_link_verify", LastCode, phone: "09120000000"));
        Assert.Equal("OTP_REQUIRED", Ask(sara, "phone_link_verify", " "));
        Assert.Equal("INVALID_OTP", Ask(sara, "phone_link_verify", "12ab"));
        // Adding 1 to 5 and wrapping at a million always gives six digits that differ from the
        // code, as 999999 becomes 000000. The blank and the malformed code before used up no try.
        // After five misses even the right code is locked.
        for (var wrong = 1; wrong <= 5; wrong++)
            Assert.Equal("OTP_MISMATCH", Ask(sara, "phone_link_verify", $"{(int.Parse(LastCode) + wrong) % 1_000_000:D6}"));
        Assert.Equal("OTP_LOCKED", Ask(sara, "phone_link_verify", LastCode));

        // Four fresh numbers are accepted and the fifth is not, so there is also a limit on how
        // many requests one caller may make.
        Assert.Equal([null, null, null, null, "OTP_COOLDOWN"], Enumerable.Range(1, 5).Select(number => Ask(sara, "phone_link_request", phone: $"0912000000{number}")));

        // The clock is wrong by three and a half hours from here on. Waiting time and lifetime
        // must come out as before.
        world.ClockError = TimeSpan.FromHours(-3.5);
        world.Jump(TimeSpan.FromMinutes(2));
        Assert.Null(Ask(sara.Connect(), "phone_link_request"));
        world.Jump(TimeSpan.FromMinutes(5));
        // This code was sent five minutes ago. The request that follows needs no further waiting.
        Assert.Equal("OTP_EXPIRED", Ask(sara.Connect(), "phone_link_verify", LastCode));
        Ask(sara, "phone_link_request");
        Assert.Null(Ask(sara, "phone_link_verify", LastCode));
        Assert.Equal("ALREADY_LINKED", Ask(sara, "phone_link_request"));
        Assert.Equal("ALREADY_REGISTERED", Ask(tom.Connect(), "phone_link_request"));
    }

    [Fact]
    public void OnlyTheClaimAfterACodeBringsAPasswordAndEachSwitchAFurtherOne()
    {
        var sara = world.NewClient();
        var other = world.NewClient();
        // Nobody may take the phone address with a password of their own, neither by linking it
        // nor by creating an account under it.
        Assert.Throws<ApiResponseException>(() => other.Http("POST /v2/account/link/email", new { email = Identity, password = "shared-password" }));
        Assert.Throws<ApiResponseException>(() => world.Wait(() => other.Client.AuthenticateEmailAsync(Identity, "shared-password", create: true)));
        Assert.Equal("NOT_REGISTERED", Ask(other, "phone_switch_request"));
        Ask(sara, "phone_link_request");
        Ask(sara, "phone_link_verify", LastCode);
        // Linking alone does not mark the phone as verified.
        Assert.False(sara.Account.Player.phone_verified);
        Ask(other, "phone_switch_request");
        // The password handed to the second device opens the account that owns the number, not the
        // caller's.
        Assert.Equal(sara.UserId, UserOf(other, (string)other.Call("phone_switch_verify", new { phone = Phone, code = LastCode })["phone_login_password"]!));
        world.Jump(TimeSpan.FromMinutes(2));
        sara = sara.Connect();
        other = other.Connect();

        var first = Claim(sara, "phone")!;
        Assert.Null(Claim(sara, "phone"));
        Ask(sara, "phone_link_request", kind: "verify");
        Ask(sara, "phone_link_verify", LastCode, kind: "verify");
        var second = Claim(sara, "phone_verify")!;
        // The two claims have brought 500 coins on top of the 1000 that a new player starts with.
        Assert.Equal(1500, sara.Account.Player.coin);
        Assert.Equal("SAME_ACCOUNT", Ask(sara, "phone_switch_request"));

        Ask(other, "phone_switch_request");
        var third = (string)other.Call("phone_switch_verify", new { phone = Phone, code = LastCode })["phone_login_password"]!;
        Assert.Equal("OTP_NOT_FOUND", Ask(other, "phone_switch_verify", LastCode));
        // All three passwords work side by side; a new one does not end the earlier ones.
        Assert.All([first, second, third], password => Assert.Equal(sara.UserId, UserOf(other, password)));
        Assert.Equal(401, Assert.Throws<ApiResponseException>(() => UserOf(other, "shared-password")).StatusCode);

        // The one that is in use stays, however often the account is entered elsewhere.
        for (var time = 0; time < 10; time++)
        {
            world.Jump(TimeSpan.FromMinutes(2));
            Ask(other.Connect(), "phone_switch_request");
            Assert.Null(Ask(other, "phone_switch_verify", LastCode));
            Assert.Equal(sara.UserId, UserOf(other, first));
        }
        // Each round above brought a new password and logged in with the first. The second lay
        // unused all that time and has been dropped.
        Assert.Throws<ApiResponseException>(() => UserOf(other, second));
    }
}
