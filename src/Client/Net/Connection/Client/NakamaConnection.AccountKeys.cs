using Nakama;

namespace Brelta.Client;

// What this device remembers of its account. The next login goes by it. After a switch that is another account, and nothing
// that is registered for the old one meanwhile changes it.
public partial class NakamaConnection
{
    const string SessionPrefName = "nakama.session";
    const string EmailPrefName = "Email";
    const string PhonePrefName = "Phone";
    const string PhoneAuthRotatedPrefName = "PhoneAuthRotated";
    const string PhoneLoginPasswordPrefName = "PhoneLoginPassword";
    const string AccountSwitchedPrefName = "AccountSwitched";

    /// <summary>At the start of the game another program may have held them. Whoever logs in without them becomes a new player.</summary>
    /// <exception cref="FileHeldException">It still does.</exception>
    static void ReadAccountKeys()
    {
        Preferences.Current.Read();
        Secrets.Current.Read();
    }

    public static string PhoneEmailDomainSuffix => (StackwellRuntime.Config ?? new BuildConfig()).PhoneEmailDomainSuffix;

    public bool HasEmail => Preferences.Current.Has(EmailPrefName);

    public bool HasPhone => Preferences.Current.Has(PhonePrefName);

    /// <summary>The phone's account has a password of its own and no longer takes the shared one.</summary>
    public bool IsPhoneAuthRotated => Preferences.Current.GetInt(PhoneAuthRotatedPrefName) == 1;

    /// <summary>The device remembers the next account already, and the session is still that of the old one.</summary>
    static bool HasSwitchedAccount => Preferences.Current.Has(AccountSwitchedPrefName);

    /// <summary>The phone number of the account that is logged in; null when it has none. Before it could be asked, the device's memory counts.</summary>
    public string? AccountPhone =>
        PhoneNumberValidator.TryNormalizeIranMobile(NumberOf(IdentityOf(account => account.Email, PhonePrefName)), out var number) ? number : null;

    /// <summary>Whether the account that is logged in has an e-mail address. Before it could be asked, the device's memory counts.</summary>
    public bool AccountHasEmail => IdentityOf(account => account.CustomId, EmailPrefName) != "";

    string IdentityOf(Func<IApiAccount, string?> identity, string key) =>
        currentAccount is { } account ? identity(account) ?? ""
        : HasSwitchedAccount ? ""
        : Preferences.Current.GetText(key);

    static string GetEmail() => Preferences.Current.GetText(EmailPrefName);

    static string GetPhone() => Preferences.Current.GetText(PhonePrefName);

    static void SetEmail(string email) => Preferences.Current.Set(EmailPrefName, email);

    static void SetPhone(string phone) => Preferences.Current.Set(PhonePrefName, phone);

    /// <summary>The stored phone as the server knows it. A bare number is stored that way from now on.</summary>
    static string GetPhoneEmail()
    {
        var identity = ToPhoneEmail(GetPhone());
        SetPhone(identity);
        return identity;
    }

    /// <summary>The e-mail address under which the server knows a phone number.</summary>
    public static string ToPhoneEmail(string? phone) => string.IsNullOrEmpty(phone) ? "" : NumberOf(phone).Trim() + PhoneEmailDomainSuffix;

    static string NumberOf(string phone) => phone.Split('@')[0];

    [Spare]
    public string GetLinkedPhoneNumber() => NumberOf(GetPhone()) is { Length: > 0 } number ? number : GetPhone();

    void NoteAccountSwitch()
    {
        currentAccount = null;
        Preferences.Current.Set(AccountSwitchedPrefName, 1);
    }

    /// <summary>True once after a switch, also across a restart: the coming login is another player's.</summary>
    public bool TakeAccountSwitch()
    {
        var hasSwitched = HasSwitchedAccount;
        if (hasSwitched)
            Preferences.Current.Delete(AccountSwitchedPrefName);
        return hasSwitched;
    }

    public void MarkPhoneAuthRotated()
    {
        if (!HasSwitchedAccount)
            Preferences.Current.Set(PhoneAuthRotatedPrefName, 1);
    }

    public void ClearPhoneAuthRotated() => Preferences.Current.Delete(PhoneAuthRotatedPrefName);

    public string GetPhoneLoginPassword() => Secrets.Current.Get(PhoneLoginPasswordPrefName) ?? "";

    /// <summary>Keeps what opens the phone's account. With the number, too, the device can do without the e-mail address.</summary>
    public void SavePhoneLoginPassword(string? password)
    {
        if (string.IsNullOrEmpty(password) || HasSwitchedAccount)
            return;
        Secrets.Current.Set(PhoneLoginPasswordPrefName, password);
        if (HasPhone)
            Preferences.Current.Delete(EmailPrefName);
        Log.Info("PhoneAuth", $"saved the login password, length={password.Length}");
    }

    public void ClearPhoneLoginPassword() => Secrets.Current.Delete(PhoneLoginPasswordPrefName);

    public void SyncPhoneAuthRotatedFromPlayer(PlayerInfo? player)
    {
        if (player is { phone_verified: true } or { phone_password_rotated: true })
            MarkPhoneAuthRotated();
    }
}
