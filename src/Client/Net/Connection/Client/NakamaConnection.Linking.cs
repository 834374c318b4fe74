/*
 * Checks an e-mail address or a phone number against the account and the server, then links it or
 * makes it the identity of the next login. The server keeps an e-mail address as the account's
 * custom id, and a phone number plus suffix as the account's e-mail. OwnerOfCustomId and
 * IsEmailLinked probe for these two. Linking and switching both compare with a freshly fetched
 * account, so without a session GetAccount throws. What succeeds is written to the preferences
 * that LogIn reads, where a stored phone comes before an e-mail address.
 */
using Nakama;

namespace Brelta.Client;

// Tying the account to an e-mail address or a phone, and moving to another account. Nothing here logs in again: a switch
// only rewrites what the device remembers, and the next login goes by that.
public partial class NakamaConnection
{
    public static string CurrentAccountSelectionMessage => LocalizationManager.Get("common.can_t_select_current_account");

    static string AccountSwitchedMessage => LocalizationManager.Get("server.account_switched");

    static string NumberNotRegisteredMessage => LocalizationManager.Get("server.this_number_isn_t_registered");

    public async Task<(bool Success, EmailErrorStat Stat)> LinkEmail(string? email)
    {
        if (string.IsNullOrWhiteSpace(email))
            return (false, EmailErrorStat.NotSuccessful);
        email = email.Trim();
        var account = await GetAccount();
        if (IsSameEmailAsCurrentAccount(email, account))
            return (false, EmailErrorStat.CurrentAccountEmail);
        if (!string.IsNullOrEmpty(account.CustomId))
        {
            // After a switch the stored address is the next account's and must stay. Before one,
            // the server's value replaces whatever the device remembered.
            if (!HasSwitchedAccount)
                SetEmail(account.CustomId);
            return (false, EmailErrorStat.AlreadyRegistedrd);
        }

        // Null covers a refusal other than "not found" too. The link is then tried, and the server
        // decides.
        if (await OwnerOfCustomId(email) is { } owner)
            return (false, owner == GetUserId ? EmailErrorStat.CurrentAccountEmail : EmailErrorStat.EmailRegisterdForAnotherAccount);
        try
        {
            await LoggedIn.LinkCustomAsync(Session, email);
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"Failed to link email: {error.Message}");
            // Without an answer it may be linked all the same.
            if (!email.Equals((await GetAccount()).CustomId, StringComparison.OrdinalIgnoreCase))
                return (false, EmailErrorStat.NotSuccessful);
        }

        // The cached account may lack the new custom id. Until the next GetAccount,
        // AccountHasEmail goes by the device's memory.
        currentAccount = null;
        if (!HasSwitchedAccount)
        {
            // LogIn would try a remembered phone first, so it has to go for the address to count.
            ForgetPhone();
            SetEmail(email);
        }

        return (true, EmailErrorStat.Successful);
    }

    /// <summary>Ties a phone to the account without a code, under the password that all phones share.</summary>
    [Spare]
    public async Task<(bool Success, EmailErrorStat Stat)> LinkPhone(string phonestr)
    {
        // Takes the bare number: a suffix already in it would be doubled.
        var identity = phonestr + PhoneEmailDomainSuffix;
        if ((await GetAccount()).Email is { Length: > 0 } linked)
        {
            Log.Info("PhoneAuth", "for this account another phone is already linked");
            SetPhone(linked);
            return (false, EmailErrorStat.AlreadyRegistedrd);
        }

        if (await IsEmailLinked(identity))
        {
            Log.Info("PhoneAuth", "this phone is already used for another account");
            return (false, EmailErrorStat.EmailRegisterdForAnotherAccount);
        }

        try
        {
            await LoggedIn.LinkEmailAsync(Session, identity, EMAIL_PASS);
        }
        catch (Exception error)
        {
            Log.Warning("PhoneAuth", $"Failed to link phone: {error.Message}");
            // Another account can take the number after the check above. Only the text of the
            // error tells that case from other failures.
            return (false, LooksLikeEmailAlreadyInUse(error) ? EmailErrorStat.EmailRegisterdForAnotherAccount : EmailErrorStat.NotSuccessful);
        }

        Log.Info("PhoneAuth", "Phone linked as Nakama email successfully.");
        UsePhone(identity);
        return (true, EmailErrorStat.Successful);
    }

    public async Task<(bool Success, string Message)> SwitchAccount(string? email)
    {
        if (string.IsNullOrWhiteSpace(email))
            return (false, LocalizationManager.Get("server.invalid_email"));
        email = email.Trim();
        if (IsSameEmailAsCurrentAccount(email, await GetAccount()))
            return (false, CurrentAccountSelectionMessage);
        if (await OwnerOfCustomId(email) is not { } owner)
            return (false, LocalizationManager.Get("server.this_email_isn_t_registered"));
        // Ids settle what the comparison of texts can miss.
        if (owner == GetUserId)
            return (false, CurrentAccountSelectionMessage);
        ForgetPhone();
        SetEmail(email);
        // From here on LinkEmail and SavePhoneLoginPassword leave the remembered identity alone.
        NoteAccountSwitch();
        return (true, AccountSwitchedMessage);
    }

    /// <summary>Moves to a phone's account without a code, where it still takes the password that all phones share.</summary>
    [Spare]
    public async Task<(bool Success, string Message)> SwitchAccountWithPhone(string phonestr)
    {
        var identity = phonestr + PhoneEmailDomainSuffix;
        if (IsSamePhoneAsCurrentAccount(identity, await GetAccount()))
            return (false, CurrentAccountSelectionMessage);
        if (!await IsEmailLinked(identity))
            return (false, NumberNotRegisteredMessage);
        // Must come before UsePhone, or it would delete the new number. A password left from the
        // old phone would be tried on the new one, and a left rotated mark would keep LogInByPhone
        // from trying the shared password.
        ForgetPhone();
        UsePhone(identity);
        NoteAccountSwitch();
        return (true, AccountSwitchedMessage);
    }

    /// <summary>
    /// The three go together, since password and mark only hold for the number they were stored
    /// with.
    /// </summary>
    void ForgetPhone()
    {
        Preferences.Current.Delete(PhonePrefName);
        ClearPhoneLoginPassword();
        ClearPhoneAuthRotated();
    }

    /// <summary>
    /// Drops the e-mail address so that LogIn, if the phone is refused, doesn't go on to that
    /// address's account.
    /// </summary>
    static void UsePhone(string identity)
    {
        Preferences.Current.Delete(EmailPrefName);
        SetPhone(identity);
    }

    public static bool IsSameEmailAsCurrentAccount(string email, IApiAccount? account) => IsOneOf(email, account?.CustomId, HasSwitchedAccount ? "" : GetEmail());

    [Spare]
    public static bool IsSamePhoneAsCurrentAccount(string phone, IApiAccount? account) => IsOneOf(phone, account?.Email, HasSwitchedAccount ? "" : GetPhone());

    /// <summary>
    /// Ignores case. An empty identity matches nothing, although the known values may be empty
    /// themselves.
    /// </summary>
    static bool IsOneOf(string identity, params string?[] known) => identity != "" && known.Contains(identity, StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// A 404 counts, as does any status whose message says "not found". A 401 for a wrong password
    /// doesn't, so IsEmailLinked takes it for an existing account.
    /// </summary>
    public static bool IsAuthEmailNotFound(ApiResponseException? ex) =>
        ex is not null && (ex.StatusCode == 404 || ex.Message.Contains("not found", StringComparison.OrdinalIgnoreCase));

    [Spare]
    public static bool LooksLikeEmailAlreadyInUse(Exception e) =>
        ((string[])["already in use", "already exists", "Email already"]).Any(words => e.Message.Contains(words, StringComparison.OrdinalIgnoreCase));

    // The server tells whether an identity exists only by letting it log in. That is tried on a client that is thrown away.

    [Spare]
    public async Task<bool> IsCustomIdLinked(string email) => await OwnerOfCustomId(email) is not null;

    /// <summary>The user whom the address opens; null for nobody.</summary>
    async Task<string?> OwnerOfCustomId(string email)
    {
        try
        {
            // Only the user id is read from this login; Session stays that of the current player.
            return (await NewClient().AuthenticateCustomAsync(email, create: false)).UserId;
        }
        catch (ApiResponseException error)
        {
            if (!IsAuthEmailNotFound(error))
                Log.Error(nameof(NakamaConnection), $"Unexpected error checking ID: {error.Message}");
            return null;
        }
    }

    /// <summary>Whether any account has this identity, whatever its password.</summary>
    public async Task<bool> IsEmailLinked(string? email)
    {
        if (string.IsNullOrWhiteSpace(email))
            return false;
        try
        {
            // The password needn't fit, as a refusal for a wrong one also proves the account
            // exists. Without a shared password a random one serves.
            await NewClient().AuthenticateEmailAsync(email, EMAIL_PASS == "" ? Guid.NewGuid().ToString() : EMAIL_PASS, create: false);
            return true;
        }
        catch (ApiResponseException error)
        {
            if (IsAuthEmailNotFound(error))
                return false;
            Log.Info("PhoneAuth", $"IsEmailLinked: email exists but auth failed ({error.StatusCode}): {error.Message}");
            return true;
        }
        catch (Exception error)
        {
            // Without an answer from the server the identity counts as not linked: LinkPhone goes
            // on to try the link, and SwitchAccountWithPhone stops.
            Log.Warning("PhoneAuth", $"IsEmailLinked: {error.Message}");
            return false;
        }
    }
}
