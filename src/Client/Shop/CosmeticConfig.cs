namespace Brelta.Client;

/// <summary>How one cosmetic looks.</summary>
/// <param name="ID">Its number within its kind, as players' records name it.</param>
/// <param name="picture">The name of its picture; none for frames and banners, which are made of colour.</param>
public sealed record CosmeticConfig(int ID, string? picture, Brush Color)
{
    /// <summary>Chosen when it is asked for: the looks are loaded before the player's region is known.</summary>
    public Picture? face => picture is null ? null : Host.Current.Content.Picture(CosmeticConfigRegionFaceSwap.ResolveFace(picture));
}
