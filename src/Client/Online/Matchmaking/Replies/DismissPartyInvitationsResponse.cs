/*
 * Holds the outcome of dismissing party invitations; the id list is read through its own
 * converter, and the counts sit in a nested object that may be null.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

public sealed class DismissPartyInvitationsResponse
{
    public bool success;
    public string? partyId;
    [JsonConverter(typeof(StringListOrObjectConverter))] public List<string>? dismissedPartyIds;
    public DismissPartyInvitationsStats? stats;
}
