namespace Brelta.Client;

public static class ShareText
{
    /// <summary>A desktop has no share sheet: the invitation goes to the clipboard.</summary>
    public static void ShareGameInvite(string? myInviteCode)
    {
        var (address, label, code) = (BreltaApp.StoreListingUrl, ServiceLocator.Get<StaticData>().PlayerUserIdLabel, myInviteCode ?? "");
        Host.Current.Clipboard = string.IsNullOrWhiteSpace(address)
            ? LocalizationManager.GetFormatted("invite.without_address", label, code)
            : LocalizationManager.GetFormatted("invite.vellacor_install_game_through_this", address, label, code, label);
        Toast.Success("invite.copied", hold: 1.5f);
    }
}
