using System.Text.Json;
using Brelta.Engine;
using Svg.Skia;

namespace Brelta.Pack;

/// <summary>Turns the drawings that the files of <c>pictures/</c> name into one <see cref="PictureFile"/>.</summary>
static class Pictures
{
    public static void Pack(string content, string output)
    {
        var names = ReadNames(Path.Combine(content, "pictures"));
        var sets = new Dictionary<string, IconSet>();
        var pictures = new List<(string, byte[])>();
        foreach (var (name, entry) in names)
        {
            var (set, icon) = entry.Split(':') is [var first, var second] ? (first, second) : throw new FormatException($"The picture \"{name}\" needs SET:ICON.");
            if (!sets.TryGetValue(set, out var icons))
                sets[set] = icons = new IconSet(Path.Combine(Packages.Folder(content), "@iconify-json", set));
            pictures.Add((name, Draw(icons.Svg(icon))));
        }

        // Written beside and then put in its place, so that a build that was broken off leaves no half file.
        var path = Path.Combine(output, "pictures.pack");
        PictureFile.Write(path + ".new", pictures);
        File.Move(path + ".new", path, overwrite: true);
        Console.WriteLine($"Packed {pictures.Count} pictures.");
    }

    static SortedDictionary<string, string> ReadNames(string folder)
    {
        var names = new SortedDictionary<string, string>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
        {
            foreach (var (name, entry) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file))!)
            {
                if (!names.TryAdd(name, entry))
                    throw new FormatException($"The picture \"{name}\" stands in {Path.GetFileName(file)} and in another file.");
            }
        }

        return names;
    }

    static byte[] Draw(string svg)
    {
        using var drawing = new SKSvg();
        using var data = drawing.FromSvg(svg)!.Serialize();
        return data.ToArray();
    }
}
