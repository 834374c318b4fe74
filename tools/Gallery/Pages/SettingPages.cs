/*
 * Lays the settings, in-match settings and rules popups over the home screen without further
 * setup.
 */
namespace Brelta.Gallery;

static class SettingPages
{
    [Page]
    static Node Settings() => DialogPages.OverHome(new SettingPopup());

    [Page]
    static Node SettingsInMatch() => DialogPages.OverHome(new GameSettingPopup());

    [Page]
    static Node Rules() => DialogPages.OverHome(new PrivacyPopup());
}
