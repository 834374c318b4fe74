/*
 * Holds the outcome of saving a party invitation; flags and limit default to false and 0.
 */
namespace Brelta.Client;

public sealed class SavePartyInvitationResponse
{
    public bool success;
    public string? partyId;
    public string? gameMode;
    public bool hasGroupInvite;
    public int maxStoredInvites;
}
