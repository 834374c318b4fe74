namespace Brelta.Client;

/// <summary>The server's verdict on an inviter's code.</summary>
public sealed class RecieveInviteReward
{
    public int status;
    public RewardAndCosts? reward;
}
