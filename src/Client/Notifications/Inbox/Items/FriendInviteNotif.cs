/*
 * Feeds the row on which a friend request is answered.
 */
namespace Brelta.Client;

public sealed class FriendInviteNotif : InboxItem
{
    /// <summary>Who asks.</summary>
    public required PlayerInfo playerInfo;
}
