namespace Brelta.Client;

public sealed partial class AllData
{
    static readonly Tone[] tones = [Tone.Gold, Tone.Blue, Tone.Green, Tone.Red, Tone.White, Tone.Grey];

    /// <summary>How the cosmetic looks; none when there is no such one.</summary>
    public static Task<CosmeticConfig?> GetSingleConfig(CosmeticItemKind kind, int id) => Task.FromResult(kind switch
    {
        CosmeticItemKind.avatars => WithPicture(id, $"Avatar{id}"),
        CosmeticItemKind.logos => WithPicture(id, $"Logo_{id}"),
        CosmeticItemKind.frames when id > 0 => WithColor(id, tones[(id - 1) % tones.Length]),
        CosmeticItemKind.banners when id > 0 => WithColor(id, tones[id % tones.Length]),
        _ => null,
    });

    static CosmeticConfig WithColor(int id, Tone tone) => new(id, null, tone.Body);

    static CosmeticConfig? WithPicture(int id, string address)
    {
        var content = Host.Current.Content;
        return content.HasPicture(address) ? new CosmeticConfig(id, content.Picture(CosmeticConfigRegionFaceSwap.ResolveFace(address)), default) : null;
    }
}
