using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// Reads from the server's words how the match ended for the person at this device. They come in several shapes: the
// person's row alone, in an envelope or among the rows of all players.
public partial class GameManager
{
    static readonly string[] envelopes = ["payload", "data", "matchResult", "gameOver"];
    static readonly string[] brokeEnvelopes = ["payload", "data", "message", "body", "result"];

    /// <summary>Reads how the match ended for the person at this device. It never fails: what can't be read gives a result that says so.</summary>
    public GameOverResult ParseGameOver(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return GameOverResult.Fail("empty");
        try
        {
            if (TryParseGameOverFromJObject(text) is { } result)
                return result;
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            // The readers below ask for less.
        }

        try
        {
            if (GameOverBroadcastDto.HasRows(text) && GameOverBroadcastDto.Read(text) is { } broadcast && broadcast.Rows.Any())
                return ReadOwnRow(broadcast, broadcast.WinnerSide ?? ParseWinnerSideIndexFromJson(text));
            var plain = Wire.ReadLeniently<GameOverResult>(text);
            return string.IsNullOrEmpty(plain.user_id) && plain.rewards is null
                ? GameOverResult.Fail("Unrecognized game over payload")
                : plain;
        }
        catch (JsonException error)
        {
            return GameOverResult.Fail(error.Message);
        }
    }

    string LocalUserId => (ServiceLocator.Get<AllData>().thisPlayer?.UserId is { Length: > 0 } id ? id : networkGameManager.GetNakamaUserId).Trim();

    bool IsLocalUser(string? userId) => LocalUserId != "" && string.Equals(userId?.Trim(), LocalUserId, StringComparison.OrdinalIgnoreCase);

    /// <summary>Finds the row of the person at this device, in whichever shape it came; null when the text holds no row at all.</summary>
    GameOverResult? TryParseGameOverFromJObject(string text)
    {
        if (JsonNode.Parse(text) is not JsonObject root)
            return null;
        if (TryParseEmbeddedGameOverRow(root["result"]) is { } embedded)
            return embedded;
        foreach (var envelope in envelopes)
        {
            if (root[envelope] is JsonObject inner && TryParseEmbeddedGameOverRow(inner["result"]) is { } wrapped)
                return wrapped;
        }

        List<JsonObject> rows = RowsOf(root) is JsonArray all ? [.. all.OfType<JsonObject>()] : [];
        if (rows.Count == 0 && root.HasAny("user_id", "userId"))
            rows.Add(root);
        if (rows.Count == 0)
            return null;
        var own = rows.Find(row => IsLocalUser(UserIdOf(row))) ?? (rows.Count == 1 ? rows[0] : null);
        if (own is null)
            return GameOverResult.Fail("game_over_row_not_found_for_user");

        var result = ReadRow(own);
        result.winner_side_index = ParseWinnerSideIndex(root);
        if (is2Versus2Mode)
            result.rank = NormalizeParsed2Vs2OutcomeRank(result.rank, UserIdOf(own), WireValues.ReadInt(own["teamSide"]), result.winner_side_index);
        // In a match of two teams the server gives nothing before the end.
        result.already_granted &= !IsAuthoritativeOnline2Vs2;
        return result;
    }

    static JsonNode? RowsOf(JsonObject root)
    {
        foreach (var holder in new[] { root, root["payload"] as JsonObject, root["data"] as JsonObject })
        {
            if (holder?.HasAny("results", "players") == true)
                return holder.First("results", "players");
        }

        return null;
    }

    static string? UserIdOf(JsonObject row) => WireValues.ReadText(row.FirstGiven("user_id", "userId"));

    /// <summary>Reads a player's row that stands alone, as an object or as a text with JSON in it.</summary>
    public static GameOverResult? TryParseEmbeddedGameOverRow(JsonNode? token)
    {
        try
        {
            if (token is JsonValue value && value.TryGetValue(out string? text))
                token = JsonNode.Parse(text);
            if (token is not JsonObject found)
                return null;
            var row = LooksLikeRow(found) ? found : found["row"] as JsonObject ?? found["player"] as JsonObject;
            return row?.HasAny("user_id", "userId", "rewards", "reward", "rank") == true ? ReadRow(row) : null;
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            return null;
        }
    }

    static bool LooksLikeRow(JsonObject token) => token.HasAny("user_id", "userId")
        || token["rewards"] is JsonObject || token["reward"] is JsonObject
        || (token["rank"] is not null && token.ContainsKey("success"));

    static GameOverResult ReadRow(JsonObject row)
    {
        var rewards = GameRewardsReader.ParseGameRewardsFromJToken(row.FirstGiven("rewards", "reward"));
        GameRewardsReader.MergeRowLevelPrimaryRewardsInto(rewards, row);
        GameRewardsReader.MergeLevelUpsFromRow(row, rewards);
        return new GameOverResult
        {
            success = WireValues.ReadOptionalBool(row["success"], true),
            user_id = UserIdOf(row),
            rank = WireValues.ReadOptionalInt(row["rank"], 0),
            level = WireValues.ReadOptionalInt(row["level"], 0),
            rewards = rewards,
            already_granted = WireValues.ReadOptionalBool(row["already_granted"], false),
            reason = WireValues.ReadText(row["error"]),
        };
    }

    GameOverResult ReadOwnRow(GameOverBroadcastDto broadcast, int? winnerSide)
    {
        if (broadcast.Rows.FirstOrDefault(row => IsLocalUser(row.UserId)) is not { } own)
            return GameOverResult.Fail("game_over_row_not_found_for_user");
        var rewards = GameRewardsWire.MapGameRewardsWire(own.rewards ?? own.reward);
        own.MergeDtoRowPrimaryRewardsInto(rewards);
        var rank = own.rank ?? 0;
        return new GameOverResult
        {
            success = own.success,
            user_id = own.user_id ?? own.userId,
            rank = is2Versus2Mode ? NormalizeParsed2Vs2OutcomeRank(rank, own.UserId, own.teamSide, winnerSide) : rank,
            level = own.level,
            rewards = rewards,
            already_granted = own.already_granted == true && !IsAuthoritativeOnline2Vs2,
            winner_side_index = winnerSide,
            reason = own.error,
        };
    }

    /// <summary>The place of a player's team: 1 for the winners, 2 for the others.</summary>
    int NormalizeParsed2Vs2OutcomeRank(int rank, string? userId, int? teamSide, int? winnerSide)
    {
        if (winnerSide is null || FindPlayerByUserId(userId?.Trim()) is not { } seat)
            return rank is 1 or 2 ? rank : 2;
        var side = teamSide is { } told ? TwoVsTwoTeamSides.Normalize(told) : SideOf(seat);
        return side == winnerSide ? 1 : 2;
    }

    public static int? ParseWinnerSideIndex(JsonObject root) => WireValues.ReadInt(root.FirstGiven("winner_side_index", "winnerSideIndex")) is >= 0 and var side ? side : null;

    public static int? ParseWinnerSideIndexFromJson(string? text) => Wire.TryParse(text) is { } root ? ParseWinnerSideIndex(root) : null;

    /// <summary>Takes the answer to a bankruptcy out of a message that only carries it; any other text comes back as it is.</summary>
    public static string UnwrapMatchBrokeEnvelopeJson(string text)
    {
        if (Wire.TryParse(text) is not { } root)
            return text;
        foreach (var envelope in brokeEnvelopes)
        {
            switch (root[envelope])
            {
                case JsonObject inner:
                    return inner.ToJsonString();
                case JsonValue value when value.TryGetValue(out string? inner) && inner.AsSpan().TrimStart().StartsWith("{"):
                    return inner.Trim();
            }
        }

        return text;
    }
}
