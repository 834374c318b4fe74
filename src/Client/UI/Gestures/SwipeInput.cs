using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Tells in which direction the player swipes over whatever stands in it:
/// <c>new SwipeInput { OnSwipeLeft = Next, Children = [page] }</c>
/// </summary>
[Spare]
public sealed class SwipeInput : Node
{
    /// <summary>A part with this name keeps its touches to itself.</summary>
    public const string CantSwip = "CantSwip";

    Touch? touch;

    public SwipeInput() => Blocks = true;

    /// <summary>Whoever takes longer has dragged something, not swiped.</summary>
    public float maxSwipeTime = 0.5f;

    /// <summary>As a share of the screen's width, in every direction.</summary>
    public float minSwipeDistance = 0.17f;

    public Action? OnSwipeUp, OnSwipeDown, OnSwipeRight, OnSwipeLeft;

    /// <summary>A touch began, or a slow one ended.</summary>
    public Action? OnTouchDown, OnTouchUp;

    /// <summary>The player swiped to the right in this frame. The flags that follow hold for one frame, too.</summary>
    public bool SwipedRight { get; private set; }
    public bool SwipedLeft { get; private set; }
    public bool SwipedUp { get; private set; }
    public bool SwipedDown { get; private set; }
    public bool TouchDown { get; private set; }
    public bool TouchUp { get; private set; }

    public bool IsDraging { get; private set; }

    /// <summary>Where the touch began and where it is, on the canvas.</summary>
    public Vector2 StartDragPoint => touch?.Start ?? default;
    public Vector2 DragPoint => touch?.Position ?? default;

    /// <summary>The beginning in widths of the screen.</summary>
    public Vector2 StartPos => StartDragPoint / Host.CanvasWidth;

    protected override void OnTouched(Touch newTouch)
    {
        if (touch is { IsOver: false } || IsKept)
            return;
        touch = newTouch;
        IsDraging = true;
        Run(routine => Follow(newTouch, routine));
    }

    static bool IsKept => UIReviewer.IsPointerOverUI(Host.Input.Position, out var part) && part.Name == CantSwip;

    async Task Follow(Touch followed, Routine routine)
    {
        var startTime = Host.Clock.Real;
        Pulse(OnTouchDown, on => TouchDown = on);
        await routine.Until(() => followed.IsOver);
        if (IsKept)
            return;
        IsDraging = false;
        var way = (followed.Position - followed.Start) / Host.CanvasWidth;
        if (Host.Clock.Real - startTime > maxSwipeTime && way != Vector2.Zero)
            Pulse(OnTouchUp, on => TouchUp = on);
        else if (way.Length() >= minSwipeDistance)
            Swipe(way);
    }

    void Swipe(Vector2 way)
    {
        if (Math.Abs(way.X) <= Math.Abs(way.Y))
        {
            if (way.Y < 0)
                Pulse(OnSwipeUp, on => SwipedUp = on);
            else
                Pulse(OnSwipeDown, on => SwipedDown = on);
        }
        else if (way.X > 0)
        {
            Pulse(OnSwipeRight, on => SwipedRight = on);
        }
        else
        {
            Pulse(OnSwipeLeft, on => SwipedLeft = on);
        }
    }

    void Pulse(Action? told, Action<bool> set) => Run(async () =>
    {
        set(true);
        told?.Invoke();
        await EndOfFrame();
        set(false);
    });
}
