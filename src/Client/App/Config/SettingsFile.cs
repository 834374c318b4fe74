using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Client;

/// <summary>Reads the settings that the operator lays beside the program.</summary>
static class SettingsFile
{
    public static bool Exists(string name) => File.Exists(FileOf(name));

    static string FileOf(string name) => Content.PathOf($"Stackwell/{name}.json");

    /// <summary>Null when there is no such file, or none that can be read.</summary>
    public static T? Read<T>(string name, JsonTypeInfo<T> type) where T : class
    {
        var file = FileOf(name);
        if (!File.Exists(file))
            return null;
        try
        {
            using var stream = File.OpenRead(file);
            return JsonSerializer.Deserialize(stream, type);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning("Settings", $"Could not read {name}: {error.Message}");
            return null;
        }
    }
}

// Generated while compiling: looking at the classes at run time would hold up the start.
[JsonSourceGenerationOptions(PropertyNameCaseInsensitive = true, UseStringEnumConverter = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true)]
[JsonSerializable(typeof(BuildConfig))]
[JsonSerializable(typeof(GlitchTipRuntimeConfig))]
[JsonSerializable(typeof(KavenegarSmsConfig))]
[JsonSerializable(typeof(Dictionary<string, JsonElement>))]
sealed partial class SettingsJson : JsonSerializerContext;
