using System.Text.Json;

namespace Brelta.Server;

/// <summary>
/// A content file that an operator has laid beside the data, and may change at any time. A slip in it, or one that is only
/// half written, stops nobody: what could last be read goes on counting.
/// </summary>
sealed class ReplacedFile(string path, Action<string>? report)
{
    static readonly JsonDocumentOptions withComments = new() { CommentHandling = JsonCommentHandling.Skip, AllowDuplicateProperties = false };

    /// <summary>The texts in which nobody has found a slip, the latest last. One may show only when its part of the file is asked for.</summary>
    readonly List<string> usable = [];

    string? present, told;

    /// <summary>Null when there is no such file, or none that could ever be read.</summary>
    /// <param name="builtIn">The text whose place it takes.</param>
    public string? Read(string builtIn)
    {
        if (!File.Exists(path))
        {
            usable.Clear();
            present = null;
            return null;
        }

        try
        {
            var text = Compact(File.OpenRead(path));
            if (text != present)
                Take(text, builtIn);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            present = null;
            Tell(error is JsonException slip ? $"line {slip.LineNumber + 1}" : error.Message);
        }

        return usable.LastOrDefault();
    }

    /// <summary>Goes back to the text before this one, in which somebody has found a fault. False when it isn't from here.</summary>
    public bool Refuse(string text, string place)
    {
        if (!usable.Remove(text))
            return false;
        if (text == present)
            Tell(place);
        return true;
    }

    /// <summary>As one line without comments.</summary>
    public static string Compact(Stream file)
    {
        using (file)
            return ServerJson.Write(JsonNode.Parse(file, documentOptions: withComments)!);
    }

    void Take(string text, string builtIn)
    {
        present = text;
        told = null;
        if ((JsonNode.Parse(text) is { } whole ? PlaceOfOtherKind(whole, JsonNode.Parse(builtIn)) : "$") is { } slip)
        {
            Tell(slip);
            return;
        }

        usable.Remove(text);
        usable.Add(text);
    }

    void Tell(string problem)
    {
        if (told != problem)
            report?.Invoke($"{path} can't be used ({problem}). What could last be read goes on counting.");
        told = problem;
    }

    /// <summary>Where a value is of another kind than the built-in one, such as a text in place of a number, or a null stands in a list.</summary>
    static string? PlaceOfOtherKind(JsonNode? value, JsonNode? builtIn) => (value, builtIn) switch
    {
        (JsonArray entries, _) when entries.IndexOf(null) is >= 0 and var gap => $"{entries.GetPath()}[{gap}]",
        (null, _) or (_, null) => null,
        (JsonObject fields, JsonObject known) => fields.Select(field => PlaceOfOtherKind(field.Value, known[field.Key])).FirstOrDefault(place => place is not null),
        (JsonArray entries, JsonArray known) => entries.Select(entry => PlaceOfOtherKind(entry, known.FirstOrDefault())).FirstOrDefault(place => place is not null),
        _ => KindOf(value) == KindOf(builtIn) ? null : value.GetPath(),
    };

    static JsonValueKind KindOf(JsonNode value) => value.GetValueKind() is JsonValueKind.False ? JsonValueKind.True : value.GetValueKind();
}
