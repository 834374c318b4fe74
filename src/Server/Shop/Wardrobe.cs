/*
 * Lets a player buy a cosmetic or put on one they own, and keeps a badge with the number owned.
 * Both calls look the item up through Known, refuse by throwing before anything has changed, and
 * then use TryWear to write its id into the player's record. Neither call touches the badge,
 * because CountOwned recounts it on a Booked event.
 */
namespace Brelta.Server;

/// <summary>Buying cosmetics and putting them on.</summary>
sealed class Wardrobe : Feature
{
    const string OwnedBadge = "cosmetic_owned_total";

    [Call("buy_cosmetic_item")]
    object Buy(Request request)
    {
        var account = request.Account;
        var item = Known(request.Text("kind"), request.Int("value"));
        // Ownership is tested first, so an owned item that has since been hidden still answers
        // ALREADY_OWNED.
        if (item.IsOwnedBy(account))
            throw new Refusal("ALREADY_OWNED");
        if (item.from != ItemSource.Shop || item.hidden)
            throw new Refusal("NOT_FOR_SALE");
        if (item.IsBarredFor(account))
            throw new Refusal("NOT_AVAILABLE_IN_REGION");
        account.Book("buy_cosmetic_item", Get<Catalog>().PriceOf(item), item.AsGoods());
        // The result is ignored, since a pack that can't be worn is still validly bought; Equip
        // refuses on the same false.
        TryWear(account.Player, item);
        return account.Reply();
    }

    [Call("secure_equip_cosmetic")]
    object Equip(Request request)
    {
        var account = request.Account;
        var item = Known(request.Text("cosmeticKind"), request.Int("itemValue"));
        if (!item.IsOwnedBy(account))
            throw new Refusal("NOT_OWNED");
        return TryWear(account.Player, item) ? account.Reply() : throw new Refusal("NOT_EQUIPPABLE");
    }

    /// <summary>Counts the player's cosmetics anew for the badge. Whatever brings one is booked, also a new account's first ones.</summary>
    [On]
    static void CountOwned(Booked booked) =>
        booked.Account.Player.badges[OwnedBadge] = Cosmetics.Kinds.Sum(kind => booked.Account.Inventory.Of(kind)!.Count);

    CatalogItem Known(string kind, int id) => Get<Catalog>().Find(kind, id) ?? throw new Refusal("UNKNOWN_ITEM");

    /// <summary>False for sticker packs, which are all at hand at once.</summary>
    static bool TryWear(PlayerRecord player, CatalogItem item)
    {
        // A new wearable kind needs its own case, or Equip answers NOT_EQUIPPABLE for it.
        switch (item.kind)
        {
            case nameof(Cosmetics.avatars): player.current_avatar = item.id; return true;
            case nameof(Cosmetics.boards): player.current_board = item.id; return true;
            case nameof(Cosmetics.dices): player.current_dice = item.id; return true;
            case nameof(Cosmetics.pawns): player.current_pawn = item.id; return true;
            case nameof(Cosmetics.frames): player.current_frame = item.id; return true;
            case nameof(Cosmetics.banners): player.current_banner = item.id; return true;
            case nameof(Cosmetics.logos): player.current_logo = item.id; return true;
            default: return false;
        }
    }
}
