namespace Brelta.Client;

/// <summary>Moves this device to the account of a phone number.</summary>
public sealed class ChangeAccountWithPhonePopup : PhoneCodePopup
{
    /// <summary>The code to which no answer came. If it was right, it is used up, and refused from then on.</summary>
    string? unansweredCode;

    public ChangeAccountWithPhonePopup()
        : base(new(
            "account.switch", "key", "account.switch_phone_intro", "profile.number_entered_isn_t_valid", "profile.failed_send_sms", "profile.failed_resend_sms",
            "profile.verification_code_isn_t_valid")) =>
        phase1Holder.Insert(0, new NoWayBackNotice());

    protected override Task<bool> MayUse(string phone, bool isFirstCheck) => PhoneFlowAccountChecks.ValidatePhoneNotSameAsCurrentNakamaEmailAsync(nakama, phone);

    protected override Task<(bool Success, string? Message, int ResendIn)> RequestCode(string phone) => nakama.RequestPhoneSwitchOtp(phone);

    protected override async Task UseCode(string phone, string code)
    {
        if (await nakama.SwitchAccountWithPhoneViaOtp(phone, code) is (false, var message))
        {
            if (ServerChange.IsUnanswered)
                unansweredCode = code;
            if (code == unansweredCode)
                Toast.Plain("account.code_unanswered", hold: 2);
            else
                Toast.Refused(message, "profile.verification_code_incorrect");
            return;
        }
        TextMessageCard.Dismiss(code);
        await AccountSwitch.OfferReload();
        ClosePopup();
    }
}
