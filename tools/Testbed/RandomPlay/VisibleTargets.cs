using System.Numerics;
using Brelta.Client;

namespace Brelta.Testbed;

/// <summary>What a player has before them: the screens, and all that can be pressed, written in or scrolled, found as a pointer finds it.</summary>
sealed record VisibleTargets(List<Target> Targets, List<Node> Screens)
{
    /// <summary>Where a part is tried, as shares of its size: its middle may be covered.</summary>
    static readonly Vector2[] spots = [new(0.5f, 0.5f), new(0.5f, 0.12f), new(0.12f, 0.5f), new(0.88f, 0.88f)];

    public static VisibleTargets Of(Device game)
    {
        game.TakeThread();
        game.Arrange();
        var visible = new VisibleTargets([], []);
        visible.Look(game.Input, game.Root, new Rect(0, 0, game.CanvasSize.X, game.CanvasSize.Y));
        return visible;
    }

    /// <summary>From front to back. False once something covers the whole canvas, so that nothing behind it needs a look.</summary>
    bool Look(Input input, Node node, Rect canvas)
    {
        if (!node.Active || node.Alpha <= 0)
            return true;
        if (node is Screen or UIPanel && node.Children.Any(child => child.Active))
            Screens.Add(node);
        var order = node.InDrawingOrder;
        for (var i = order.Count - 1; i >= 0; i--)
        {
            if (!Look(input, order[i], canvas))
                return false;
        }

        if (TakesInput(node) && Reach(input, node, canvas) is { } target)
            Targets.Add(target);
        return !node.Blocks || node.Size != canvas.Size || node.ScreenRect != canvas;
    }

    static bool TakesInput(Node node) => node is not Pressable { Interactable: false }
        && (node.Pressed is not null || node is Pressable or TextField or Slider or ChallengesDice or RotateObject or ClosePopupOnClick or Scroller { Range: > 0 });

    static Target? Reach(Input input, Node node, Rect canvas)
    {
        var rect = node.ScreenRect;
        foreach (var spot in spots)
        {
            var point = rect.Position + rect.Size * spot;
            if (canvas.Contains(point) && input.NodeAt(point) is { } reached && (reached == node || (node is Scroller && reached.IsWithin(node))))
                return new Target(node, point);
        }

        return null;
    }
}
