namespace Brelta.Client;

/// <summary>The server that belongs to this machine did not start.</summary>
/// <param name="message">Why, in the player's language.</param>
public sealed class ServerStartException(string message, Exception? cause = null) : Exception(message, cause)
{
    public static ServerStartException PortTaken(int port, Exception cause) => new(LocalizationManager.GetFormatted("server.port_taken", $"{port}"), cause);

    /// <param name="culprit">The host or the file, as it is written.</param>
    public static ServerStartException SettingUnreadable(string culprit) => new(LocalizationManager.GetFormatted("server.setting_unreadable", RichText.Name(culprit)));

    public static ServerStartException DataUnusable(Exception cause) => new(LocalizationManager.Get("server.data_unusable"), cause);
}
