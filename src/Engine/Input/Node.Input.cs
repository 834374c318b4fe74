using System.Numerics;

namespace Brelta.Engine;

public partial class Node
{
    /// <summary>What a press does: the pointer went down on the node and up again without leaving it. Handlers can be added and removed.</summary>
    public Action? Pressed { get; set; }

    /// <summary>Presses don't go through it to what lies behind, even when it does nothing itself: panels, the dark behind a popup.</summary>
    public bool Blocks { get; set; }

    /// <summary>It keeps only presses from what lies behind it: drags and the wheel pass.</summary>
    public bool BlocksOnlyPresses { get; init; }

    /// <summary>A pointer is down on it and would press it.</summary>
    public bool IsHeld { get; private set; }

    internal bool IsSolid => Blocks || Pressed is not null;

    /// <summary>The pointer went down on it, or left it again, pressed or not.</summary>
    protected virtual void OnHeld(bool isHeld) { }

    /// <summary>It was pressed.</summary>
    protected virtual void OnPressed() => Pressed?.Invoke();

    /// <summary>A pointer went down on it or on something inside it.</summary>
    protected virtual void OnTouched(Touch touch) { }

    /// <summary>Whether a pointer that went down on it, or inside it, and now moves should drag it. A press that began is given up then.</summary>
    protected virtual bool WantsDrag(Touch touch) => false;

    /// <summary>The pointer that drags it moved or ended (<see cref="Touch.IsOver"/>).</summary>
    protected virtual void OnDragged(Touch touch) { }

    /// <summary>The wheel turned above it. False hands it on to whatever it stands in.</summary>
    protected virtual bool OnWheel(Wheel wheel) => false;

    /// <summary>It takes the keys from now on, or no longer.</summary>
    protected virtual void OnFocused(bool hasFocus) { }

    /// <summary>A key or a text while it has the focus. False when it can't use it.</summary>
    protected virtual bool OnKeys(InputEvent input) => false;

    /// <summary>Whether a press at this point, in its own units, is meant for it. Small parts may take more room than they show.</summary>
    protected internal virtual bool Covers(Vector2 point) => Area.Contains(point);

    /// <summary>Whether a child is seen at this point, in this node's units. For <see cref="Covers"/>, where one hangs over the edge.</summary>
    protected static bool IsSeenAt(Node child, Vector2 point) =>
        child.IsVisible && Matrix3x2.Invert(child.ToParent, out var toOwn) && child.Area.Contains(Vector2.Transform(point, toOwn));

    /// <summary>Whether it is this node or stands somewhere below it.</summary>
    public bool IsWithin(Node ancestor)
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            if (node == ancestor)
                return true;
        }

        return false;
    }

    internal void Hold(bool held)
    {
        if (IsHeld == held || IsDestroyed)
            return;
        IsHeld = held;
        Guarded(() => OnHeld(held));
    }

    /// <summary>Does what a press on it does, wherever it lies.</summary>
    public void Press() => Guarded(OnPressed);

    internal void Touched(Touch touch) => Guarded(() => OnTouched(touch));

    internal void Drag(Touch touch) => Guarded(() => OnDragged(touch));

    internal void ChangeFocus(bool hasFocus) => Guarded(() => OnFocused(hasFocus));

    internal bool TakesDrag(Touch touch) => WantsDrag(touch);

    internal bool TakesWheel(Wheel wheel) => OnWheel(wheel);

    internal bool TakesKeys(InputEvent input) => OnKeys(input);

    /// <summary>The front-most solid node at a point, given in the units of this node's parent.</summary>
    internal Node? SolidAt(Vector2 point, bool forPress)
    {
        if (!Active || Alpha <= 0 || !Matrix3x2.Invert(ToParent, out var toOwn))
            return null;
        var own = Vector2.Transform(point, toOwn);
        if (Clips && !Area.Contains(own))
            return null;
        var order = InDrawingOrder;
        for (var i = order.Count - 1; i >= 0; i--)
        {
            if (order[i].SolidAt(own, forPress) is { } found)
                return found;
        }

        return IsSolid && (forPress || !BlocksOnlyPresses) && Covers(own) ? this : null;
    }
}
