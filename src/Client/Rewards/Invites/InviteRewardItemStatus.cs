/*
 * Tells whether an invite step is out of reach, claimable or claimed.
 */
namespace Brelta.Client;

public enum InviteRewardItemStatus { Disable, Ready, Recieved }
