namespace Brelta.Rules;

/// <summary>
/// Which tile of a complete group is built on or cleared next. Houses spread evenly, from the start of the board;
/// buildings are sold the other way round.
/// </summary>
public static class BuildOrder
{
    const int HotelLevel = TileFigures.MaxHouseCountBeforeHotel + 1;

    public static T? NextHouse<T>(IEnumerable<T> group) where T : TileFigures =>
        group.Where(tile => Level(tile) < TileFigures.MaxHouseCountBeforeHotel).OrderBy(Level).ThenBy(tile => tile.id).FirstOrDefault();

    /// <summary>Hotels come when every tile of the group has all its houses.</summary>
    public static T? NextHotel<T>(IReadOnlyCollection<T> group) where T : TileFigures =>
        group.All(tile => Level(tile) >= TileFigures.MaxHouseCountBeforeHotel)
            ? group.Where(tile => !tile.hasHotel).MinBy(tile => tile.id)
            : null;

    public static T? NextSale<T>(IEnumerable<T> group) where T : TileFigures =>
        group.Where(tile => tile.HasAnyDevelopment).OrderByDescending(Level).ThenByDescending(tile => tile.id).FirstOrDefault();

    static int Level(TileFigures tile) => tile.hasHotel ? HotelLevel : tile.houseCount;
}
