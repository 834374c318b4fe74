namespace Brelta.Client;

/// <summary>
/// Some cosmetics look different abroad. Their second picture has the name of the first and "_foreign" behind it;
/// those without one look the same everywhere.
/// </summary>
public static class CosmeticConfigRegionFaceSwap
{
    public static bool PreferForeignArt => LocalizationManager.IsForeign || !LocalizationManager.IsRightToLeft;

    public static string ResolveFace(string picture)
    {
        var foreign = $"{picture}_foreign";
        return PreferForeignArt && Host.Current.Content.HasPicture(foreign) ? foreign : picture;
    }

    [Spare]
    public static Picture? ResolvePawnBoardFace(PawnConfig? config) => config?.face;

    [Spare]
    public static Picture? ResolvePawnShopFace(PawnConfig? config) => config?.PawnFace;

    [Spare]
    public static Picture? ResolveLogoFace(LogoConfig? config) => config?.face;
}
