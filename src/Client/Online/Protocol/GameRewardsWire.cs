/*
 * Carries one standings row's rewards as they come from JSON, where coins and cups each have two
 * names and the level list two spellings. MapGameRewardsWire folds these into the GameRewards that
 * the rest of the client reads.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The rewards of one row of <see cref="GameOverBroadcastDto"/>.</summary>
public sealed class GameRewardsWire
{
    public int coins;
    public int coin;
    public int cups;
    public int cup;
    public int xp;

    [JsonConverter(typeof(FlexibleIntArrayOrEmptyObjectConverter))]
    public List<int>? levelUps;

    [JsonConverter(typeof(FlexibleIntArrayOrEmptyObjectConverter))]
    public List<int>? level_ups;

    public int puzzle_granted_count;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? puzzle_granted_piece_ids;

    public int building_remaining_drava;

    /// <summary>
    /// The singular name counts only where the plural is 0: coins 0 and coin 50 give 50. An empty
    /// levelUps still wins over level_ups, since only null falls through. The lists are handed on,
    /// not copied.
    /// </summary>
    public static GameRewards MapGameRewardsWire(GameRewardsWire? wire) => wire is null
        ? new GameRewards { building_remaining_drava = GameRewards.NotReported }
        : new GameRewards
        {
            coins = wire.coins != 0 ? wire.coins : wire.coin,
            cups = wire.cups != 0 ? wire.cups : wire.cup,
            xp = wire.xp,
            levelUps = wire.levelUps ?? wire.level_ups ?? [],
            puzzle_granted_count = wire.puzzle_granted_count,
            puzzle_granted_piece_ids = wire.puzzle_granted_piece_ids,
            building_remaining_drava = wire.building_remaining_drava,
        };
}
