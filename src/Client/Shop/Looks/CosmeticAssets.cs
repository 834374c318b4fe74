/*
 * Turns the embedded catalog and the sticker packs into one table of looks, keyed by name. The
 * first Find reads them all, and later ones only look up. Beside it stands a table of prefixes and
 * highest numbers, from which Addresses builds names without opening the catalog. The two have to
 * agree, since Find gives null for an address that has no look behind it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The looks that the game brings along in content/catalog.json, each at an address such as "Avatar7".</summary>
static class CosmeticAssets
{
    /// <summary>
    /// The order of the entries is the one that Kinds hands out, so moving an entry changes the
    /// order of loading. A prefix has to match the name that the config of its kind builds.
    /// </summary>
    static readonly OrderedDictionary<CosmeticItemKind, (string Prefix, int MaxId)> ranges = new()
    {
        [CosmeticItemKind.dices] = ("Dice", AllData.MaxDiceId),
        [CosmeticItemKind.pawns] = ("Pawn", AllData.MaxPawnId),
        [CosmeticItemKind.logos] = ("Logo_", AllData.MaxLogoId),
        [CosmeticItemKind.banners] = ("Banner_", AllData.MaxBannerId),
        [CosmeticItemKind.boards] = ("Board", AllData.MaxBoardPackId),
        [CosmeticItemKind.frames] = ("Frame_", AllData.MaxFrameId),
        [CosmeticItemKind.avatars] = ("Avatar", AllData.MaxAvatarId),
        [CosmeticItemKind.text_sticker_packs] = ("TextStickerPack", AllData.MaxTextStickerPackId),
        [CosmeticItemKind.image_sticker_packs] = ("PicStickerPack", AllData.MaxPicStickerPackId),
        [CosmeticItemKind.groupAvatars] = ("GroupAvatarConfig", 10),
    };

    // Never changed once read, so that games running side by side can share them.
    static readonly Lazy<Dictionary<string, CosmeticConfig>> byAddress = new(Read);

    /// <summary>The kinds that a player can own, in the order in which they are loaded.</summary>
    public static IEnumerable<CosmeticItemKind> Kinds => ranges.Keys.Where(kind => kind != CosmeticItemKind.groupAvatars);

    /// <summary>The addresses of all looks of a kind, numbered from 1; only the avatars have a number 0.</summary>
    public static IEnumerable<string> Addresses(CosmeticItemKind kind)
    {
        // A kind without an entry comes back as a null prefix and 0, not as an exception.
        var (prefix, maxId) = ranges.GetValueOrDefault(kind);
        var numbered = AllData.BuildAddresses(prefix, maxId) ?? [];
        return kind == CosmeticItemKind.avatars ? numbered.Prepend($"{prefix}0") : numbered;
    }

    public static CosmeticConfig? Find(string address) => byAddress.Value.GetValueOrDefault(address);

    static Dictionary<string, CosmeticConfig> Read()
    {
        using var file = typeof(CosmeticAssets).Assembly.GetManifestResourceStream("catalog.json")!;
        var looks = JsonSerializer.Deserialize(file, LooksJson.Default.Looks)!;
        // The sticker packs are not part of the catalog's record; SocialContent supplies them, and
        // they share the one space of names.
        CosmeticConfig[] all =
        [
            .. looks.avatars, .. looks.boards, .. looks.dices, .. looks.pawns, .. looks.frames, .. looks.banners, .. looks.logos, .. looks.groupAvatars,
            .. SocialContent.Stickers.pictures, .. SocialContent.Stickers.texts,
        ];
        // Two looks of one name make this throw, and the Lazy keeps the exception, so that later
        // calls of Find throw it again.
        return all.ToDictionary(config => config.name);
    }

    internal sealed record Looks(
        AvatarConfig[] avatars, BoardConfig[] boards, DiceConfig[] dices, PawnConfig[] pawns,
        FrameConfig[] frames, BannerConfig[] banners, LogoConfig[] logos, GroupAvatarConfig[] groupAvatars);

    /// <summary>
    /// Lets the catalog give a colour as a string, which Color.Parse turns into a value.
    /// </summary>
    internal sealed class HexColor : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) => Color.Parse(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) => throw new NotSupportedException("Looks are only read.");
    }
}

[JsonSourceGenerationOptions(
    GenerationMode = JsonSourceGenerationMode.Metadata, UseStringEnumConverter = true, PropertyNameCaseInsensitive = true,
    ReadCommentHandling = JsonCommentHandling.Skip, Converters = [typeof(CosmeticAssets.HexColor)])]
[JsonSerializable(typeof(CosmeticAssets.Looks))]
sealed partial class LooksJson : JsonSerializerContext;
