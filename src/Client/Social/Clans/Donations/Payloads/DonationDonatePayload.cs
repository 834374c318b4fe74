/*
 * Carries the ids of a donation's request, clan and action, and the means of payment.
 */
namespace Brelta.Client;

public sealed class DonationDonatePayload
{
    public string? requestId;
    public string? clanId;
    public string? clientActionId;

    /// <summary>"ticket" or "gem".</summary>
    public string? payWith;
}
