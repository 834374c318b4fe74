namespace Brelta.Client;

/// <summary>The rewards of a match that ended while the player was away, as the server tells them.</summary>
public sealed class OfflineMatchRewardsNotificationDto
{
    public string? notifId;
    public string? match_id;

    /// <summary>The place reached, from 1.</summary>
    public int rank;

    public string? game_mode;
    public bool success;
    public int coins;
    public int cups;
    public int xp;
    public bool already_granted;
}
