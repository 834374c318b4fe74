using System.Numerics;

namespace Brelta.Client;

/// <summary>Flies to whoever leads.</summary>
public sealed class Crown : Node
{
    public Crown()
    {
        Active = false;
        Floats = true;
        Place = Place.TopEnd(72, 72, 10, -36);
        Add(new Image("crown"));
    }

    public void MoveTo(Node target)
    {
        Host.Tweens.Kill(this);
        Active = true;
        MoveUnder(target, keepOnScreen: true);
        this.MoveTo(Vector2.Zero, 1);
    }
}
