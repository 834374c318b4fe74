using System.Text.Json;

namespace Brelta.Client;

static class BannedWords
{
    /// <summary>The usual ones of both languages, Persian in both scripts. The server sends its list from the same file.</summary>
    public static readonly IReadOnlyList<string> BuiltIn = Read();

    static string[] Read()
    {
        using var file = typeof(BannedWords).Assembly.GetManifestResourceStream("banned-words.json")!;
        using var json = JsonDocument.Parse(file);
        return [.. json.RootElement.GetProperty("bannedWords").EnumerateArray().Select(word => word.GetString()!)];
    }
}
