namespace Brelta.Client;

/// <summary>The rewards of a match that ended while the player was away, as the server tells them.</summary>
public sealed class OfflineMatchRewardsNotificationDto
{
    /// <summary>The place reached, from 1.</summary>
    public int rank;

    public int coins;
    public int cups;
    public int xp;
}
