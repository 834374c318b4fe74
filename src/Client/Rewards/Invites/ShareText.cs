using System.Globalization;

namespace Brelta.Client;

public static class ShareText
{
    /// <summary>A desktop has no share sheet: the invitation goes to the clipboard.</summary>
    public static void ShareGameInvite(string? myInviteCode)
    {
        var address = BreltaApp.StoreListingUrl;
        var label = ServiceLocator.Get<StaticData>().PlayerUserIdLabel;
        var code = myInviteCode ?? "";

        // Filled in here, so that address and code keep the digits with which they work.
        Host.Current.Clipboard = string.IsNullOrWhiteSpace(address)
            ? string.Format(CultureInfo.InvariantCulture, LocalizationManager.Get("invite.without_address"), label, code, LocalizationManager.Get("home.logo"))
            : string.Format(CultureInfo.InvariantCulture, LocalizationManager.Get("invite.vellacor_install_game_through_this"), address, label, code, label);
        Toast.Success("invite.copied", hold: 1.5f);
    }
}
