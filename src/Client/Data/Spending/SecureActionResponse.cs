namespace Brelta.Client;

/// <summary>The server's answer when it was asked to take something from the player, or to give them something.</summary>
public sealed class SecureActionResponse : RpcResponseBase
{
    public string? error_key;
    public string? message, message_fa, message_en;

    /// <summary>The player's record afterwards.</summary>
    public PlayerInfo? updated_metadata;

    public PlayerInfo? playerInfo;
    public PlayerInventory? inventory;
    public RewardAndCosts? reward;

    /// <summary>Comes with the reward for linking a phone. A secret: never to be logged.</summary>
    public string? phone_login_password;

    [Spare]
    public string LocalizedMessage => LocalizationManager.PickPreferLegacy(message_fa, message_en, message);
}
