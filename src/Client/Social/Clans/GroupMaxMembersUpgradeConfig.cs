namespace Brelta.Client;

/// <summary>The steps by which a clan gets room for more members, and what each costs.</summary>
public sealed class GroupMaxMembersUpgradeConfig
{
    /// <param name="targetMax">The most members after it.</param>
    public sealed record UpgradeStep(int targetMax, int cost, Price_Kind priceKind);

    public List<UpgradeStep> steps = [.. ClanRules.Upgrades.Select(step => new UpgradeStep(step.MemberLimit, step.Gems, Price_Kind.Gem))];

    /// <summary>Null for a clan that can't grow any more.</summary>
    public UpgradeStep? GetNextStep(int currentMax) => steps.Where(step => step.targetMax > currentMax).MinBy(step => step.targetMax);

    public int GetMaxTarget() => steps.Select(step => step.targetMax).Append(0).Max();
}
