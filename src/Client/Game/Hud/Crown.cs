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
        Place = Place.Center(Side, Side);
        Layer = 2;
        Active = false;
        Add(new Image("crown"));
    }

    public void MoveTo(Node target)
    {
        Active = true;
        holder = target;
        Host.Tweens.Kill(this);
        Scale = Vector2.One;
        FitTo(target);
        new Sequence(this)
            .Add(this.MoveTo(OffsetAt(target.ScreenRect.Center), moveDuration, Ease.InOutQuad))
            .Add(this.TurnTo(target.Turn, rotateDuration))
            .Add(this.PunchScale(scalePunch, scaleDuration, vibrato: 1, elasticity: 0.5f));
    }

    /// <summary>Follows its place when the table was laid out anew, as when the window changes its size.</summary>
    public void FollowHolder()
    {
        if (!holder.IsAlive())
            return;
        Host.Tweens.Kill(this);
        FitTo(holder);
        Offset = OffsetAt(holder.ScreenRect.Center);
        Scale = Vector2.One;
        Turn = holder.Turn;
    }

    /// <summary>Takes the size that fits there: in a wide window the table is magnified.</summary>
    void FitTo(Node target)
    {
        var side = Side * Vector2.TransformNormal(Vector2.UnitX, target.ToScreen).Length();
        Place = Place.Center(side, side);
    }
}
