/*
 * Decides from a request's state and its viewer which single action or notice to offer.
 */
namespace Brelta.Client;

/// <summary>What a request offers to whoever looks at it.</summary>
public enum DonationOffer { Nothing, Donate, Collect, Cancel, Waiting, Completed, Gone }

public static class DonationBubbleState
{
    /// <summary>
    /// The check for an empty viewer id keeps two missing ids from counting as the same person.
    /// </summary>
    public static bool IsBy(this DonationRequestDto request, string? viewerId) =>
        request.viewerIsRequester || (!string.IsNullOrEmpty(viewerId) && viewerId == request.requesterId);

    /// <summary>
    /// The first match wins: an open request with slots 1 of 1 gives its requester Collect, not
    /// Cancel, and others Waiting, not Donate.
    /// </summary>
    public static DonationOffer OfferTo(this DonationRequestDto request, string? viewerId) => (request.IsBy(viewerId), request) switch
    {
        (_, { IsCancelled: true }) => DonationOffer.Gone,
        (_, { IsCollected: true }) => DonationOffer.Completed,
        (true, { HasCollectableForRequester: true }) => DonationOffer.Collect,
        (true, { IsOpen: true }) => DonationOffer.Cancel,
        (false, { IsFull: true } or { IsFilled: true }) => DonationOffer.Waiting,
        (false, { IsOpen: true }) => DonationOffer.Donate,
        _ => DonationOffer.Nothing,
    };
}
