using System.Globalization;

namespace Brelta.Client;

// Every side game pays out at five milestones along one bar.
public static partial class PuzzlePopupUtils
{
    /// <summary>Where on the bar they lie.</summary>
    public static readonly IReadOnlyList<int> SafepointPercents = [20, 40, 60, 80, 100];

    public static bool IsMilestone(int index) => index >= 0 && index < SafepointPercents.Count;

    /// <summary>What the server calls the milestone at this place.</summary>
    public static string SafepointKey(int percent) => $"p{percent}";

    public static string SafepointKeyOf(int index) => SafepointKey(SafepointPercents[index]);

    public static bool IsClaimed(IReadOnlyDictionary<string, bool>? claimed, int index) => claimed?.GetValueOrDefault(SafepointKeyOf(index)) == true;

    /// <summary>0 for what is no such key.</summary>
    [Spare]
    public static int SafepointKeyToPercent(string? key) =>
        key is ['p', .. var digits] && int.TryParse(digits, CultureInfo.InvariantCulture, out var percent) ? percent : 0;

    /// <summary>The bar reaches each milestone exactly when the progress does, however unevenly they are spread.</summary>
    public static int GetMilestoneInterpolatedFillPercent(int progress, IReadOnlyList<int>? thresholds)
    {
        progress = Math.Max(0, progress);
        var from = 0;
        var fromPercent = 0f;
        foreach (var (index, percent) in SafepointPercents.Index())
        {
            var to = Math.Max(from + 1, thresholds is not null && index < thresholds.Count ? thresholds[index] : index + 1);
            if (progress < to)
                return (int)MathF.Round(fromPercent + (percent - fromPercent) * ((progress - from) / (float)(to - from)));
            from = to;
            fromPercent = percent;
        }

        return 100;
    }
}
