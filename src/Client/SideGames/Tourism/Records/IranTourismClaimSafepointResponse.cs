/*
 * Holds the reply to a milestone claim, with the claims by key.
 */
namespace Brelta.Client;

public sealed class IranTourismClaimSafepointResponse : SafepointClaimResponse
{
    public string? irantourism_id;
    public int total_revealed_stamps;
    public Dictionary<string, bool>? claimed_safepoints;
}
