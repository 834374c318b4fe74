using System.Numerics;

namespace Brelta.Engine;

public partial class Node
{
    Rect reach;
    bool reachKnown;

    /// <summary>Where it was on the canvas when last drawn: what has to be drawn again when it changes.</summary>
    internal Rect ShownAt { get; set; }

    /// <summary>The area that it and everything below it may draw on, in its own units.</summary>
    internal Rect Reach
    {
        get
        {
            if (reachKnown)
                return reach;
            var below = default(Rect);
            foreach (var child in children)
            {
                if (child.IsVisible)
                    below = below.With(child.Reach.Through(child.ToParent));
            }

            // What only holds others together leaves no marks.
            var own = HooksOf(GetType()).HasFlag(Hooks.Draw) ? DrawnArea : default;
            reach = own.With(Clips ? below.Within(Area) : below);
            reachKnown = true;
            return reach;
        }
    }

    /// <summary>The area that it and everything below it covers now, on the canvas.</summary>
    internal Rect ReachOnCanvas
    {
        get
        {
            if (!activeInTree)
                return default;
            var area = Reach;
            for (var node = this; node is not null; node = node.Parent)
            {
                if (!node.IsVisible)
                    return default;
                if (node.Clips && node != this)
                    area = area.Within(node.Area);
                area = area.Through(node.ToParent);
            }

            return area;
        }
    }

    internal bool IsVisible => activeSelf && Alpha > 0;

    /// <summary>Says that it looks different now. Setters call it; a still scene is not drawn again.</summary>
    protected internal void Redraw()
    {
        reachKnown = false;
        for (var above = Parent; above is { reachKnown: true }; above = above.Parent)
            above.reachKnown = false;
        if (activeInTree)
            Host.CurrentOrNull?.Touched(this);
    }
}
