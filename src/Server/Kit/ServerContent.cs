using System.Text.Json;

namespace Brelta.Server;

/// <summary>The files of content/server and those that both sides share, by their name without ".json".</summary>
/// <param name="folder">Where a file of the same name takes the place of the built-in one, from the next read on.</param>
/// <param name="report">Hears of every such file that can't be read.</param>
public sealed class ServerContent(string? folder = null, Action<string>? report = null)
{
    readonly Dictionary<string, string> texts = [];
    readonly Dictionary<string, ReplacedFile> replaced = [];
    readonly Dictionary<(string Text, string? Part, Type Type), object> records = [];

    /// <summary>Everybody gets the same object, so nobody may change it.</summary>
    /// <param name="part">The key under which it stands in the file; null for the whole file.</param>
    public T Read<T>(string name, string? part = null) where T : notnull => Use<T>(name, part).Record;

    /// <summary>As it stands in the file, for the games. They get only what this server can read itself.</summary>
    public string Text<T>(string name) where T : notnull => Use<T>(name, part: null).Text;

    /// <summary>The same as a copy that may be changed.</summary>
    public JsonObject Tree<T>(string name) where T : notnull => ServerJson.Tree(Text<T>(name));

    /// <summary>Changes a file for this server alone.</summary>
    public void Edit(string name, Action<JsonObject> change)
    {
        var tree = ServerJson.Tree(Latest(name));
        change(tree);
        texts[name] = ServerJson.Write(tree);
    }

    (string Text, T Record) Use<T>(string name, string? part) where T : notnull
    {
        var text = Latest(name);
        if (records.TryGetValue((text, part, typeof(T)), out var known))
            return (text, (T)known);
        try
        {
            var record = ServerJson.ReadStrictly<T>(part is null ? text : ServerJson.Write(ServerJson.Tree(text)[part] ?? throw new JsonException("It is missing.", "$", null, null)));
            records[(text, part, typeof(T))] = record;
            return (text, record);
        }
        catch (JsonException error)
        {
            if (replaced.GetValueOrDefault(name)?.Refuse(text, PlaceOf(error, part)) != true)
                throw;
            return Use<T>(name, part);
        }
    }

    static string PlaceOf(JsonException error, string? part)
    {
        var place = error.Path ?? "$";
        return part is null ? place : $"$.{part}{place[1..]}";
    }

    string Latest(string name)
    {
        if (!texts.TryGetValue(name, out var text))
            texts[name] = text = ReplacedFile.Compact(typeof(ServerContent).Assembly.GetManifestResourceStream($"{name}.json") ?? throw new FileNotFoundException($"{name}.json is no content file."));
        if (folder is null)
            return text;
        if (!replaced.TryGetValue(name, out var file))
            replaced[name] = file = new ReplacedFile(Path.Combine(folder, $"{name}.json"), report);
        return file.Read(text) ?? text;
    }
}
