using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>
/// A side game's title may come under two keys at once, and the record then holds the later one, even when that is blank.
/// So the titles are read a second time from the reply's text: the first key that has words counts.
/// </summary>
static class SnapshotTitles
{
    public static void ApplyStandaloneSnapshotTitlesFromRaw(ActivePlayerMinigameSnapshotResponse? response, string? rawJson)
    {
        if (response is not null)
            Apply(Wire.TryParse(rawJson), response.puzzle, response.challenge, response.building, response.irantourism);
    }

    public static void ApplyMinigameSnapshotTitlesFromRaw(GetProfilePopupDataResponse? response, string? rawJson)
    {
        if (response?.minigame_snapshot is { } games)
            Apply(Wire.TryParse(rawJson)?.First("minigame_snapshot", "minigameSnapshot"), games.puzzle, games.challenge, games.building, games.irantourism);
    }

    static void Apply(
        JsonNode? snapshot, ActivePlayerMinigameSnapshotPuzzle? puzzle, ActivePlayerMinigameSnapshotChallenge? challenge,
        ActivePlayerMinigameSnapshotBuilding? building, ActivePlayerMinigameSnapshotIranTourism? tourism)
    {
        if (snapshot is not JsonObject blocks)
            return;
        ApplySnapshotBlockTitles(puzzle, blocks["puzzle"]);
        ApplySnapshotBlockTitles(challenge, blocks["challenge"]);
        ApplySnapshotBlockTitles(building, blocks["building"]);
        ApplySnapshotBlockTitles(tourism, blocks.First("irantourism", "iranTourism"));
    }

    static void ApplySnapshotBlockTitles(ActivePlayerMinigameSnapshotGame? block, JsonNode? token)
    {
        if (block is null || token is not JsonObject fields)
            return;
        block.title = Title("title") ?? block.title;
        block.title_fa = Title("title_fa") ?? Title("titleFa") ?? block.title_fa;
        block.title_en = Title("title_en") ?? Title("titleEn") ?? block.title_en;

        string? Title(string key) => WireValues.ReadText(fields[key])?.Trim() is { Length: > 0 } title ? title : null;
    }
}
