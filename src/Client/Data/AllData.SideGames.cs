namespace Brelta.Client;

public sealed partial class AllData
{
    /// <summary>The player has entered a tourism event that still runs. The server starts them; without it there is none.</summary>
    public bool IsInActiveEnteredIranTourismMinigame() => false;
}
