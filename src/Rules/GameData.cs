/*
 * Turns a JSON resource embedded in this assembly into a typed object; DeckData and MatchSettings
 * call it behind a Lazy and share the result. The generated context supplies the type information
 * and makes a key that the type doesn't have an error.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brelta.Rules;

/// <summary>Reads the files of content/boards, which are built into this library.</summary>
static class GameData
{
    public static T Read<T>(string name, JsonTypeInfo<T> type)
    {
        using var file = typeof(GameData).Assembly.GetManifestResourceStream($"{name}.json")
            ?? throw new FileNotFoundException($"{name}.json is not part of the rules.");
        // Deserialize gives null when the resource holds just the JSON literal null.
        return JsonSerializer.Deserialize(file, type) ?? throw new InvalidDataException($"{name}.json is empty.");
    }
}

[JsonSourceGenerationOptions(PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, UseStringEnumConverter = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
[JsonSerializable(typeof(BoardData))]
[JsonSerializable(typeof(DeckData))]
[JsonSerializable(typeof(MatchSettings))]
sealed partial class GameDataJson : JsonSerializerContext;
