namespace Brelta.Client;

/// <summary>The answer to accepting a gift.</summary>
public sealed class ReceivedPlayerGiftResponse : RpcResponseBase
{
    public string? giftState;
    public string? messageId;
    public bool alreadyAcknowledged;
    public RewardAndCosts? rewardGrantedToFriend;
    public string? chatUpdateError;
}
