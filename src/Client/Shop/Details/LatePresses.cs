using System.Numerics;

namespace Brelta.Client;

/// <summary>Takes the presses of somebody who presses on where a button has gone, until there has been none for a while.</summary>
sealed class LatePresses : Node
{
    const double Calm = 0.7;

    readonly Rect button;
    Timer? end;

    /// <param name="button">On the screen.</param>
    public LatePresses(Rect button)
    {
        this.button = button;
        Blocks = true;
    }

    protected override bool Covers(Vector2 point) => button.Contains(Vector2.Transform(point, ToScreen));

    protected override void OnEnabled() => AwaitCalm();

    protected override void OnTouched(Touch touch) => AwaitCalm();

    void AwaitCalm()
    {
        end?.Cancel();
        end = After(Calm, Destroy, ClockKind.Real);
    }
}
