using Brelta.Engine;
using Svg.Skia;

namespace Brelta.Pack;

/// <summary>Turns the drawings that the files of <c>pictures/</c> name into one <see cref="PictureFile"/>.</summary>
static class Pictures
{
    public static void Pack(string content, string output)
    {
        var library = new PictureLibrary(content);
        var pictures = library.Names.Select(name => (name, Draw(library.Svg(name)))).ToList();

        // Written beside and then put in its place, so that a build that was broken off leaves no half file.
        var path = Path.Combine(output, "pictures.pack");
        PictureFile.Write(path + ".new", pictures);
        File.Move(path + ".new", path, overwrite: true);
        Console.WriteLine($"Packed {pictures.Count} pictures.");
    }

    static byte[] Draw(string svg)
    {
        using var drawing = new SKSvg();
        using var data = drawing.FromSvg(svg)!.Serialize();
        return data.ToArray();
    }
}
