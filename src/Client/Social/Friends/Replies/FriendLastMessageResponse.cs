namespace Brelta.Client;

public sealed class FriendLastMessageResponse
{
    public bool success;
    public string? error;

    /// <summary>Null when the two have never written.</summary>
    public FriendMessage? message;
}
