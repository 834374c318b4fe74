using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// Shows a part of something longer, which follows the finger and the wheel:
/// what <see cref="ScrollView"/> and <see cref="ScrollList{T}"/> have in common.
/// </summary>
public abstract class Scroller : Node
{
    /// <summary>The share of the finger's way that the content follows beyond its ends.</summary>
    const float Resistance = 0.45f;

    /// <summary>For how many seconds the content would glide at the speed of the finger.</summary>
    const float GlideTime = 0.35f;

    const float MinGlideSpeed = 80;

    /// <summary>With less than this to go, a glide looks like rest.</summary>
    const float EndOfGlide = 60;

    bool isDragged;
    bool isGliding;
    bool isLayingOut;
    Tween? motion;
    float aim;

    /// <summary>The size at the last layout.</summary>
    Vector2 laidOut;

    /// <summary>Where the player was before the window took another shape; infinite for the end. It holds until something scrolls.</summary>
    float? place;

    protected Scroller()
    {
        Clips = true;
        Blocks = true;
    }

    /// <summary>The content runs from where reading begins, in place of downwards.</summary>
    public bool Sideways { get; init; }

    /// <summary>As in a chat: whoever sees all of it is at its end, and stays there when the window leaves less room.</summary>
    public bool EndsWithTheNewest { get; init; }

    /// <summary>Free room around the content; that before and behind it scrolls along.</summary>
    public Edges Padding { get; set { field = value; Relayout(); } }

    /// <summary>How far it is scrolled from its beginning. Below 0 or above <see cref="Range"/> only while it is pulled beyond its ends.</summary>
    public float Position
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (isLayingOut)
                return;
            place = null;
            Update();
            Scrolled?.Invoke();
        }
    }

    /// <summary>The position at which the end is seen; 0 when everything has room.</summary>
    public float Range { get; private set; }

    bool IsBeyond => Position < 0 || Position > Range;

    /// <summary>The position as a share: 0 at the beginning, 1 at the end.</summary>
    public float Share
    {
        get => Range > 0 ? Position / Range : 0;
        set
        {
            Host.Arrange();
            JumpTo(Range * value);
        }
    }

    /// <summary>Raised when the content has moved, by whomever.</summary>
    public event Action? Scrolled;

    /// <summary>Raised when the player ends a drag, while <see cref="Position"/> still tells how far the content was pulled.</summary>
    public event Action? LetGo;

    public void JumpTo(float position)
    {
        Host.Arrange();
        motion?.Kill();
        Position = Math.Clamp(position, 0, Range);
    }

    public Tween ScrollTo(float position, double seconds = 0.3, Ease? ease = null)
    {
        Host.Arrange();
        motion?.Kill();
        isGliding = false;
        aim = Math.Clamp(position, 0, Range);
        var last = Position;
        // Step by step, since a list that learns its true length corrects the position on the way.
        // And in real time: the player reads while the game is frozen.
        return motion = Tween.Value(this, last, aim, seconds, Follow, ease ?? Ease.OutCubic).OnRealTime().Then(Relayout);

        void Follow(float value)
        {
            Position += value - last;
            last = value;
        }
    }

    /// <summary>Gives the content its place, and tells its length by <see cref="SetLength"/> before.</summary>
    protected abstract void LayOut();

    protected sealed override void Arrange() => Update();

    void Update()
    {
        if (isLayingOut || Size.X <= 0 || Size.Y <= 0)
            return;
        isLayingOut = true;
        try
        {
            var range = Range;
            var isSameSize = Size == laidOut;
            if (!isSameSize)
                KeepPlace();
            LayOut();
            if (isSameSize && Range != range)
                place = null;
        }
        finally
        {
            isLayingOut = false;
        }
    }

    /// <summary>Keeps the position when the view changes its size. A taller view may cut it short, and a shorter one afterwards gives it back.</summary>
    void KeepPlace()
    {
        var isFirst = laidOut == Vector2.Zero;
        laidOut = Size;
        if (isFirst || isDragged || motion is { IsRunning: true })
            return;
        place ??= Position >= Range && (Range > 0 || EndsWithTheNewest) ? float.PositiveInfinity : Position;
        Position = place.Value;
    }

    /// <summary>Notes the length of the whole content. At rest the position stays within it.</summary>
    protected void SetLength(float length)
    {
        Range = Math.Max(0, length - Along(Size));
        if (!isDragged && motion is not { IsRunning: true })
            Position = Math.Clamp(Position, 0, Range);
    }

    /// <summary>Gives a part of the content its rectangle, measured from the beginning of the content.</summary>
    protected void Put(Node part, float along, float across, Vector2 size)
    {
        // By whole pixels: pictures and letters that were drawn once then serve for the whole way.
        along -= Host.Display?.InWholePixels(Position) ?? Position;
        var (x, y) = Sideways ? (along, across) : (across, along);
        SetBounds(part, new Rect(RightToLeft ? Size.X - x - size.X : x, y, size.X, size.Y));
    }

    protected float Along(Vector2 size) => Sideways ? size.X : size.Y;
    protected float Across(Vector2 size) => Sideways ? size.Y : size.X;
    protected Vector2 Vector(float along, float across) => Sideways ? new Vector2(along, across) : new Vector2(across, along);

    protected override void OnTouched(Touch touch)
    {
        // What was pulled beyond its ends springs back in any case.
        if (motion is not { IsRunning: true } || IsBeyond)
            return;
        motion.Kill();
        // Whoever stops a gliding list does not mean what happens to be under the finger.
        if (isGliding && Math.Abs(aim - Position) > EndOfGlide)
            touch.CancelPress();
    }

    protected override bool WantsDrag(Touch touch)
    {
        var way = Vector2.Abs(touch.Position - touch.Start);
        return Along(way) > Across(way) && (Range > 0 || FindAbove<Scroller>() is null);
    }

    protected override void OnDragged(Touch touch)
    {
        isDragged = !touch.IsOver;
        if (isDragged)
        {
            motion?.Kill();
            Position += Forwards(touch.Step) * (IsBeyond ? Resistance : 1);
            return;
        }

        LetGo?.Invoke();
        Glide(Forwards(touch.Speed));
    }

    void Glide(float speed)
    {
        if (IsBeyond)
        {
            ScrollTo(Position, 0.25);
            return;
        }

        var way = Math.Clamp(Position + speed * GlideTime, 0, Range) - Position;
        if (Math.Abs(speed) < MinGlideSpeed || way == 0)
            return;
        // A cubic ease begins three times as fast as its average, which must be the speed of the finger.
        ScrollTo(Position + way, 3 * way / speed);
        isGliding = true;
    }

    protected override bool OnWheel(Wheel wheel)
    {
        var turn = wheel.Way;
        // A plain wheel also turns a list that lies on its side: down leads on.
        if (Sideways && turn.X == 0)
            turn = new Vector2(RightToLeft ? -turn.Y : turn.Y);
        var way = Forwards(turn);
        var from = motion is { IsRunning: true } ? aim : Position;
        if (Math.Clamp(from + way, 0, Range) == from)
            return false;
        ScrollTo(from + way, 0.15);
        return true;
    }

    /// <summary>How far a move of the finger leads on in the content, which may be magnified.</summary>
    float Forwards(Vector2 way)
    {
        way = FromScreen(way) - FromScreen(Vector2.Zero);
        return Sideways && RightToLeft ? way.X : -Along(way);
    }
}
