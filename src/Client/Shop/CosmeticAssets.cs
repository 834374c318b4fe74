using System.Globalization;

namespace Brelta.Client;

/// <summary>The looks of the cosmetics that the game brings along, each at an address such as "Avatar7".</summary>
static class CosmeticAssets
{
    static readonly Tone[] tones = [Tone.Gold, Tone.Blue, Tone.Green, Tone.Red, Tone.White, Tone.Grey];

    // AWAITS shop: the looks of dice, pawns, boards and sticker packs.
    static readonly OrderedDictionary<CosmeticItemKind, (string Prefix, int First, int Last)> ranges = new()
    {
        [CosmeticItemKind.logos] = ("Logo_", 1, 28),
        [CosmeticItemKind.banners] = ("Banner_", 1, 26),
        [CosmeticItemKind.frames] = ("Frame_", 1, 23),
        [CosmeticItemKind.avatars] = ("Avatar", 0, 55),
    };

    /// <summary>In the order in which they are loaded.</summary>
    public static IEnumerable<CosmeticItemKind> Kinds => ranges.Keys;

    public static IEnumerable<string> Addresses(CosmeticItemKind kind) =>
        ranges.TryGetValue(kind, out var range) ? Enumerable.Range(range.First, range.Last - range.First + 1).Select(id => $"{range.Prefix}{id}") : [];

    public static CosmeticConfig? Find(CosmeticItemKind kind, string address) =>
        ranges.TryGetValue(kind, out var range) && address.StartsWith(range.Prefix, StringComparison.Ordinal)
        && int.TryParse(address[range.Prefix.Length..], CultureInfo.InvariantCulture, out var id) ? Find(kind, id) : null;

    public static CosmeticConfig? Find(CosmeticItemKind kind, int id) => kind switch
    {
        CosmeticItemKind.avatars or CosmeticItemKind.logos => WithPicture(id, $"{ranges[kind].Prefix}{id}"),
        CosmeticItemKind.frames when id > 0 => new(id, null, tones[(id - 1) % tones.Length].Body),
        CosmeticItemKind.banners when id > 0 => new(id, null, tones[id % tones.Length].Body),
        _ => null,
    };

    static CosmeticConfig? WithPicture(int id, string picture) => Host.Current.Content.HasPicture(picture) ? new(id, picture, default) : null;
}
