/*
 * Pays for things during a match and checks beforehand whether the held purse would do. The
 * methods for single purchases all go through SpendByGameplayOperationInMatch, which hands the
 * payment to the running online match or, in a tutorial or fake online match, to
 * SecureDeductPlayerCurrency. That one sends negative deltas to the server and takes over the
 * record that comes back. A refusal is reported in the result, with an error text where there is
 * one.
 */
namespace Brelta.Client;

// Payments. Only the server takes something from the player: the record changes after its answer, never before.
public sealed partial class AllData
{
    const int SpendTimeoutMs = 8000;

    /// <summary>
    /// Looks only at the record held on this device, so a yes is no promise that the server will
    /// accept the payment. Kinds other than gems and coins give false.
    /// </summary>
    public bool HaveEnoughCurrency(Price_Kind kind, int amount) => kind switch
    {
        Price_Kind.Gem => IsEnough(thisPlayer?.gem, amount),
        Price_Kind.Coin => IsEnough(thisPlayer?.coin, amount),
        _ => false,
    };

    public Task<SpendOperationMatchResult> SpendGemForChanceRedraw(int gemAmount, bool showLoading = false) =>
        SpendByGameplayOperationInMatch(PlayerSpendOperation.ChanceRedrawGem, showLoading: showLoading, gemAmount: gemAmount);

    /// <summary>
    /// Passes no gem or coin amount, so outside an online match it ends in MATCH_NOT_AVAILABLE. The
    /// other payments in tickets or cards do the same.
    /// </summary>
    public Task<SpendOperationMatchResult> SpendTicketForChanceRedraw(bool showLoading = false) =>
        SpendByGameplayOperationInMatch(PlayerSpendOperation.ChanceRedrawTicket, quantity: 1, showLoading: showLoading);

    public Task<SpendOperationMatchResult> SpendGemForInMatchReroll(int gemAmount, int rerollIndex = -1, bool showLoading = false) =>
        SpendByGameplayOperationInMatch(PlayerSpendOperation.InMatchRerollGem, showLoading: showLoading, rerollIndex: rerollIndex, gemAmount: gemAmount);

    public Task<SpendOperationMatchResult> SpendTicketForInMatchReroll(int rerollIndex = -1, bool showLoading = false) =>
        SpendByGameplayOperationInMatch(PlayerSpendOperation.InMatchRerollTicket, quantity: 1, showLoading: showLoading, rerollIndex: rerollIndex);

    public Task<SpendOperationMatchResult> SpendCoinForThrowingItem(int throwingItemId, int coinAmount, bool showLoading = false) =>
        SpendByGameplayOperationInMatch(PlayerSpendOperation.SendThrowingItemCoin, throwingItemId, showLoading: showLoading, coinAmount: coinAmount);

    public async Task<bool> SpendPrisonEscapeCard(int amount, bool showLoading = false)
    {
        if (amount < 1
            || await SpendByGameplayOperationInMatch(PlayerSpendOperation.PrisonEscapeCard, quantity: amount, showLoading: showLoading) is not { success: true } result)
        {
            return false;
        }

        // A record in the answer replaces the held one as a whole. Without it the cards are
        // counted down here, not below 0: 3 cards less 1 leave 2. With no record held, the right
        // side isn't evaluated either.
        if (result.updated_metadata is not null)
            TakePlayer(result.updated_metadata);
        else
            thisPlayer?.prisonEscapeCardCount = Math.Max(0, thisPlayer.prisonEscapeCardCount - amount);
        return true;
    }

    /// <summary>An online match knows its own prices. The amounts count only in a match that this device plays by itself.</summary>
    public Task<SpendOperationMatchResult> SpendByGameplayOperationInMatch(
        string operation, int throwingItemId = 0, int quantity = 0, bool showLoading = false, int rerollIndex = -1, int gemAmount = 0, int coinAmount = 0) =>
        WithLoading(LoadingSource.PlayerData, showLoading, async () =>
        {
            var driver = ServiceLocator.Get<NetworkGameManager>();
            // The amounts aren't passed on here; the match gets the operation, the item, the
            // quantity and the reroll index.
            if (ClientCoordinator.IsInGameScene && driver.HasMatch)
                return await driver.SendSpendOperationAsync(operation, throwingItemId, quantity, SpendTimeoutMs, rerollIndex);
            if (!IsTutorialOrFakeOnlineInGame || (gemAmount <= 0 && coinAmount <= 0))
                return new SpendOperationMatchResult { operation = operation, error = "MATCH_NOT_AVAILABLE" };
            // The loading display is left off for this inner call, because the surrounding
            // WithLoading already has the caller's choice.
            var (success, record, error) = await SecureDeductPlayerCurrency(gemAmount, coinAmount);
            return new SpendOperationMatchResult
            {
                success = success,
                operation = operation,
                error = error,
                updated_metadata = record,
                spent_gem = gemAmount,
                spent_coin = coinAmount,
                throwingItemId = throwingItemId,
                reroll_index = rerollIndex,
            };
        });

    public static bool IsTutorialOrFakeOnlineInGame =>
        ClientCoordinator.IsInGameScene && Host.Current.Own<GameState>().gameMode is var mode && (mode == GameMode.OfflineTutorial || mode.IsFakeOnline);

    public async Task<(bool Success, PlayerInfo? Player, string? Error)> SecureDeductPlayerCurrency(int gemAmount, int coinAmount, bool showLoading = false)
    {
        var request = new SecureDeductPlayerInfoRequest();
        // Prices come in as positive numbers and go out as negative changes: 30 gems and 0 coins
        // become only "gem" = -30. An amount of 0 or less adds no entry, so a negative price can't
        // turn into a gift.
        if (gemAmount > 0)
            request.deltas["gem"] = -gemAmount;
        if (coinAmount > 0)
            request.deltas["coin"] = -coinAmount;
        if (request.deltas.Count == 0)
            return (false, thisPlayer, "INVALID_AMOUNT");

        // The held record goes along with the request. It is fetched first if there is none yet,
        // and is null when that fails.
        var result = await WithLoading(LoadingSource.PlayerData, showLoading,
            async () => await handler.SecureDeductPlayerInfo(request, await GetThisPlayerData(forceFetch: false, showLoading: false)));
        if (!result.Success)
            return (false, null, result.Data?.error);
        // An answer without a record leaves the held one in place, and that is then what the
        // caller gets.
        TakePlayer(result.Data?.updated_metadata);
        return (true, thisPlayer, result.Data?.error);
    }
}
