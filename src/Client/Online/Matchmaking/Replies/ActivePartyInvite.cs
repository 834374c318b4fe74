namespace Brelta.Client;

/// <summary>An invitation that the player sent and that is still open.</summary>
public sealed class ActivePartyInvite
{
    public string? partyId;
    public string? gameMode;
    public long createdAt;
    public bool hasGroupInvite;
    public int friendNotificationCount;
}
