using System.Diagnostics.CodeAnalysis;

namespace Brelta.Engine;

/// <summary>
/// One thing of the scene: it has a place in the tree, a rectangle, a look and a behaviour.
/// Derive from it to make a tile, a card or a whole screen.
/// </summary>
public partial class Node
{
    readonly List<Node> children = [];
    string? name;

    /// <summary>What <see cref="Find{T}"/> looks for; the class name when nothing else was given.</summary>
    public string Name
    {
        get => name ?? GetType().Name;
        set => name = value;
    }

    public Node? Parent { get; private set; }

    /// <summary>What stands in it. A screen is written as a tree: <c>new Row { Children = [icon, label] }</c>.</summary>
    public IReadOnlyList<Node> Children
    {
        get => children;
        init
        {
            foreach (var child in value)
                Add(child);
        }
    }

    /// <summary>Adds a child as the last one and returns it, so that it can be kept in the same line.</summary>
    public T Add<T>(T child) where T : Node => Insert(children.Count, child);

    public void Add(Node first, Node second, params ReadOnlySpan<Node> more)
    {
        Add(first);
        Add(second);
        foreach (var child in more)
            Add(child);
    }

    public T Insert<T>(int index, T child) where T : Node
    {
        if (child.isLeaving)
            throw new InvalidOperationException($"{child.Name} is destroyed and can't be added to {Name}.");
        if (IsDestroyed)
        {
            // Late work for a screen that is already gone: its new parts go with it.
            child.Destroy();
            return child;
        }

        child.Detach();
        child.Parent = this;
        children.Insert(Math.Min(index, children.Count), child);
        Relayout();
        child.RefreshActivity(activeInTree);
        child.Redraw();
        return child;
    }

    /// <summary>Moves this node under another parent. With <paramref name="keepOnScreen"/> it stays where the player sees it.</summary>
    public void MoveUnder(Node parent, bool keepOnScreen = false)
    {
        var before = keepOnScreen ? ScreenRect : default;
        parent.Add(this);
        if (keepOnScreen)
            StayAt(before);
    }

    /// <summary>Position among the siblings; later ones are drawn in front.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.Relayout();
            Redraw();
        }
    }

    /// <summary>The first node below this one, hidden ones included, that has this class and, if given, this name.</summary>
    public T? Find<T>(string? named = null) where T : Node => FindAll<T>(named).FirstOrDefault();

    public IEnumerable<T> FindAll<T>(string? named = null) where T : Node
    {
        // One walk with a stack: an enumerator for every level would cost more than the search.
        Stack<Node> ahead = [];
        for (var node = this; node is not null; ahead.TryPop(out node))
        {
            if (node != this && node is T match && (named is null || node.Name == named))
                yield return match;
            for (var i = node.children.Count - 1; i >= 0; i--)
                ahead.Push(node.children[i]);
        }
    }

    /// <summary>The nearest ancestor of this class.</summary>
    public T? FindAbove<T>() where T : Node
    {
        for (var node = Parent; node is not null; node = node.Parent)
        {
            if (node is T match)
                return match;
        }

        return null;
    }

    public void DestroyChildren()
    {
        // A copy: those of a node that is gone, or just going, stay in its list.
        foreach (var child in Enumerable.Reverse(children).ToArray())
            child.Destroy();
    }

    void Detach()
    {
        if (Parent is not { } parent)
            return;
        Redraw();
        parent.children.Remove(this);
        parent.Relayout();
        Parent = null;
    }

    public override string ToString() => Name;
}

public static class NodeLife
{
    /// <summary>
    /// False for a missing and for a destroyed node. Whoever keeps a node over time asks this,
    /// never whether the reference is null.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this Node? node) => node is { IsDestroyed: false };

    /// <summary>The node itself while it lives, else null: <c>panel.Live()?.Close()</c>.</summary>
    public static T? Live<T>(this T? node) where T : Node => node is { IsDestroyed: false } ? node : null;
}
