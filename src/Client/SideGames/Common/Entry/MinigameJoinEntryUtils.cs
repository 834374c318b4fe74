namespace Brelta.Client;

/// <summary>The price of joining an event, and what the player is told when it didn't work.</summary>
public static class MinigameJoinEntryUtils
{
    const string ShortOfCoins = "Insufficient coins", ShortOfGems = "Insufficient gems";

    /// <summary>False after sending a player whose purse is short to the store.</summary>
    public static async Task<bool> TryValidateEntryCostAsync(AllData allData, PuzzleEntryCost? entryCost) =>
        entryCost is null or { free: true } || await TryValidateEntryCostAsync(allData, entryCost.coin, entryCost.gem);

    /// <inheritdoc cref="TryValidateEntryCostAsync(AllData, PuzzleEntryCost)"/>
    public static async Task<bool> TryValidateEntryCostAsync(AllData allData, int coinCost, int gemCost)
    {
        if (coinCost < 1 && gemCost < 1)
            return true;
        await allData.GetThisPlayerData();
        foreach (var (kind, cost) in new[] { (Price_Kind.Gem, gemCost), (Price_Kind.Coin, coinCost) })
        {
            if (cost < 1 || allData.HaveEnoughCurrency(kind, cost))
                continue;
            await OpenStoreForInsufficientAsync(kind);
            return false;
        }

        return true;
    }

    public static void LogJoinSpendAnalytics(PuzzleEntryCost? entryCost, string minigameType)
    {
        if (entryCost is { free: false })
            AnalyticsManager.Instance?.LogMinigameJoinSpend(minigameType, entryCost.coin, entryCost.gem);
    }

    public static string GetJoinErrorMessage(string? error) =>
        string.IsNullOrEmpty(error) ? LocalizationManager.Get("error.join_failed")
        : ShortageMessage(error) ?? (error.Contains("Already entered") || error.Contains("Already joined") ? LocalizationManager.Get("error.already_joined") : error);

    /// <summary>Null for an error that is not about the purse.</summary>
    public static string? ShortageMessage(string error) =>
        error.Contains(ShortOfCoins) ? NotEnoughCoins
        : error.Contains(ShortOfGems) ? NotEnoughGems
        : null;

    public static bool IsInsufficientFundsError(string? serverError, string? localizedMessage) =>
        ShortageMessage(serverError ?? "") is not null || localizedMessage == NotEnoughCoins || localizedMessage == NotEnoughGems;

    public static Task ShowJoinFailureAsync(string? serverError, string? fallbackMessage = null) =>
        ShowFailure(serverError, string.IsNullOrEmpty(serverError) && !string.IsNullOrEmpty(fallbackMessage) ? fallbackMessage : GetJoinErrorMessage(serverError));

    /// <summary>Says the message, and opens the store where the purse was the reason.</summary>
    public static async Task ShowFailure(string? serverError, string message)
    {
        TextCautionNotif.instance?.ShowError(message);
        if (IsInsufficientFundsError(serverError, message))
            await OpenStoreForInsufficientAsync(serverError?.Contains("gems") == true || message == NotEnoughGems ? Price_Kind.Gem : Price_Kind.Coin);
    }

    public static Task OpenStoreForInsufficientAsync(Price_Kind kind) => StorePopup.OpenForShortage(kind);

    /// <summary>Every side game leads back to the home screen.</summary>
    public static bool ShouldSkipHomeOpenOnMinigameClose() => false;

    static string NotEnoughCoins => LocalizationManager.Get("error.not_enough_coins");

    static string NotEnoughGems => LocalizationManager.Get("error.not_enough_gems");
}
