using System.Collections.Concurrent;
using System.Text.Json;

namespace Brelta.Client;

/// <summary>The texts of one table in one language, as they stand in content/texts.</summary>
static class StringTable
{
    // Never changes once read, so that games running side by side can share it.
    static readonly ConcurrentDictionary<(string Table, string Locale), IReadOnlyDictionary<string, string>?> read = new();

    /// <summary>Null when there is no such table in this language.</summary>
    public static IReadOnlyDictionary<string, string>? Find(string table, string locale) => read.GetOrAdd((table, locale), Read);

    /// <summary>A table may be made of several files, one for each area.</summary>
    static Dictionary<string, string>? Read((string Table, string Locale) name)
    {
        var start = $"texts/{name.Table}.";
        var end = $".{name.Locale}.json";
        Dictionary<string, string>? texts = null;
        foreach (var file in typeof(StringTable).Assembly.GetManifestResourceNames())
        {
            if (file.StartsWith(start, StringComparison.OrdinalIgnoreCase) && file.EndsWith(end, StringComparison.Ordinal))
                ReadInto(texts ??= [], file);
        }

        return texts;
    }

    static void ReadInto(Dictionary<string, string> texts, string file)
    {
        using var stream = typeof(StringTable).Assembly.GetManifestResourceStream(file)!;
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);

        // Read token by token: a serializer would cost more at start than all the texts.
        var json = new Utf8JsonReader(bytes);
        var key = "";
        while (json.Read())
        {
            if (json.TokenType == JsonTokenType.PropertyName)
                key = json.GetString()!;
            else if (json.TokenType == JsonTokenType.String)
                texts[key] = json.GetString()!;
        }
    }
}
