namespace Brelta.Client;

/// <summary>What a player's profile shows beyond their record.</summary>
public sealed class GetProfilePopupDataResponse : RpcResponseBase
{
    public string? userId;
    public Dictionary<string, int>? medals;
    public Dictionary<string, int>? badges;
    public PlayerInventory? inventory;
    public int collections_owned_total;
    public ProfilePopupMinigameSnapshot? minigame_snapshot;
}
