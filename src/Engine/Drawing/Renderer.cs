using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>Draws the tree of nodes.</summary>
sealed class Renderer : IDisposable
{
    readonly Painter painter = new();
    readonly SKPaint layerPaint = new();

    /// <summary>Where to stop, and whether that was reached.</summary>
    Node? end;
    bool hasEnded;

    /// <summary>Draws what lies in some areas of the canvas.</summary>
    /// <param name="remember">Notes on each node where it was drawn; only for the picture that the player sees.</param>
    public void Draw(Node root, SKCanvas canvas, Rect[] areas, bool remember = false)
    {
        painter.Canvas = canvas;
        Draw(root, new Pass(areas, remember ? 0 : null));
    }

    /// <summary>Draws everything that is drawn before a given node.</summary>
    public void DrawBehind(Node node, Node root, SKCanvas canvas, Rect[] areas)
    {
        end = node;
        hasEnded = false;
        Draw(root, canvas, areas, remember: true);
        end = null;
        hasEnded = false;
    }

    /// <summary>Draws a node and everything that is drawn after it.</summary>
    /// <param name="ground">The number of the picture that holds the rest.</param>
    public void DrawFrom(Node node, SKCanvas canvas, Rect[] areas, int ground)
    {
        painter.Canvas = canvas;
        List<Node> path = [node];
        while (path[^1].Parent is { } parent)
            path.Add(parent);
        DrawFrom(path, path.Count - 1, new Pass(areas, ground));
    }

    /// <summary>Draws a node without what stands in it.</summary>
    public void DrawAlone(Node node, SKCanvas canvas)
    {
        painter.Canvas = canvas;
        DrawItself(node);
    }

    public void ForgetPictures() => painter.ForgetPictures();

    /// <param name="Wanted">The areas of the canvas to draw.</param>
    /// <param name="Ground">What to note as <see cref="Node.ShownOver"/>; null to leave no notes.</param>
    readonly record struct Pass(Rect[] Wanted, int? Ground)
    {
        /// <summary>From the parent's units to those of the canvas.</summary>
        public Matrix3x2 ToCanvas { get; init; } = Matrix3x2.Identity;

        /// <summary>The area that the nodes above don't cut off.</summary>
        public Rect Open { get; init; } = new(-1e6f, -1e6f, 2e6f, 2e6f);
    }

    void Draw(Node node, in Pass pass)
    {
        if (hasEnded || node == end || !node.IsVisible || !Note(node, pass))
        {
            // The end may lie in a part that is passed over.
            hasEnded |= end?.IsWithin(node) ?? false;
            return;
        }

        var canvas = painter.Canvas;
        var before = canvas.Save();
        canvas.Concat(ToSkia(node.ToParent));
        if (node.Alpha < 1 || node.Grey)
            BeginLayer(node);
        DrawItself(node);
        if (node.Children.Count > 0)
        {
            var inside = Enter(node, pass);
            var children = node.InDrawingOrder;
            // Not a foreach: a Draw that adds a child must not break the whole frame.
            for (var i = 0; i < children.Count; i++)
                Draw(children[i], inside);
        }

        canvas.RestoreToCount(before);
    }

    /// <summary>Goes down the path to the first node, leaving out what is drawn before it.</summary>
    void DrawFrom(List<Node> path, int step, in Pass pass)
    {
        var node = path[step];
        if (step == 0)
        {
            Draw(node, pass);
            return;
        }

        Note(node, pass with { Ground = 0 });
        var before = painter.Canvas.Save();
        painter.Canvas.Concat(ToSkia(node.ToParent));
        var inside = Enter(node, pass);
        DrawFrom(path, step - 1, inside);
        foreach (var child in node.InDrawingOrder.SkipWhile(child => child != path[step - 1]).Skip(1).ToArray())
            Draw(child, inside);
        painter.Canvas.RestoreToCount(before);
    }

    /// <summary>Notes where a node is seen. False when that is outside the wanted areas.</summary>
    static bool Note(Node node, in Pass pass)
    {
        var area = node.Reach.Through(node.ToParent * pass.ToCanvas).Within(pass.Open);
        if (pass.Ground is { } ground)
        {
            node.ShownAt = area;
            node.ShownOver = ground;
        }
        foreach (var wanted in pass.Wanted)
        {
            if (area.Meets(wanted))
                return true;
        }

        return false;
    }

    /// <summary>What holds for the children of a node.</summary>
    Pass Enter(Node node, in Pass pass)
    {
        var toCanvas = node.ToParent * pass.ToCanvas;
        if (!node.Clips)
            return pass with { ToCanvas = toCanvas };
        painter.Canvas.ClipRect(new SKRect(0, 0, node.Size.X, node.Size.Y), antialias: true);
        return pass with { ToCanvas = toCanvas, Open = node.Area.Through(toCanvas).Within(pass.Open) };
    }

    void DrawItself(Node node)
    {
        var before = painter.Canvas.Save();
        try
        {
            node.Draw(painter);
        }
        catch (Exception error)
        {
            Log.Error(node.Name, error);
        }

        painter.Canvas.RestoreToCount(before);
    }

    void BeginLayer(Node node)
    {
        var reach = node.Reach.Grown(2);
        layerPaint.Color = SKColors.White.WithAlpha((byte)MathF.Round(node.Alpha * 255));
        layerPaint.ColorFilter = node.Grey ? Painter.GreyFilter : null;
        painter.Canvas.SaveLayer(new SKRect(reach.X, reach.Y, reach.Right, reach.Bottom), layerPaint);
    }

    static SKMatrix ToSkia(Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    public void Dispose()
    {
        layerPaint.Dispose();
        painter.Dispose();
    }
}
