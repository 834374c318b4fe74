namespace Brelta.Client;

public sealed class ChallengeQuestTileIdPayload
{
    /// <summary>The place on the board.</summary>
    public int tile_id;
}
