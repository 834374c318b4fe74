namespace Brelta.Client;

/// <param name="summary">The bar's line, as markup.</param>
public sealed record OpenDonationPinTarget(string? requestId, string? messageId, string summary, long createdAt)
{
    public bool Is(string? otherRequestId, string? otherMessageId) =>
        (!string.IsNullOrEmpty(otherRequestId) && otherRequestId == requestId) || (!string.IsNullOrEmpty(otherMessageId) && otherMessageId == messageId);
}

/// <summary>
/// The requests that still need the player, and which of them the bar names: the one after that in view, so that
/// repeated presses walk through them all.
/// </summary>
/// <param name="bubbleOf">Where a request's bubble is on the screen; none while it is not loaded.</param>
public sealed class DonationPins(Func<OpenDonationPinTarget, Rect?> bubbleOf)
{
    const float EdgeMargin = 8;

    List<OpenDonationPinTarget> targets = [];

    /// <summary>The one that the player has jumped to counts as in view until it has left the screen.</summary>
    OpenDonationPinTarget? arrived;

    public int Count => targets.Count;

    /// <summary>The place of <see cref="Named"/>, the newest being first; -1 for none.</summary>
    public int Cursor { get; private set; } = -1;

    public OpenDonationPinTarget? Named { get; private set; }

    public void Clear() => targets.Clear();

    public void Upsert(OpenDonationPinTarget target)
    {
        if (string.IsNullOrEmpty(target.requestId) && string.IsNullOrEmpty(target.messageId))
            return;
        if (targets.FindIndex(known => known.Is(target.requestId, target.messageId)) is >= 0 and var index)
            targets[index] = target with { requestId = target.requestId ?? targets[index].requestId, messageId = target.messageId ?? targets[index].messageId };
        else
            targets.Add(target);
    }

    public void Remove(string? requestId, string? messageId) => targets.RemoveAll(target => target.Is(requestId, messageId));

    public void ArriveAt(OpenDonationPinTarget target) => arrived = target;

    public void Choose(Rect viewport)
    {
        var placed = targets.Select(target => (Target: target, Bubble: bubbleOf(target)))
            .OrderByDescending(entry => entry.Bubble?.Y ?? float.MinValue).ThenByDescending(entry => entry.Target.createdAt).ToList();
        targets = [.. placed.Select(entry => entry.Target)];

        var focused = placed.FindIndex(entry => entry.Target.Is(arrived?.requestId, arrived?.messageId)
            && entry.Bubble is { } bubble && bubble.Bottom >= viewport.Y + EdgeMargin && bubble.Y <= viewport.Bottom - EdgeMargin);
        if (focused < 0)
            (arrived, focused) = (null, placed.FindLastIndex(entry => entry.Bubble is { } bubble && IsInPresence(bubble, viewport)));
        Cursor = Count == 0 ? -1 : (focused + 1) % Count;
        Named = targets.ElementAtOrDefault(Cursor);
    }

    /// <summary>More than a sliver of it shows, and not only at the lower edge.</summary>
    static bool IsInPresence(Rect bubble, Rect viewport)
    {
        var overlap = Math.Min(bubble.Bottom, viewport.Bottom) - Math.Max(bubble.Y, viewport.Y);
        return overlap > 0 && overlap >= Math.Min(0.25f * bubble.Height, 0.1f * viewport.Height)
            && (bubble.Center.Y <= viewport.Bottom - 0.35f * viewport.Height || bubble.Y <= viewport.Y + 0.7f * viewport.Height);
    }
}
