namespace Brelta.Client;

public sealed partial class AllData
{
    /// <summary>The player has entered a tourism event that still runs. The server starts them; without it there is none.</summary>
    public bool IsInActiveEnteredIranTourismMinigame() => false;

    /// <summary>The player has visited this place in the present match, as far as the tourism event knows.</summary>
    public bool HasIranTourismMatchVisitEvidenceForBoardTile(int tourismCityTileId) => false;

    /// <summary>Whether the place is one to which the event leads.</summary>
    public bool TryGetIranTourismCityForBoardTile(int tourismCityTileId) => false;

    /// <summary>Side games get pieces, tickets and building money out of matches. None runs without the server.</summary>
    public void ApplyEndGameMinigameRewards(GameRewards rewards) { }
}
