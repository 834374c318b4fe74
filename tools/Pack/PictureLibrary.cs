/*
 * Looks up a picture's name in the JSON files and returns its SVG text. The constructor reads all
 * names at once, but a drawing is only read when Svg asks for it.
 */
using System.Text.Json;

namespace Brelta.Pack;

/// <summary>The drawings that the files of <c>pictures/</c> name.</summary>
sealed class PictureLibrary
{
    /// <summary>The game's own drawings, a file each.</summary>
    const string OwnSet = "drawn";

    readonly string content;
    /// <summary>
    /// Sorted, so that Names doesn't depend on the order in which the files are found.
    /// </summary>
    readonly SortedDictionary<string, string> entries = [];
    /// <summary>
    /// Filled on first use, so each set's large JSON is parsed once.
    /// </summary>
    readonly Dictionary<string, IconSet> sets = [];

    public PictureLibrary(string content)
    {
        this.content = content;
        foreach (var file in Directory.EnumerateFiles(Path.Combine(content, "pictures"), "*.json"))
        {
            foreach (var (name, entry) in JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file))!)
            {
                if (!entries.TryAdd(name, entry))
                    throw new FormatException($"The picture \"{name}\" stands in {Path.GetFileName(file)} and in another file.");
            }
        }
    }

    public IEnumerable<string> Names => entries.Keys;

    public string Svg(string name)
    {
        // Exactly one colon is allowed: "a:b" gives set a and icon b, while "a" and "a:b:c" throw.
        var (set, icon) = entries[name].Split(':') is [var first, var second] ? (first, second) : throw new FormatException($"The picture \"{name}\" needs SET:ICON.");
        if (set == OwnSet)
            return File.ReadAllText(Path.Combine(content, "pictures", OwnSet, icon + ".svg"));
        if (!sets.TryGetValue(set, out var icons))
            sets[set] = icons = new IconSet(Path.Combine(Packages.Folder(content), "@iconify-json", set));
        return icons.Svg(icon);
    }
}
