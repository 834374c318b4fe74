using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Lets the tutorial point at the node in which it stands: <c>payButton.Add(new TutorialTarget(TutorialTargetKeys.RentPanelPayButton))</c>.
/// That node can be lifted out of its panel, works there as before, and finds its way back.
/// </summary>
public sealed class TutorialTarget : Node
{
    public readonly string key;

    Node? layer;
    Gap? gap;

    public TutorialTarget(string key) => (this.key, Floats) = (key, true);

    /// <summary>Only to be pointed at while a press on it does something.</summary>
    public bool NeedsPress { get; init; }

    public bool IsReady => ActiveInTree && !IsRefused && (!NeedsPress || Parent is { Pressed: not null });

    /// <summary>In sight, but a press on it would only say why not.</summary>
    public bool IsRefused => ActiveInTree && Parent is Button { Refused: true };

    /// <summary>Where the lifted control belongs.</summary>
    public Node? OriginalParent => gap.Live()?.Parent;

    protected override void OnEnabled() => TutorialTargetRegistry.Register(this);

    protected override void OnDisabled() => TutorialTargetRegistry.Unregister(this);

    /// <summary>Moves the control into a layer above, where it looks the same and stands in the same place.</summary>
    public void Lift(Node above)
    {
        if (gap is not null || Parent is not { Parent: { } home } control)
            return;
        var seen = control.ScreenRect;
        var index = control.SiblingIndex;
        layer = above;
        gap = new Gap(control);
        control.Direction = control.RightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        above.Add(control);
        home.Insert(index, gap);
        control.Place = Place.Center(gap.Width!.Value, gap.Height!.Value);
        control.Layer = 0;
        control.Scale *= seen.Size / Vector2.Max(control.ScreenRect.Size, Vector2.One);
        control.Offset = control.OffsetAt(seen.Center);
    }

    /// <summary>Puts the control back. One whose panel is gone goes too; one that the game has taken elsewhere stays there.</summary>
    public void PutBack()
    {
        if (gap is null || Parent is not { } control)
            return;
        if (control.Parent != layer)
            control.Direction = gap.Direction;
        else if (OriginalParent is { } home)
            gap.Restore(control, home);
        else
            control.Destroy();

        gap.Destroy();
        gap = null;
    }

    /// <summary>Keeps the room of a lifted control, so that nothing moves up, and remembers how it stood there.</summary>
    sealed class Gap : Node
    {
        readonly Vector2 offset, scale;

        public Gap(Node control)
        {
            Width = control.Size.X;
            Height = control.Size.Y;
            Grow = control.Grow;
            Floats = control.Floats;
            Place = control.Place;
            Layer = control.Layer;
            Direction = control.Direction;
            offset = control.Offset;
            scale = control.Scale;
        }

        public void Restore(Node control, Node home)
        {
            home.Insert(SiblingIndex, control);
            control.Place = Place;
            control.Layer = Layer;
            control.Direction = Direction;
            control.Offset = offset;
            control.Scale = scale;
        }
    }
}
