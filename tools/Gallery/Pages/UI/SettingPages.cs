/*
 * Puts the settings and rules popups over the home screen, with a support address in the global
 * config before the popup that may want it.
 */
namespace Brelta.Gallery;

static class SettingPages
{
    [Page]
    static Node Settings()
    {
        StackwellRuntime.SetConfigForEditor(new BuildConfig { SupportUrl = "https://help.example" });
        return DialogPages.OverHome(new SettingPopup());
    }

    [Page]
    static Node SettingsInMatch() => DialogPages.OverHome(new GameSettingPopup());

    [Page]
    static Node Rules() => DialogPages.OverHome(new PrivacyPopup());

    [Page]
    static Node BanRules() => DialogPages.OverHome(new BanRulePopup());
}
