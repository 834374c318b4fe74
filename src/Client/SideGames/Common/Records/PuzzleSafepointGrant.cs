namespace Brelta.Client;

/// <summary>A milestone whose reward was granted.</summary>
public sealed class PuzzleSafepointGrant
{
    public string? safepoint;
    public int percent;
    public RewardAndCosts? reward;
}
