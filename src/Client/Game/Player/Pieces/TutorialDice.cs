namespace Brelta.Client;

/// <summary>The die of a first match is loaded, so that the newcomer meets tiles worth learning from.</summary>
public static class TutorialDice
{
    /// <summary>A face by the weights of the six faces, never the excluded one.</summary>
    public static int Roll(IReadOnlyList<int> weights, int excludedFace = -1)
    {
        var allowed = weights.Select((weight, index) => index + 1 == excludedFace ? 0 : weight).ToArray();
        return excludedFace is >= 1 and <= 6 && allowed.Sum() == 0
            ? Dice.GetRandTossIndexExcluding(excludedFace)
            : GetWeightedRandomIndex(allowed) + 1;
    }

    /// <summary>The first one when nothing has any weight.</summary>
    public static int GetWeightedRandomIndex(int[] weights) => Host.Current.Random.NextIndex(weights);
}
