/*
 * Carries the ids of a request to collect, its clan and the action.
 */
namespace Brelta.Client;

public sealed class DonationCollectPayload
{
    public string? requestId;
    public string? clanId;
    public string? clientActionId;
}
