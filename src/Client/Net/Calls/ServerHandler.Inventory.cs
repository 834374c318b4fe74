/*
 * Asks the server for owned items and cosmetic collections and turns the replies into ServerResult
 * values. The two collection methods share CollectionCall: it sends the payload, passes the reply
 * through Answered, and hands the text to a reader that the method supplies. That reader decides
 * success from the record's own flag, so a refusal still carries its record, while an exception
 * leaves no record but its message.
 */
namespace Brelta.Client;

// The cosmetics that players own, and the collections that they make up.
public partial class ServerHandler
{
    public const string InventoryRpc = "get_inventory_for_user";

    const string EmptyResponse = "empty_response";

    /// <summary>What the player of this device owns.</summary>
    public Task<ServerResult<PlayerInventory>> GetPlayerInventory() => Attempt<PlayerInventory>(FailedTo + "get inventory :", async () =>
        Wire.Read<PlayerInventory>(await Send(InventoryRpc, timeoutMs: ConnectRpcTimeoutMs))
        ?? throw new InvalidDataException(" empty RPC payload"));

    [Spare]
    public Task<ServerResult<PlayerInventory>> GetPlayerInventory(string user_id) =>
        Attempt(FailedTo + "get inventory :", () => AskOrNull<PlayerInventory>("get_inventory_for_user_by_payload", new { user_id }));

    /// <summary>
    /// An empty payload is turned into null here, so it goes out in the same way as an omitted one.
    /// </summary>
    public Task<ServerResult<GetCollectionsStorageResponse>> GetCosmeticCollectionsStorage(string? payloadJson = null) =>
        CollectionCall("get_collections_storage", string.IsNullOrEmpty(payloadJson) ? null : payloadJson, reply =>
        {
            // A reply that reads as null still yields a record, with an empty list, so the next
            // line can use it unchecked.
            var storage = CollectionsReader.Read(reply) ?? new() { error = EmptyResponse, collections = [] };
            return new ServerResult<GetCollectionsStorageResponse>(storage.success, storage, storage.error);
        });

    /// <param name="thisPlayerInfo">Supplies what the record in the reply leaves out.</param>
    public Task<ServerResult<BuyCollectionAvatarResponse>> BuyCollectionAvatar(PlayerInfo? thisPlayerInfo, int collectionId) =>
        CollectionCall("buy_collection_avatar", new { collectionId }, reply =>
        {
            var purchase = Wire.Read<BuyCollectionAvatarResponse>(reply) ?? new() { error = EmptyResponse };
            // The first record present is the one completed: when updated_metadata is there,
            // playerInfo stays as the server sent it.
            if (purchase.updated_metadata is not null)
                purchase.updated_metadata = FillMissingPlayerInfoFields(purchase.updated_metadata, thisPlayerInfo);
            else if (purchase.playerInfo is not null)
                purchase.playerInfo = FillMissingPlayerInfoFields(purchase.playerInfo, thisPlayerInfo);
            // The error is dropped on success here, whereas the storage call above passes on
            // whatever error its record holds.
            return new ServerResult<BuyCollectionAvatarResponse>(purchase.success, purchase, purchase.success ? null : purchase.error);
        });

    Task<ServerResult<T>> CollectionCall<T>(string id, object? payload, Func<string, ServerResult<T>> read) =>
        Guard($"[Collections] '{id}' failed: ", async () => read(Answered(await Send(id, payload))), error => new(false, default, error.Message));
}
