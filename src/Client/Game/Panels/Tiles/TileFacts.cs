namespace Brelta.Client;

/// <summary>What a tile costs and earns. All panels about tiles list the same figures in the same order.</summary>
sealed class TileFacts : Column
{
    readonly FigureRow price = new("money-bag", "game.purchase_price");
    readonly FigureRow rent = new("key", "game.rent_price") { Pale = true };
    readonly FigureRow rentInSetHolder = new("sparkles", "game.full_set_rent");
    readonly FigureRow oneHouse = new("house", "game.rent_one_house") { Pale = true };
    readonly FigureRow twoHouses = new("houses", "game.rent_two_houses");
    readonly FigureRow hotel = new("hotel", "game.rent_hotel") { Pale = true };

    /// <summary>Stations and utilities have no buildings, but a rule of their own.</summary>
    readonly TextPrefab hint = new(fontSize: Look.Small) { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };

    /// <summary>The tourism event gives a stamp for a visit.</summary>
    readonly IranTourismCityStampSlotView iranTourismStampHolder = new() { Active = false };

    public TileFacts()
    {
        Gap = 8;
        Add(price, rent, rentInSetHolder, oneHouse, twoHouses, hotel, hint, iranTourismStampHolder);
    }

    /// <summary>Shows what a tile costs that can be bought now.</summary>
    public void ShowForSale(Tile tile)
    {
        var isDiscounted = tile is { IsBankOwnedForSale: false, HasDiscount: true };
        price.Number = tile.GetPrice();
        price.Before = isDiscounted ? tile.GetOriginalPrice() : null;
        price.Note = isDiscounted ? LocalizationManager.GetFormatted("game.percent", tile.GetDiscountPercentage()) : null;
        price.Pointed = true;
        SetupIranTourismHints(tile);
        ShowRents(tile);
    }

    void SetupIranTourismHints(Tile tile)
    {
        var stamp = IranTourismMatchUiGate.ShouldShowIranTourismInMatchUi && !tile.iranTourismTileEnteredThisGame
            ? TryResolveIranTourismStampForPanel(IranTourismPopupUtils.GetTourismCityTileId(tile))
            : null;
        iranTourismStampHolder.Active = stamp is not null;
        if (stamp is null)
            return;
        iranTourismStampHolder.SetData(stamp);
        iranTourismStampHolder.SetStampIcon(IranTourismStampSpriteLibrary.GetTilePanelIcon(stamp));
    }

    /// <summary>A street that the event's row doesn't list counts as a destination without tickets.</summary>
    static IranTourismCityStampData? TryResolveIranTourismStampForPanel(int tileId)
    {
        if (ServiceLocator.Get<AllData>().TryGetIranTourismStampForBoardTile(tileId, IranTourismPopupUtils.BoardInPlay, out var stamp, requireIncomplete: false))
            return stamp;
        return IranTourismStampSpriteLibrary.GetStampByCityId(tileId) is null
            ? null
            : new() { city_tile_id = FormattableString.Invariant($"{tileId}"), required_stamps = IranTourismCityStampData.UsualStamps };
    }

    /// <param name="due">What a visitor is asked for, if the panel is about that.</param>
    public void ShowOwned(Tile tile, int? due = null)
    {
        price.Number = tile.GetOriginalPrice();
        rent.Pointed = due is not null;
        ShowRents(tile);
        if (due is { } amount && tile.GetTileType() != TileType.PublicService)
            rent.Number = amount;
    }

    void ShowRents(Tile tile)
    {
        var kind = Tile.GetDetailInfoCategory(tile.GetTileType());
        rent.Value = kind == TileDetailInfoCategory.PublicService
            ? tile.GetPublicServiceRentMultiplierLabel(tile.IsInCompleteSet)
            : LocalizationManager.FormatNumber(tile.GetRent());
        rent.Note = GameManager.Instance is { bankRentDoubled: true } ? LocalizationManager.GetFormatted("game.times", 2) : null;
        // Whoever has the whole group charges for it already.
        rentInSetHolder.Active = !tile.IsInCompleteSet;
        rentInSetHolder.Value = kind == TileDetailInfoCategory.PublicService
            ? tile.GetPublicServiceRentMultiplierLabel(fullUtilitySetOwned: true)
            : LocalizationManager.FormatNumber(tile.GetSetRentWithBankRule());

        var isStreet = kind == TileDetailInfoCategory.Street;
        // Around one device nobody can build.
        oneHouse.Active = twoHouses.Active = hotel.Active = isStreet && GameManager.Instance is not { gameState.gameMode: GameMode.OfflinePlayer };
        oneHouse.Number = tile.GetRentForDevelopmentDisplay(1, hotel: false);
        twoHouses.Number = tile.GetRentForDevelopmentDisplay(2, hotel: false);
        hotel.Number = tile.GetRentForDevelopmentDisplay(0, hotel: true);
        hint.Active = !isStreet;
        hint.SetLocalizedText(kind == TileDetailInfoCategory.TrainStation ? "game.station_hint" : "game.utility_hint");
    }
}
