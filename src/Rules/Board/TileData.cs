namespace Brelta.Rules;

/// <summary>A square as the board file describes it. It never changes; what happens in a match is kept in <see cref="TileFigures"/>.</summary>
/// <param name="Id">Names the place over all boards. Within a match a tile is called by its position instead.</param>
/// <param name="Name">The Persian name.</param>
/// <param name="Value">The price, or the tax due.</param>
/// <param name="Rents">Alone, in a full group, with one house, with two, with a hotel. A station has the first two, a utility none.</param>
/// <param name="HousePrice">Prices of buildings: 0 derives them from the value, and what is paid back for them from these.</param>
/// <param name="BuyTilePercentage">How many of a hundred bots that land here and can pay buy it.</param>
/// <param name="BotAuctionChance">How many of a hundred bots that don't buy it put it up for auction.</param>
public sealed record TileData(
    int Id = 0,
    TileType Type = TileType.None,
    TileColor Color = TileColor.None,
    string Name = "",
    string NameEnglish = "",
    string Picture = "",
    int Value = 0,
    IReadOnlyList<int>? Rents = null,
    int HousePrice = 0,
    int HotelPrice = 0,
    int HouseSellPrice = 0,
    int HotelSellPrice = 0,
    int BuyTilePercentage = 50,
    int BotAuctionChance = 40);
