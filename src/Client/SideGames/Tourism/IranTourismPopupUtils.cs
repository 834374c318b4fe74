using System.Globalization;

namespace Brelta.Client;

/// <summary>Cities lie on the normal board and countries on the world board. The id of a tile tells which.</summary>
public static class IranTourismPopupUtils
{
    public const int WorldBoardCityTileIdMin = 25;

    public static GameDifficulty BoardInPlay => GameManager.Instance?.GetGameDifficulty ?? GameDifficulty.Simple;

    /// <summary>-1 for what is no number.</summary>
    public static int ParseBoardTileId(string? cityTileId) => int.TryParse(cityTileId?.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : -1;

    /// <summary>-1 for no tile.</summary>
    public static int GetTourismCityTileId(Tile? tile) => tile?.GetIranTourismCityTileId() ?? -1;

    public static bool IsWorldBoardTourismTile(int tileId) => tileId >= WorldBoardCityTileIdMin;

    public static bool IsWorldTourismStamp(IranTourismCityStampData? stamp) => IsWorldBoardTourismTile(ParseBoardTileId(stamp?.city_tile_id));

    public static bool TourismCityTileIdMatchesDifficulty(int tourismCityTileId, GameDifficulty difficulty) =>
        tourismCityTileId >= 1 && IsWorldBoardTourismTile(tourismCityTileId) == (difficulty == GameDifficulty.Difficult);

    [Spare]
    public static bool StampMatchesTourismDifficulty(IranTourismCityStampData? stamp, GameDifficulty difficulty) =>
        ParseBoardTileId(stamp?.city_tile_id) >= 0 && IsWorldTourismStamp(stamp) == (difficulty == GameDifficulty.Difficult);

    /// <summary>"City" or "country", for a sentence about it.</summary>
    public static string DestinationNounForStamp(IranTourismCityStampData stamp) => LocalizationManager.Get(IsWorldTourismStamp(stamp) ? "travel.country" : "travel.city");
}
