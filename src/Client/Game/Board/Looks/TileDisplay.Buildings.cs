namespace Brelta.Client;

public sealed partial class TileDisplay
{
    BuildingToken[]? houseTokenInstances;
    BuildingToken? hotelTokenInstance;
    int lastHouseCount = -1;
    bool lastHotel;

    /// <summary>Shows what stands on the tile: at first, and after a reset, at once, every later change with a motion.</summary>
    public void UpdateDevelopment(int houseCount, bool hasHotel)
    {
        if (houseTokenInstances is null && houseCount == 0 && !hasHotel)
        {
            lastHouseCount = 0;
            return;
        }

        houseTokenInstances ??= [.. Enumerable.Range(1, TileFigures.MaxHouseCountBeforeHotel).Select(count => Add(BuildingToken.Houses(count, side)))];
        hotelTokenInstance ??= Add(BuildingToken.Hotel(side));
        var isChange = lastHouseCount >= 0 && (lastHouseCount != houseCount || lastHotel != hasHotel);
        // After a sale the smaller number of houses is simply there, while the larger one shrinks away.
        var grows = isChange && (lastHotel || houseCount >= lastHouseCount);
        hotelTokenInstance.SetVisible(hasHotel, isChange);
        for (var i = 0; i < houseTokenInstances.Length; i++)
        {
            var isShown = !hasHotel && i == houseCount - 1;
            houseTokenInstances[i].SetVisible(isShown, isShown ? grows : isChange);
        }

        lastHouseCount = houseCount;
        lastHotel = hasHotel;
    }

    public void ResetDevelopmentVisualState() => (lastHouseCount, lastHotel) = (-1, false);
}
