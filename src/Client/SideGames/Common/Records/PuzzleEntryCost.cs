namespace Brelta.Client;

/// <summary>What it costs to join an event.</summary>
public class PuzzleEntryCost
{
    public int coin;
    public int gem;
    public bool free;
}
