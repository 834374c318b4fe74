namespace Brelta.Client;

/// <summary>The last message of the chat with one friend, as the server keeps it.</summary>
public sealed class FriendMessage
{
    public string? lastMessage;

    /// <summary>In Unix seconds.</summary>
    public long timestamp;

    public bool seen;
    public bool hasNewMessage;
    public string? senderId;
}
