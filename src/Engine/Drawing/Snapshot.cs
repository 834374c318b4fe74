using SkiaSharp;

namespace Brelta.Engine;

/// <summary>A node as it looked at one moment, so that a player can still see it leave when it is gone already.</summary>
public sealed class Snapshot : Node
{
    readonly SKPicture shapes;

    Snapshot(Node node)
    {
        DrawnArea = node.Reach.Through(node.ToParent);
        using var recorder = new SKPictureRecorder();
        using var renderer = new Renderer();
        renderer.Draw(node, recorder.BeginRecording(new SKRect(DrawnArea.X, DrawnArea.Y, DrawnArea.Right, DrawnArea.Bottom)), [DrawnArea]);
        shapes = recorder.EndRecording();
    }

    /// <summary>
    /// To be added to the node's own parent or one of the same size. Null when nobody sees the node,
    /// as in a game without a window.
    /// </summary>
    public static Snapshot? Of(Node node) => node.ActiveInTree && !node.ShownAt.IsEmpty ? new Snapshot(node) : null;

    protected internal override Rect DrawnArea { get; }

    protected internal override void Draw(Painter painter) => painter.Canvas.DrawPicture(shapes);

    protected override void OnDestroyed() => shapes.Dispose();
}
