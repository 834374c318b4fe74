using System.Text.Json;

namespace Brelta.Server;

/// <summary>The files of content/server and those that both sides share, by their name without ".json".</summary>
/// <param name="folder">Where a file of the same name takes the place of the built-in one, from the next read on.</param>
public sealed class ServerContent(string? folder = null)
{
    static readonly JsonDocumentOptions withComments = new() { CommentHandling = JsonCommentHandling.Skip };

    readonly Dictionary<string, string> texts = [];
    readonly Dictionary<(string Text, Type Type), object> records = [];

    /// <summary>Everybody gets the same object, so nobody may change it.</summary>
    public T Read<T>(string name) where T : notnull
    {
        var key = (Text(name), typeof(T));
        if (!records.TryGetValue(key, out var record))
            records[key] = record = ServerJson.Read<T>(key.Item1);
        return (T)record;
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
        if (folder is not null && Path.Combine(folder, $"{name}.json") is var file && File.Exists(file))
            return Compact(File.OpenRead(file));
        if (!texts.TryGetValue(name, out var text))
            texts[name] = text = Compact(typeof(ServerContent).Assembly.GetManifestResourceStream($"{name}.json") ?? throw new FileNotFoundException($"{name}.json is no content file."));
        return text;
    }

    static string Compact(Stream file)
    {
        using (file)
            return ServerJson.Write(JsonNode.Parse(file, documentOptions: withComments)!);
    }
}
