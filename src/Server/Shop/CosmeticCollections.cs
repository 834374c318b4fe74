/*
 * Lists the collections and gives a collection's avatar to a player who owns its frame, banner and
 * logo. Owning the avatar is itself the mark of a claim, so no other record is kept. After a
 * booking, CountOwned brings the player's total up to date.
 */
namespace Brelta.Server;

/// <summary>A frame, a banner and a logo that belong together earn an avatar.</summary>
sealed class CosmeticCollections : Feature
{
    Collection[] All => Content.Read<Shelf>("collections").collections;

    [Call("get_collections_storage")]
    object List()
    {
        var reply = Content.Tree<Shelf>("collections");
        reply["success"] = true;
        return reply;
    }

    [Call("buy_collection_avatar")]
    object Claim(Request request)
    {
        var account = request.Account;
        var id = request.Int("collectionId");
        var collection = All.FirstOrDefault(each => each.collectionId == id) ?? throw new Refusal("UNKNOWN_COLLECTION");
        // A collection that leaves available_foreign out is open abroad, since null is not equal
        // to false.
        if (collection.available_foreign == false && account.IsForeign)
            throw new Refusal("NOT_AVAILABLE_IN_REGION");
        if (account.Inventory.avatars.Contains(collection.avatarId))
            throw new Refusal("ALREADY_OWNED", new { message = account.IsForeign ? "This avatar is yours already." : "این آواتار رو قبلاً گرفتی." });
        // Gathers all the lacking parts at once, so the refusal can name them together, with keys
        // built like those of the shop's list, kind_id.
        var missing = collection.Parts.Items().Where(part => !account.Inventory.Of(part.Kind)!.Contains(part.Id))
            .Select(part => new { category = part.Kind, id = part.Id, key = $"{part.Kind}_{part.Id}" }).ToArray();
        if (missing.Length > 0)
            throw new Refusal("COLLECTION_INCOMPLETE", new { missing });

        // Booked directly and without a cost. Grants.Give would turn an avatar already owned into
        // gems, but the check above has ruled that case out.
        account.Book("buy_collection_avatar", reward: new Goods { avatarId = collection.avatarId });
        var reply = account.Reply();
        reply["collectionId"] = id;
        reply["avatarId"] = collection.avatarId;
        reply["equipped"] = false;
        return reply;
    }

    /// <summary>
    /// Counts afresh instead of adding one, so running twice does no harm, and an avatar counts
    /// however it was obtained.
    /// </summary>
    [On]
    void CountOwned(Booked booked) =>
        booked.Account.Player.collections_owned_total = All.Count(collection => booked.Account.Inventory.avatars.Contains(collection.avatarId));

    sealed record Shelf(Collection[] collections);

    /// <summary>Its order and its names are for the games alone.</summary>
    sealed record Collection(
        int collectionId, int order, string? name, string? name_fa, string? name_en, string? englishTitle, string? localization_key,
        int avatarId, int frameId, int bannerId, int logoId, bool? available_foreign)
    {
        /// <summary>
        /// Leaves out the avatar, which is the reward: as a part it would be reported missing to
        /// whoever comes to claim it.
        /// </summary>
        public Goods Parts => new() { frameId = frameId, bannerId = bannerId, logoId = logoId };
    }
}
