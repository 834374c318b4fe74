namespace Brelta.Client;

/// <summary>Ties the account to a phone number, or proves the number that it is tied to, and pays the reward for it.</summary>
public sealed class LinkPhonePopup : PhoneCodePopup
{
    const string InvalidNumber = "profile.number_typed_isn_t_valid", WrongCode = "profile.verification_code_incorrect";

    readonly GameValueConfig.RewardAndCosts promised = ServiceLocator.Get<GameValueConfig>().registerPhone;
    ThisPlayerProfilePopup? profilePopup;
    bool verifyExistingOnly;

    public LinkPhonePopup()
        : base(new("account.register_phone", "phone", "account.link_phone_intro", InvalidNumber, "profile.sms_wasn_t_sent", "profile.couldn_t_resend_sms", WrongCode)) =>
        phase1Holder.Insert(1, new Row { Along = Align.Center, Children = [new RewardMark(84).Show(promised)] });

    string? StoredPhone => nakama.AccountPhone;

    public void Initialize(ThisPlayerProfilePopup opener) => profilePopup = opener;

    public void InitializeForVerifyExisting(ThisPlayerProfilePopup opener) => Run(async () =>
    {
        profilePopup = opener;
        verifyExistingOnly = true;
        phoneInput.Enabled = false;
        await Await(nakama.SyncLocalPhoneFromAccountAsync());
        if (StoredPhone is not { } phone)
        {
            Toast.Error(InvalidNumber);
            ClosePopup();
            return;
        }
        phoneInput.Text = LocalizationManager.NormalizeForDisplay(phone);
        CheckPhoneInput();
    });

    protected override void GoBack()
    {
        if (verifyExistingOnly)
            ClosePopup();
        else
            base.GoBack();
    }

    protected override async Task<bool> MayUse(string phone, bool isFirstCheck)
    {
        if (verifyExistingOnly)
            return phone == StoredPhone || Refuse(InvalidNumber);
        if (!await PhoneFlowAccountChecks.ValidatePhoneNotSameAsCurrentNakamaEmailAsync(nakama, phone))
            return false;
        return !isFirstCheck || !await nakama.IsEmailLinked(NakamaConnection.ToPhoneEmail(phone)) || Refuse("profile.this_number_belongs_another_account");
    }

    protected override Task<(bool Success, string? Message, int ResendIn)> RequestCode(string phone) => nakama.RequestPhoneLinkOtp(phone, verifyExistingOnly);

    protected override async Task UseCode(string phone, string code)
    {
        var (isAccepted, message) = await nakama.VerifyPhoneLinkOtp(phone, code, verifyExistingOnly);
        // Without an answer the claim tells whether the code was right.
        if (!isAccepted && !ServerChange.IsUnanswered)
        {
            Toast.Refused(message, WrongCode);
            return;
        }
        if (isAccepted)
            TextMessageCard.Dismiss(code);
        profilePopup.Live()?.RefreshPhoneAccountButtons();
        ClosePopup();

        var allData = ServiceLocator.Get<AllData>();
        var before = allData.CapturePlayerEconomySnapshot();
        if (await allData.ClaimAccountLinkRewardAsync(verifyExistingOnly ? "phone_verify" : "phone", showLoading: false) is not { } claim)
        {
            // It may have been paid all the same, and the phone be proved.
            profilePopup.Live()?.ApplyPhoneVerifiedFromClaim(await allData.GetThisPlayerData(forceFetch: true));
            profilePopup.Live()?.RefreshPhoneAccountButtons();
            if (ServerChange.IsUnanswered)
                Toast.Plain("error.no_answer", hold: 2);
            else
                Toast.Error("common.reward_wasn_t_registered");
            return;
        }
        if (string.IsNullOrEmpty(claim.phone_login_password))
            Log.Warning("PhoneAuth", "claim succeeded but phone_login_password was empty");
        nakama.SavePhoneLoginPassword(claim.phone_login_password);
        nakama.MarkPhoneAuthRotated();
        profilePopup.Live()?.ApplyPhoneVerifiedFromClaim(claim.updated_metadata ?? claim.playerInfo);
        profilePopup.Live()?.RefreshPhoneAccountButtons();
        await allData.ForceGetInventory(showLoading: false);
        await RewardPopup.ShowOrPromised(claim.reward, promised, "other", before, verifyExistingOnly ? "phoneVerify" : "phoneLink");
    }

    static bool Refuse(string key)
    {
        Toast.Error(key);
        return false;
    }
}
