/*
 * Shows the Tessik amount in a pill, set at once or counted to with a short swell of the icon. The
 * pill's counter is the only store of the amount, and negative amounts become 0.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The player's Tessik.</summary>
public sealed class BuildingTessikHolder : Stack
{
    const float IconScaleMultiplier = 1.15f;
    const double IconScaleDuration = 0.2, ValueTweenDuration = 0.35;

    readonly Pill pill = new("banknote");
    Tween? pop;

    public BuildingTessikHolder() => Add(pill);

    /// <summary>While it counts, the number that it counts to.</summary>
    public long Amount => pill.Counter.Value;

    public void SetAmount(int amount) => pill.Counter.Value = Math.Max(0, amount);

    public void AnimateTo(int targetAmount)
    {
        targetAmount = Math.Max(0, targetAmount);
        // Amount is already the target during a count, so repeating the same target doesn't
        // restart it.
        if (targetAmount == Amount)
            return;
        pop?.Kill();
        // A pop that is killed midway can leave the icon enlarged.
        pill.Icon.Scale = Vector2.One;
        pop = new Sequence(pill.Icon)
            .Add(pill.Icon.ScaleTo(IconScaleMultiplier, IconScaleDuration, Ease.OutQuad))
            .Add(pill.Icon.ScaleTo(1, IconScaleDuration, Ease.InQuad));
        pill.Counter.CountTo(targetAmount, ValueTweenDuration).With(Ease.OutQuad);
    }
}
