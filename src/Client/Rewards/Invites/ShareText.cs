namespace Brelta.Client;

public static class ShareText
{
    /// <summary>A desktop has no share sheet: the invitation goes to the clipboard.</summary>
    public static void ShareGameInvite(string? myInviteCode)
    {
        var label = ServiceLocator.Get<StaticData>().PlayerUserIdLabel;
        Host.Current.Clipboard = LocalizationManager.GetFormatted("invite.vellacor_install_game_through_this", BreltaApp.StoreListingUrl, label, myInviteCode ?? "", label);
        Toast.Success("invite.copied", hold: 1.5f);
    }
}
