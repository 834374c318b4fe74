namespace Brelta.Client;

/// <summary>Tells whoever starts the game again that its open window doesn't answer.</summary>
public static class HangingWindow
{
    public static void Report(string folder)
    {
        // Only for the language of the player.
        using var host = new HeadlessHost { Clock = { TimeZone = TimeZoneInfo.Local } };
        host.Own(new Preferences(Path.Combine(folder, "preferences.json")));
        LocalizationManager.Bootstrap();
        var text = LocalizationManager.Get("home.open_window_hangs");
        if (!SystemMessage.Show(LocalizationManager.Get("home.logo"), text))
            Console.Error.WriteLine(text);
    }
}
