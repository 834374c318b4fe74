using System.Numerics;
using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>Something that a pointer reaches now, and where.</summary>
sealed record Target(Node Node, Vector2 Point)
{
    /// <summary>Where a part is tried when its middle is covered, as shares of its size.</summary>
    static readonly Vector2[] spots = [new(0.5f, 0.5f), new(0.5f, 0.12f), new(0.12f, 0.5f), new(0.88f, 0.88f)];

    public Node? Screen { get; } = ScreenOf(Node);

    /// <summary>The same for the same button in every game and on every visit, and for all rows of a list.</summary>
    public string Kind => field ??= $"{Screen?.Name}/{Place(Node)}";

    /// <summary>All that can be pressed, written in or scrolled, found as a pointer finds it.</summary>
    public static List<Target> AllIn(Device game)
    {
        game.TakeThread();
        game.Arrange();
        List<Target> found = [];
        Collect(game, game.Root, found);
        return found;
    }

    public static Target? At(Device game, Node? node)
    {
        if (node is not { ActiveInTree: true })
            return null;
        var (rect, canvas) = (node.ScreenRect, new Rect(0, 0, game.CanvasSize.X, game.CanvasSize.Y));
        foreach (var spot in spots)
        {
            var point = rect.Position + rect.Size * spot;
            if (canvas.Contains(point) && game.Input.NodeAt(point) is { } reached && (reached == node || node is Scroller && reached.IsWithin(node)))
                return new Target(node, point);
        }

        return null;
    }

    /// <summary>From front to back. False once something covers the whole canvas, so that nothing behind it needs a look.</summary>
    static bool Collect(Device game, Node node, List<Target> found)
    {
        if (!node.Active || node.Alpha <= 0)
            return true;
        foreach (var child in node.InDrawingOrder.Reverse())
        {
            if (!Collect(game, child, found))
                return false;
        }

        if (TakesInput(node) && At(game, node) is { } target)
            found.Add(target);
        return !node.Blocks || node.Size != game.CanvasSize || node.ScreenRect != new Rect(0, 0, game.CanvasSize.X, game.CanvasSize.Y);
    }

    static bool TakesInput(Node node) => node is not Pressable { Interactable: false }
        && (node.Pressed is not null || node is Pressable or TextField or Slider or RotateObject or ClosePopupOnClick or Scroller { Range: > 0 });

    static Node? ScreenOf(Node? node) => node is null or Client.Screen or UIPanel ? node : ScreenOf(node.Parent);

    static string Place(Node node)
    {
        if (node is Client.Screen or UIPanel || node.Parent is not { } parent)
            return "";
        var isOneOfMany = parent is Scroller || parent.Children.Count(sibling => sibling.GetType() == node.GetType()) > 8;
        return $"{Place(parent)}{(isOneOfMany ? "" : node.SiblingIndex)}{(node.GetType().Assembly == typeof(Node).Assembly ? "." : node.GetType().Name)}";
    }
}
