using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>Everything that one answer of the server grants, or that one offer costs.</summary>
public sealed class RewardAndCosts
{
    /// <summary>In place of a cosmetic's id, since 0 is a real one.</summary>
    public const int NoItem = -1;

    public int avatarId = NoItem;
    public int boardId = NoItem;
    public int coinCount;
    public int gemCount;
    public int diceId = NoItem;
    public int frameId = NoItem;
    public int bannerId = NoItem;
    public int logoId = NoItem;
    public int textStickerId = NoItem;
    public int pawnId = NoItem;
    public int rerollCount;
    public int redrawCount;
    public int rewheelCount;
    public int escapeCardCount;

    /// <summary>Things to throw in a match: how many of each id.</summary>
    public Dictionary<int, int> realTimeGifts = [];

    /// <summary>The feature that opens to the player together with this reward.</summary>
    public GameFeature feature;

    public string? puzzle_id;
    public string? puzzle_piece_id;

    [JsonConverter(typeof(StringListOrObjectConverter))]
    public List<string>? puzzle_piece_ids;

    public List<PuzzleSafepointGrant>? puzzle_safepoint_rewards;
    public int irantourism_granted_stamp_count;
    public string? irantourism_granted_city_tile_id;
    public string? irantourism_granted_city_title, irantourism_granted_city_title_fa, irantourism_granted_city_title_en;
    public string? irantourism_id;

    public string LocalizedIranTourismGrantedCityTitle => BoardPlaceNames.Pick(
        irantourism_granted_city_title_fa, irantourism_granted_city_title_en, irantourism_granted_city_title, irantourism_granted_city_tile_id);
}
