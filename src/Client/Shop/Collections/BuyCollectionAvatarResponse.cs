namespace Brelta.Client;

public sealed class BuyCollectionAvatarResponse : RpcResponseBase
{
    public int collectionId;
    public int avatarId;
    public bool equipped;
    public PlayerInventory? inventory;

    /// <summary>The player's record afterwards, under one key or the other.</summary>
    public PlayerInfo? updated_metadata, playerInfo;

    /// <summary>For the player, when the claim is refused.</summary>
    public string? message;

    public List<CollectionMissingCosmeticEntry>? missing;
}
