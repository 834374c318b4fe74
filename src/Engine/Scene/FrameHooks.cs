/*
 * Calls per-frame hooks on only those nodes whose type overrides them. Node finds the overridden
 * hooks by reflection, then passes them to Add when a node becomes enabled and to Remove when it
 * is disabled. RunFrame gives new nodes their first frame before it walks the every-frame list;
 * RunLate walks a list of its own.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Brelta.Engine;

/// <summary>Keeps the nodes that want to be called each frame, so that all others cost nothing.</summary>
sealed class FrameHooks
{
    readonly List<Node> fresh = [];
    readonly List<Node?> everyFrame = [];
    readonly List<Node?> late = [];

    public bool Busy => fresh.Count > 0 || everyFrame.Exists(node => node is not null) || late.Exists(node => node is not null);

    public void AddNew(Node node) => fresh.Add(node);

    public void Add(Node node, Node.Hooks hooks)
    {
        if (hooks.HasFlag(Node.Hooks.Frame))
            everyFrame.Add(node);
        if (hooks.HasFlag(Node.Hooks.LateFrame))
            late.Add(node);
    }

    public void Remove(Node node, Node.Hooks hooks)
    {
        if (hooks.HasFlag(Node.Hooks.Frame))
            Forget(everyFrame, node);
        if (hooks.HasFlag(Node.Hooks.LateFrame))
            Forget(late, node);
    }

    // Lists are walked while hooks add and remove nodes: removal leaves a hole that the next walk closes.
    static void Forget(List<Node?> list, Node node)
    {
        var index = list.IndexOf(node);
        if (index >= 0)
            list[index] = null;
    }

    public void RunFrame()
    {
        // Count is read anew each time, so a node created by a first-frame hook still gets its own
        // in this pass.
        for (var i = 0; i < fresh.Count; i++)
        {
            if (fresh[i].IsAlive())
                fresh[i].RunFirstFrame();
        }

        fresh.Clear();
        Walk(everyFrame, node => node.RunFrame());
    }

    public void RunLate() => Walk(late, node => node.RunLateFrame());

    static void Walk(List<Node?> list, Action<Node> call)
    {
        // The end is fixed beforehand: with three entries, a node added during the walk lands at
        // index 3 and waits for the next one.
        var end = list.Count;
        for (var i = 0; i < end; i++)
        {
            if (list[i] is { } node)
                call(node);
        }

        list.RemoveAll(node => node is null);
    }
}

public partial class Node
{
    static readonly ConcurrentDictionary<Type, Hooks> hooksByType = new();

    [Flags]
    internal enum Hooks { None = 0, FirstFrame = 1, Frame = 2, LateFrame = 4, Draw = 8 }

    static Hooks HooksOf(Type type) => hooksByType.GetOrAdd(type, static type =>
        Has(type, nameof(OnFirstFrame), Hooks.FirstFrame) | Has(type, nameof(OnFrame), Hooks.Frame) | Has(type, nameof(OnLateFrame), Hooks.LateFrame)
        | Has(type, nameof(Draw), Hooks.Draw, typeof(Painter)));

    /// <summary>
    /// GetMethod finds the most derived override, so Node as the declaring type means there is
    /// none. A hook made public would not be found, and this would throw.
    /// </summary>
    static Hooks Has(Type type, string hook, Hooks flag, params Type[] parameters) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, parameters)!.DeclaringType == typeof(Node) ? Hooks.None : flag;
}
