using System.Buffers.Text;

namespace Brelta.Server;

/// <summary>
/// Ties an account to a phone number, and lets whoever holds that phone in. To the login a number is an e-mail address, with
/// one password for each device that has proved it.
/// </summary>
sealed class PhoneLogins : Feature
{
    const string Domain = "@phone.invalid";
    const string Link = "link", Verify = "verify", Switch = "switch";

    /// <summary>
    /// How many passwords of an account are kept: a refused login tries them all. The one that has opened nothing for the
    /// longest stands first, and goes first.
    /// </summary>
    const int MaxPasswords = 10;

    [StoredAs("phone")]
    sealed class Proof
    {
        /// <summary>A code has been redeemed, and the claim that brings the password has not come yet.</summary>
        public bool awaitsClaim;
    }

    public static bool IsPhone(string email) => email.EndsWith(Domain, StringComparison.OrdinalIgnoreCase);

    [Call("phone_link_request")]
    object AskToLink(Request request)
    {
        var (phone, kind) = Linkable(request);
        return Get<OneTimeCodes>().Send(request.UserId, phone, kind);
    }

    [Call("phone_link_verify")]
    void LinkPhone(Request request)
    {
        var (phone, kind) = Linkable(request);
        Get<OneTimeCodes>().Redeem(request.UserId, phone, kind, request.TextOrNull("code"));
        if (kind == Link)
        {
            request.Account.Credentials.Email = phone + Domain;
            // Nobody is told this one.
            AddPassword(request.Account);
        }
        request.Account.Own<Proof>().awaitsClaim = true;
    }

    [On]
    void HandOutPassword(LinkClaiming claim)
    {
        if (!claim.IsPhone || claim.Account.Own<Proof>() is not { awaitsClaim: true } proof)
            return;
        proof.awaitsClaim = false;
        claim.IsLinked = claim.Account.Player.phone_verified = claim.Account.Player.phone_password_rotated = true;
        claim.PhonePassword = AddPassword(claim.Account);
    }

    [Call("phone_switch_request")]
    object AskToSwitch(Request request)
    {
        var (phone, _) = Target(request);
        return Get<OneTimeCodes>().Send(request.UserId, phone, Switch);
    }

    [Call("phone_switch_verify")]
    object SwitchTo(Request request)
    {
        var (phone, target) = Target(request);
        Get<OneTimeCodes>().Redeem(request.UserId, phone, Switch, request.TextOrNull("code"));
        return new { success = true, target_user_id = target.Id, phone_login_password = AddPassword(target) };
    }

    (string Phone, string Kind) Linkable(Request request)
    {
        var phone = PhoneOf(request);
        var kind = request.TextOrNull("kind") ?? Link;
        var owner = Accounts.WithEmail(phone + Domain);
        var refusal = kind switch
        {
            Verify => owner == request.Account ? null : "NOT_REGISTERED",
            not Link => Refusal.InvalidRequest,
            _ when request.Account.Credentials.Email is not null => "ALREADY_LINKED",
            _ => owner is null ? null : "ALREADY_REGISTERED",
        };
        return refusal is null ? (phone, kind) : throw new Refusal(refusal);
    }

    (string Phone, Account Owner) Target(Request request)
    {
        var phone = PhoneOf(request);
        var owner = Accounts.WithEmail(phone + Domain) ?? throw new Refusal("NOT_REGISTERED");
        return owner != request.Account ? (phone, owner) : throw new Refusal("SAME_ACCOUNT");
    }

    static string PhoneOf(Request request) =>
        request.TextOrNull("phone") is ['0', '9', ..] and { Length: 11 } phone && phone.All(char.IsAsciiDigit) ? phone : throw new Refusal("INVALID_PHONE");

    string AddPassword(Account account)
    {
        var bytes = new byte[24];
        Random.NextBytes(bytes);
        var password = Base64Url.EncodeToString(bytes);
        account.Credentials.PasswordHashes = [.. account.Credentials.PasswordHashes.TakeLast(MaxPasswords - 1), Get<Passwords>().HashDrawn(password)];
        return password;
    }
}
