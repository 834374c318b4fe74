namespace Brelta.Client;

/// <summary>What it costs to join an event of any side game.</summary>
public sealed class PuzzleEntryCost
{
    public int coin;
    public int gem;
    public bool free;
}
