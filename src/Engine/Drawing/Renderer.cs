using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>Draws the tree of nodes.</summary>
sealed class Renderer
{
    readonly Painter painter = new();

    /// <summary>Draws a node and everything below it onto a canvas whose units are those of the node's parent.</summary>
    public void Draw(Node node, SKCanvas canvas)
    {
        painter.Canvas = canvas;
        Draw(node);
    }

    void Draw(Node node)
    {
        if (!node.Active || node.Alpha <= 0)
            return;
        node.ArrangeIfNeeded();
        var canvas = painter.Canvas;
        var before = canvas.Save();
        canvas.Concat(ToSkia(node.ToParent));
        if (node.Clips)
            canvas.ClipRect(new SKRect(0, 0, node.Size.X, node.Size.Y), antialias: true);
        if (node.Alpha < 1 || node.Grey)
            canvas.SaveLayer(LayerPaint(node));
        DrawItself(node);
        foreach (var child in InDrawingOrder(node.Children))
            Draw(child);
        canvas.RestoreToCount(before);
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

    static SKPaint LayerPaint(Node node) => new()
    {
        Color = SKColors.White.WithAlpha((byte)MathF.Round(node.Alpha * 255)),
        ColorFilter = node.Grey ? Painter.GreyFilter : null,
    };

    internal static IEnumerable<Node> InDrawingOrder(IReadOnlyList<Node> children)
    {
        for (var i = 1; i < children.Count; i++)
        {
            if (children[i].Layer < children[i - 1].Layer)
                return children.OrderBy(child => child.Layer);
        }

        return children;
    }

    static SKMatrix ToSkia(Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
