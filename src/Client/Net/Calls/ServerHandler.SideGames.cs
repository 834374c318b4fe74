/*
 * Sends the calls of the four side games and returns each answer as a ServerResult. Most methods
 * go through SideGame, which asks for a record and leaves the verdict to Judge; entering a game
 * goes through EnterSideGame, which adds a record for failures. Methods that log more, or that
 * need the raw reply, call Judge directly with their own work. Judge counts a call as successful
 * when the record's success flag is true, hands on a refused record, and turns an exception into a
 * warning and a failed result. The payload helpers at the end build the milestone and city
 * payloads, whose member names are part of the contract with the server.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// The four side games. The server decides everything in them; a refusal comes back as a failure that holds its record.
public partial class ServerHandler
{
    const string PuzzleTag = "[Puzzle]", ChallengesTag = "[Challenges]", BuildingTag = "[Building]", TourismTag = "[IranTourism]";
    /// <summary>
    /// Limits, in characters, on how much of a reply goes into a warning: the first for the lists
    /// of events, the second for a declined tourism claim.
    /// </summary>
    const int SnippetLength = 200, DeclinedClaimLength = 400;

    /// <summary>The events of all four games at once.</summary>
    public Task<ServerResult<PlayerActiveMinigamesBundleResponse>> GetPlayerActiveMinigamesBundle() =>
        Judge<PlayerActiveMinigamesBundleResponse>("[Minigames] GetPlayerActiveMinigamesBundle failed: ", async () =>
        {
            const string id = "minigames_get_player_active_state";
            var reply = await Send(id);
            // Read before the reply is checked, so that the warnings below can tell an empty reply
            // from one that is unreadable or refused.
            var bundle = Wire.Read<PlayerActiveMinigamesBundleResponse>(reply);
            // An empty reply must be tested first, because a bundle that is null would also match
            // the second test and be reported as bad JSON.
            if (string.IsNullOrEmpty(reply))
                Warn($"[Minigames] Bundle RPC '{id}' returned empty response (not registered or network).");
            else if (bundle is not { success: true })
                Warn($"[Minigames] Bundle success=false or bad JSON. error={(bundle is null ? "deserialize_or_failed" : bundle.error)} snip={TruncateForLog(reply, SnippetLength)}");
            // A refused bundle is returned all the same; Judge makes it a failure that still holds
            // the record.
            return bundle;
        });

    public Task<ServerResult<PuzzleMinigameListResponse>> GetActivePuzzleMinigames() =>
        SideGame<PuzzleMinigameListResponse>(PuzzleTag, "puzzle_get_active_puzzle_minigames");

    /// <summary>
    /// The parameter's name becomes the member's name in the payload, here and in the other calls
    /// that use an anonymous object. Renaming the parameter changes what the server receives.
    /// </summary>
    public Task<ServerResult<PuzzleEnterResponse>> EnterPuzzleMinigame(string puzzleMinigameId) =>
        EnterSideGame<PuzzleEnterResponse>(PuzzleTag, "puzzle_enter_puzzle_minigame", new { puzzleMinigameId });

    /// <summary>
    /// Without a safepointKey the payload names just the event, and the key is left out rather than
    /// sent as null. The nameof ties the member's name to the parameter, so renaming it changes the
    /// payload.
    /// </summary>
    public Task<ServerResult<PuzzleClaimSafepointResponse>> ClaimPuzzleSafepointRewards(string puzzleMinigameId, string? safepointKey = null) =>
        SideGame<PuzzleClaimSafepointResponse>(PuzzleTag, "puzzle_claim_puzzle_safepoint_rewards", Milestone(nameof(puzzleMinigameId), puzzleMinigameId, safepointKey));

    public Task<ServerResult<PuzzleAckRevealResponse>> AckPuzzlePieceRevealedInUi(string puzzleMinigameId, string pieceId) =>
        SideGame<PuzzleAckRevealResponse>(PuzzleTag, "puzzle_ack_pieces_revealed_in_ui", new { puzzleMinigameId, pieceId });

    public Task<ServerResult<ChallengesMinigameListResponse>> GetActiveChallengesMinigames() =>
        SideGame<ChallengesMinigameListResponse>(ChallengesTag, "challenge_get_active_challenge_minigames");

    public Task<ServerResult<ChallengesEnterResponse>> EnterChallengesMinigame(string challengeMinigameId) =>
        EnterSideGame<ChallengesEnterResponse>(ChallengesTag, "challenge_enter_challenge_minigame", new { challengeMinigameId });

    public Task<ServerResult<ChallengesRollDiceResponse>> RollChallengesDice(string challengeMinigameId) =>
        SideGame<ChallengesRollDiceResponse>(ChallengesTag, "challenge_roll_challenge_dice", new { challengeMinigameId });

    public Task<ServerResult<ChallengesRerollMissionResponse>> RerollChallengesMission(string challengeMinigameId) =>
        SideGame<ChallengesRerollMissionResponse>(ChallengesTag, "challenge_reroll_mission", new { challengeMinigameId });

    public Task<ServerResult<ChallengesClaimSafepointResponse>> ClaimChallengesSafepointRewards(string challengeMinigameId, string? safepointKey = null) =>
        SideGame<ChallengesClaimSafepointResponse>(ChallengesTag, "challenge_claim_challenge_safepoint_rewards", Milestone(nameof(challengeMinigameId), challengeMinigameId, safepointKey));

    /// <summary>
    /// payloadJson travels as a string member, so its JSON stays text inside the payload and does
    /// not become a nested object.
    /// </summary>
    public Task<ServerResult<ChallengesQuestReportResponse>> ReportChallengeQuestEvent(string challengeMinigameId, string questEventKey, string? payloadJson) =>
        SideGame<ChallengesQuestReportResponse>(ChallengesTag, "challenge_report_quest_event", new { challengeMinigameId, questEventKey, payloadJson });

    /// <summary>
    /// Written out instead of using SideGame because it warns about an empty reply and a refused
    /// one in different words, and logs the whole exception.
    /// </summary>
    public Task<ServerResult<BuildingMinigameListResponse>> GetActiveBuildingMinigames() =>
        Judge<BuildingMinigameListResponse>($"{BuildingTag} GetActiveBuildingMinigames failed: ", withTrace: true, ask: async () =>
        {
            const string id = "building_get_active_building_minigames", from = $"{BuildingTag} GetActiveBuildingMinigames:";
            var reply = await Send(id);
            var list = Wire.Read<BuildingMinigameListResponse>(reply);
            // The order matters as in the bundle call: an empty reply is reported as such, and
            // what remains is a refusal or a reply that reads as null.
            if (string.IsNullOrEmpty(reply))
                Warn($"{from} empty RPC payload for '{id}' (RPC not registered on server, or network). Home building button stays hidden.");
            else if (list is not { success: true })
                Warn($"{from} server returned success=false or bad JSON. error={(list is null ? "deserialize_null" : list.error)} payload_snip={TruncateForLog(reply, SnippetLength)}");
            return list;
        });

    public Task<ServerResult<BuildingEnterResponse>> EnterBuildingMinigame(string buildingMinigameId) =>
        EnterSideGame<BuildingEnterResponse>(BuildingTag, "building_enter_building_minigame", new { buildingMinigameId });

    public Task<ServerResult<BuildingBuildFloorResponse>> BuildBuildingFloor(string buildingMinigameId, string optionKey) =>
        SideGame<BuildingBuildFloorResponse>(BuildingTag, "building_build_floor", new { buildingMinigameId, optionKey });

    public Task<ServerResult<BuildingClaimSafepointResponse>> ClaimBuildingSafepointRewards(string buildingMinigameId, string? safepointKey = null) =>
        SideGame<BuildingClaimSafepointResponse>(BuildingTag, "building_claim_building_safepoint_rewards", Milestone(nameof(buildingMinigameId), buildingMinigameId, safepointKey));

    public Task<ServerResult<BuildingChestStatusResponse>> GetBuildingChestStatus() =>
        SideGame<BuildingChestStatusResponse>(BuildingTag, "building_get_chest_status");

    public Task<ServerResult<BuildingChestOpenResponse>> OpenBuildingChest() =>
        SideGame<BuildingChestOpenResponse>(BuildingTag, "building_open_chest");

    public Task<ServerResult<IranTourismMinigameListResponse>> GetActiveIranTourismMinigames() =>
        SideGame<IranTourismMinigameListResponse>(TourismTag, "irantourism_get_active_minigames");

    public Task<ServerResult<IranTourismEnterResponse>> EnterIranTourismMinigame(string iranTourismMinigameId) =>
        EnterSideGame<IranTourismEnterResponse>(TourismTag, "irantourism_enter_minigame", new { iranTourismMinigameId });

    /// <summary>
    /// The default slot of -1 stands for no slot, since TourismMilestone adds one from 0 upwards.
    /// </summary>
    public Task<ServerResult<IranTourismClaimSafepointResponse>> ClaimIranTourismSafepointRewards(
        string iranTourismMinigameId, string? safepointKey = null, int milestoneUiSlotIndex = -1) =>
        Judge<IranTourismClaimSafepointResponse>($"{TourismTag} ClaimIranTourismSafepointRewards failed: ", async () =>
        {
            const string id = "irantourism_claim_safepoint_rewards";
            // Already JSON text at this point, so the warning below can print exactly what was
            // handed to Send.
            var payload = TourismMilestone(iranTourismMinigameId, safepointKey, milestoneUiSlotIndex);
            var reply = Answered(await Send(id, payload));
            var claim = Wire.Read<IranTourismClaimSafepointResponse>(reply);
            // A reply of 400 characters is logged whole; one of 401 is cut to its first 400 and
            // gets an ellipsis. The cut copy is for the log, and the claim is read from the full
            // reply.
            var raw = reply.Length > DeclinedClaimLength ? $"{reply[..DeclinedClaimLength]}…" : reply;
            // Matches a claim that is null as well as a refused one; for null the error in the
            // warning is blank.
            if (claim is not { success: true })
                Warn($"{TourismTag} ClaimSafepoint declined rpc={id} error={claim?.error} raw={raw}\nSent: {payload}");
            return claim;
        });

    public Task<ServerResult<IranTourismRevealCityTicketResponse>> RevealIranTourismCityTicket(string iranTourismMinigameId, string cityId) =>
        Judge<IranTourismRevealCityTicketResponse>($"{TourismTag} RevealIranTourismCityTicket failed: ", async () =>
        {
            var payload = TourismCity(iranTourismMinigameId, cityId);
            Log.Info(nameof(ServerHandler), $"payload::::::::: {payload}");
            var reply = await Send("irantourism_reveal_city_ticket", payload);
            // Logged before Answered sees the reply, so the log has a line even when the reply is
            // missing.
            Log.Info(nameof(ServerHandler), $"result::::::::: {reply}");
            return Wire.Read<IranTourismRevealCityTicketResponse>(Answered(reply));
        });

    [Spare]
    public Task<ServerResult<IranTourismAckRevealResponse>> AckIranTourismCityTicketRevealedInUi(string iranTourismMinigameId, string cityId) =>
        SideGame<IranTourismAckRevealResponse>(TourismTag, "irantourism_ack_city_ticket_revealed_in_ui", TourismCity(iranTourismMinigameId, cityId));

    public Task<ServerResult<IranTourismAchieveCityResponse>> AchieveIranTourismCity(string iranTourismMinigameId, string cityId) =>
        SideGame<IranTourismAchieveCityResponse>(TourismTag, "irantourism_achieve_city", TourismCity(iranTourismMinigameId, cityId));

    /// <summary>The place on the bar that a key such as "p40" names.</summary>
    static bool IranTourismMinigameTryParsePx(string safepointKey, out int percent)
    {
        // Set first because the test below may stop before TryParse assigns it. Read it just when
        // the method returns true: "p150" returns false but leaves 150 here.
        percent = 0;
        // The first character must be p or P, and the rest is parsed as a whole number. "p40" and
        // " P40 " give 40, while "40", "p", "p0" and "p101" are refused. TryParse also takes a
        // sign or blanks, so "p+40" passes too.
        return safepointKey.Trim() is ['p' or 'P', .. var digits]
            && int.TryParse(digits, CultureInfo.InvariantCulture, out percent) && percent is >= 1 and <= 100;
    }

    /// <summary>
    /// Builds a JsonObject because the member's name arrives as a value and the second member may
    /// be absent, which an anonymous object cannot express.
    /// </summary>
    static JsonObject Milestone(string idKey, string eventId, string? safepointKey) =>
        string.IsNullOrEmpty(safepointKey) ? new() { [idKey] = eventId } : new() { [idKey] = eventId, ["safepointKey"] = safepointKey };

    // The tourism calls carry their values under two names each.
    static string TourismCity(string iranTourismMinigameId, string cityId) => Wire.Write(new { iranTourismMinigameId, cityId, city_id = cityId });

    /// <summary>
    /// Key "p40" with slot 2 gives the event id twice, safepointKey and safepoint "p40",
    /// safepointPct and pct 40, and milestoneIndex and milestone_index 2. When a value changes,
    /// both of its names must change together.
    /// </summary>
    static string TourismMilestone(string eventId, string? safepointKey, int slot)
    {
        var payload = new JsonObject { ["iranTourismMinigameId"] = eventId, ["irantourism_id"] = eventId };
        // A key that is not a place on the bar is still sent under its two names; it just brings
        // no percentage.
        if (!string.IsNullOrEmpty(safepointKey))
        {
            payload["safepointKey"] = safepointKey;
            payload["safepoint"] = safepointKey;
            if (IranTourismMinigameTryParsePx(safepointKey, out var percent))
            {
                payload["safepointPct"] = percent;
                payload["pct"] = percent;
            }
        }

        // Slot 0 is a real slot and is sent; a negative one leaves both members out.
        if (slot >= 0)
        {
            payload["milestoneIndex"] = slot;
            payload["milestone_index"] = slot;
        }
        // Returned as text rather than as an object, so that the claim can both send it and log
        // it.
        return Wire.Write(payload);
    }

    /// <summary>
    /// The compiler fills in member with the name of the calling method, so the warning names the
    /// public call, such as RollChallengesDice, with no string to keep up to date.
    /// </summary>
    Task<ServerResult<T>> SideGame<T>(string tag, string id, object? payload = null, T? failure = null, [CallerMemberName] string member = "")
        where T : RpcResponseBase => Judge($"{tag} {member} failed: ", () => AskOrNull<T>(id, payload), failure);

    /// <summary>
    /// Passes member on explicitly; left out, the warnings would name EnterSideGame instead of the
    /// public method. The record with "enter_failed" is for exceptions. A refusal keeps the
    /// server's own record, and an answer of null stays null.
    /// </summary>
    Task<ServerResult<T>> EnterSideGame<T>(string tag, string id, object payload, [CallerMemberName] string member = "")
        where T : MinigameEnterResponse, new() => SideGame(tag, id, payload, new T { error = "enter_failed" }, member);

    /// <summary>Work that has succeeded when its record says so. The record of a refusal is handed on.</summary>
    /// <param name="withTrace">The warning tells the whole error, and not only its message.</param>
    static async Task<ServerResult<T>> Judge<T>(string warning, Func<Task<T?>> ask, T? failure = null, bool withTrace = false) where T : RpcResponseBase
    {
        try
        {
            // The work is started inside the try, so an exception thrown before its first await is
            // caught here too.
            var reply = await ask();
            // An answer of null fails the test and gives a failed result without a record, so
            // callers must not count on a record after a failure.
            return new(reply is { success: true }, reply);
        }
        catch (Exception error)
        {
            Warn(warning + (withTrace ? error.ToString() : error.Message));
            // The exception goes no further than this. Unless the caller supplied a failure
            // record, the result holds null and the reason is found just in the log.
            return new(false, failure);
        }
    }
}
