/*
 * Turns the server's texts about donations into DTOs, for the config, the hub, the actions and the
 * clan's monthly counts. Most reads go through TryRead, which logs a JsonException and gives null,
 * so that the caller can fall back with ??. ParseHub first reads the whole hub, then settles for
 * the pin alone, and last sets the pin to the newest open request. ParseClanDonationStatsPayload
 * has no such net and throws to its caller.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Reads what the server says about donations, and keeps as much of a faulty answer as can be used.</summary>
public static class DonationReplies
{
    public const string PinLogTag = "DonationPin";

    /// <summary>
    /// The config may come wrapped in a response or bare. The bare reading is tried when the
    /// wrapper holds no config, and the client's own rules apply when neither gives one or the text
    /// is malformed.
    /// </summary>
    public static DonationConfigDto ParseConfig(string? text) =>
        TryRead(() => Wire.Read<DonationConfigResponse>(text)?.config ?? Wire.Read<DonationConfigDto>(text), "GetDonationConfig parse error")
        ?? DonationConfigDto.CreateClientFallback();

    /// <summary>Null when not even a pin can be found in it.</summary>
    public static DonationHubDto? ParseHub(string text)
    {
        // Text that is no object gives null at once. If the full reading throws a JsonException,
        // the second attempt keeps only the pin fields and the first active request.
        var hub = Wire.TryParse(text) is not { } json ? null
            : TryRead(() => ParseDonationHubPayload(json), "GetDonationHub parse failed") ?? TryRead(() => TryBuildMinimalHubFromRawJson(json), "minimal hub extract failed");
        if (hub is null)
            return null;
        // A reply that has a pin or an active request counts as a success, even if its own flag is
        // missing or false.
        hub.success |= HasPin(hub);
        // Of open requests created at 100 and 200, the one at 200 takes over the pin ids, whatever
        // the server named. A missing time counts as 0, and with no open request the pin stays as
        // told.
        if (hub.activeRequests.Where(request => request.IsOpen).MaxBy(request => request.createdAt ?? 0) is { } newest)
        {
            hub.pinRequestId = newest.requestId;
            hub.pinMessageId = newest.channelMessageId;
            EnsureDonationHubPinFields(hub, newest);
        }
        return hub;
    }

    static DonationHubDto ParseDonationHubPayload(JsonObject json)
    {
        var hub = ReadPin(json);
        hub.success = Wire.Read<bool>(json["success"]);
        hub.error = Wire.Read<string>(json["error"]);
        hub.canCreateRequest = Wire.Read<bool?>(json.FirstGiven("canCreateRequest", "can_create_request")) ?? true;
        hub.createDisabledReason = Wire.Read<string>(json.FirstGiven("createDisabledReason", "create_disabled_reason"));
        hub.myCooldownEndsAt = Wire.Read<long?>(json.FirstGiven("myCooldownEndsAt", "my_cooldown_ends_at"));
        hub.unseenDonateActivity = Wire.Read<int>(json.FirstGiven("unseenDonateActivity", "unseen_donate_activity"));
        hub.clanMonthlyDonations = Wire.Read<int>(json.FirstGiven("clanMonthlyDonations", "clan_monthly_donations"));
        // Config and inventory are guarded one by one, so a malformed one costs only itself: the
        // config keeps the fallback and the inventory is null. A JsonException from the plain
        // values above ends the whole reading and sends ParseHub to its second attempt.
        hub.config = TryRead(() => Wire.Read<DonationConfigDto>(json["config"] as JsonObject), "config parse skipped") ?? hub.config;
        hub.inventory = TryRead(() => Wire.Read<DonationInventorySnapshotDto>(json["inventory"] as JsonObject), "inventory parse skipped");
        hub.activeRequests = ParseDonationRequestList(json["activeRequests"], openByDefault: true);
        hub.completedRequests = ParseDonationRequestList(json["completedRequests"], openByDefault: false);
        return hub;
    }

    static DonationHubDto? TryBuildMinimalHubFromRawJson(JsonObject json)
    {
        var hub = ReadPin(json);
        // Little is known of the hub here, and ChatDonationPopup refuses new requests while this
        // is false.
        hub.canCreateRequest = false;
        if (json["activeRequests"] is JsonArray and [JsonObject first, ..])
        {
            hub.activeRequests.Add(ParseDonationRequestObject(first, openByDefault: true));
            EnsureDonationHubPinFields(hub, hub.activeRequests[0]);
        }
        return HasPin(hub) ? hub : null;
    }

    static DonationHubDto ReadPin(JsonObject json) => new()
    {
        pinRequestId = Wire.Read<string>(json["pinRequestId"]),
        pinMessageId = Wire.Read<string>(json["pinMessageId"]),
        pinRequesterName = Wire.Read<string>(json["pinRequesterName"]),
        pinType = Wire.Read<string>(json["pinType"]),
        pinLabel = Wire.Read<string>(json["pinLabel"]),
    };

    static bool HasPin(DonationHubDto hub) => hub.activeRequests.Count > 0 || !string.IsNullOrEmpty(hub.pinRequestId) || !string.IsNullOrEmpty(hub.pinMessageId);

    /// <summary>
    /// Fills only the pin fields that are still empty, so what the server gave is kept.
    /// </summary>
    static void EnsureDonationHubPinFields(DonationHubDto hub, DonationRequestDto request)
    {
        hub.pinRequestId = Or(hub.pinRequestId, request.requestId);
        hub.pinMessageId = Or(hub.pinMessageId, request.channelMessageId);
        hub.pinRequesterName = Or(hub.pinRequesterName, request.requesterName);
        hub.pinType = Or(hub.pinType, request.type);

        static string? Or(string? given, string? otherwise) => string.IsNullOrEmpty(given) ? otherwise : given;
    }

    /// <summary>
    /// Anything but an array gives an empty list. A malformed row is logged and skipped, and the
    /// others stay.
    /// </summary>
    static List<DonationRequestDto> ParseDonationRequestList(JsonNode? list, bool openByDefault) =>
        [.. (list as JsonArray ?? []).OfType<JsonObject>().Select(row => TryRead(() => ParseDonationRequestObject(row, openByDefault), "skip bad request row")).OfType<DonationRequestDto>()];

    static DonationRequestDto ParseDonationRequestObject(JsonObject row, bool openByDefault)
    {
        // Takes the donations out of the row itself before reading, so a request parsed here has
        // an empty list, and oddly shaped donations can't make the row fail.
        row.Remove(nameof(DonationRequestDto.donations));
        var request = Wire.Read<DonationRequestDto>(row)!;
        // Deserializing has turned a missing status into "Open". For completed requests the row's
        // own value is put back, so a missing one stays null.
        if (!openByDefault)
            request.status = Wire.Read<string>(row["status"]);
        return request;
    }

    /// <param name="held">Its tickets stay where the reply's record names none.</param>
    public static DonationActionResultDto ParseDonationActionResult(ServerResult<string> answer, string callId, PlayerInfo? held) => !answer.Success || string.IsNullOrEmpty(answer.Data)
        ? new() { error = LocalizationManager.Get("error.no_answer"), errorCode = "rpc_failed" }
        : TryRead(() => ReadActionResult(answer.Data, held), $"{callId} parse error")
            ?? new() { error = LocalizationManager.Get("donation.invalid_response"), errorCode = "parse_failed" };

    static DonationActionResultDto? ReadActionResult(string text, PlayerInfo? held)
    {
        var result = Wire.Read<DonationActionResultDto>(text);
        // The player is read apart, so that it can be merged with the held record; if that gives
        // nothing, the plainly read one stays. A null result is passed on, and the caller reports
        // it as parse_failed.
        result?.player = PlayerRecordMerge.ReadKeepingMaps(Wire.TryParse(text)?["player"], held) ?? result.player;
        return result;
    }

    /// <exception cref="JsonException">It is no object, or a value is of the wrong kind.</exception>
    public static ClanDonationStatsDto ParseClanDonationStatsPayload(string text, string clanId)
    {
        var json = Wire.TryParse(text) ?? throw new JsonException("The reply is no object.");
        var members = (json.FirstGiven("memberMonthlyDonations", "member_monthly_donations") as JsonObject ?? [])
            .Where(member => member.Key != "").ToDictionary(member => member.Key, member => WireValues.ReadOptionalInt(member.Value, 0));
        // A total below 1 gives way to the sum of the members: with 3 and 4 donated and 0 told,
        // the clan has 7.
        var total = Wire.Read<int>(json.FirstGiven("monthlyDonationsTotal", "monthly_donations_total"));
        return new()
        {
            success = Wire.Read<bool?>(json["success"]) ?? true,
            error = Wire.Read<string>(json["error"]),
            clanId = Wire.Read<string>(json.FirstGiven("clanId", "clan_id")) ?? clanId,
            monthKey = Wire.Read<string>(json.FirstGiven("monthKey", "month_key")),
            monthlyDonationsTotal = total < 1 ? members.Values.Sum() : total,
            memberMonthlyDonations = members,
        };
    }

    /// <summary>
    /// Only a JsonException becomes null; other exceptions pass through to the caller.
    /// </summary>
    static T? TryRead<T>(Func<T?> read, string failure) where T : class
    {
        try
        {
            return read();
        }
        catch (JsonException error)
        {
            Log.Warning(PinLogTag, $"{failure}: {error.Message}");
            return null;
        }
    }
}
