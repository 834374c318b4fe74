/*
 * Reads a reply in two passes. The first reads it in the usual shape; the second searches the raw
 * JSON for collections in several places, and what it finds replaces the first list and marks the
 * reply a success. If the second finds nothing, the first result stands. The small helpers at the
 * end make the second pass forgiving about the case of most keys and about the types of values.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Operators write the collections into the server's storage by hand, so they come in several places and shapes.</summary>
static class CollectionsReader
{
    const string EntryPrefix = "collection_";

    /// <summary>Null when the reply holds nothing.</summary>
    /// <exception cref="JsonException">The reply is no JSON at all.</exception>
    public static GetCollectionsStorageResponse? Read(string reply)
    {
        // The bare text null parses to a null node and so counts as nothing. This parse also lets
        // the exception for broken JSON out, before ReadUsualShape could catch it.
        if (string.IsNullOrWhiteSpace(reply) || JsonNode.Parse(reply) is null)
            return null;
        var response = ReadUsualShape(reply);
        response.ResolveCollectionList();
        TryNormalizeFlexibleCollectionsPayload(reply, response);
        return response;
    }

    static GetCollectionsStorageResponse ReadUsualShape(string reply)
    {
        try
        {
            // Can't be null here, since Read has already turned away a null reply.
            return Wire.Read<GetCollectionsStorageResponse>(reply)!;
        }
        catch (JsonException)
        {
            // Valid JSON of another shape ends up here; the empty response gives the second pass
            // something to fill.
            return new();
        }
    }

    /// <summary>A reply in which collections are found is a success, unless it refuses and gives a reason.</summary>
    static void TryNormalizeFlexibleCollectionsPayload(string reply, GetCollectionsStorageResponse response)
    {
        if (Wire.TryParse(reply) is not { } root)
            Log.Warning("Collections", "Flexible payload parse skipped: the reply is no plain JSON object.");
        else if (ShouldAttemptFlexibleCollectionsParse(root) && ExtractFlexibleCosmeticCollections(root) is { } found)
        {
            response.collections = found;
            response.error = null;
            response.success = true;
        }
    }

    /// <summary>
    /// Only an explicit false together with an error text stops the search. A reply with success
    /// false and no error is still searched.
    /// </summary>
    static bool ShouldAttemptFlexibleCollectionsParse(JsonObject root) =>
        Lenient(root, "success")?.GetValueKind() != JsonValueKind.False || string.IsNullOrWhiteSpace(WireValues.ReadText(root["error"]));

    /// <summary>The collections of the first place that has any, in the order in which they are shown.</summary>
    static List<CosmeticCollectionStorageDto>? ExtractFlexibleCosmeticCollections(JsonObject root)
    {
        var data = root["data"] as JsonObject;
        JsonNode?[] places = [root["collections"], data?["collections"], root, data];
        // The places are tried in turn, and a later one is read only if the earlier ones gave no
        // entry with a positive id. Entries without an order come last, by id: 5 with order 1,
        // then 1 and 2 with none.
        return places
            .Select(place => EntriesOf(place).OfType<JsonObject>().Select(Map).Where(entry => entry.collectionId > 0)
                .OrderBy(entry => entry.sortOrder).ThenBy(entry => entry.collectionId).ToList())
            .FirstOrDefault(entries => entries.Count > 0);
    }

    /// <summary>
    /// In an object only the prefix of the key counts, and the rest of it is ignored. An entry
    /// under "collection_7" that holds no id of its own gets 0 and is dropped.
    /// </summary>
    static IEnumerable<JsonNode?> EntriesOf(JsonNode? place) => place switch
    {
        JsonArray list => list,
        JsonObject map => map.Where(member => member.Key.StartsWith(EntryPrefix, StringComparison.OrdinalIgnoreCase)).Select(member => member.Value),
        _ => [],
    };

    static CosmeticCollectionStorageDto Map(JsonObject entry)
    {
        return new()
        {
            collectionId = Number(entry, "collectionId") ?? Number(entry, "id") ?? 0,
            avatarId = IdOf("avatar"),
            frameId = IdOf("frame"),
            bannerId = IdOf("banner"),
            logoId = IdOf("logo"),
            sortOrder = Number(entry, "order") ?? int.MaxValue,
            name = Text("name"),
            name_fa = Text("name_fa"),
            name_en = Text("name_en"),
            englishTitle = Text("englishTitle"),
            localization_key = Text("localization_key"),
            available_foreign = ReadNullableBool(entry, "available_foreign", "availableForeign"),
        };

        // Takes "frameId": 12 first; if that is missing or 0, "frame": {"id": 12} gives the same.
        // With neither, the id is 0.
        int IdOf(string part) => Number(entry, $"{part}Id") is { } id and not 0 ? id : Number(Lenient(entry, part) as JsonObject, "id") ?? 0;

        // A value that isn't a string gives null instead of an exception. Unlike the numbers,
        // these keys must match in case.
        string? Text(string key) => entry[key] is JsonValue value && value.TryGetValue(out string? text) ? text : null;
    }

    static int? Number(JsonObject? from, string key) => from is null ? null : WireValues.ReadInt(Lenient(from, key));

    /// <summary>A blank text says that the mark is not set; what can't be understood leaves it to the next key.</summary>
    static bool? ReadNullableBool(JsonObject from, params string[] keys)
    {
        // Missing keys, JSON nulls, objects and arrays drop out here, so the next spelling gets
        // its turn.
        foreach (var value in keys.Select(key => Lenient(from, key)).OfType<JsonValue>())
        {
            // Numbers are rounded first, so 0.4 is false and 0.6 is true. A quoted "1" isn't a
            // number and goes on to the words below.
            if (value.TryGetValue(out double number))
                return Math.Round(number) != 0;
            switch (value.ToString().Trim().ToLowerInvariant())
            {
                case "": return null;
                case "true" or "yes" or "1": return true;
                case "false" or "no" or "0": return false;
            }
        }

        return null;
    }

    /// <summary>
    /// An exact key wins even when its value is null; another casing is tried only when the exact
    /// key is absent.
    /// </summary>
    static JsonNode? Lenient(JsonObject from, string key) => from.TryGetPropertyValue(key, out var exact)
        ? exact
        : from.FirstOrDefault(member => member.Key.Equals(key, StringComparison.OrdinalIgnoreCase)).Value;
}
