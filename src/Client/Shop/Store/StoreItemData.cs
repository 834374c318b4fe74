namespace Brelta.Client;

/// <summary>A pack of coins or gems, or a booster.</summary>
public class StoreItemData
{
    public int id;
    public string? name, name_fa, name_en;
    public int price;

    /// <summary>What is in the pack, not what it is paid with.</summary>
    public Price_Kind price_kind;

    public string? englishTitle;

    /// <summary>How many coins or gems it gives.</summary>
    public int value;

    public int scapeCardCount = -1;
    public bool isBooster;
    public int boosterType;
    public int discountedPrice;
    public bool haveDiscount;

    /// <summary>The server writes one or the other.</summary>
    public float discountedPercentage, discountePercentage;

    public int durationHours;
    public int cup, coin, xp;

    public string LocalizedName => ShopNames.Pick(name, name_fa, name_en, englishTitle);
}
