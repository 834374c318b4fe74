/*
 * Plain values that the ad managers pass to their event listeners.
 */
namespace Brelta.Client;

public sealed record AdRecord(string responseId, string zoneId);

public sealed record AdError(string message);

public sealed record AdReward(string placementId, bool IsRewarded);
