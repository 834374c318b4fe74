/*
 * Two counts nested in DismissPartyInvitationsResponse; each stays 0 unless it is set.
 */
namespace Brelta.Client;

public sealed class DismissPartyInvitationsStats
{
    public int invites_dismissed;
    public int group_messages_updated;
}
