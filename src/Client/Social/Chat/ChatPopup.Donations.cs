/*
 * Finds, updates and removes the bubbles of ticket requests. A request may come back under another
 * message id, so each search tries the message first and the request second.
 * TryRefreshDonationMessage is the way in for pages and live messages; false tells the caller that
 * no bubble was changed or removed.
 */
namespace Brelta.Client;

// Requests for tickets. Their bubble is the clan's; it is found by its message or by its request.
public abstract partial class ChatPopup
{
    /// <summary>A chat that can show requests makes their bubble here. It follows changes by <see cref="ChatMessage.ApplyUpdateFromDto"/>.</summary>
    protected virtual ChatMessage MakeDonationBubble()
    {
        // The chat goes on with a plain bubble of the left side instead of failing.
        Log.Error("Chat", $"Donation prefab missing. {Name} shows no requests.");
        return new ChatMessage(isOwn: false);
    }

    protected static bool IsDonationCancelled(ChatMessageDto message) => message.donation is { IsCancelled: true };

    protected ChatMessage? FindDonationMessageByRequestId(string? requestId) => string.IsNullOrEmpty(requestId) ? null
        : gameChatMessages.Find(bubble => bubble is { Kind: ChatObjectKind.Donation, Record: { } record } && RequestIdOf(record) == requestId);

    [Spare]
    protected bool HasDonationRequestInView(string? requestId) => FindDonationMessageByRequestId(requestId) is not null;

    protected bool TryRefreshDonationMessage(ChatMessageDto updated)
    {
        if (!ChatKinds.IsDonation(updated))
            return false;
        if (updated.deletedMessage || IsDonationCancelled(updated))
            return TryRemoveDonationMessageBubble(updated);
        // A bubble found by message id counts only if it shows a request; otherwise the request id
        // decides.
        if ((FindChatMessageById(updated.id) is { Kind: ChatObjectKind.Donation } same ? same : FindDonationMessageByRequestId(RequestIdOf(updated))) is not { } bubble)
            return false;
        RebuildLayoutPreserveScroll(() => bubble.ApplyUpdateFromDto(updated));
        return true;
    }

    /// <summary>
    /// The second search runs only if the first removed nothing, but the message id is noted as
    /// deleted either way.
    /// </summary>
    protected bool TryRemoveDonationMessageBubble(ChatMessageDto message) =>
        TryRemoveDeletedMessageBubble(FirstGiven(message.id, message.donation?.channelMessageId)) || ShrinkAway(FindDonationMessageByRequestId(RequestIdOf(message)));

    protected bool ScrollToDonationRequest(string? requestId, bool alignToTopIfAbove = false) => MoveToTarget(FindDonationMessageByRequestId(requestId), alignToTopIfAbove);

    /// <summary>
    /// Bubbles and updates are compared by the same order of fields, and empty ones are skipped.
    /// </summary>
    static string? RequestIdOf(ChatMessageDto message) => FirstGiven(message.donationRequestId, message.donation?.requestId, message.donation?.id);

    static string? FirstGiven(params string?[] ids) => Array.Find(ids, id => !string.IsNullOrEmpty(id));
}
