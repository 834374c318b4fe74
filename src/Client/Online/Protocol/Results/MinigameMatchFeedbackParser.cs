/*
 * Turns the raw JSON about a side game into one typed record, or null when it holds no such part.
 * TryParse hands Read to MatchRecords.TryRead; Read unwraps the envelope, finds the tourism and
 * the challenge part, then reads the top level and each part separately. All three pass through
 * InOneSpelling first. That works on a copy, so the same object can serve as top level and as
 * part.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>
/// Reads the news of a side game in a match. It comes in an envelope or bare, with the side game's part nested or spread over the
/// top level, and with either spelling of each key.
/// </summary>
public static class MinigameMatchFeedbackParser
{
    public const string Tag = "MinigameMatchFeedback";

    const int MaxLoggedTextLength = 240;
    const string TourismKind = "iran_tourism";
    const string ChallengeKind = "challenge";

    static readonly string[] envelopes = ["minigame_feedback", "minigameFeedback", "data", "payload"];
    static readonly string[] flags = ["show_ui", "ticket_granted", "stamp_granted", "mission_progressed", "mission_completed", "client_show_feedback"];

    /// <summary>Null for a text that holds no side game's part.</summary>
    public static MinigameMatchFeedbackWire? TryParse(string? rawJson) =>
        string.IsNullOrWhiteSpace(rawJson) ? null : MatchRecords.TryRead(rawJson, Read, Tag, $"Parse failed (json={Truncate(rawJson)})");

    public static string Truncate(string text) => text.Length > MaxLoggedTextLength ? text[..MaxLoggedTextLength] + "..." : text;

    static MinigameMatchFeedbackWire? Read(string rawJson)
    {
        var root = UnwrapEnvelope(Wire.Parse(rawJson));
        // A nested object wins. Without one the top level itself is the part, provided it holds a
        // key that gives it away.
        var tourism = root.First(TourismKind, "iranTourism") as JsonObject
            ?? (LooksLikeFlatIranTourismGrant(root) ? root : null);
        var challenge = root[ChallengeKind] as JsonObject ?? (root.ContainsKey("challenge_id") ? root : null);
        if (tourism is null && challenge is null)
            return null;

        var top = InOneSpelling(root);
        // The parts are read on their own below, so the top level is read without them.
        top.Remove(TourismKind);
        top.Remove(ChallengeKind);
        var feedback = Wire.Read<MinigameMatchFeedbackWire>(top)!;
        feedback.iran_tourism = tourism is null ? null : Wire.Read<IranTourismMatchLandReportResponse>(InOneSpelling(tourism));
        feedback.challenge = challenge is null ? null : Wire.Read<ChallengesQuestReportResponse>(InOneSpelling(challenge, isZeroUnset: true));
        // A missing kind follows the parts, tourism before challenge. A kind that already names
        // tourism gets the constant's spelling, even beside a lone challenge part.
        if (string.IsNullOrEmpty(feedback.kind) || feedback.kind.IsNamed("irantourism"))
            feedback.kind = tourism is not null || !string.IsNullOrEmpty(feedback.kind) ? TourismKind : ChallengeKind;
        return feedback;
    }

    /// <summary>
    /// The order of the list decides, not that of the message. What stands beside the envelope is
    /// dropped.
    /// </summary>
    static JsonObject UnwrapEnvelope(JsonObject root) => envelopes.Select(key => root[key]).OfType<JsonObject>().FirstOrDefault() ?? root;

    static bool LooksLikeFlatIranTourismGrant(JsonObject root) => root.HasAny("ticket_granted", "stamp_granted", "irantourism_id", "city_id", "city_tile_id");

    /// <summary>A copy in which the other spelling of a key fills in where the record's own says nothing.</summary>
    static JsonObject InOneSpelling(JsonObject source, bool isZeroUnset = false)
    {
        var copy = new JsonObject(source.Where(member => member.Value is not null).Select(member => KeyValuePair.Create(member.Key, member.Value?.DeepClone())));
        foreach (var (key, value) in source)
        {
            // The converter would make iran_tourism_id of iranTourismId, hence the entry by hand.
            var own = key switch { "type" => "kind", "iranTourismId" => "irantourism_id", _ => JsonNamingPolicy.SnakeCaseLower.ConvertName(key) };
            // With city_id -1 and cityId 7 the result is 7; a city_id of 3 would stay. For a flag,
            // false is an answer too, so show_ui false stands against showUi true.
            if (own != key && value is not null && (flags.Contains(own) ? !IsFlag(copy[own]) : SaysNothing(copy[own], isZeroUnset)))
                copy[own] = value.DeepClone();
        }

        foreach (var flag in flags.Where(copy.ContainsKey))
            copy[flag] = FlatMessage.IsTrue(FlatMessage.TextOf(copy[flag]).Trim());
        // A lone id becomes a list: 12 gives [12], and -1 gives an empty one. The clone is needed
        // because a JsonNode can have only one parent.
        if (copy["pending_reveal_city_ids"] is JsonValue city)
            copy["pending_reveal_city_ids"] = SaysNothing(city, isZeroUnset) ? new JsonArray() : new JsonArray(city.DeepClone());
        return copy;
    }

    static bool IsFlag(JsonNode? value) => FlatMessage.TextOf(value) is var text && (text == "1" || bool.TryParse(text, out _));

    /// <summary>
    /// Zero counts as a value in the top level and the tourism part, but as unset in a challenge,
    /// where the limit is 1.
    /// </summary>
    static bool SaysNothing(JsonNode? value, bool isZeroUnset) =>
        value is JsonArray { Count: 0 } || FlatMessage.TextOf(value) is "" or "False" || WireValues.ReadInt(value) < (isZeroUnset ? 1 : 0);
}
