/*
 * Copies two font files and their licence from the restored npm package to the output folder,
 * which must exist already.
 */
namespace Brelta.Pack;

/// <summary>Copies the weights of the one typeface, and its licence.</summary>
static class Fonts
{
    /// <summary>
    /// Each name is both folder and part of the file name, so it must match the package exactly.
    /// </summary>
    static readonly string[] weights = ["600SemiBold", "800ExtraBold"];

    public static void Copy(string content, string output)
    {
        var package = Path.Combine(Packages.Folder(content), "@expo-google-fonts", "vazirmatn");
        foreach (var weight in weights)
            File.Copy(Path.Combine(package, weight, $"Vazirmatn_{weight}.ttf"), Path.Combine(output, $"Vazirmatn-{weight}.ttf"), overwrite: true);
        File.Copy(Path.Combine(package, "LICENSE_FONT"), Path.Combine(output, "vazirmatn.txt"), overwrite: true);
    }
}
