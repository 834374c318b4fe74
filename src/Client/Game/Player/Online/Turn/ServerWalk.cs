namespace Brelta.Client;

/// <summary>A walk that the server has decided.</summary>
/// <param name="LandingTileId">Where it must end; -1 when the server didn't say.</param>
/// <param name="IsByCard">A chance card sends the pawn, not the die.</param>
public readonly record struct ServerWalk(int Steps, int LandingTileId, bool IsByCard = false);
