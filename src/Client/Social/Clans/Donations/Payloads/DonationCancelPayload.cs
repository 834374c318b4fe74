/*
 * Carries the ids of a request to cancel, its clan and the action.
 */
namespace Brelta.Client;

public sealed class DonationCancelPayload
{
    public string? requestId;
    public string? clanId;
    public string? clientActionId;
}
