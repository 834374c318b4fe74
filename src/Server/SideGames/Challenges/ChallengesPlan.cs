namespace Brelta.Server;

public sealed class ChallengesPlan : EventPlan
{
    public int diceForAMission;

    [NotNegative]
    public int gemsForAnotherMission;

    public Mission[] missions = [];

    /// <summary>The path ends at the last milestone.</summary>
    public int LastTile => milestones[^1];
}
