/*
 * Runs the account entries in the footer: linking a phone, registering an e-mail and switching to
 * another account. ShowLinks chooses what the first two offer, from the connection and the player
 * record, and is called again whenever either may have changed. A press first passes the checks at
 * the end of the class, which read player and gameInfo, and only then opens a popup.
 * AddAccountEntries has to run once, in the constructor, before any of this is used.
 */
namespace Brelta.Client;

// The entries at the foot: tying the account to a phone or an e-mail, and moving to another account.
public sealed partial class ThisPlayerProfilePopup
{
    /// <summary>
    /// Hidden in a foreign localization. ShowLinks leaves the entry alone in that case too.
    /// </summary>
    public readonly AccountEntry linkPhoneBtn = new("phone", "account.register_phone") { Active = !LocalizationManager.IsForeign };
    public readonly AccountEntry registerEmailBtn = new("envelope", "account.register_email");
    public readonly AccountEntry changeAccountBtn = new("key", "account.switch");
    public readonly Button changeWithPhoneButton = new("account.with_phone", Tone.Green, "phone");
    public readonly Button changeWithEmailButton = new("account.with_email", Tone.Blue, "envelope");

    /// <summary>
    /// Set by AddAccountEntries during construction, hence the null! here.
    /// </summary>
    AccountSwitchPopup changeAcountOption = null!;
    /// <summary>
    /// Null until OnOpen has fetched it. Until then both service checks fail and show their toast.
    /// </summary>
    GameInfo? gameInfo;

    static NakamaConnection Connection => ServiceLocator.Get<NakamaConnection>();
    static GameValueConfig Values => ServiceLocator.Get<GameValueConfig>();

    void AddAccountEntries()
    {
        // A foreign localization has no phone entry, so there is nothing to choose and the press
        // goes straight to the e-mail way.
        changeAccountBtn.PressedAsync = LocalizationManager.IsForeign ? OnChangeWithEmailClicked : OpenChangeAccountOptionPopup;
        changeWithEmailButton.PressedAsync = OnChangeWithEmailClicked;
        changeWithPhoneButton.PressedAsync = OnChangeWithPhoneClicked;
        footer.Add(new Row { Gap = 16, Padding = new Edges(0, 16, 0, 0), Children = [linkPhoneBtn, registerEmailBtn, changeAccountBtn] });

        changeAcountOption = Add(new AccountSwitchPopup(changeWithPhoneButton, changeWithEmailButton));
    }

    /// <summary>
    /// True means that an e-mail can still be registered, so the entry offers it with its reward.
    /// False marks it as done.
    /// </summary>
    public void UpdateEmailRegisterButton(bool active)
    {
        if (active)
            registerEmailBtn.Offer("account.register_email", Values.registerEmail, RegisterEmail);
        else
            registerEmailBtn.ShowDone("account.email_done", "profile.email_already_registered");
    }

    /// <summary>
    /// For callers that can't await: starts the refresh through Run and returns at once.
    /// </summary>
    public void RefreshPhoneAccountButtons() => Run(RefreshAccountEntries);

    /// <summary>Shows what is known, and then what the account says. The device may have come to it by another way.</summary>
    async Task RefreshAccountEntries()
    {
        ShowLinks();
        await Await(Connection.SyncLocalPhoneFromAccountAsync());
        ShowLinks();
    }

    void ShowLinks()
    {
        UpdateEmailRegisterButton(!Connection.AccountHasEmail);
        if (!LocalizationManager.IsForeign)
            SetLinkPhoneVisuals();
    }

    public void ApplyPhoneVerifiedFromClaim(PlayerInfo? updated)
    {
        if (updated is null)
            return;
        // Without a record yet, the given one is adopted whole and the two assignments below
        // change nothing. Otherwise only the two phone flags are copied and the rest of the known
        // record stays. The entries themselves change at the next ShowLinks.
        player ??= updated;
        player.phone_verified = updated.phone_verified;
        player.phone_password_rotated = updated.phone_password_rotated;
        Connection.SyncPhoneAuthRotatedFromPlayer(updated);
    }

    void SetLinkPhoneVisuals()
    {
        // Three states: no phone on the account offers registering, a phone that isn't known to be
        // verified offers verifying, and a verified one shows as done. A player that is still null
        // falls into the second state if the account has a phone.
        if (Connection.AccountPhone is null)
            linkPhoneBtn.Offer("account.register_phone", Values.registerPhone, () => LinkPhone(popup => popup.Initialize(this)));
        else if (player is not { phone_verified: true })
            linkPhoneBtn.Offer("account.verify_phone", Values.registerPhone, () => LinkPhone(popup => popup.InitializeForVerifyExisting(this)));
        else
            linkPhoneBtn.ShowDone("account.phone_done", "profile.number_already_registered");
    }

    async Task LinkPhone(Action<LinkPhonePopup> initialize)
    {
        // The check stands first, so with the service off the player sees a toast and no popup
        // opens. The two callers differ only in how they initialize the popup.
        if (CheckPhoneService() && await Open<LinkPhonePopup>() is { } popup)
            initialize(popup);
    }

    /// <summary>What was paid is shown, also when the profile has been closed meanwhile.</summary>
    static async Task ClaimUnheardEmailReward()
    {
        var allData = ServiceLocator.Get<AllData>();
        // Taken before the claim, because the reward popup is handed the state from before the
        // payment. A claim that gives null shows nothing.
        var before = allData.CapturePlayerEconomySnapshot();
        if (await allData.ClaimUnheardEmailRewardAsync() is { } claim)
            await RewardPopup.ShowOrPromised(claim.reward, Values.registerEmail, "other", before, "signIn");
    }

    async Task RegisterEmail()
    {
        if (CheckEmailService())
            (await Open<RegisterEmailPopup>())?.Initialize(this);
    }

    Task OpenChangeAccountOptionPopup()
    {
        // Nothing is awaited here. The completed task only gives the method the shape that
        // PressedAsync takes.
        changeAcountOption.OnOpen();
        return Task.CompletedTask;
    }

    async Task OnChangeWithEmailClicked()
    {
        // Closes the choice before the checks, so it is gone even when one of them refuses. In a
        // foreign localization the press comes here directly, without that choice.
        changeAcountOption.ClosePopup();
        if (CheckThatMaySwitch() && CheckEmailService())
            await Open<ChangeAccountPopup>();
    }

    async Task OnChangeWithPhoneClicked()
    {
        changeAcountOption.ClosePopup();
        if (CheckThatMaySwitch() && CheckPhoneService())
            await Open<ChangeAccountWithPhonePopup>();
    }

    /// <summary>
    /// Only a record with an active ban refuses. A null player passes, whereas a null gameInfo
    /// fails the two checks below.
    /// </summary>
    bool CheckThatMaySwitch() => Check(player is not { IsBannedActive: true }, "profile.account_switching_isn_t_available");

    bool CheckEmailService() => Check(gameInfo is { link_email_available: true }, "profile.email_service_currently_disabled");

    bool CheckPhoneService() => Check(gameInfo is { link_phone_available: true }, "profile.sms_service_currently_disabled");

    /// <summary>
    /// Hands the condition back so that checks can be chained with &amp;&amp;. The chain stops at
    /// the first failure, so only one toast appears.
    /// </summary>
    static bool Check(bool condition, string otherwiseKey)
    {
        if (!condition)
            Toast.Plain(otherwiseKey);
        return condition;
    }
}
