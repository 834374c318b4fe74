namespace Brelta.Rules;

/// <summary>Counts the rounds until the next property is sold at a discount.</summary>
public sealed class DiscountSchedule
{
    public const int Percentage = 50;
    const int roundsBeforeFirstDiscount = 5;
    const int minRoundsBetweenDiscounts = 3;
    const int maxRoundsBetweenDiscounts = 4;

    public int RoundsCompleted { get; set; }

    public int RoundsUntilNext { get; set; } = roundsBeforeFirstDiscount;

    /// <summary>True when a discount is due. The count to the next one then begins anew, whether or not a tile can be found.</summary>
    public bool CompleteRound(Random random)
    {
        RoundsCompleted++;
        RoundsUntilNext--;
        if (RoundsUntilNext >= 1)
            return false;
        RoundsUntilNext = random.Next(minRoundsBetweenDiscounts, maxRoundsBetweenDiscounts + 1);
        return true;
    }
}
