using System.Numerics;
using SkiaSharp;

namespace Brelta.Engine;

/// <summary>What the player sees, kept from frame to frame: only what changed is drawn again.</summary>
sealed partial class Display(Host host)
{
    readonly HashSet<Node> touched = [];
    readonly List<Change> changes = [];
    readonly Damage damage = new();
    SKSurface? target;
    SKRectI canvasArea;
    float scale = 1;

    /// <summary>Everything is still to be drawn, so nothing is seen yet that could be kept as ground.</summary>
    bool isBlank;

    /// <summary>A node that looks different now, with the pixels that it covered and covers.</summary>
    readonly record struct Change(Node Node, SKRectI Before, SKRectI Now, int ShownOver);

    /// <summary>Whether anything is waiting to be drawn.</summary>
    public bool IsStale => touched.Count > 0 || damage.Areas.Count > 0;

    public void Touch(Node node) => touched.Add(node);

    /// <summary>Draws into this surface from now on, beginning with everything.</summary>
    /// <param name="area">The pixels that show the canvas.</param>
    /// <param name="width">How many units they show from side to side.</param>
    public void Use(SKSurface surface, SKRectI area, float width = Host.CanvasWidth)
    {
        target = surface;
        canvasArea = area;
        scale = area.Width / width;
        host.Resize(new Vector2(width, area.Height / scale));
        DrawAnew();
    }

    /// <summary>Nothing of what was drawn holds any more.</summary>
    public void DrawAnew()
    {
        DropGround();
        damage.Clear();
        damage.Add(canvasArea);
        isBlank = true;
    }

    /// <summary>Between two scenes nobody notices a pause, and the pixels that were kept for the old one serve no more.</summary>
    public void ForgetScene()
    {
        host.Renderer.ForgetPictures();
        Memory.GiveBack();
    }

    /// <summary>A pixel's place on the canvas.</summary>
    public Vector2 ToCanvas(Vector2 pixel) => (pixel - new Vector2(canvasArea.Left, canvasArea.Top)) / scale;

    /// <summary>The nearest length that is a whole number of pixels.</summary>
    public float InWholePixels(float length) => MathF.Round(length * scale) / scale;

    /// <summary>Brings the surface up to date. Returns the pixels that were drawn, none when nothing had changed.</summary>
    public IReadOnlyList<SKRectI> Draw()
    {
        host.Arrange();
        if (target is null || !IsStale)
            return [];
        changes.Clear();
        foreach (var node in touched)
        {
            var change = new Change(node, ToPixels(node.ShownAt), ToPixels(node.ReachOnCanvas), node.ShownOver);
            damage.Add(change.Before);
            damage.Add(change.Now);
            changes.Add(change);
        }

        var plan = PlanGround();
        foreach (var node in touched)
            node.ShownAt = default;
        touched.Clear();
        PrepareGround(plan, target);
        var parts = damage.Split(onGraphicsCard: target.Context is not null);
        damage.Clear();
        foreach (var areas in parts)
            Draw(target.Canvas, areas, DrawFrame);
        isBlank = false;
        return [.. parts.SelectMany(areas => areas)];
    }

    void DrawFrame(SKCanvas canvas, Rect[] areas)
    {
        if (front is null)
            host.Renderer.Draw(host.Root, canvas, areas, remember: true);
        else
            host.Renderer.DrawFrom(front, canvas, areas, groundNumber);
    }

    /// <summary>Wipes some areas and has them drawn in canvas units, all at once: what lies in none of them costs nothing.</summary>
    void Draw(SKCanvas canvas, SKRectI[] areas, Action<SKCanvas, Rect[]> draw)
    {
        canvas.Save();
        using var open = new SKRegion();
        open.SetRects(areas);
        canvas.ClipRegion(open);
        if (front is null || canvas != target!.Canvas)
            canvas.Clear();
        else
            ShowGround(canvas);
        canvas.Translate(canvasArea.Left, canvasArea.Top);
        canvas.Scale(scale);
        draw(canvas, [.. areas.Select(ToCanvas)]);
        canvas.Restore();
    }

    /// <summary>The part of the canvas that these pixels show, with a pixel around it.</summary>
    Rect ToCanvas(SKRectI area)
    {
        var corner = ToCanvas(new Vector2(area.Left, area.Top));
        return new Rect(corner.X, corner.Y, area.Width / scale, area.Height / scale).Grown(1 / scale);
    }

    /// <summary>The pixels of an area, with one around it, which soft edges may reach.</summary>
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
