/*
 * Lets a player in by device id, custom id or e-mail with password, and links the latter two to an
 * account that is already open. Each way in looks its key up in Accounts and ends in LogIn, which
 * creates the account if there was none, raises LoggedIn and issues the tokens. Refresh only
 * issues tokens again. Passwords are hashed in an Aside, and accounts may change meanwhile, so the
 * code that runs afterwards looks the address up anew before it writes anything.
 */
using System.Text;

namespace Brelta.Server;

/// <summary>The three ways into an account, and how a player adds one to theirs.</summary>
sealed class Logins : Feature
{
    [Route("POST /v2/account/authenticate/device", Access.ServerKey)]
    object ByDevice(Request request)
    {
        var id = Sized(request, "id", 10, 128, "Device ID invalid, must be 10-128 bytes.");
        return LogIn(request, Accounts.WithDevice(id), fresh => fresh.DeviceId = id);
    }

    [Route("POST /v2/account/authenticate/custom", Access.ServerKey)]
    object ByCustomId(Request request)
    {
        RequireOwnMachine(request);
        var id = Sized(request, "id", 6, 128, "Custom ID invalid, must be 6-128 bytes.");
        return LogIn(request, Accounts.WithCustomId(id), fresh => fresh.CustomId = id);
    }

    [Route("POST /v2/account/authenticate/email", Access.ServerKey)]
    object? ByEmail(Request request)
    {
        var (email, password) = EmailAndPassword(request);
        if (Accounts.WithEmail(email) is not { } known)
        {
            // LogIn asks this again, but here a request that may not create an account fails
            // before a slow hash is spent on it.
            RequireCreation(request);
            // If another request has taken the address during the hashing, creating would give two
            // accounts one address. ByEmail then starts over and tries the password on the account
            // that is there now.
            return Get<Passwords>().Hash(password, hash =>
                Accounts.WithEmail(email) is null ? LogIn(request, null, fresh => SetEmail(fresh, email, hash)) : ByEmail(request));
        }

        // The search may end after the list has changed. Remove returns false when the matching
        // hash is gone by then, for example because SetEmail put in a new list, and the login
        // starts over instead of accepting an old password. When it returns true, the hash is out
        // of the list and LogInWith has to put it back.
        return Passwords.Find(known.Credentials.PasswordHashes, password, hash =>
            hash is null ? throw ApiError.Unauthenticated("Invalid credentials.")
            : Accounts.WithEmail(email) is { } account && account.Credentials.PasswordHashes.Remove(hash) ? LogInWith(hash, request, account)
            : ByEmail(request));
    }

    /// <summary>The password that was used last stands last.</summary>
    object LogInWith(string hash, Request request, Account account)
    {
        // ByEmail has just removed the hash, so adding it moves it to the end: [a, b, c] becomes
        // [a, c, b] when b was used.
        account.Credentials.PasswordHashes.Add(hash);
        return LogIn(request, account, _ => { });
    }

    /// <summary>
    /// A null account means that one must be created. Only then does open run, to write the
    /// credential by which the next login will find the account.
    /// </summary>
    object LogIn(Request request, Account? known, Action<Credentials> open)
    {
        var account = known;
        if (account is null)
        {
            RequireCreation(request);
            // The username is checked before Create runs, so a bad or taken one leaves no account
            // behind.
            account = Accounts.Create(FreeUsername(request.Query("username")));
            open(account.Credentials);
        }

        Raise(new LoggedIn(account));
        return Server.Tokens.Issue(account, created: known is null);
    }

    static void RequireCreation(Request request)
    {
        // A request without the flag may create; only one that turns it off gets the 404.
        if (!request.QueryFlag("create", otherwise: true))
            throw ApiError.NotFound("User account not found.");
    }

    string? FreeUsername(string? wanted)
    {
        if (wanted is null)
            return null;
        Users.CheckUsername(wanted);
        return Accounts.WithUsername(wanted) is null ? wanted : throw ApiError.InUse("Username is already in use.");
    }

    [Route("POST /v2/account/session/refresh", Access.ServerKey)]
    object Refresh(Request request)
    {
        var known = Server.Tokens.ReadRefresh(request.TextOrNull("token"));
        var account = Accounts.Find(known?.UserId) ?? throw ApiError.Unauthenticated("Refresh token invalid or expired.");
        // Passing on the old login time keeps "iat" at the real login, while both lifetimes start
        // again from now.
        return Server.Tokens.Issue(account, login: known?.Login);
    }

    [Route("POST /v2/account/link/custom")]
    void LinkCustomId(Request request)
    {
        RequireOwnMachine(request);
        var id = Sized(request, "id", 6, 128, "Invalid custom ID, must be 6-128 bytes.");
        // Linking the id that the account already has is no conflict and passes.
        if (Accounts.WithCustomId(id) is { } owner && owner != request.Account)
            throw ApiError.InUse("Custom ID is already in use.");
        request.Account.Credentials.CustomId = id;
    }

    /// <summary>A custom id is an e-mail address, and nobody checks whose it is. So whoever knows it would get its account.</summary>
    static void RequireOwnMachine(Request request)
    {
        if (request.Http.IsFromAfar)
            throw new ApiError(403, 7, "E-mail logins are only for the server's own machine.");
    }

    /// <summary>
    /// Answers the event that GameConfiguration.GameInfo raises. Callers on the own machine keep
    /// whatever the content says.
    /// </summary>
    [On]
    static void HideFromOthers(GameInfoAsked asked)
    {
        if (asked.Via.IsFromAfar)
            asked.Info["link_email_available"] = false;
    }

    [Route("POST /v2/account/link/email")]
    object LinkEmail(Request request)
    {
        var (email, password) = EmailAndPassword(request);
        return Get<Passwords>().Hash(password, hash =>
        {
            // Checked after the hashing, because the address may have been taken in the meantime.
            // The account's own address passes, so linking it again sets a new password.
            if (Accounts.WithEmail(email) is { } owner && owner != request.Account)
                throw ApiError.InUse("Email is already in use.");
            SetEmail(request.Account.Credentials, email, hash);
            return null;
        });
    }

    /// <summary>
    /// The new hash replaces the whole list, so earlier passwords stop opening the account. An
    /// account whose present address is a phone number is refused too, or its phone login would be
    /// overwritten.
    /// </summary>
    static void SetEmail(Credentials credentials, string email, string passwordHash)
    {
        if (PhoneLogins.IsPhone(email) || PhoneLogins.IsPhone(credentials.Email ?? ""))
            throw ApiError.Invalid("A phone number is linked by its code only.");
        credentials.Email = email.ToLowerInvariant();
        credentials.PasswordHashes = [passwordHash];
    }

    static (string Email, string Password) EmailAndPassword(Request request)
    {
        if (request.TextOrNull("email") is not { } email || email.Any(char.IsWhiteSpace) || email.Split('@') is not [{ Length: > 0 }, var domain] || !domain.Contains('.'))
            throw ApiError.Invalid("Invalid email address format.");
        return (Sized(request, "email", 10, 255, "Invalid email address, must be 10-255 bytes."),
            Sized(request, "password", 8, GameServer.MaxBodyBytes, "Password must be at least 8 characters long."));
    }

    /// <summary>
    /// Sizes are UTF-8 bytes, not letters: five "é" make 10. A missing text, a wrong size and a
    /// control character all end in the same complaint.
    /// </summary>
    static string Sized(Request request, string key, int min, int max, string complaint) =>
        request.TextOrNull(key) is { } text && Encoding.UTF8.GetByteCount(text) is var size && size >= min && size <= max && !text.Any(char.IsControl)
            ? text
            : throw ApiError.Invalid(complaint);
}
