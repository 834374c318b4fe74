namespace Brelta.Client;

public sealed class FriendsMessagesResponse
{
    public bool success;

    /// <summary>By the friend's user id.</summary>
    public Dictionary<string, FriendMessage?>? messages;
}
