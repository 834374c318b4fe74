namespace Brelta.Rules;

/// <summary>A square as the board file describes it. It never changes; what happens in a match is kept in <see cref="TileFigures"/>.</summary>
public sealed record TileData
{
    /// <summary>Names the place over all boards. Within a match a tile is called by its position instead.</summary>
    public int Id { get; init; }

    public TileType Type { get; init; }

    public TileColor Color { get; init; }

    /// <summary>The Persian name.</summary>
    public string Name { get; init; } = "";

    public string NameEnglish { get; init; } = "";

    public string Picture { get; init; } = "";

    /// <summary>The price, or the tax due.</summary>
    public int Value { get; init; }

    /// <summary>Alone, in a full group, with one house, with two, with a hotel. A station has the first two, a utility none.</summary>
    public IReadOnlyList<int> Rents { get; init; } = [];

    /// <summary>Prices of buildings; 0 derives them from the value, and the sums for selling them from these.</summary>
    public int HousePrice { get; init; }

    public int HotelPrice { get; init; }

    public int HouseSellPrice { get; init; }

    public int HotelSellPrice { get; init; }

    /// <summary>How many of a hundred bots that land here and can pay buy it.</summary>
    public int BuyTilePercentage { get; init; } = 50;

    /// <summary>How many of a hundred bots that don't buy it put it up for auction.</summary>
    public int BotAuctionChance { get; init; } = 40;
}
