namespace Brelta.Client;

// Buying cosmetics and putting them on. However it went, the inventory is fetched anew.
public sealed partial class AllData
{
    /// <summary>Buys a cosmetic, which the server also puts on. Names and price are for the analytics: the server knows what it costs.</summary>
    public async Task<(bool Success, PlayerInventory? Inventory)> BuyCosmeticItem(CosmeticItemKind kind, int value, string? name, string? englishTitle, Price_Kind priceKind, int price)
    {
        var before = thisPlayer;
        var result = await WithLoading(LoadingSource.CosmeticServerLoad, showLoading: true, () => handler.BuyAndSelectCosmeticItem(before, kind, value));
        var hasRecord = result is { Success: true, Data: { } record } && record != before;
        if (hasRecord)
            TakePlayer(result.Data);

        var owned = await ForceGetInventory();
        var hasArrived = owned?.Of(kind).Contains(value) == true;
        // It was paid for, although no record says so.
        if (hasArrived && !hasRecord)
            await GetThisPlayerData(forceFetch: true);

        var isBought = hasRecord || (result.Success && hasArrived);
        if (isBought)
            AnalyticsManager.Instance?.LogSpendForCosmetic(priceKind == Price_Kind.Coin ? "coin" : "gem", price, name ?? "", englishTitle ?? "");
        else
            Log.Warning(nameof(AllData), "BuyCosmeticItem failed on server side.");
        return (isBought, owned);
    }

    public async Task<(bool Success, PlayerInventory? Inventory)> SelectCosmetic(CosmeticItemKind kind, int value)
    {
        var result = await WithLoading(LoadingSource.CosmeticServerLoad, showLoading: true, () => handler.SecureEquipCosmetic(new($"{kind}", value), thisPlayer));
        if (result.Success)
            TakePlayer(result.Data?.updated_metadata ?? result.Data?.playerInfo);
        SetThisPlayerConfig();
        return (result.Success, await ForceGetInventory());
    }

    /// <summary>Gives a seat the looks that its player wears. One that the game doesn't know gives way to the first of its kind.</summary>
    public async Task DressSeat(GamePlayerInfo seat)
    {
        // Abroad each kind may have to be fetched first. The others at the table wait, so that happens side by side.
        if (LocalizationManager.IsForeign)
            await Task.WhenAll(CosmeticAssets.Kinds.Where(NewCosmeticNotifyRules.IsGuidedKind).Select(kind => EnsureCosmeticShopCacheLoadedAsync(kind)));
        seat.avatarConfig = await Worn<AvatarConfig>(CosmeticItemKind.avatars);
        seat.diceConfig = await Worn<DiceConfig>(CosmeticItemKind.dices);
        seat.pawnConfig = await Worn<PawnConfig>(CosmeticItemKind.pawns);
        seat.logoConfig = await Worn<LogoConfig>(CosmeticItemKind.logos);
        seat.bannerConfig = await Worn<BannerConfig>(CosmeticItemKind.banners);
        seat.frameConfig = await Worn<FrameConfig>(CosmeticItemKind.frames);
        seat.boardConfig = await Worn<BoardConfig>(CosmeticItemKind.boards);

        async Task<T?> Worn<T>(CosmeticItemKind kind) where T : CosmeticConfig =>
            await GetSingleConfig<T>(kind, seat.playerInfo.Equipped(kind), showLoading: false) ?? GetConfigById<T>(kind, CosmeticForeignAvailability.DefaultCosmeticId);
    }
}
