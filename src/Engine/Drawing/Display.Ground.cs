using SkiaSharp;

namespace Brelta.Engine;

// While something large moves, such as a popup that opens over its veil, everything behind it is kept as finished
// pixels, the ground. A frame then draws only what lies in front. Where a small thing moves behind, the ground is
// mended.
sealed partial class Display
{
    /// <summary>What covers this share of the canvas is large.</summary>
    const int LargeShare = 8;

    static readonly SKPaint copying = new() { BlendMode = SKBlendMode.Src };

    readonly Damage mending = new();

    /// <summary>
    /// Made right after the first picture, and stays when nothing large moves any more: the system takes longer to hand out so much
    /// fresh memory than it takes to fill it.
    /// </summary>
    SKSurface? ground;

    /// <summary>The first node that the ground doesn't hold. All that is drawn after it lies in front, too.</summary>
    Node? front;
    Node? frontParent;

    /// <summary>Seen moving in the last frame. If it goes on, a ground will pay.</summary>
    Node? expected;

    int groundNumber;

    enum Plan
    {
        /// <summary>Nothing large moves.</summary>
        None,

        /// <summary>The ground of the last frame holds, but for small changes.</summary>
        Mend,

        /// <summary>Something has just appeared in front of almost all: what is seen is the ground.</summary>
        Copy,

        /// <summary>Everything behind has to be drawn once.</summary>
        Draw,
    }

    Plan PlanGround()
    {
        var large = FindLarge();
        var before = expected;
        expected = large;
        if (large is null || isBlank)
            return Plan.None;
        if (front is not null && IsGroundRight(large))
            return Plan.Mend;
        if (!IsShown(large) && !large.InFront().Any(node => IsShown(node) && IsLarge(ToPixels(node.ShownAt))))
            return Plan.Copy;
        return large == before ? Plan.Draw : Plan.None;
    }

    void PrepareGround(Plan plan, SKSurface surface)
    {
        if (plan == Plan.Mend)
        {
            Mend();
            return;
        }

        front = null;
        // A graphics card keeps its pixels to itself, and draws everything fast enough.
        if (isBlank || (plan == Plan.None && ground is not null) || surface.PeekPixels() is not { } pixels)
            return;
        using (pixels)
        {
            if (ground is null)
            {
                ground = SKSurface.Create(pixels.Info);
                ground.Canvas.Clear();
            }

            if (plan == Plan.None)
                return;
            front = expected;
            frontParent = front!.Parent;
            groundNumber++;
            if (plan == Plan.Draw)
            {
                DrawGround([canvasArea]);
                return;
            }

            using var seen = SKImage.FromPixels(pixels);
            ground.Canvas.DrawImage(seen, 0, 0, SKSamplingOptions.Default, copying);
            Mend(front!.InFront().Where(IsShown));
        }
    }

    void DropGround()
    {
        ground?.Dispose();
        ground = null;
        front = null;
    }

    void ShowGround(SKCanvas canvas)
    {
        using var pixels = ground!.PeekPixels();
        using var image = SKImage.FromPixels(pixels);
        canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, copying);
    }

    void DrawGround(SKRectI[] areas) => Draw(ground!.Canvas, areas, (canvas, wanted) => host.Renderer.DrawBehind(front!, host.Root, canvas, wanted));

    /// <param name="removed">What the ground shows, but lies in front.</param>
    void Mend(params IEnumerable<Node> removed)
    {
        mending.Clear();
        foreach (var node in removed)
            mending.Add(ToPixels(node.ShownAt));
        foreach (var (node, before, now, shownOver) in changes)
        {
            if (shownOver != groundNumber)
                mending.Add(before);
            if (!now.IsEmpty && node.IsBehind(front!))
                mending.Add(now);
        }

        // Only pixels in memory have a ground.
        foreach (var areas in mending.Split(onGraphicsCard: false))
            DrawGround(areas);
    }

    /// <summary>The large thing that changed and is drawn first, or null.</summary>
    Node? FindLarge()
    {
        Node? found = null;
        foreach (var (node, before, now, _) in changes)
        {
            if (!now.IsEmpty && (IsLarge(before) || IsLarge(now)) && (found is null || node.IsBehind(found)))
                found = node;
        }

        // What is see-through or grey as a whole can't be drawn in two parts.
        for (var above = found; above is not null; above = above.Parent)
        {
            if (above.Alpha < 1 || above.Grey)
                found = above;
        }

        return found;
    }

    bool IsLarge(SKRectI area) => (long)area.Width * area.Height * LargeShare > (long)canvasArea.Width * canvasArea.Height;

    /// <summary>Whether what moves is in front of it, and nothing has changed sides unnoticed because others were put in another order.</summary>
    bool IsGroundRight(Node large)
    {
        if (!front!.ActiveInTree || front.Parent != frontParent || large.IsBehind(front))
            return false;
        for (var above = front.Parent; above is not null; above = above.Parent)
        {
            if (above.Alpha < 1 || above.Grey || !above.IsVisible)
                return false;
        }

        return !front.InFront().Any(node => IsShown(node) && node.ShownOver != groundNumber && !touched.Contains(node))
            && !front.Behind().Any(node => IsShown(node) && node.ShownOver == groundNumber && !touched.Contains(node));
    }

    static bool IsShown(Node node) => node.IsVisible && !node.ShownAt.IsEmpty && !node.Reach.IsEmpty;
}
