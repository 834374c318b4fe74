namespace Brelta.Client;

/// <summary>
/// The line that a player sees when the server refuses something in a match; null when it isn't their business. The server's
/// own words come first. A code is never shown.
/// </summary>
public static class MatchServerErrorText
{
    public const string NotYourTurnKey = "NOT_YOUR_TURN";
    public const string MatchNotConnectedKey = "MATCH_NOT_CONNECTED";
    public const string TimeoutKey = "TIMEOUT";

    const string NotEnoughMoney = "common.don_t_have_enough_money";

    public static bool IsMatchNotConnected(SpendOperationMatchResult? result) => result?.EffectiveKey == MatchNotConnectedKey;
    public static bool IsSpendOperationTimeout(SpendOperationMatchResult? result) => result?.EffectiveKey == TimeoutKey;

    /// <summary>A request that only came too late.</summary>
    public static bool IsSuppressedToastKey(ServerRefusal refusal) => refusal.EffectiveKey == NotYourTurnKey;

    /// <summary>A lost line has a notice of its own.</summary>
    public static bool ShouldShowSpendFailureToPlayer(SpendOperationMatchResult? result) =>
        result is not null && !IsMatchNotConnected(result) && !IsSpendOperationTimeout(result) && !IsSuppressedToastKey(result);

    public static void TypeSpendFailureIfNeeded(SpendOperationMatchResult? result, string? fallback = null)
    {
        if (ShouldShowSpendFailureToPlayer(result))
            Type(ForUi(result, fallback));
    }

    public static void TypeRerollSpendFailureIfNeeded(SpendOperationMatchResult? result)
    {
        if (ShouldShowSpendFailureToPlayer(result))
            Type(ForRerollSpend(result!));
    }

    /// <summary>Puts the text on the red line, if there is one.</summary>
    public static void Type(string? text)
    {
        if (!string.IsNullOrEmpty(text))
            ErrorHandler.Instance?.TypeError(text);
    }

    /// <param name="fallback">What to say when the reason is unknown, in the player's language.</param>
    public static string? ForUi(ServerRefusal? refusal, string? fallback = null)
    {
        if (refusal is { EffectiveKey: NotYourTurnKey } or SpendOperationMatchResult { EffectiveKey: TimeoutKey })
            return null;
        return ServerText(refusal) ?? LocalizeKnownSpendErrorKey(refusal?.EffectiveKey)
            ?? (string.IsNullOrEmpty(fallback) ? LocalizationManager.Get("error.server_rejected") : fallback);
    }

    /// <summary>Why a reroll was not paid for. The balance that is too low is then that of the gems.</summary>
    public static string? ForRerollSpend(SpendOperationMatchResult result) => result.EffectiveKey switch
    {
        "INSUFFICIENT_BALANCE" => ServerText(result) ?? LocalizationManager.Get("common.don_t_have_enough_gems"),
        "INSUFFICIENT_TICKET" => ForUi(result, LocalizationManager.Get("error.don_t_have_dice_reroll")),
        "REROLL_WINDOW_EXPIRED" => ForUi(result, LocalizationManager.Get("error.reroll_time_up")),
        "WRONG_PHASE" => ForUi(result, LocalizationManager.Get("error.can_t_reroll_dice_right")),
        _ => ForUi(result, LocalizationManager.Get("error.reroll_wasn_t_registered")),
    };

    /// <summary>Why an action was refused. Whoever can't pay is told so; that they are out is for the bankruptcy to show.</summary>
    public static string? ForActionResultUi(IReadOnlyDictionary<string, string> state, string? fallback = null)
    {
        var refusal = ServerRefusal.From(state);
        var text = ForUi(refusal, fallback);
        var isPayment = state.Int("actionOpCode") is { } opCode && IsPaymentSettlementActionOpcode(opCode);
        return isPayment && (IsMoneyKey(refusal.EffectiveKey) || LooksLikeBankruptcyAnnouncement(text)) ? LocalizationManager.Get(NotEnoughMoney) : text;
    }

    public static string ForPurchaseTile(ServerRefusal? result) => ServerText(result) ?? LocalizeKnownSpendErrorKey(result?.EffectiveKey) ?? LocalizationManager.Get(result?.EffectiveKey switch
    {
        "PLAYER_BROKE" => "common.bankrupt_player_can_t_buy",
        "OFFER_NOT_FOUND" or "NOT_FOR_SALE" or "ALREADY_OWNED" => "auction.this_property_has_already_been",
        "PRICE_MISMATCH" => "common.property_s_price_has_changed",
        _ => "error.purchase_failed",
    });

    public static string? LocalizeKnownSpendErrorKey(string? key) => IsMoneyKey(key?.ToUpperInvariant()) ? LocalizationManager.Get(NotEnoughMoney)
        : key == "DEBT_COMES_FIRST" ? LocalizationManager.Get("game.raise_money")
        : null;

    public static bool IsPaymentSettlementActionOpcode(long opCode) => opCode is OpCodes.RentTile or OpCodes.PayTax or OpCodes.PayForChance;

    public static bool LooksLikeBankruptcyAnnouncement(string? text) => !string.IsNullOrWhiteSpace(text)
        && new[] { LocalizationManager.Get("auction.went_bankrupt").TrimEnd('!', '！', ' '), "bankrupt", "ورشکست" }
            .Any(words => words != "" && text.Contains(words, StringComparison.OrdinalIgnoreCase));

    static bool IsMoneyKey(string? key) => key is "INSUFFICIENT_FUNDS" or "INSUFFICIENT_BALANCE" or "NOT_ENOUGH_MONEY";

    static string? ServerText(ServerRefusal? refusal) =>
        LocalizationManager.PickPreferLegacy(refusal?.message_fa, refusal?.message_en, refusal?.message) is { Length: > 0 } text ? text : null;
}
