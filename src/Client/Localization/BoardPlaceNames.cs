using System.Globalization;

namespace Brelta.Client;

/// <summary>English names for the places of the boards, where the server sends only a Persian one.</summary>
public static class BoardPlaceNames
{
    static readonly IReadOnlyList<TileData> places =
        [.. BoardData.For(GameDifficulty.Simple).Tiles, .. BoardData.For(GameDifficulty.Difficult).Tiles];

    static readonly Dictionary<string, string> FaToEn = places.DistinctBy(place => place.Name).ToDictionary(place => KeyOf(place.Name), place => place.NameEnglish);

    static readonly Dictionary<int, string> TileIdToEn = places.ToDictionary(place => place.Id, place => place.NameEnglish);

    /// <param name="cityTileId">The tile on which the place lies, as the server writes it.</param>
    public static string Pick(string? fa, string? en, string? legacy, string? cityTileId)
    {
        if (LocalizationManager.IsRightToLeft)
            return LocalizationManager.PickPreferLegacy(fa, en, legacy);
        if (string.IsNullOrWhiteSpace(en) && (TryGetEnglishForTileId(cityTileId, out var name) || TryGetEnglishForFa(string.IsNullOrWhiteSpace(fa) ? legacy : fa, out name)))
            return name;
        return LocalizationManager.PickPreferLegacy(fa, en, legacy);
    }

    public static bool TryGetEnglishForFa(string? persian, out string english) =>
        FaToEn.TryGetValue(KeyOf(persian ?? ""), out english!);

    public static bool TryGetEnglishForTileId(string? cityTileId, out string english)
    {
        english = "";
        return int.TryParse(cityTileId, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) && TileIdToEn.TryGetValue(id, out english!);
    }

    /// <summary>A place's name without spaces: people write them as spaces, as half-spaces or not at all.</summary>
    static string KeyOf(string name) => string.Concat(name.Where(letter => !char.IsWhiteSpace(letter) && letter != '\u200C'));
}
