namespace Brelta.Client;

public static class ItemStatuses
{
    public static ItemStatus Of(CosmeticItemData item, IEnumerable<int> ownedIds, int equippedId) =>
        item.id == equippedId ? ItemStatus.Selected
        : ownedIds.Contains(item.id) ? ItemStatus.Purchased
        : UpdateStatusByDirection(item.GetFrom);

    /// <summary>Where an item is to be had, as its cell shows it. Matched by name: the two count the pass and the invitations the other way round.</summary>
    public static ItemStatus UpdateStatusByDirection(GetItemFrom source) =>
        Enum.IsDefined(source) && Enum.TryParse<ItemStatus>($"{source}", out var status) ? status : ItemStatus.Price;

    /// <summary>The picture and the key of the word that stand for it; a price speaks for itself.</summary>
    public static (string Picture, string Key)? Mark(this ItemStatus status) => status switch
    {
        ItemStatus.Selected => ("icon-check-circle", "shop.equipped"),
        ItemStatus.Purchased => ("backpack", "shop.owned"),
        ItemStatus.Invite => ("handshake", "shop.invite_friends"),
        ItemStatus.Pass => ("military-medal", "shop.progress_pass"),
        ItemStatus.Wheel => ("prize-wheel", "shop.wheel"),
        ItemStatus.DiscountPackage => ("gift", "shop.special_offer"),
        ItemStatus.Puzzle => ("puzzle", "shop.puzzle"),
        ItemStatus.Collection => ("nesting-dolls", "shop.collection"),
        ItemStatus.Challenge => ("bullseye", "common.challenges_rewards"),
        ItemStatus.Building => ("hotel", "shop.hotel_builder"),
        ItemStatus.IranTour => ("world-map", "shop.iran_tour"),
        _ => null,
    };
}
