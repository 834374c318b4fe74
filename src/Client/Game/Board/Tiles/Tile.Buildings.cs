namespace Brelta.Client;

// Houses and the hotel. Which tile of a group may be built on next is the board's to say.
public partial class Tile
{
    public int GetHouseCount() => currentConfig.houseCount;

    public bool HasHotel => currentConfig.hasHotel;

    public int GetMaxHouseCount() => TileFigures.MaxHouseCountBeforeHotel;

    public bool HasAnyDevelopment => currentConfig.HasAnyDevelopment;

    [Spare]
    public string GetDevelopmentLabel() => LocalizationManager.Get(currentConfig switch
    {
        { hasHotel: true } => "game.hotel",
        { houseCount: 1 } => "game.one_house",
        { houseCount: > 1 } => "game.two_houses",
        _ => isInSameColor ? "game.full_set" : "game.no_buildings",
    });

    bool TakesHouse => TakesBuildings && currentConfig.houseCount < TileFigures.MaxHouseCountBeforeHotel;

    bool TakesHotel => TakesBuildings && currentConfig.houseCount >= TileFigures.MaxHouseCountBeforeHotel;

    bool TakesBuildings => GetTileType() == TileType.Street && isInSameColor && !HasHotel;

    public bool CanBuildHouse(Player? player) => player is not null && TakesHouse && player.CanSpendMoney(GetHousePrice());

    public bool CanBuildHotel(Player? player) => player is not null && TakesHotel && player.CanSpendMoney(GetHotelPrice());

    /// <summary>Puts up a house, for which the seat has paid.</summary>
    public bool TryBuildHouse()
    {
        if (!TakesHouse)
            return false;
        SetDevelopment(currentConfig.houseCount + 1, hotel: false);
        return true;
    }

    public bool TryBuildHotel()
    {
        if (!TakesHotel)
            return false;
        SetDevelopment(0, hotel: true);
        return true;
    }

    /// <summary>Takes the hotel away, which leaves two houses, or one house.</summary>
    public bool TrySellTopDevelopment()
    {
        if (!HasAnyDevelopment)
            return false;
        SetDevelopment(HasHotel ? TileFigures.MaxHouseCountBeforeHotel : currentConfig.houseCount - 1, hotel: false);
        return true;
    }

    /// <summary>Takes over what another device or the server says stands here.</summary>
    public void SyncDevelopment(int houseCount, bool hasHotel)
    {
        houseCount = Math.Clamp(houseCount, 0, TileFigures.MaxHouseCountBeforeHotel);
        if (houseCount != currentConfig.houseCount || hasHotel != currentConfig.hasHotel)
            SetDevelopment(houseCount, hasHotel);
    }

    public void ResetDevelopment()
    {
        tileUI?.ResetDevelopmentVisualState();
        SetDevelopment(0, hotel: false);
    }

    void SetDevelopment(int houseCount, bool hotel)
    {
        currentConfig.houseCount = houseCount;
        currentConfig.hasHotel = hotel;
        UpdateRent();
        boardManager?.RefreshRentPanel();
    }

    /// <summary>Shows the present buildings again, at once.</summary>
    public void ForceRefreshDevelopmentVisual()
    {
        tileUI?.ResetDevelopmentVisualState();
        tileUI?.UpdateDevelopment(currentConfig.houseCount, currentConfig.hasHotel);
    }
}
