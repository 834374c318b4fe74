/*
 * Sends purchases, claims, spending and profile changes to the server and merges the record in its
 * reply with the one the caller holds. SecureAction returns the whole reply with the merged record
 * inside; ChangeRecord returns just the record. Both read it through UpdatedRecord, and neither
 * stores it: the caller has to take over the result.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// The server decides every change of the player's purse and profile, and answers with the record that it now keeps.
// The record that the caller holds fills the gaps of that one.
public partial class ServerHandler
{
    /// <summary>
    /// A null request or one without deltas fails at once, with no data and nothing sent.
    /// </summary>
    public Task<ServerResult<SecureActionResponse>> SecureDeductPlayerInfo(SecureDeductPlayerInfoRequest? request, PlayerInfo? thisPlayerInfo) =>
        request is { deltas.Count: > 0 }
            ? SecureAction("secure_deduct_player_info", request, thisPlayerInfo)
            : Task.FromResult(new ServerResult<SecureActionResponse>(false, null));

    public Task<ServerResult<SecureActionResponse>> SecureEquipCosmetic(SecureEquipCosmeticRequest request, PlayerInfo? thisPlayerInfo) =>
        SecureAction("secure_equip_cosmetic", request, thisPlayerInfo);

    public Task<ServerResult<SecureActionResponse>> SecureClaimFreeGift(SecureFreeGiftClaimRequest request, PlayerInfo? thisPlayerInfo) =>
        SecureAction("secure_claim_free_gift", request, thisPlayerInfo);

    public Task<ServerResult<SecureActionResponse>> SecureClaimSocialMedia(SecureSocialMediaClaimRequest request, PlayerInfo? thisPlayerInfo) =>
        SecureAction("secure_claim_social_media", request, thisPlayerInfo);

    /// <param name="linkKind">"email", "phone" or "phone_verify".</param>
    public Task<ServerResult<SecureActionResponse>> ClaimAccountLinkReward(string linkKind, PlayerInfo? thisPlayerInfo) =>
        SecureAction("claim_account_link_reward", new { kind = linkKind }, thisPlayerInfo, tag: "");

    /// <summary>
    /// On failure the data is the held record, so data that isn't null is no proof of a purchase.
    /// </summary>
    public Task<ServerResult<PlayerInfo>> BuyAndSelectCosmeticItem(PlayerInfo? thisPlayerInfo, CosmeticItemKind kind, int itemValue) =>
        ChangeRecord("buy_cosmetic_item", new { kind = kind.ToString(), value = itemValue }, thisPlayerInfo, "BuyCosmeticItem RPC failed (will use legacy inventory update). ");

    public async Task<ServerResult<PlayerInfo>> ChangePlayerName(PlayerInfo? thisPlayerInfo, string newName)
    {
        var result = await ChangeRecord("change_player_name", new { name = newName }, thisPlayerInfo, "ChangePlayerName RPC failed. Falling back. ");
        // The requested name overwrites the one in the record. After an empty reply that record is
        // the caller's own object, which is then changed in place. Data can't be null here, since
        // ChangeRecord succeeds only with a record.
        if (result.Success)
            result.Data!.playerName = newName;
        return result;
    }

    [Spare]
    public Task<ServerResult<PlayerInfo>> SpendPlayerInfoByOperation(
        PlayerInfo? thisPlayerInfo, string? operation, string? matchId = null, int throwingItemId = 0, int quantity = 0, int rerollIndex = -1)
    {
        // A blank operation fails without a request and hands the held record back.
        if (string.IsNullOrWhiteSpace(operation))
            return Task.FromResult(new ServerResult<PlayerInfo>(false, thisPlayerInfo));
        var payload = new JsonObject { ["operation"] = operation };
        if (!string.IsNullOrEmpty(matchId))
            payload["matchId"] = matchId;
        if (throwingItemId > 0)
            payload["throwingItemId"] = throwingItemId;
        // A quantity of 1 is sent only for PrisonEscapeCard; for other operations the key is left
        // out. A quantity of 3 is sent for any operation, 0 for none.
        if (quantity > 1 || (quantity == 1 && operation == PlayerSpendOperation.PrisonEscapeCard))
            payload["quantity"] = quantity;
        // Zero is a valid index, so -1 stands for none, unlike the item id above, where 0 does.
        if (rerollIndex >= 0)
        {
            // The same index goes out under three keys; a change to one has to be made to all.
            payload["in_match_reroll_index"] = rerollIndex;
            payload["reroll_index"] = rerollIndex;
            payload["rerollIndex"] = rerollIndex;
        }
        return ChangeRecord("spend_player_info", payload, thisPlayerInfo, $"SpendPlayerInfoByOperation RPC failed operation={operation}. ");
    }

    /// <summary>A refusal fails with the reply, whose words are for the player; any other failure has none.</summary>
    Task<ServerResult<SecureActionResponse>> SecureAction(string id, object payload, PlayerInfo? held, string tag = "[SecureAction] ") =>
        Guard($"{tag}{id} failed: ", async () =>
        {
            var json = ReplyObject(Answered(await Send(id, payload)));
            // The record is merged first, because the next line takes its node out of the reply.
            // The rest is then read without it, and the merged record is put in its place.
            var record = UpdatedRecord(json, held);
            json.Remove(nameof(SecureActionResponse.updated_metadata));
            var reply = Wire.Read<SecureActionResponse>(json)!;
            reply.updated_metadata = record;
            // A refusal keeps its reply as data, while an exception gives null, so the caller can
            // tell the two apart.
            return new(reply.success, reply);
        }, new ServerResult<SecureActionResponse>(false, null));

    /// <summary>Fails with the held record, untouched. An empty reply is no refusal.</summary>
    Task<ServerResult<PlayerInfo>> ChangeRecord(string id, object payload, PlayerInfo? held, string warning) =>
        Guard(warning, async () =>
        {
            var reply = await Demand(id, payload);
            // A blank reply counts as success with the held record unchanged, provided there is
            // one; with none held, the call fails. A reply that isn't blank has to be an object,
            // or ReplyObject throws and Guard returns the held record as a failure.
            var record = string.IsNullOrWhiteSpace(reply) ? held : UpdatedRecord(ReplyObject(reply), held);
            return new(record is not null, record);
        }, new ServerResult<PlayerInfo>(false, held));

    /// <summary>
    /// The held record is used twice: while the new one is read, and afterwards for fields that are
    /// still missing.
    /// </summary>
    static PlayerInfo? UpdatedRecord(JsonObject reply, PlayerInfo? held) =>
        FillMissingPlayerInfoFields(PlayerRecordMerge.ReadKeepingMaps(reply[nameof(SecureActionResponse.updated_metadata)], held), held);

    /// <summary>
    /// Throwing sends an unreadable reply down the same path as a failed call.
    /// </summary>
    static JsonObject ReplyObject(string reply) => Wire.TryParse(reply) ?? throw new InvalidDataException("The reply can't be read.");
}
