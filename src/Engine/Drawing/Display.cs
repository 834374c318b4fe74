using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>What the player sees, kept from frame to frame: only what changed is drawn again.</summary>
sealed class Display(Host host)
{
    readonly HashSet<Node> touched = [];
    readonly Damage damage = new();
    SKCanvas? target;
    SKRectI canvasArea;
    float scale = 1;

    /// <summary>Whether anything is waiting to be drawn.</summary>
    public bool IsStale => touched.Count > 0 || damage.Areas.Count > 0;

    public void Touch(Node node) => touched.Add(node);

    /// <summary>Draws into this surface from now on, beginning with everything.</summary>
    /// <param name="area">The pixels that show the canvas.</param>
    public void Use(SKCanvas surface, SKRectI area)
    {
        target = surface;
        canvasArea = area;
        scale = area.Width / Host.CanvasWidth;
        host.Resize(new Vector2(Host.CanvasWidth, area.Height / scale));
        damage.Clear();
        damage.Add(area);
    }

    /// <summary>A pixel's place on the canvas.</summary>
    public Vector2 ToCanvas(Vector2 pixel) => (pixel - new Vector2(canvasArea.Left, canvasArea.Top)) / scale;

    /// <summary>Brings the surface up to date. Returns the pixels that were drawn, none when nothing had changed.</summary>
    public IReadOnlyList<SKRectI> Draw()
    {
        host.Arrange();
        if (target is null || !IsStale)
            return [];
        foreach (var node in touched)
        {
            damage.Add(ToPixels(node.ShownAt));
            damage.Add(ToPixels(node.ReachOnCanvas));
            node.ShownAt = default;
        }

        touched.Clear();
        var drawn = damage.Areas.ToArray();
        damage.Clear();
        foreach (var area in drawn)
            Draw(target, area);
        return drawn;
    }

    void Draw(SKCanvas canvas, SKRectI area)
    {
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Clear();
        canvas.Translate(canvasArea.Left, canvasArea.Top);
        canvas.Scale(scale);
        var corner = ToCanvas(new Vector2(area.Left, area.Top));
        host.Renderer.Draw(host.Root, canvas, new Rect(corner.X, corner.Y, area.Width / scale, area.Height / scale).Grown(1 / scale), remember: true);
        canvas.Restore();
    }

    /// <summary>With a pixel around it, which soft edges may reach.</summary>
    public SKRectI ToPixels(Rect area)
    {
        if (area.IsEmpty)
            return SKRectI.Empty;
        var pixels = new SKRectI(
            (int)MathF.Floor(area.X * scale) - 1 + canvasArea.Left,
            (int)MathF.Floor(area.Y * scale) - 1 + canvasArea.Top,
            (int)MathF.Ceiling(area.Right * scale) + 1 + canvasArea.Left,
            (int)MathF.Ceiling(area.Bottom * scale) + 1 + canvasArea.Top);
        return SKRectI.Intersect(pixels, canvasArea);
    }
}
