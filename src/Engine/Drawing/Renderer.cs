using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>Draws the tree of nodes.</summary>
sealed class Renderer : IDisposable
{
    readonly Painter painter = new();
    readonly SKPaint layerPaint = new();

    /// <summary>Draws what lies in an area of the canvas.</summary>
    /// <param name="remember">Notes on each node where it was drawn; only for the picture that the player sees.</param>
    public void Draw(Node root, SKCanvas canvas, Rect area, bool remember = false)
    {
        painter.Canvas = canvas;
        Draw(root, new Pass(Matrix3x2.Identity, area, new Rect(-1e6f, -1e6f, 2e6f, 2e6f), remember));
    }

    /// <summary>Draws a node without what stands in it.</summary>
    public void DrawAlone(Node node, SKCanvas canvas)
    {
        painter.Canvas = canvas;
        DrawItself(node);
    }

    /// <param name="ToCanvas">From the parent's units to those of the canvas.</param>
    /// <param name="Wanted">The area of the canvas to draw.</param>
    /// <param name="Open">The area that the nodes above don't cut off.</param>
    readonly record struct Pass(Matrix3x2 ToCanvas, Rect Wanted, Rect Open, bool Remember);

    void Draw(Node node, in Pass pass)
    {
        if (!node.IsVisible)
            return;
        var toParent = node.ToParent;
        var toCanvas = toParent * pass.ToCanvas;
        var area = node.Reach.Through(toCanvas).Within(pass.Open);
        if (pass.Remember)
            node.ShownAt = area;
        if (!area.Meets(pass.Wanted))
            return;

        var canvas = painter.Canvas;
        var before = canvas.Save();
        canvas.Concat(ToSkia(toParent));
        if (node.Alpha < 1 || node.Grey)
            BeginLayer(node);
        DrawItself(node);
        if (node.Children.Count > 0)
            DrawChildren(node, pass with { ToCanvas = toCanvas });
        canvas.RestoreToCount(before);
    }

    void DrawChildren(Node node, Pass pass)
    {
        if (node.Clips)
        {
            painter.Canvas.ClipRect(new SKRect(0, 0, node.Size.X, node.Size.Y), antialias: true);
            pass = pass with { Open = node.Frame.Through(pass.ToCanvas).Within(pass.Open) };
        }

        var children = InDrawingOrder(node.Children);
        // Not a foreach: a Draw that adds a child must not break the whole frame.
        for (var i = 0; i < children.Count; i++)
            Draw(children[i], pass);
    }

    /// <summary>From back to front.</summary>
    internal static IReadOnlyList<Node> InDrawingOrder(IReadOnlyList<Node> children)
    {
        for (var i = 1; i < children.Count; i++)
        {
            if (children[i].Layer < children[i - 1].Layer)
                return [.. children.OrderBy(static child => child.Layer)];
        }

        return children;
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
