namespace Brelta.Client;

/// <summary>Ties the account to an e-mail address, and pays the reward for it.</summary>
public sealed class RegisterEmailPopup : EmailSignInPopup
{
    readonly GameValueConfig.RewardAndCosts promised = ServiceLocator.Get<GameValueConfig>().registerEmail;
    ThisPlayerProfilePopup? profilePopup;

    public RegisterEmailPopup() : base("account.register_email", "envelope", "account.link_email_intro", "account.sign_failed") =>
        sheet.Insert(googleSignInButton.SiblingIndex, new Row { Along = Align.Center, Children = [new RewardMark(84).Show(promised)] });

    public void Initialize(ThisPlayerProfilePopup opener) => profilePopup = opener;

    protected override async Task Use(string email)
    {
        var (_, outcome) = await nakamaConnection.LinkEmail(email);
        if (outcome is EmailErrorStat.Successful or EmailErrorStat.AlreadyRegistedrd)
            profilePopup.Live()?.UpdateEmailRegisterButton(false);
        if (outcome == EmailErrorStat.Successful)
            await ClaimReward();
        else if (outcome == EmailErrorStat.CurrentAccountEmail)
            Toast.Error("common.can_t_select_current_account");
        else
            ShowError(GetError(outcome));
    }

    async Task ClaimReward()
    {
        ClosePopup();
        var allData = ServiceLocator.Get<AllData>();
        var before = allData.CapturePlayerEconomySnapshot();
        if (await allData.ClaimAccountLinkRewardAsync("email") is not { } claim)
        {
            Toast.Error("common.reward_wasn_t_registered");
            return;
        }
        await allData.ForceGetInventory(showLoading: false);
        await RewardPopup.ShowOrPromised(claim.reward, promised, "other", before, "signIn");
    }

    public static string GetError(EmailErrorStat outcome) => LocalizationManager.Get(outcome switch
    {
        EmailErrorStat.Successful => "account.email_linked_successfully",
        EmailErrorStat.NotSuccessful => "account.email_linking_failed",
        EmailErrorStat.CurrentAccountEmail => "common.can_t_select_current_account",
        EmailErrorStat.EmailRegisterdForAnotherAccount => "account.this_email_already_used_by",
        EmailErrorStat.AlreadyRegistedrd => "account.this_account_already_has_email",
        _ => "account.there_was_problem_registering_email",
    });
}
