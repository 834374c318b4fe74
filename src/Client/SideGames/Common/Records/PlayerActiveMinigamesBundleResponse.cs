using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>The events of all four side games in one answer.</summary>
public sealed class PlayerActiveMinigamesBundleResponse : RpcResponseBase
{
    [JsonConverter(typeof(PuzzleMinigameListOrObjectConverter))]
    public List<PuzzleMinigameData>? puzzle_minigames;

    public List<ChallengesMinigameData>? challenge_minigames;
    public List<BuildingMinigameData>? building_minigames;
    public List<IranTourismMinigameData>? irantourism_minigames;
}
