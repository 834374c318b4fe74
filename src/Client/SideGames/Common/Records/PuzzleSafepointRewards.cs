namespace Brelta.Client;

/// <summary>The rewards of the five milestones, by their place on the bar.</summary>
public sealed class PuzzleSafepointRewards
{
    public RewardAndCosts? p20, p40, p60, p80, p100;
}
