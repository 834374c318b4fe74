namespace Brelta.Engine;

public partial class Node
{
    /// <summary>The number of the kept ground in front of which it was last drawn; 0 when it was drawn with everything else.</summary>
    internal int ShownOver { get; set; }

    /// <summary>Its children from back to front.</summary>
    public IReadOnlyList<Node> InDrawingOrder
    {
        get
        {
            for (var i = 1; i < children.Count; i++)
            {
                if (children[i].Layer < children[i - 1].Layer)
                    return [.. children.OrderBy(static child => child.Layer)];
            }

            return children;
        }
    }

    /// <summary>Whether it is drawn before the other one. A parent is drawn before its children.</summary>
    internal bool IsBehind(Node other)
    {
        var mine = this;
        var others = other;
        var difference = Depth - other.Depth;
        for (; difference > 0; difference--)
            mine = mine.Parent!;
        for (; difference < 0; difference++)
            others = others.Parent!;
        if (mine == others)
            return mine == this && other != this;
        while (mine.Parent != others.Parent)
        {
            mine = mine.Parent!;
            others = others.Parent!;
        }
        return mine.Parent!.InDrawingOrder.First(child => child == mine || child == others) == mine;
    }

    int Depth => Parent is null ? 0 : Parent.Depth + 1;

    /// <summary>The siblings that are drawn after it, and those of its ancestors: together with what is in them, all that lies in front.</summary>
    internal IEnumerable<Node> InFront() => Beside(static (order, node) => order.SkipWhile(child => child != node).Skip(1));

    /// <summary>The siblings that are drawn before it, and those of its ancestors.</summary>
    internal IEnumerable<Node> Behind() => Beside(static (order, node) => order.TakeWhile(child => child != node));

    IEnumerable<Node> Beside(Func<IEnumerable<Node>, Node, IEnumerable<Node>> choose)
    {
        for (var node = this; node.Parent is { } parent; node = parent)
        {
            foreach (var sibling in choose(parent.InDrawingOrder, node))
                yield return sibling;
        }
    }
}
