/*
 * Turns whatever JSON stands in the place of the ranked players into a list: an array is read row
 * by row, and any other value becomes an empty list.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>While nobody has scored, the server sends something else than a list.</summary>
public sealed class TournamentTopPlayersConverter : JsonConverter<List<TournamentLeaderboardPlayer>>
{
    /// <summary>
    /// Without this the serializer would answer a JSON null itself, and Read could not turn it into
    /// an empty list.
    /// </summary>
    public override bool HandleNull => true;

    public override List<TournamentLeaderboardPlayer> Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        JsonElement.ParseValue(ref reader) is { ValueKind: JsonValueKind.Array } rows ? rows.Deserialize<List<TournamentLeaderboardPlayer>>(options)! : [];

    public override void Write(Utf8JsonWriter writer, List<TournamentLeaderboardPlayer>? value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, options);
}
