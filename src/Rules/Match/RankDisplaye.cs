namespace Brelta.Rules;

/// <summary>What a place brings.</summary>
/// <param name="addingXPFactor">The experience at level 1; it grows with the level.</param>
public sealed record RankDisplaye(int rank, int addingCoin, int addingCup, float addingXPFactor);
