namespace Brelta.Client;

/// <summary>What came of entering the code of the friend who invited the player.</summary>
public sealed class InviteRewardStatus
{
    public const int AlreadyReceived = -1, NotSent = 0, Sent = 1;

    public int status;

    /// <summary>The server's verdict on a code that was sent, still unread.</summary>
    public string? payload = "";
}
