namespace Brelta.Client;

/// <summary>Moves this device to the account of an e-mail address.</summary>
public sealed class ChangeAccountPopup : EmailSignInPopup
{
    public ChangeAccountPopup() : base("account.switch", "key", "account.switch_email_intro", "account.need_pick_account_enter_game") =>
        sheet.Insert(0, new NoWayBackNotice());

    protected override async Task Use(string email)
    {
        var (isSwitched, message) = await nakamaConnection.SwitchAccount(email);
        if (isSwitched)
            await AccountSwitch.OfferReload();
        else if (message == NakamaConnection.CurrentAccountSelectionMessage)
            Toast.Error("common.can_t_select_current_account");
        else
            ShowError(message);
    }
}
