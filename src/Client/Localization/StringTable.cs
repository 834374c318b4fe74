using System.Collections.Concurrent;
using System.Text.Json;

namespace Brelta.Client;

/// <summary>The texts of one table in one language, as they stand in content/texts.</summary>
static class StringTable
{
    // Never changes once read, so that games running side by side can share it.
    static readonly ConcurrentDictionary<string, IReadOnlyDictionary<string, string>?> read = new();

    /// <summary>None when there is no such table in this language.</summary>
    public static IReadOnlyDictionary<string, string>? Find(string table, string locale) =>
        read.GetOrAdd($"{table.ToLowerInvariant()}.{locale}.json", Read);

    static Dictionary<string, string>? Read(string file)
    {
        using var stream = typeof(StringTable).Assembly.GetManifestResourceStream($"texts/{file}");
        if (stream is null)
            return null;
        var bytes = new byte[stream.Length];
        stream.ReadExactly(bytes);

        // Read token by token: a serializer would cost more at start than all the texts.
        var texts = new Dictionary<string, string>();
        var json = new Utf8JsonReader(bytes);
        var key = "";
        while (json.Read())
        {
            if (json.TokenType == JsonTokenType.PropertyName)
                key = json.GetString()!;
            else if (json.TokenType == JsonTokenType.String)
                texts[key] = json.GetString()!;
        }

        return texts;
    }
}
