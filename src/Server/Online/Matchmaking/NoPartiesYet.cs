namespace Brelta.Server;

// AWAITS lobby: parties and their invitations. Delete this file then.
sealed class NoPartiesYet : Placeholder
{
    [Call("dismiss_party_invitations")]
    static void DismissInvitations() { }
}
