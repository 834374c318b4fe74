namespace Brelta.Client;

/// <summary>The content of a sticker's message.</summary>
/// <param name="Item1">The id of the pack.</param>
/// <param name="Item2">The id of the sticker.</param>
public sealed record StickerData(int Item1, int Item2)
{
    /// <summary>Null for any other text.</summary>
    public static StickerData? Read(string text) =>
        text.StartsWith('{') && Wire.TryParse(text) is { } json && WireValues.ReadInt(json[nameof(Item1)]) is { } pack && WireValues.ReadInt(json[nameof(Item2)]) is { } sticker
            ? new(pack, sticker)
            : null;
}
