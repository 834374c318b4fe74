/*
 * Answers each attempt to pay within a match with a completed task that carries an error code.
 * Gems, coins and the prison card go through SpendByGameplayOperationInMatch, tickets and gifts
 * through UpdateTickets. Neither asks the handler or changes the player's data, so callers have
 * nothing to roll back.
 */
namespace Brelta.Client;

// Payments during a match. Only the server can take something from the player, so without one they all fail.
public sealed partial class AllData
{
    public Task<SpendOperationMatchResult> SpendGemForInMatchReroll(int gemAmount) => SpendByGameplayOperationInMatch("in_match_reroll_gem");

    public Task<SpendOperationMatchResult> SpendGemForChanceRedraw(int gemAmount) => SpendByGameplayOperationInMatch("chance_redraw_gem");

    /// <summary>
    /// Reduces the result to its success flag, so the caller doesn't learn the error code.
    /// </summary>
    public async Task<bool> SpendPrisonEscapeCard(int amount) => (await SpendByGameplayOperationInMatch("prison_escape_card")).success;

    public Task<(bool Success, TicketInventory? Inventory, string? Error)> UpdateRerollTickets(int amount) => UpdateTickets();

    public Task<(bool Success, TicketInventory? Inventory, string? Error)> UpdateRedrawTickets(int amount) => UpdateTickets();

    public Task<SpendOperationMatchResult> SpendCoinForThrowingItem(int itemId, int coinAmount) => SpendByGameplayOperationInMatch("send_throwing_item_coin");

    public Task<(bool Success, TicketInventory? Inventory, string? Error)> UpdateRealtimeGift(int giftId, int amount) => UpdateTickets();

    /// <summary>
    /// The operation's name goes back in the result, which lets a caller tell which payment was
    /// refused.
    /// </summary>
    static Task<SpendOperationMatchResult> SpendByGameplayOperationInMatch(string operation) =>
        Task.FromResult(new SpendOperationMatchResult { operation = operation, error = "MATCH_NOT_AVAILABLE" });

    /// <summary>
    /// The inventory is null here, so a caller must check Success before using it.
    /// </summary>
    static Task<(bool Success, TicketInventory? Inventory, string? Error)> UpdateTickets() =>
        Task.FromResult<(bool, TicketInventory?, string?)>((false, null, "TICKET_RPC_FAILED"));
}
