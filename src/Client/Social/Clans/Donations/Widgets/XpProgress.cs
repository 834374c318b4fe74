namespace Brelta.Client;

/// <summary>Experience, its threshold and the level, before and after a gain.</summary>
public readonly record struct XpProgress(int fromXp, int fromMaxXp, int fromLevel, int toXp, int toMaxXp, int toLevel)
{
    /// <summary>What the answer says wins over what the two records say.</summary>
    public static XpProgress Of(PlayerInfo before, PlayerInfo after, DonationActionResultDto result)
    {
        var fromXp = result.previousXp ?? before.xp;
        var fromLevel = FirstKnown(result.previousLevel, before.level);
        return new(fromXp, before.levelUpThreshold, fromLevel, result.newXp ?? fromXp + result.xpGranted,
            FirstKnown(result.levelUpThreshold, after.levelUpThreshold, before.levelUpThreshold), FirstKnown(result.newLevel, after.level, fromLevel));

        static int FirstKnown(params int?[] values) => Array.Find(values, value => value > 0) ?? 0;
    }

    /// <summary>What is shown after a share of the gain: up to the old threshold first, then on from 0.</summary>
    public (int Xp, int MaxXp, int Level) At(float share)
    {
        if (toLevel <= fromLevel)
            return (Round(fromXp + share * (toXp - fromXp)), fromMaxXp > 0 ? fromMaxXp : toMaxXp, fromLevel);
        var missing = Math.Max(1, fromMaxXp - fromXp);
        var gained = share * (missing + Math.Max(1, toXp));
        if (gained < missing)
            return (Round(fromXp + gained), fromMaxXp, fromLevel);
        return (Math.Min(toXp, Round(gained - missing)), toMaxXp > 0 ? toMaxXp : fromMaxXp, toLevel);
    }

    static int Round(float value) => (int)Math.Round(value);
}
