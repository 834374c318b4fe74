namespace Brelta.Rules;

/// <summary>What the places of a match bring.</summary>
public static class PlaceRewards
{
    /// <summary>A booster doubles coins and cups, never experience.</summary>
    public const int BoosterRewardMultiplier = 2;

    /// <summary>Against an entry price of 100: the first place doubles it, the second gets it back.</summary>
    public static IReadOnlyList<RankDisplaye> Solo { get; } =
    [
        new(1, addingCoin: 220, addingCup: 12, addingXPFactor: 60),
        new(2, addingCoin: 110, addingCup: 7, addingXPFactor: 40),
        new(3, addingCoin: 50, addingCup: 3, addingXPFactor: 25),
        new(4, addingCoin: 10, addingCup: 1, addingXPFactor: 15),
    ];

    /// <summary>For each member of the winning and of the other team.</summary>
    public static IReadOnlyList<RankDisplaye> Teams { get; } =
    [
        new(1, addingCoin: 180, addingCup: 10, addingXPFactor: 60),
        new(2, addingCoin: 10, addingCup: 2, addingXPFactor: 20),
    ];

    public static RankDisplaye? Of(int rank, bool inTeams) => (inTeams ? Teams : Solo).FirstOrDefault(place => place.rank == rank);

    public static int GetAddingXP(int level, RankDisplaye place) => (int)MathF.Round(10 * MathF.Pow(level - 1, 2.1f) + place.addingXPFactor);
}
