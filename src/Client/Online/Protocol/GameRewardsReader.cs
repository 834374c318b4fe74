using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>Reads rewards under all the names that they have had.</summary>
public static class GameRewardsReader
{
    /// <summary>What can't be read counts as not told: one odd value takes nobody's coins away.</summary>
    public static GameRewards ParseGameRewardsFromJToken(JsonNode? token)
    {
        if (token is not JsonObject from)
            return new GameRewards { building_remaining_drava = GameRewards.NotReported };
        return new GameRewards
        {
            coins = FirstNumber(from, "coins", "coin", "coin_reward", "coinReward"),
            cups = FirstNumber(from, "cups", "cup", "cup_reward", "cupReward"),
            xp = FirstNumber(from, "xp", "experience", "exp", "xp_reward", "xpReward"),
            puzzle_granted_count = FirstNumber(from, "puzzle_granted_count", "puzzleGrantedCount"),
            levelUps = LevelUps(from),
            puzzle_granted_piece_ids = from.First("puzzle_granted_piece_ids", "puzzleGrantedPieceIds") is JsonArray { Count: > 0 } pieces
                ? [.. pieces.Select(piece => piece?.ToString() ?? "")]
                : null,
            building_remaining_drava = WireValues.ReadOptionalInt(from.First("building_remaining_drava", "buildingRemainingDrava"), GameRewards.NotReported),
        };
    }

    /// <summary>Rewards that stand beside the record, for those that it leaves at 0.</summary>
    public static void MergeRowLevelPrimaryRewardsInto(GameRewards rewards, JsonObject row)
    {
        if (rewards.coins == 0)
            rewards.coins = WireValues.ReadOptionalInt(row.First("coins", "coin"), 0);
        if (rewards.cups == 0)
            rewards.cups = WireValues.ReadOptionalInt(row.First("cups", "cup"), 0);
        if (rewards.xp == 0)
            rewards.xp = WireValues.ReadOptionalInt(row.First("xp", "experience", "exp"), 0);
    }

    public static void MergeLevelUpsFromRow(JsonObject row, GameRewards rewards)
    {
        if (rewards.levelUps.Count == 0)
            rewards.levelUps = LevelUps(row);
    }

    static List<int> LevelUps(JsonObject from) =>
        from.First("levelUps", "level_ups") is JsonArray levels ? [.. levels.Select(WireValues.ReadInt).OfType<int>()] : [];

    /// <summary>The first of the keys that holds a number.</summary>
    static int FirstNumber(JsonObject from, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (WireValues.ReadInt(from[key]) is { } number)
                return number;
        }

        return 0;
    }
}
