namespace Brelta.Rules;

/// <summary>Counts the rounds until the next property is sold at a discount.</summary>
public sealed class DiscountSchedule
{
    public const int Percentage = 50;
    const int RoundsBeforeFirst = 5;
    const int MinRoundsBetween = 3;
    const int MaxRoundsBetween = 4;

    public int RoundsCompleted { get; set; }

    public int RoundsUntilNext { get; set; } = RoundsBeforeFirst;

    /// <summary>True when a discount is due. The count to the next one then begins anew, whether or not a tile can be found.</summary>
    public bool CompleteRound(Random random)
    {
        RoundsCompleted++;
        RoundsUntilNext--;
        if (RoundsUntilNext >= 1)
            return false;
        RoundsUntilNext = random.Next(MinRoundsBetween, MaxRoundsBetween + 1);
        return true;
    }
}
