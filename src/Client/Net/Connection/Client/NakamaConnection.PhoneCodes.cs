using System.Text.Json;

namespace Brelta.Client;

// A phone number is proved by a code that the server sends to it. All texts that come back are ready to be shown.
public partial class NakamaConnection
{
    const int DefaultResendSeconds = 120;

    public sealed class PhoneSwitchRpcResponse
    {
        public bool success;
        public string? error;
        public string? message;
        public int expires_in;
        public int resend_in;
        public string? phone;
        public string? email;
        public string? target_user_id;
        public string? phone_login_password;
    }

    /// <summary>When another code may follow those that were sent, by the player, the call and the payload that asked for them.</summary>
    readonly Dictionary<(string Player, string Call, string Payload), double> resendTimes = [];

    static string LinkKind(bool verifyExisting) => verifyExisting ? "verify" : "link";

    /// <param name="verifyExisting">The number is this account's already and only has to be proved.</param>
    public Task<(bool Success, string? Message, int ResendIn)> RequestPhoneLinkOtp(string? phone09, bool verifyExisting) =>
        RequestOtp("phone_link_request", phone09, phone => new { phone, kind = LinkKind(verifyExisting) });

    public Task<(bool Success, string? Message, int ResendIn)> RequestPhoneSwitchOtp(string? phone09) =>
        RequestOtp("phone_switch_request", phone09, phone => new { phone });

    async Task<(bool, string?, int)> RequestOtp(string id, string? phone09, Func<string, object> payloadFor)
    {
        if (string.IsNullOrWhiteSpace(phone09))
            return (false, LocalizationManager.Get("common.invalid_number"), 0);
        var payload = Wire.Write(payloadFor(NumberOf(phone09)));
        var code = (GetUserId, id, payload);
        var reply = ReadPhoneReply(id, await RPCCall(id, payload));
        // Without an answer the code may be on its way all the same.
        if (reply is { success: true } || (reply is null && ServerChange.IsUnanswered))
        {
            var wait = reply is { resend_in: > 0 } ? reply.resend_in : DefaultResendSeconds;
            resendTimes[code] = Engine.Host.Current.Clock.Real + wait;
            return (true, null, wait);
        }
        if (reply is null)
            return (false, LocalizationManager.Get("profile.failed_send_sms"), 0);
        // The player has the code that keeps the server from sending another.
        if (reply.error == "OTP_COOLDOWN" && resendTimes.GetValueOrDefault(code) - Engine.Host.Current.Clock.Real is > 0 and var left)
            return (true, null, (int)Math.Ceiling(left));
        var mapped = MapPhoneSwitchError(reply);
        Log.Warning(id, $"failed error={reply.error} message={reply.message} mapped={mapped}");
        return (false, mapped, 0);
    }

    /// <summary>The phone's own password comes with the reward for linking, not from here.</summary>
    public async Task<(bool Success, string? Message)> VerifyPhoneLinkOtp(string? phone09, string? code, bool verifyExisting)
    {
        const string Id = "phone_link_verify";
        var incorrect = LocalizationManager.Get("profile.verification_code_incorrect");
        if (string.IsNullOrWhiteSpace(phone09) || string.IsNullOrWhiteSpace(code))
            return (false, incorrect);
        var text = await RPCCall(Id, Wire.Write(new { phone = NumberOf(phone09), code = code.Trim(), kind = LinkKind(verifyExisting) }));
        if (string.IsNullOrEmpty(text))
            return (false, LocalizationManager.Get("profile.problem_connecting_server"));
        if (ReadPhoneReply(Id, text) is not { } reply)
            return (false, incorrect);
        if (!reply.success)
            return (false, MapPhoneSwitchError(reply));
        if (!HasSwitchedAccount)
            SetPhone(ToPhoneEmail(phone09));
        currentAccount = null;
        return (true, null);
    }

    public async Task<(bool Success, string Message)> SwitchAccountWithPhoneViaOtp(string? phone09, string? code)
    {
        const string Id = "phone_switch_verify";
        if (string.IsNullOrWhiteSpace(phone09) || string.IsNullOrWhiteSpace(code))
            return (false, LocalizationManager.Get("common.invalid_number"));
        var identity = ToPhoneEmail(phone09);
        if (ReadPhoneReply(Id, await RPCCall(Id, Wire.Write(new { phone = NumberOf(identity), code = code.Trim() }))) is not { } reply)
            return (false, LocalizationManager.Get("profile.verification_code_isn_t_valid"));
        if (!reply.success)
            return (false, MapPhoneSwitchError(reply));
        if (string.IsNullOrEmpty(reply.phone_login_password))
            return (false, NumberNotRegisteredMessage);
        UsePhone(identity);
        Secrets.Current.Set(PhoneLoginPasswordPrefName, reply.phone_login_password);
        Preferences.Current.Set(PhoneAuthRotatedPrefName, 1);
        NoteAccountSwitch();
        return (true, AccountSwitchedMessage);
    }

    /// <summary>A reply may hold a password, so its text is never logged.</summary>
    static PhoneSwitchRpcResponse? ReadPhoneReply(string id, string? text)
    {
        try
        {
            return Wire.Read<PhoneSwitchRpcResponse>(text);
        }
        catch (JsonException error)
        {
            Log.Warning(id, $"The reply can't be read at {error.Path}.");
            return null;
        }
    }

    public static string MapPhoneSwitchError(PhoneSwitchRpcResponse? resp) => resp?.error switch
    {
        "OTP_REQUIRED" => LocalizationManager.Get("profile.verification_code_isn_t_valid"),
        "INVALID_OTP" or "OTP_MISMATCH" or "OTP_LOCKED" or "OTP_EXPIRED" or "OTP_NOT_FOUND" => LocalizationManager.Get("profile.verification_code_incorrect"),
        "OTP_COOLDOWN" => LocalizationManager.Get("profile.it_s_not_time_resend"),
        "OTP_DELIVERY_FAILED" => LocalizationManager.Get("profile.failed_send_sms"),
        "INVALID_PHONE" => LocalizationManager.Get("profile.number_entered_isn_t_valid"),
        "ALREADY_REGISTERED" => LocalizationManager.Get("profile.this_number_belongs_another_account"),
        "ALREADY_LINKED" => LocalizationManager.Get("profile.ve_already_registered_one_this"),
        "SAME_ACCOUNT" => CurrentAccountSelectionMessage,
        "NOT_REGISTERED" or "PASSWORD_NOT_READY" => NumberNotRegisteredMessage,
        _ => string.IsNullOrEmpty(resp?.message) ? LocalizationManager.Get("profile.problem_connecting_server") : resp.message,
    };

    /// <summary>Asks the account what it is tied to, and remembers its number. It never fails.</summary>
    public async Task SyncLocalPhoneFromAccountAsync()
    {
        try
        {
            var mine = attempt;
            await GetAccount();
            // After another login this may be the number of the player from before.
            if (mine == attempt && !HasSwitchedAccount && AccountPhone is { } number)
                SetPhone(number + PhoneEmailDomainSuffix);
        }
        catch (Exception error)
        {
            Log.Warning("PhoneAuth", $"{nameof(SyncLocalPhoneFromAccountAsync)}: {error.Message}");
        }
    }
}
