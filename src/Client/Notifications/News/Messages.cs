namespace Brelta.Client;

/// <summary>The news as the server sends them. The keys mean nothing.</summary>
public sealed class Messages
{
    public Dictionary<string, Message?>? messages;
    public bool status;
}
