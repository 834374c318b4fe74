namespace Brelta.Client;

/// <summary>What came of following an invitation. Only <see cref="Failed"/> is left for the caller to explain.</summary>
public enum GetInPartyResult { Joined, NotEnoughMoney, Failed, LevelNotreached, Interrupted }
