namespace Brelta.Rules;

public static class WeightedDraw
{
    /// <summary>An index, each as likely as its weight says; the first when all are 0.</summary>
    public static int NextIndex(this Random random, IReadOnlyList<int> weights)
    {
        var rest = random.Next(weights.Sum());
        for (var index = 0; index < weights.Count; index++)
        {
            rest -= weights[index];
            if (rest < 0)
                return index;
        }

        return 0;
    }
}
