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
    /// <param name="part">The key under which it stands in the file; none for the whole file.</param>
    public T Read<T>(string name, string? part = null) where T : notnull
    {
        var key = (Text: Text(name), part, typeof(T));
        if (records.TryGetValue(key, out var record))
            return (T)record;
        try
        {
            record = ServerJson.ReadStrictly<T>(part is null ? key.Text : ServerJson.Write(ServerJson.Tree(key.Text)[part] ?? throw new JsonException("It is missing.", $"$.{part}", null, null)));
        }
        catch (JsonException error) when (replaced.GetValueOrDefault(name)?.Refuse(key.Text, error.Path) == true)
        {
            return Read<T>(name, part);
        }

        return (T)(records[key] = record);
    }

    /// <summary>A copy that may be changed.</summary>
    public JsonObject Tree(string name) => ServerJson.Tree(Text(name));

    /// <summary>Changes a file for this server alone.</summary>
    public void Edit(string name, Action<JsonObject> change)
    {
        var tree = Tree(name);
        change(tree);
        texts[name] = ServerJson.Write(tree);
    }

    public string Text(string name)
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
