/*
 * Names the free gift that a claim asks for, as text.
 */
namespace Brelta.Client;

public sealed record SecureFreeGiftClaimRequest(string giftType);
