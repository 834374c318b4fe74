namespace Brelta.Rules;

/// <summary>
/// The figures of one tile in one match, and the sums that follow from them. Device and server calculate with the same
/// ones; each adds in its own way who holds the tile.
/// </summary>
public class TileFigures(TileData data, int id)
{
    public const int MaxHouseCountBeforeHotel = 2;

    /// <summary>How far the price of an offer may lie from the tile's value.</summary>
    public const int OfferMargin = 40;

    const int defaultHousePricePercent = 40;
    const int defaultHotelPricePercent = 80;
    const int defaultSellBackPercent = 50;
    const int LoanFee = 10;
    const int publicServiceMultiplierOne = 10;
    const int publicServiceMultiplierFullSet = 20;

    /// <summary>The position on the board, by which the whole match calls the tile.</summary>
    public readonly int id = id;

    public int houseCount;
    public bool hasHotel;

    /// <summary>What its holder asks for it, be it a seat or the bank; 0 while it is not for sale.</summary>
    public int offerPrice;

    public bool hasDiscount;
    public int discountPercentage = 50;
    public bool isInLoan;

    /// <summary>The rent of the present buildings and group, before the bank's doubling.</summary>
    public int rent;

    public TileData Data => data;
    public TileType tileType => data.Type;
    public TileColor tileColor => data.Color;
    public int value => data.Value;
    public int consRent => RentTier(0);
    public int setRent => RentTier(1);
    public int oneHouseRent => RentTier(2);
    public int twoHouseRent => RentTier(3);
    public int hotelRent => RentTier(4);

    /// <summary>Whether a bot with that much money takes it from a person who offers it: at no more than its value, and if as much is left as it pays.</summary>
    public bool WouldBotTakeOffer(int money) => offerPrice <= value && money - offerPrice >= offerPrice;

    public int loanPrincipal => Math.Max(0, value / 2);
    public int loanRepayAmount => loanPrincipal + LoanFee;

    public int HousePrice => Given(data.HousePrice) ?? Share(value, defaultHousePricePercent);
    public int HotelPrice => Given(data.HotelPrice) ?? Share(value, defaultHotelPricePercent);
    public int HouseSellPrice => Given(data.HouseSellPrice) ?? Share(HousePrice, defaultSellBackPercent);
    public int HotelSellPrice => Given(data.HotelSellPrice) ?? Share(HotelPrice, defaultSellBackPercent);

    public bool IsDiscounted => hasDiscount && discountPercentage > 0;
    public int DiscountedPrice => IsDiscounted ? Share(value, 100 - discountPercentage) : value;

    public bool HasAnyDevelopment => tileType is not (TileType.TrainStation or TileType.PublicService) && (houseCount > 0 || hasHotel);

    /// <summary>What all that stands here brings, sold one after another. A hotel leaves its houses.</summary>
    public int BuildingsSellPrice => hasHotel ? HotelSellPrice + MaxHouseCountBeforeHotel * HouseSellPrice : houseCount * HouseSellPrice;

    /// <summary>The rent of a street or station; what a utility owes depends on a die: <see cref="UtilityRent"/>.</summary>
    public int RentFor(int houses, bool hotel, bool fullGroup)
    {
        var ground = fullGroup ? setRent : consRent;
        if (tileType == TileType.TrainStation)
            return ground;
        return hotel ? hotelRent : houses switch
        {
            1 => oneHouseRent,
            2 => twoHouseRent,
            _ => ground,
        };
    }

    /// <summary>The factor by which a utility multiplies the die that is rolled for it.</summary>
    public static int UtilityMultiplier(bool fullGroup) => fullGroup ? publicServiceMultiplierFullSet : publicServiceMultiplierOne;

    public static int UtilityRent(int die, bool fullGroup) => Math.Max(0, die) * UtilityMultiplier(fullGroup);

    /// <summary>Lowers the price by a percentage. A message may carry any number, so it is kept between 0 and 100.</summary>
    public void Discount(int percentage)
    {
        hasDiscount = true;
        discountPercentage = Math.Clamp(percentage, 0, 100);
    }

    int RentTier(int tier) => data.Rents?.ElementAtOrDefault(tier) ?? 0;

    static int? Given(int price) => price > 0 ? price : null;

    static int Share(int amount, int percent) => (int)Math.Max(1, (long)amount * percent / 100);
}
