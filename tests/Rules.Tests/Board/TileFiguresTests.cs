/*
 * Checks the money and building rules of a tile: derived prices, discounts, rents, the order of
 * building and selling in a group, and the move around the board. Street makes the tile for most
 * tests; the building test numbers its tiles by their place in the group, so the expected ids are
 * also positions.
 */
namespace Brelta.Rules.Tests;

public sealed class TileFiguresTests
{
    static TileFigures Street(int value = 100, int id = 1) =>
        new(new TileData(Type: TileType.Street, Value: value, Rents: [20, 40, 90, 140, 200]), id);

    /// <summary>
    /// House and hotel cost 40 and 80 percent of the value, selling returns half of that, and the
    /// loan is half the value with 10 more to repay, each rounded down. From 7 come 2.8 and 5.6, so
    /// 2 and 5, then 1 and 2, and a loan of 3. Prices stop at 1, but the loan may be 0.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, 1, 1, 0, 10)]
    [InlineData(1, 1, 1, 1, 1, 0, 10)]
    [InlineData(7, 2, 5, 1, 2, 3, 13)]
    [InlineData(260, 104, 208, 52, 104, 130, 140)]
    [InlineData(-9, 1, 1, 1, 1, 0, 10)]
    public void DerivedPricesAreWholeAndAtLeastOne(int value, int house, int hotel, int houseBack, int hotelBack, int loan, int repay)
    {
        var tile = Street(value);

        Assert.Equal(house, tile.HousePrice);
        Assert.Equal(hotel, tile.HotelPrice);
        Assert.Equal(houseBack, tile.HouseSellPrice);
        Assert.Equal(hotelBack, tile.HotelSellPrice);
        Assert.Equal(loan, tile.loanPrincipal);
        Assert.Equal(repay, tile.loanRepayAmount);
    }

    /// <summary>
    /// Percentages below 0 count as 0, and a huge one still leaves a price of 1. Two billion times
    /// 50 does not fit into 32 bits, so the last case fails if the product is not worked out in a
    /// wider type.
    /// </summary>
    [Theory]
    [InlineData(35, 50, 17)]
    [InlineData(35, 100, 1)]
    [InlineData(35, 0, 35)]
    [InlineData(35, -300, 35)]
    [InlineData(2_000_000_000, 1_000_000, 1)]
    [InlineData(2_000_000_000, 50, 1_000_000_000)]
    public void ADiscountNeverRaisesThePriceWhateverAMessageSays(int value, int percentage, int price)
    {
        var tile = Street(value);

        tile.Discount(percentage);

        Assert.Equal(price, tile.DiscountedPrice);
    }

    [Fact]
    public void AStationKnowsTwoRentsOnly()
    {
        var station = new TileFigures(new TileData(Type: TileType.TrainStation, Value: 150, Rents: [30, 60]), 8);

        Assert.Equal(30, station.RentFor(0, false, fullGroup: false));
        // Higher arguments and a full group must still end at the second rent, not beyond the
        // list.
        Assert.Equal(60, station.RentFor(2, true, fullGroup: true));
    }

    /// <summary>The letters are the tiles of a group in board order: their houses, or H for a hotel.</summary>
    [Theory]
    [InlineData("101", 1, null, 2)]
    [InlineData("111", 0, null, 2)]
    [InlineData("22H", null, 0, 2)]
    [InlineData("212", 1, null, 2)]
    [InlineData("H22", null, 1, 0)]
    [InlineData("221", 2, null, 1)]
    [InlineData("HHH", null, null, 2)]
    [InlineData("000", 0, null, null)]
    public void BuildingSpreadsEvenlyAndSellingRunsBackwards(string group, int? house, int? hotel, int? sale)
    {
        var tiles = group.Select((level, index) =>
        {
            var tile = Street(id: index);
            tile.hasHotel = level == 'H';
            // A hotel tile holds no houses, so a rule that looked at houseCount alone would take
            // it for the emptiest of the group.
            tile.houseCount = level == 'H' ? 0 : level - '0';
            return tile;
        }).ToList();

        // Building takes the lowest tile, the first of equals; selling takes the highest, the last
        // of equals, with a hotel above two houses. In 212 the next house goes to 1 and the next
        // sale to 2. A hotel needs two houses or a hotel on each tile, so 221 allows none yet.
        Assert.Equal(house, BuildOrder.NextHouse(tiles)?.id);
        Assert.Equal(hotel, BuildOrder.NextHotel(tiles)?.id);
        Assert.Equal(sale, BuildOrder.NextSale(tiles)?.id);
    }

    /// <summary>
    /// 22 and 5 make 27, which is 3 on a board of 24. No steps, a negative start or an empty board
    /// give -1 instead of a tile.
    /// </summary>
    [Theory]
    [InlineData(22, 5, 24, 3)]
    [InlineData(22, 0, 24, -1)]
    [InlineData(-1, 5, 24, -1)]
    [InlineData(0, 5, 0, -1)]
    public void AMoveWrapsPastGo(int from, int steps, int count, int to) => Assert.Equal(to, BoardLoop.Destination(from, steps, count));
}
