using System.Text.RegularExpressions;

namespace Brelta.Client;

// Pictures that may differ by language. They stand in content/pictures under their key, a language's own with "-fa" or "-en" behind it.
public static partial class LocalizationManager
{
    public const string BoardTilesAssetTable = "BoardTiles";
    public const string UISpritesAssetTable = "UISprites";

    /// <summary>The game's name is set in type (<see cref="GameLogo"/>); this stands for it where a picture is asked for.</summary>
    const string Emblem = "die";

    /// <summary>By language, table and key; also what was not found.</summary>
    sealed class SpriteCache : Dictionary<(Language, string, string), Picture?>;

    /// <summary>While screens are still on their way, nothing should wait for another.</summary>
    [Spare]
    public static bool IsAddressablesSyncWaitUnsafe => GameUICache.IsSyncAddressablesLoadUnsafe;

    /// <summary>The picture of a key in the current language, else the one for all languages. Null when the table has neither.</summary>
    public static Picture? GetSprite(string? key, string? table = null)
    {
        if (string.IsNullOrEmpty(key))
            return null;
        table = string.IsNullOrEmpty(table) ? BoardTilesAssetTable : table;
        var cache = Host.Current.Own<SpriteCache>();
        if (!cache.TryGetValue((CurrentLanguage, table, key), out var picture))
            cache[(CurrentLanguage, table, key)] = picture = IsInTable(key, table) ? FindSprite(key) : null;
        return picture;
    }

    public static Picture? GetUiSprite(string? key) => GetSprite(key, UISpritesAssetTable);

    [Spare]
    public static Task<Picture?> GetSpriteAsync(string? key, string? table = null) => Task.FromResult(GetSprite(key, table));

    public static void ClearSpriteCache() => Host.Current.Own<SpriteCache>().Clear();

    static bool IsInTable(string key, string table) => (table, key.Split('.')[0]) is (UISpritesAssetTable, "ui") or (BoardTilesAssetTable, "tile");

    static Picture? FindSprite(string key)
    {
        var content = Host.Current.Content;
        if (content.HasPicture(key))
            return content.Picture(key);
        return key is UiHomeLogoKey or UiLoadingLogotypeKey ? content.Picture(Emblem) : null;
    }

    /// <summary>The key under which a picture of the tutorial, such as "Tutorial 3_0", has its versions by language. Null for any other.</summary>
    [Spare]
    public static string? TryGetTutorialStepSpriteKey(string? pictureName) =>
        int.TryParse(TutorialStep().Match(pictureName ?? "").Groups[1].Value, out var step) ? UiTutorialStepKeys.ElementAtOrDefault(step - 1) : null;

    [GeneratedRegex(@"(?:Tutorial|Tutor)\s*(\d+)", RegexOptions.IgnoreCase)]
    private static partial Regex TutorialStep();
}
