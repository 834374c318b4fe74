namespace Brelta.Client;

// What the places bring.
public partial class GameOverPanel
{
    const int BoosterRewardMultiplier = 2;

    /// <summary>Against the entry price of <see cref="GameValueConfig"/>: the first place doubles it, the second gets it back.</summary>
    static readonly RankDisplaye[] rankDisplayeList =
    [
        new(1, addingCoin: 220, addingCup: 12, addingXPFactor: 60),
        new(2, addingCoin: 110, addingCup: 7, addingXPFactor: 40),
        new(3, addingCoin: 50, addingCup: 3, addingXPFactor: 25),
        new(4, addingCoin: 10, addingCup: 1, addingXPFactor: 15),
    ];

    /// <summary>For each member of the winning and of the other team.</summary>
    static readonly RankDisplaye[] teamRankDisplayeList =
    [
        new(1, addingCoin: 180, addingCup: 10, addingXPFactor: 60),
        new(2, addingCoin: 10, addingCup: 2, addingXPFactor: 20),
    ];

    static RankDisplaye? PlaceOf(int rank) =>
        Array.Find(GameManager.Instance is { is2Versus2Mode: true } ? teamRankDisplayeList : rankDisplayeList, place => place.rank == rank);

    /// <summary>The server's figures, else our own; nothing for a place that there is none for.</summary>
    public static (int Coins, int Cups) TryGetBaseCoinCupForRank(int rank)
    {
        var mode = GameManager.Instance?.gameState.gameMode ?? GameMode.Online4Player;
        if (ServiceLocator.TryGet<AllData>(out var store) && store.TryGetGamePlaceReward(mode, rank) is { } told)
            return (told.coin, told.cup);
        return PlaceOf(rank) is { } place ? (place.addingCoin, place.addingCup) : (0, 0);
    }

    /// <summary>A booster doubles coins and cups, never experience.</summary>
    public static int ApplyBoosterToReward(int amount, Player? seat) =>
        seat is { config.playerInfo.IsBoosterActive: true } ? amount * BoosterRewardMultiplier : amount;

    public static int GetAddingXP(int level, RankDisplaye place) => (int)MathF.Round(10 * MathF.Pow(level - 1, 2.1f) + place.addingXPFactor);

    /// <summary>What a seat gets for its place while the server's word is missing.</summary>
    public static GameRewards ComputeFallbackRewardsForRank(Player seat, int rank)
    {
        var (coins, cups) = TryGetBaseCoinCupForRank(rank);
        return new GameRewards
        {
            coins = ApplyBoosterToReward(coins, seat),
            cups = ApplyBoosterToReward(cups, seat),
            xp = PlaceOf(rank) is { } place ? GetAddingXP(Math.Max(1, seat.config.playerInfo.level), place) : 0,
            building_remaining_drava = GameRewards.NotReported,
        };
    }
}
