namespace Brelta.Client;

/// <summary>What things cost and bring: entry to a match, rewards, a clan, a new name. The server refreshes it.</summary>
public sealed partial class GameValueConfig;
