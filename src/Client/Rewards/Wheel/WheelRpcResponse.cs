using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Where the wheel stops and what that brings, as both the spin and the grant tell it.</summary>
public abstract class WheelRpcResponse : RpcResponseBase
{
    public string? message;
    public int slotIndex = -1;
    [JsonPropertyName("slot_index")] public int? slotIndexSnake;
    public RewardDto? reward;
    public bool usedRewheelTicket;
    public bool used_daily_free_spin;
    public TicketInventory? ticketInventory;
    public RewardAndCosts? reward_grant_payload;

    /// <summary>The player's record afterwards, under one key or the other.</summary>
    public PlayerInfo? updated_metadata, playerInfo;

    public PlayerInventory? inventory;

    public override void OnDeserialized()
    {
        base.OnDeserialized();
        if (slotIndex < 0 && slotIndexSnake is >= 0 and { } index)
            slotIndex = index;
    }
}
