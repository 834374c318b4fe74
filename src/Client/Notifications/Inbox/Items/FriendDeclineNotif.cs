/*
 * Feeds the row that tells the player of a declined request.
 */
namespace Brelta.Client;

public sealed class FriendDeclineNotif : InboxItem
{
    /// <summary>Who declined.</summary>
    public required PlayerInfo playerInfo;
}
