using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Client;

/// <summary>What players show and throw at each other: content/stickers.json and content/throwing-items.json.</summary>
static class SocialContent
{
    // Never change once read, so that games running side by side can share them.
    static readonly Lazy<IReadOnlyList<ThrowingItemConfig>> throwingItems = new(() => Read("throwing-items.json", SocialJson.Default.ThrowingItemConfigArray));
    static readonly Lazy<StickerPacks> stickers = new(() => Read("stickers.json", SocialJson.Default.StickerPacks));

    public static IReadOnlyList<ThrowingItemConfig> ThrowingItems => throwingItems.Value;

    public static StickerPacks Stickers => stickers.Value;

    static T Read<T>(string file, JsonTypeInfo<T> type)
    {
        using var stream = typeof(SocialContent).Assembly.GetManifestResourceStream(file)!;
        return JsonSerializer.Deserialize(stream, type)!;
    }
}

[JsonSourceGenerationOptions(UseStringEnumConverter = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(ThrowingItemConfig[]))]
[JsonSerializable(typeof(StickerPacks))]
sealed partial class SocialJson : JsonSerializerContext;
