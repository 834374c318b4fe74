using System.Text.Json.Nodes;

namespace Brelta.Server;

/// <summary>Serves the pictures and pages of content/server/web. They are built in, so no request ever names a path on the disk.</summary>
sealed class WebFiles : Feature
{
    static readonly HashSet<string> all = [.. typeof(WebFiles).Assembly.GetManifestResourceNames().Where(name => name.StartsWith("web/", StringComparison.Ordinal))];

    public static bool Has(string name) => all.Contains($"web/{name}");

    public static bool IsNamedIn(string json) => all.Any(name => json.Contains($"\"{name["web/".Length..]}\"", StringComparison.Ordinal));

    /// <summary>Puts addresses into a record: where one of the keys names a file of these, the one at which this caller finds it.</summary>
    public static JsonObject Resolve(JsonObject record, Request request, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (record[key] is JsonValue file)
                record[key] = request.WebAddress($"{file}");
        }

        return record;
    }

    [Route("GET /web/{file}", Access.Anybody)]
    static WebAnswer Serve(Request request)
    {
        var name = request.Part("file");
        if (!Has(name))
            throw ApiError.NotFound("Not Found");
        using var file = typeof(WebFiles).Assembly.GetManifestResourceStream($"web/{name}")!;
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return new WebAnswer(200, name.EndsWith(".png", StringComparison.Ordinal) ? "image/png" : "text/html; charset=utf-8", bytes);
    }
}
