namespace Brelta.Client;

/// <summary>What came of joining an event. A refusal may say what the fee is and what the player has.</summary>
public abstract class MinigameEnterResponse : RpcResponseBase
{
    public string? message;
    public int needCoin, haveCoin;
    public int needGem, haveGem;
}
