/*
 * Fills the gaps in a newly received player record from the one held before, changing only the new
 * one. The Keep methods for identity, progress, booster and looks share two small helpers, for
 * which a number below 1 or an empty text is a gap. They don't compare ids, so a caller with
 * records of possibly different players asks AreOfOnePlayer first. ReadKeepingMaps works a step
 * earlier, on the JSON, where a damaged map can still be cut out.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>The server often sends only a part of a player's record. These fill its gaps from the record that was held before.</summary>
static class PlayerRecordMerge
{
    /// <summary>Many replies leave the id out. They are about the player of this device.</summary>
    public static bool AreOfOnePlayer(PlayerInfo one, PlayerInfo other) =>
        string.IsNullOrEmpty(one.UserId) || string.IsNullOrEmpty(other.UserId) || one.UserId == other.UserId;

    public static void KeepIdentity(PlayerInfo fresh, PlayerInfo held)
    {
        Keep(ref fresh.UserId, held.UserId);
        Keep(ref fresh.username, held.username);
        Keep(ref fresh.playerName, held.playerName);
        Keep(ref fresh.invite_code, held.invite_code);
        if (fresh.entranceTimestamp < 1)
            fresh.entranceTimestamp = held.entranceTimestamp;
    }

    public static void KeepProgress(PlayerInfo fresh, PlayerInfo held)
    {
        // The level comes first because the checks on xp and cups compare it. With level 7 and 300
        // xp held, a fresh level 0 with 0 xp becomes 7 and 300, while a fresh level 8 keeps its 0
        // xp.
        Keep(ref fresh.level, held.level);
        Keep(ref fresh.levelUpThreshold, held.levelUpThreshold);
        // A new level begins with nothing, so there a 0 is no gap.
        if (fresh.level == held.level && fresh.xp == 0)
            Keep(ref fresh.xp, held.xp);
        if (fresh.level == held.level && fresh.cup == 0)
            Keep(ref fresh.cup, held.cup);
        if (string.IsNullOrWhiteSpace(fresh.region) && !string.IsNullOrWhiteSpace(held.region))
            fresh.region = held.region;
    }

    public static void KeepBooster(PlayerInfo fresh, PlayerInfo held)
    {
        // Both are judged by the clock at this moment, so a held booster that has run out isn't
        // brought back. Its four fields move together, since IsBoosterActive weighs the flag and
        // the times against each other.
        if (held.IsBoosterActive && !fresh.IsBoosterActive)
        {
            fresh.booster = held.booster;
            fresh.boosterType = held.boosterType;
            fresh.boosterActivatedAt = held.boosterActivatedAt;
            fresh.boosterDuration = held.boosterDuration;
        }
        else
            Keep(ref fresh.boosterType, held.boosterType);
    }

    public static void KeepLooks(PlayerInfo fresh, PlayerInfo held)
    {
        Keep(ref fresh.current_avatar, held.current_avatar);
        Keep(ref fresh.current_frame, held.current_frame);
        Keep(ref fresh.current_pawn, held.current_pawn);
        Keep(ref fresh.current_dice, held.current_dice);
        Keep(ref fresh.current_board, held.current_board);
        Keep(ref fresh.current_banner, held.current_banner);
        Keep(ref fresh.current_logo, held.current_logo);
        Keep(ref fresh.clan_name, held.clan_name);
        Keep(ref fresh.clan_avatar, held.clan_avatar);
        Keep(ref fresh.invite_code, held.invite_code);
    }

    /// <summary>Reads a record out of a reply. Where it has no tickets, or a map that is missing or damaged, the held ones stay.</summary>
    public static PlayerInfo? ReadKeepingMaps(JsonNode? token, PlayerInfo? held)
    {
        // Keys are removed below, so this works on a copy and leaves the caller's node whole.
        if (token?.DeepClone() is not JsonObject json)
            return null;
        var tickets = json["ticketInventory"] as JsonObject;
        if (tickets is null)
            json.Remove("ticketInventory");
        // The tickets are a node inside the JSON, so the gifts cut out here are also gone from
        // what is read into the record.
        var gifts = TakeMap(tickets, "realTimeGifts", held?.ticketInventory.realTimeGifts);
        var levelRewards = TakeMap(json, "claimedLevelRewards", held?.claimedLevelRewards);
        var playerRewards = TakeMap(json, "claimedPlayerRewards", held?.claimedPlayerRewards);
        var badges = TakeMap(json, "badges", held?.badges);
        var medals = TakeMap(json, "medals", held?.medals);

        var record = Wire.Read<PlayerInfo>(json)!;
        record.claimedLevelRewards = levelRewards;
        record.claimedPlayerRewards = playerRewards;
        record.badges = badges;
        record.medals = medals;
        if (tickets is null && held is not null)
            record.ticketInventory = held.ticketInventory.Copy();
        record.ticketInventory.realTimeGifts = gifts ?? [];
        return record;
    }

    /// <summary>
    /// Cuts one map out and reads it alone, so that damage costs only this map and not the whole
    /// record. The fallback is the held map itself, not a copy: both records then share it.
    /// </summary>
    static T? TakeMap<T>(JsonObject? from, string key, T? held) where T : class
    {
        var token = from?[key];
        from?.Remove(key);
        try
        {
            // An empty array is read as a map too. A missing key, null, a plain value or a filled
            // array leaves the held map.
            return token is JsonObject or JsonArray { Count: 0 } ? Wire.Read<T>(token) : held;
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            return held;
        }
    }

    static void Keep(ref int number, int held)
    {
        if (number < 1 && held > 0)
            number = held;
    }

    static void Keep(ref string? text, string? held)
    {
        if (string.IsNullOrEmpty(text) && !string.IsNullOrEmpty(held))
            text = held;
    }
}
