/*
 * Wraps a scroller and shows a disc that follows the pull. Scrolling arms or disarms it at the
 * threshold, and letting go beyond that starts a refresh. While one runs, further scrolling and
 * letting go are ignored. It ends after a fixed time, not when the loading started by OnRefresh is
 * done.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Loads a list anew when the player pulls it down: <c>new PullToRefresh(list) { OnRefresh = Load }</c></summary>
[Spare]
public sealed class PullToRefresh : Node
{
    const float HiddenAbove = 100;
    const double RefreshSeconds = 2;

    readonly Scroller scrollRect;
    readonly Disc refreshIcon = new() { Place = Place.TopCenter(130, 130, y: -65), Scale = new(0.5f) };
    Tween? motion;
    bool isArmed;

    public PullToRefresh(Scroller scrollRect)
    {
        this.scrollRect = scrollRect;
        Clips = true;
        Add(scrollRect, refreshIcon);
        refreshIcon.Offset = new Vector2(0, -HiddenAbove);
        scrollRect.Scrolled += Follow;
        scrollRect.LetGo += LetGo;
    }

    /// <summary>How far the list must be pulled.</summary>
    public float pullThreshold = 100;

    public Action? OnRefresh;

    public bool isRefreshing { get; private set; }

    /// <summary>
    /// The position is negative while the list is pulled down: -130 is a pull of 130.
    /// </summary>
    float Pull => -scrollRect.Position;

    /// <summary>The icon comes out with the list, and jumps onto it once letting go would do something.</summary>
    void Follow()
    {
        if (isRefreshing)
            return;
        var wasArmed = isArmed;
        // With the threshold at 100, a pull of 100 doesn't arm yet, but 101 does.
        isArmed = Pull > pullThreshold;
        // The jump starts only when the state changes. Otherwise the icon is placed directly, but
        // not during a running motion, which would fight over the same offset.
        if (isArmed != wasArmed)
            Move(isArmed ? new Vector2(0, Size.Y / 2) : BesideList, isArmed ? 1 : 0.5f);
        else if (!isArmed && motion is not { IsRunning: true })
            refreshIcon.Offset = BesideList;
    }

    /// <summary>
    /// Without a pull the icon rests at -100, and a pull of 60 brings it to -40. A list scrolled
    /// the other way counts as 0.
    /// </summary>
    Vector2 BesideList => new(0, Math.Max(0, Pull) - HiddenAbove);

    void Move(Vector2 offset, float scale)
    {
        Host.Tweens.Kill(refreshIcon);
        motion = refreshIcon.MoveTo(offset, 0.25).OnRealTime();
        refreshIcon.ScaleTo(scale, 0.25).OnRealTime();
    }

    void LetGo()
    {
        if (isRefreshing || Pull <= pullThreshold)
            return;
        isRefreshing = true;
        // The last refresh left the turn at 720, from where there would be nothing left to turn.
        refreshIcon.Turn = 0;
        refreshIcon.TurnTo(720, RefreshSeconds, Ease.InOutSine).OnRealTime();
        After(RefreshSeconds, () =>
        {
            // Disarming too lets the next scroll judge the pull afresh.
            isRefreshing = isArmed = false;
            Move(BesideList, 0.5f);
        }, ClockKind.Real);
        HapticManager.Haptic(HapticKind.Selection);
        OnRefresh?.Invoke();
    }

    sealed class Disc : Node
    {
        public Disc() => Add(new Image("icon-refresh") { Place = Place.Fill(26), Tint = Look.Blue });

        protected override void Draw(Painter painter)
        {
            painter.Shadow(new Rect(0, 6, Size.X, Size.Y), Size.X / 2, 20, Look.Shadow);
            painter.Circle(Size / 2, Size.X / 2, Color.White);
        }

        protected override Rect DrawnArea => Area.Grown(28);
    }
}
