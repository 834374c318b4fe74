namespace Brelta.Client;

/// <summary>What the server switches on and off for everybody.</summary>
public sealed class GameInfo
{
    public bool chat_available;
}
