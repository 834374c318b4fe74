namespace Brelta.Client;

/// <param name="photonPlayerId">The player's actor number in the voice room.</param>
public sealed record PlayerVoiceData(int photonPlayerId, bool talking = false);
