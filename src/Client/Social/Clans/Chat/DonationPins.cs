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
/// <param name="bubbleOf">Where a request's bubble is on the screen; null while it is not loaded.</param>
public sealed class DonationPins(Func<OpenDonationPinTarget, Rect?> bubbleOf)
{
    const float EdgeMargin = 8;

    List<OpenDonationPinTarget> openPinTargets = [];

    /// <summary>The one that the player has jumped to counts as in view until it has left the screen.</summary>
    OpenDonationPinTarget? arrivedPin;

    public int Count => openPinTargets.Count;

    /// <summary>The place of <see cref="PinnedDonation"/>, the newest being first; -1 for none.</summary>
    public int OpenPinCursor { get; private set; } = -1;

    public OpenDonationPinTarget? PinnedDonation { get; private set; }

    public void Clear() => openPinTargets.Clear();

    public void UpsertOpenPinTarget(OpenDonationPinTarget target)
    {
        if (string.IsNullOrEmpty(target.requestId) && string.IsNullOrEmpty(target.messageId))
            return;
        if (openPinTargets.FindIndex(known => known.Is(target.requestId, target.messageId)) is >= 0 and var index)
            openPinTargets[index] = target with { requestId = target.requestId ?? openPinTargets[index].requestId, messageId = target.messageId ?? openPinTargets[index].messageId };
        else
            openPinTargets.Add(target);
    }

    public void RemoveOpenPinTarget(string? requestId, string? messageId) => openPinTargets.RemoveAll(target => target.Is(requestId, messageId));

    public void ArriveAt(OpenDonationPinTarget target) => arrivedPin = target;

    public void ApplyCurrentOpenPinTarget(Rect viewport)
    {
        var placed = openPinTargets.Select(target => (Target: target, Bubble: bubbleOf(target)))
            .OrderByDescending(entry => entry.Bubble?.Y ?? float.MinValue).ThenByDescending(entry => entry.Target.createdAt).ToList();
        openPinTargets = [.. placed.Select(entry => entry.Target)];

        var focused = placed.FindIndex(entry => entry.Target.Is(arrivedPin?.requestId, arrivedPin?.messageId)
            && entry.Bubble is { } bubble && bubble.Bottom >= viewport.Y + EdgeMargin && bubble.Y <= viewport.Bottom - EdgeMargin);
        if (focused < 0)
        {
            arrivedPin = null;
            focused = placed.FindLastIndex(entry => entry.Bubble is { } bubble && IsDonationInPresence(bubble, viewport));
        }
        OpenPinCursor = Count == 0 ? -1 : (focused + 1) % Count;
        PinnedDonation = openPinTargets.ElementAtOrDefault(OpenPinCursor);
    }

    /// <summary>More than a sliver of it shows, and not only at the lower edge.</summary>
    static bool IsDonationInPresence(Rect bubble, Rect viewport)
    {
        var overlap = Math.Min(bubble.Bottom, viewport.Bottom) - Math.Max(bubble.Y, viewport.Y);
        return overlap > 0 && overlap >= Math.Min(0.25f * bubble.Height, 0.1f * viewport.Height)
            && (bubble.Center.Y <= viewport.Bottom - 0.35f * viewport.Height || bubble.Y <= viewport.Y + 0.7f * viewport.Height);
    }
}
