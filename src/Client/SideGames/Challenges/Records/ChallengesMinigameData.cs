/*
 * Holds one challenge with the player's standing in it, and works out what is shown from the raw
 * fields. Values that are missing or out of range are replaced on reading, not in the fields, so
 * callers should use the methods for tile number, length and milestones. The Merge methods change
 * the fields as replies arrive.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>A path to walk with dice that are earned by missions in matches.</summary>
public sealed partial class ChallengesMinigameData : MinigameData
{
    const int UsualTiles = 200;

    public string? challenge_id;
    public int MinigameId;
    [JsonPropertyName("totalPieces")] public int total_pieces;
    public string? pieces_asset_key;
    public float piece_chance;
    public List<string?>? milestone_labels, milestone_labels_fa, milestone_labels_en;
    public int totalTiles;

    /// <summary>Where the player stands: the tile, counted from 1, or the position when there is no tile.</summary>
    public int path_position, path_tile;

    public int dice_inventory;
    public string? mission_title, mission_title_fa, mission_title_en;
    public string? mission_description, mission_description_fa, mission_description_en;
    public string? mission_quest_key;
    public int mission_current, mission_target;
    public int mission_reroll_cost_gem;
    public long mission_next_reset_timestamp;
    public List<int>? milestone_tiles;

    /// <summary>False for whoever has only just signed up, until the server has told them.</summary>
    public bool HasMission => mission_quest_key + LocalizedMissionTitle != "";

    public string LocalizedMissionTitle => LocalizationManager.PickPreferLegacy(mission_title_fa, mission_title_en, mission_title);

    public string LocalizedMissionDescription =>
        LocalizationManager.PickPreferLegacy(mission_description_fa, mission_description_en, mission_description);

    public int GetTotalTiles() => totalTiles >= 1 ? totalTiles : UsualTiles;

    /// <summary>
    /// The tile wins when it is above 0, else the position counts, held within the path. With 200
    /// tiles, tile 0 and position 57 give 57, position 0 gives 1, and tile 250 gives 200.
    /// </summary>
    public int GetCurrentTileNumber1Based() => Math.Clamp(path_tile > 0 ? path_tile : path_position, 1, GetTotalTiles());

    public bool IsPathCompleted() => GetCurrentTileNumber1Based() >= GetTotalTiles();

    /// <summary>
    /// Any list that does not have exactly five entries is passed over for the usual ones.
    /// </summary>
    public IReadOnlyList<int> GetMilestoneTilesOrDefault() => milestone_tiles is { Count: 5 } ? milestone_tiles : [40, 80, 120, 160, 200];

    public int GetRewardBarFillPercent(int currentTile1Based) =>
        PuzzlePopupUtils.GetMilestoneInterpolatedFillPercent(currentTile1Based, GetMilestoneTilesOrDefault());

    public string GetMilestoneLabelOrDefault(int milestoneIndex)
    {
        var label = LocalizationManager.PickAt(milestone_labels_fa, milestone_labels_en, milestone_labels, milestoneIndex);
        // Without a label, the name is made from half the milestone's tile: index 0 of the usual
        // list gives 40 / 2 = 20. IsMilestone is asked before the list is indexed; for other
        // indexes the empty label is returned.
        return label == "" && PuzzlePopupUtils.IsMilestone(milestoneIndex)
            ? LocalizationManager.GetFormatted("server.house", Math.Max(0, GetMilestoneTilesOrDefault()[milestoneIndex] / 2))
            : label;
    }

    public override string? GetId() => challenge_id;
}
