namespace Brelta.Client;

/// <summary>Stand-ins for members of other areas. A real member of the same name wins by itself.</summary>
static class AwaitedByRewards
{
    // AWAITS shop: the catalog's lookup, and the guide to a new cosmetic.
    public static Task<CosmeticItemData?> GetSingleItem(this AllData data, CosmeticItemKind kind, int id, bool showLoading, bool applyForeignRemap) => data.GetSingleItem(kind, id);

    public static void NotifyNewCosmeticFromRewardDto(this AllData data, RewardDto line) { }

    // AWAITS home: the top bars, and the badges.
    public static void UpdateCurrency(this CurrencyUIHolder bars, PlayerInfo player, bool forceCoin, bool forceGem, bool animate) { }

    public static void RefreshPuzzleBadge(this HomePanel home) { }
}
