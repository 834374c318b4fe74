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
        if (!hasRecord && hasArrived)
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
    public Task DressSeat(GamePlayerInfo seat)
    {
        // Abroad each kind may have to be fetched first. The others at the table wait, so that happens side by side.
        return Task.WhenAll(
            Wear<AvatarConfig>(CosmeticItemKind.avatars, look => seat.avatarConfig = look),
            Wear<DiceConfig>(CosmeticItemKind.dices, look => seat.diceConfig = look),
            Wear<PawnConfig>(CosmeticItemKind.pawns, look => seat.pawnConfig = look),
            Wear<LogoConfig>(CosmeticItemKind.logos, look => seat.logoConfig = look),
            Wear<BannerConfig>(CosmeticItemKind.banners, look => seat.bannerConfig = look),
            Wear<FrameConfig>(CosmeticItemKind.frames, look => seat.frameConfig = look),
            Wear<BoardConfig>(CosmeticItemKind.boards, look => seat.boardConfig = look));

        async Task Wear<T>(CosmeticItemKind kind, Action<T?> putOn) where T : CosmeticConfig =>
            putOn(await GetSingleConfig<T>(kind, seat.playerInfo.Equipped(kind), showLoading: false) ?? GetConfigById<T>(kind, CosmeticForeignAvailability.DefaultCosmeticId));
    }
}
