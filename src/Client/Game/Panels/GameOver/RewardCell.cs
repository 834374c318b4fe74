/*
 * Animates one reward in two steps: PrepareInitialState folds the parts away, and Arrive schedules
 * their motions with fixed delays, to which the caller adds its own so that several cells can
 * follow each other.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A reward in the standings: its picture pops up, then its amount.</summary>
public sealed class RewardCell(string picture, string name) : RewardTile(picture, name)
{
    const double RewardBgDelay = 3.4, RewardBgDuration = 0.3;
    const double RewardIconDelay = 3.3, RewardIconDuration = 0.5, RewardIconRisePortion = 0.72;
    const float RewardIconOvershootFactor = 1.1f;
    const double RewardTextAfterIconGap = 0.05, RewardTextDuration = 0.3;
    /// <summary>
    /// 3.3 + 0.5 + 0.05 = 3.85 seconds: the amount waits until the picture has settled.
    /// </summary>
    const double RewardTextDelay = RewardIconDelay + RewardIconDuration + RewardTextAfterIconGap;

    /// <summary>
    /// No width but full height, so the background opens sideways.
    /// </summary>
    static readonly Vector2 RewardBackgroundInitialScale = new(0, 1);

    internal void PrepareInitialState()
    {
        foreach (var part in new Node[] { background, icon, text })
            Host.Tweens.Kill(part);
        background.Scale = RewardBackgroundInitialScale;
        icon.Scale = text.Scale = Vector2.Zero;
    }

    /// <summary>Returns the last of its motions.</summary>
    internal Tween Arrive(double delay)
    {
        background.ScaleTo(1, RewardBgDuration, Ease.OutBack).After(RewardBgDelay + delay).OnRealTime();
        // The picture grows to 1.1 in 0.36 seconds and shrinks to 1 in the remaining 0.14.
        var rise = RewardIconDuration * RewardIconRisePortion;
        icon.ScaleTo(RewardIconOvershootFactor, rise, Ease.OutCubic).After(RewardIconDelay + delay).OnRealTime();
        icon.ScaleTo(1, RewardIconDuration - rise).After(RewardIconDelay + rise + delay).OnRealTime();
        // Ends at 4.15 seconds plus the delay, later than the other parts. For a fourth cell with
        // 0.6 that makes 4.75, just under the panel's homeButtonEnterDelayWithRewards of 4.8.
        return text.ScaleTo(1, RewardTextDuration, Ease.OutBack).After(RewardTextDelay + delay);
    }
}
