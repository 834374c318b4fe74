namespace Brelta.Client;

// What the places bring.
public partial class GameOverPanel
{
    static RankDisplaye? PlaceOf(int rank) => PlaceRewards.Of(rank, inTeams: GameManager.Instance is { is2Versus2Mode: true });

    static GameMode ResolveCurrentGameModeForStatics() => GameManager.Instance?.gameState.gameMode ?? GameMode.Online4Player;

    /// <summary>The server's figures, else our own; nothing for a place that there is none for.</summary>
    public static (int Coins, int Cups) TryGetBaseCoinCupForRank(int rank)
    {
        if (Data.TryGetGamePlaceReward(ResolveCurrentGameModeForStatics(), rank) is { } told)
            return (told.coin, told.cup);
        return PlaceOf(rank) is { } place ? (place.addingCoin, place.addingCup) : (0, 0);
    }

    /// <summary>A booster doubles coins and cups, never experience.</summary>
    public static int ApplyBoosterToReward(int amount, Player? seat) =>
        seat is { config.playerInfo.IsBoosterActive: true } ? amount * PlaceRewards.BoosterRewardMultiplier : amount;

    /// <summary>What a seat gets for its place while the server's word is missing.</summary>
    public static GameRewards ComputeFallbackRewardsForRank(Player seat, int rank)
    {
        var (coins, cups) = TryGetBaseCoinCupForRank(rank);
        return new GameRewards
        {
            coins = ApplyBoosterToReward(coins, seat),
            cups = ApplyBoosterToReward(cups, seat),
            xp = PlaceOf(rank) is { } place ? PlaceRewards.GetAddingXP(Math.Max(1, seat.config.playerInfo.level), place) : 0,
            building_remaining_drava = GameRewards.NotReported,
        };
    }
}
