namespace Brelta.Server;

/// <summary>A pack of coins or gems, or a booster, with every key that the games read. Nothing here sells one.</summary>
sealed record StorePack(
    int id, string? name, string? name_fa, string? name_en, string? englishTitle, int price_kind, int value, int scapeCardCount,
    bool isBooster, int boosterType, int durationHours, int cup, int coin, int xp,
    int price, bool haveDiscount, int discountedPrice, float discountedPercentage, float discountePercentage);
