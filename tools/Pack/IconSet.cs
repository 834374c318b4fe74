using System.Text.Json;

namespace Brelta.Pack;

/// <summary>One set of drawings in the Iconify format: a JSON file with the inside of each SVG.</summary>
sealed class IconSet(string folder)
{
    readonly JsonElement root = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "icons.json"))).RootElement;

    public string Svg(string icon)
    {
        if (!root.GetProperty("icons").TryGetProperty(icon, out var entry))
            throw new KeyNotFoundException($"{Path.GetFileName(folder)} has no picture \"{icon}\".");
        var width = Length("width", entry);
        var height = Length("height", entry);
        // Plain icons are drawn white, so that a tint gives them any colour.
        var body = entry.GetProperty("body").GetString()!.Replace("currentColor", "#fff");
        return $"""<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 {width} {height}" width="{width}" height="{height}">{body}</svg>""";
    }

    int Length(string side, JsonElement entry) =>
        entry.TryGetProperty(side, out var own) ? own.GetInt32() : root.GetProperty(side).GetInt32();
}
