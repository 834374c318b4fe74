namespace Brelta.Client;

// Where the reader is in the list, and the way back to its end.
public abstract partial class ChatPopup
{
    /// <summary>The share of the way up that still counts as the end.</summary>
    const float BottomScrollThreshold = 0.1f;

    const double ScrollAnimationDuration = 0.3;
    const float VerticalScrollOffset = 100, RoomAboveTarget = 24, EdgeTolerance = 8;

    protected readonly ScrollView scrollRect = new() { Padding = new Edges(32, 28), EndsWithTheNewest = true };
    readonly IconButton goToBottomButton = new("icon-chevron-down", Tone.Gold, 104) { Name = "GoToBottom", Active = false, Place = Place.BottomEnd(104, 104, 32, 28) };
    readonly Badge goToBottomText = new() { Active = false };
    int newMessagesCountWhenScrolledUp;
    Tween? scrollTweener;

    /// <summary>Whether the newest message is in sight, or about to be: a second one must not stop the list halfway.</summary>
    protected bool IsAtBottom => scrollTweener is { IsRunning: true } || scrollRect.Range - scrollRect.Position <= scrollRect.Range * BottomScrollThreshold;

    /// <summary>The list knows its new length only when all is laid out.</summary>
    protected override void OnResized() => After(0, UpdateGoToBottomButton, ClockKind.Real);

    protected virtual void OnChatScrollChanged() { }

    protected void GoToBottom()
    {
        ScrollToBottomSmooth();
        UpdateGoToBottomButton();
    }

    protected void OnNewMessageReceivedFromServer(bool wasAtBottom)
    {
        if (wasAtBottom)
            ScrollToBottomSmooth();
        else
            newMessagesCountWhenScrolledUp++;
        UpdateGoToBottomButton();
    }

    /// <summary>Counts one new message less, when the bubble was one. The new ones are the last of the list.</summary>
    void ForgetAsNew(ChatMessage bubble)
    {
        if (gameChatMessages.IndexOf(bubble) >= gameChatMessages.Count - newMessagesCountWhenScrolledUp)
            newMessagesCountWhenScrolledUp--;
        UpdateGoToBottomButton();
    }

    protected void ScrollToBottomSmooth() => scrollTweener = scrollRect.ScrollTo(float.MaxValue, ScrollAnimationDuration, Ease.OutQuad);

    protected void ScrollToBottomImmediately() => scrollRect.Share = 1;

    /// <summary>Makes a change to the bubbles, after which the reader is as far along the list as before.</summary>
    protected void RebuildLayoutPreserveScroll(Action change)
    {
        var wasAtEnd = scrollRect.Position >= scrollRect.Range;
        var seen = gameChatMessages.Find(bubble => IsMessageTransformVisibleInViewport(bubble));
        KeepingInView(seen, change);
        if (wasAtEnd)
            ScrollToBottomImmediately();
    }

    protected bool ScrollToMessageId(string? id, bool alignToTopIfAbove = false) => MoveToTarget(FindChatMessageById(id), alignToTopIfAbove);

    /// <summary>Jumps so that a bubble stands near the lower edge, or at the upper one. False without a bubble.</summary>
    protected bool MoveToTarget(ChatMessage? target, bool alignToTopIfAbove = false)
    {
        if (target is null)
            return false;
        var top = TopOf(target);
        var height = target.Size.Y;
        var atUpperEdge = top - RoomAboveTarget;
        var nearLowerEdge = top + height / 2 + 2 * height - VerticalScrollOffset - scrollRect.Size.Y;
        scrollRect.JumpTo(alignToTopIfAbove && IsMessageAboveViewport(target) ? atUpperEdge : Math.Min(atUpperEdge, nearLowerEdge));
        return true;
    }

    protected bool IsMessageAboveViewport(Node target) => target.ScreenRect.Bottom < scrollRect.ScreenRect.Y + EdgeTolerance;

    [Spare]
    protected bool IsMessageBelowViewport(Node target) => target.ScreenRect.Y > scrollRect.ScreenRect.Bottom - EdgeTolerance;

    protected bool IsMessageTransformVisibleInViewport(Node target, float margin = 0) =>
        target.ScreenRect.Bottom >= scrollRect.ScreenRect.Y + margin && target.ScreenRect.Y <= scrollRect.ScreenRect.Bottom - margin;

    /// <summary>Makes a change that adds or takes something above a bubble, which stays where it is on the screen.</summary>
    void KeepingInView(ChatMessage? anchor, Action change)
    {
        var place = anchor?.ScreenRect.Y ?? 0;
        change();
        // That may have moved or shortened the list as well.
        Host.Arrange();
        var goesToTheEnd = scrollTweener is { IsRunning: true };
        if (anchor.IsAlive())
            scrollRect.JumpTo(scrollRect.Position + anchor.ScreenRect.Y - place);
        // The end has moved, too.
        if (goesToTheEnd)
            ScrollToBottomSmooth();
        UpdateGoToBottomButton();
    }

    /// <summary>From the beginning of the list, as it is laid out now.</summary>
    float TopOf(ChatMessage bubble) => bubble.ScreenRect.Y - chatMessagHolder.ScreenRect.Y + scrollRect.Padding.Top;

    void OnScrollValueChanged()
    {
        UpdateGoToBottomButton();
        OnChatScrollChanged();
    }

    void UpdateGoToBottomButton()
    {
        if (IsAtBottom)
            newMessagesCountWhenScrolledUp = 0;
        goToBottomButton.Active = !IsAtBottom;
        goToBottomText.ShowCount(newMessagesCountWhenScrolledUp);
    }
}
