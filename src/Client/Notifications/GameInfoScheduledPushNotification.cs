namespace Brelta.Client;

/// <summary>A reminder that the server wants this device to show at a set time.</summary>
public sealed class GameInfoScheduledPushNotification
{
    public string? id;
    public string? title, title_fa, title_en;
    public string? description, description_fa, description_en;

    /// <summary>Date and time in Tehran, by either calendar.</summary>
    public string? fire_at;
}
