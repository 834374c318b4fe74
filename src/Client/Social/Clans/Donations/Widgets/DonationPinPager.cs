/*
 * Draws the dots and keeps the active one bright and in view. Rebuild makes the dots and sizes the
 * strip; SetActiveIndex restyles them and scrolls.
 */
namespace Brelta.Client;

/// <summary>A strip with one dot for each pinned request. It scrolls to the one that is named.</summary>
public sealed class DonationPinPager : ScrollView
{
    const float DotSize = 18, InactiveAlpha = 0.35f, InactiveScale = 0.75f;
    const double ScrollDuration = 0.25;

    readonly Column content = new() { Gap = 6, Across = Align.Center };

    public DonationPinPager()
    {
        Width = 28;
        Add(content);
    }

    public int ItemCount => content.Children.Count;

    /// <summary>-1 for none.</summary>
    public int ActiveIndex { get; private set; } = -1;

    public void Rebuild(int count, int activeIndex)
    {
        content.DestroyChildren();
        for (var index = 0; index < count; index++)
            content.Add(new Dot { Width = DotSize, Height = DotSize });
        // Room for one to three dots, without a gap after the last. Five dots give 3 * (18 + 6) -
        // 6 = 66, and the rest is reached by scrolling.
        Height = Math.Clamp(count, 1, 3) * (DotSize + content.Gap) - content.Gap;
        SetActiveIndex(activeIndex, animate: false);
    }

    public void SetActiveIndex(int index, bool animate)
    {
        var before = ActiveIndex;
        // An empty strip yields -1 whatever is asked.
        ActiveIndex = Math.Clamp(index, -1, ItemCount - 1);
        foreach (var (place, dot) in content.Children.Index())
            (dot.Alpha, dot.Scale) = place == ActiveIndex ? (1, new(1)) : (InactiveAlpha, new System.Numerics.Vector2(InactiveScale));
        if (ActiveIndex < 0 || ItemCount < 2)
            return;
        // The first dot gives 0 and the last 1; index 2 of 5 gives 2 / 4 = 0.5. The early return
        // above keeps the divisor from being 0.
        var share = (float)ActiveIndex / (ItemCount - 1);
        if (!animate)
            Share = share;
        else if (before != ActiveIndex)
            ScrollTo(Range * share, ScrollDuration, Ease.OutCubic);
    }

    sealed class Dot : Node
    {
        protected override void Draw(Painter painter) => painter.Circle(Area.Center, Size.X / 2, Color.White);
    }
}
