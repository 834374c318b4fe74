using System.Numerics;

namespace Brelta.Client;

/// <summary>Marks the richest seat or team. It flies to whoever it is sent to, and stays on top of everything it passes.</summary>
public sealed class Crown : Node
{
    const float Side = 84;

    Node? holder;

    public float moveDuration = 1;
    public float rotateDuration = 0.5f;
    public float scalePunch = 0.2f;
    public float scaleDuration = 0.3f;

    public Crown()
    {
        (Place, Active) = (Place.Center(Side, Side), false);
        Add(new Image("crown"));
    }

    public void MoveTo(Node target)
    {
        (Active, holder) = (true, target);
        Host.Tweens.Kill(this);
        Scale = Vector2.One;
        new Sequence(this)
            .Add(this.MoveTo(OffsetAt(target.ScreenRect.Center), moveDuration, Ease.InOutQuad))
            .Add(this.TurnTo(target.Turn, rotateDuration))
            .Add(this.PunchScale(scalePunch, scaleDuration, vibrato: 1, elasticity: 0.5f));
    }

    /// <summary>The table was laid out anew, as when the window changes its size.</summary>
    public void FollowHolder()
    {
        if (!holder.IsAlive())
            return;
        Host.Tweens.Kill(this);
        (Offset, Scale, Turn) = (OffsetAt(holder.ScreenRect.Center), Vector2.One, holder.Turn);
    }
}
