namespace Brelta.Client;

/// <summary>What came of a request by code.</summary>
/// <param name="Message">To be shown to the player.</param>
/// <param name="NeedsUnblockConfirm">The code is that of somebody whom the player has blocked: <paramref name="TargetUserId"/>.</param>
public sealed record FriendShipRequestResult(bool Success, string Message, bool NeedsUnblockConfirm = false, string? TargetUserId = null);
