using System.Numerics;

namespace Brelta.Engine;

/// <summary>
/// Leads the player's input to the nodes: a press to the front-most solid node under the pointer (hit testing),
/// a drag to whoever wants it above that node, keys and texts to the node that has the focus.
/// </summary>
public sealed class Input
{
    /// <summary>A finger never rests quite still; up to here it still means a press.</summary>
    const float PressSlack = 24;

    /// <summary>The pointer of <see cref="Tap"/>, beside those of mouse and fingers.</summary>
    const long Keyboard = -1;

    /// <summary>How long such a tap lasts: long enough to be seen.</summary>
    const double TapSeconds = 0.1;

    /// <summary>Whoever presses Return twice in this time means the same thing.</summary>
    const double DoublePress = 0.49;

    readonly Host host;
    readonly Dictionary<long, Touch> touches = [];
    Node? focus;

    /// <summary>Something has come in front of the node that has the focus. Until that is gone, nobody has it.</summary>
    bool isCovered;

    /// <summary>When something last came in front of such a node, or went.</summary>
    double coveredOrBack = double.NegativeInfinity;

    internal Input(Host host) => this.host = host;

    /// <summary>Escape, or the back key of a phone, unless the focused node used it.</summary>
    public event Action? Back;

    /// <summary>Return or Space, alone, while no node has the focus.</summary>
    public event Action? Confirmed;

    /// <summary>A key was pressed or a text typed, for whomever.</summary>
    public event Action? Typed;

    public event Action? FocusChanged;

    /// <summary>A pointer went down, on whatever.</summary>
    public event Action? Touched;

    /// <summary>A pointer that went down has begun to drag something, and so presses nothing.</summary>
    public event Action? DragBegan;

    /// <summary>The node that takes keys and texts, if any. Pressing anything else takes the focus away.</summary>
    public Node? Focus
    {
        get => focus is { ActiveInTree: true } && !isCovered ? focus : null;
        set
        {
            if (focus == value)
                return;
            var before = isCovered ? null : focus;
            (focus, isCovered) = (value, false);
            before.Live()?.ChangeFocus(false);
            value?.ChangeFocus(true);
            FocusChanged?.Invoke();
        }
    }

    /// <summary>
    /// Whether something has come in front of a node that the player sees first. Such a node loses the focus until that is gone.
    /// It gets the node, and whether it was hidden before.
    /// </summary>
    public Func<Node, bool, bool> IsHidden { get; set; } = (_, _) => false;

    /// <summary>Where the mouse or the last finger is or was.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>A pointer went down in this frame, wherever.</summary>
    public bool WentDown { get; private set; }

    /// <summary>Any finger or the mouse button is down.</summary>
    public bool IsDown => touches.Count > 0;

    /// <summary>What a press at this point would reach.</summary>
    /// <param name="forPress">False for what a drag or the wheel would reach.</param>
    public Node? NodeAt(Vector2 point, bool forPress = true)
    {
        host.Arrange();
        return host.Root.SolidAt(point, forPress);
    }

    /// <summary>Whether the pointer is above something of this part of the scene, so that what lies behind it is not meant.</summary>
    public bool IsOver(Node part) => NodeAt(Position)?.IsWithin(part) ?? false;

    /// <summary>Whoever is just pressing something in this part of the scene presses nothing.</summary>
    public void CancelPress(Node part)
    {
        foreach (var touch in touches.Values.Where(touch => touch.Pressing?.IsWithin(part) ?? false).ToArray())
            touch.CancelPress();
    }

    internal void BeginFrame()
    {
        WentDown = false;
        if (focus is { ActiveInTree: false })
            Focus = null;
        if (focus is null || IsHidden(focus, isCovered) == isCovered)
            return;
        (isCovered, coveredOrBack) = (!isCovered, host.Clock.Real);
        focus.ChangeFocus(!isCovered);
        FocusChanged?.Invoke();
    }

    internal void Take(InputEvent input)
    {
        switch (input)
        {
            case PointerDown down:
                GoDown(down);
                break;
            case PointerMove move:
                Position = move.Position;
                if (touches.TryGetValue(move.Pointer, out var moving))
                    Move(moving, move.Position);
                break;
            case PointerUp up:
                GoUp(up);
                break;
            case PointersLost:
                LetGo();
                break;
            case Wheel wheel:
                for (var node = NodeAt(wheel.Position, forPress: false); node is not null && !node.TakesWheel(wheel); node = node.Parent)
                {
                }

                break;
            default:
                TakeKey(input);
                break;
        }
    }

    void TakeKey(InputEvent input)
    {
        // It was meant for what lay in front.
        if (Focus is not null && input is KeyDown { Key: Key.Enter } && host.Clock.Real < coveredOrBack + DoublePress)
            return;
        if (Focus is null && input is KeyDown { Key: Key.Enter or Key.Space, Modifiers: Modifiers.None })
            Confirmed?.Invoke();
        else if (!(Focus?.TakesKeys(input) ?? false) && input is KeyDown { Key: Key.Back })
            Back?.Invoke();
        Typed?.Invoke();
    }

    /// <summary>Taps the middle of a node as a finger would, for a key that means it. Whatever lies over it takes the tap.</summary>
    public void Tap(Node node)
    {
        if (touches.ContainsKey(Keyboard))
            return;
        var point = node.ScreenRect.Center;
        GoDown(new PointerDown(Keyboard, point));
        host.After(TapSeconds, () => GoUp(new PointerUp(Keyboard, point)), ClockKind.Real);
    }

    void GoDown(PointerDown down)
    {
        Position = down.Position;
        WentDown = true;
        Touched?.Invoke();
        if (touches.Remove(down.Pointer, out var lost))
            End(lost);
        var touch = touches[down.Pointer] = new Touch(down.Position, host.Clock.Real);
        var node = NodeAt(down.Position);
        // A press that was kept from what it met isn't meant to leave the field either, nor is one on a loading that covers both.
        if (Focus is { } focused && node is not { BlocksOnlyPresses: true } && !(node?.IsWithin(focused) ?? false) && node != NodeAt(focused.ScreenRect.Center))
            Focus = null;
        touch.Pressing = node;
        touch.Under = NodeAt(down.Position, forPress: false);
        node?.Hold(true);
        for (; node is not null; node = node.Parent)
            node.Touched(touch);
    }

    void Move(Touch touch, Vector2 position)
    {
        touch.MoveTo(position, host.Clock.Real);
        if (touch.Dragging is null && Vector2.Distance(touch.Start, position) > PressSlack)
            BeginDrag(touch);
        if (touch.Dragging is { } dragging)
            dragging.Live()?.Drag(touch);
        else
            touch.Pressing?.Hold(IsStillOn(touch));
    }

    void BeginDrag(Touch touch)
    {
        // A list may have renewed its entries under the finger.
        var node = touch.Under is { ActiveInTree: true } ? touch.Under : NodeAt(touch.Start, forPress: false);
        while (node is not null && !node.TakesDrag(touch))
            node = node.Parent;
        if (node is null)
            return;
        touch.CancelPress();
        touch.Dragging = node;
        DragBegan?.Invoke();
    }

    void GoUp(PointerUp up)
    {
        Position = up.Position;
        if (!touches.Remove(up.Pointer, out var touch))
            return;
        if (touch.Position != up.Position)
            Move(touch, up.Position);
        var pressed = !up.Cancelled && touch.Pressing is { ActiveInTree: true } && IsStillOn(touch) ? touch.Pressing : null;
        End(touch);
        pressed.Live()?.Press();
    }

    /// <summary>Whatever is held is let go, and nothing is pressed by it: the pointers may go up where nobody hears of it.</summary>
    void LetGo()
    {
        var held = touches.Values.ToArray();
        touches.Clear();
        Array.ForEach(held, End);
    }

    static void End(Touch touch)
    {
        touch.IsOver = true;
        touch.CancelPress();
        touch.Dragging.Live()?.Drag(touch);
    }

    /// <summary>The finger may leave a node that moves away under it, but the node may not be left by the finger.</summary>
    bool IsStillOn(Touch touch) => Vector2.Distance(touch.Start, touch.Position) <= PressSlack || (NodeAt(touch.Position)?.IsWithin(touch.Pressing!) ?? false);
}
