namespace Brelta.Client;

/// <summary>Whether the player may enter an online mode. It only compares, and tells the player what is missing; the server takes the fee.</summary>
public static class OnlineMatchEntryUtils
{
    static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>The price by the game's own figures; nothing without them.</summary>
    public static int GetEntryCoinCost(GameValueConfig? values, GameMode mode) => values?.GetGameEntryCoinCost(mode) ?? 0;

    /// <summary>The price by the server's figures, or the game's own when those can't be had.</summary>
    public static async Task<int> GetEntryCoinCostAsync(GameMode mode)
    {
        await Data.FetchStatics();
        return KnownEntryCoinCost(mode);
    }

    static int KnownEntryCoinCost(GameMode mode) => Data.statics?.GetGameEntryCoinCost(mode) ?? GetEntryCoinCost(ServiceLocator.Get<GameValueConfig>(), mode);

    /// <summary>Whether the coins are enough for the mode that is open to everybody, as far as is known without asking.</summary>
    public static bool CanPayForAnyMode(PlayerInfo player) => player.coin >= KnownEntryCoinCost(GameMode.Online4Player);

    /// <summary>Leads to the store when the coins fall short.</summary>
    public static async Task<bool> TryValidateEntryCostAsync(GameMode mode)
    {
        var player = await Data.GetThisPlayerData();
        if (Data.IsEnough(player?.coin ?? 0, await GetEntryCoinCostAsync(mode)))
            return true;
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<StorePopup>())?.ShowError(Price_Kind.Coin, "game_start", player?.gamesPlayed);
        return false;
    }

    public static int RequiredLevel(GameMode mode) => mode == GameMode.Online4Player ? 0 : ServiceLocator.Get<StaticData>().twoVStwoGameMInRequiredValue;

    public static bool TryValidateLevel(GameMode mode) => LevelLock.Check(RequiredLevel(mode));
}
