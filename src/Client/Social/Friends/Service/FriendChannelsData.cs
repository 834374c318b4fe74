namespace Brelta.Client;

/// <summary>Chats that are known ahead of the server's word.</summary>
public sealed class FriendChannelsData
{
    /// <summary>The last message that the player has seen, by the friend's user id.</summary>
    public Dictionary<string, string> lastChannelsMessages = [];
    public List<string> friendsIds = [];
}
