/*
 * Reads and changes the player's tickets. The update methods differ only in the server call that
 * they pass to ExecuteTicketInventoryCall, which makes sure of a player record, runs the call and
 * stores the inventory from the answer in that record. ApplyTicketInventoryUpdate does the
 * storing, and with null it serves as the way to read what is held.
 */
using TicketUpdate = (bool Success, Brelta.Client.TicketInventory Inventory, string? Error);

namespace Brelta.Client;

// The tickets lie in the player's record. An amount is a change, not a new balance, and a failed one changes nothing.
public sealed partial class AllData
{
    public async Task<TicketInventory> GetTicketInventory(bool forceRefresh = false, bool showLoading = false)
    {
        if (forceRefresh)
            return (await ExecuteTicketInventoryCall(handler.GetTicketInventory, showLoading)).Inventory;
        await EnsurePlayerDataLoadedForTickets(showLoading);
        return EnsureLocalTicketInventory();
    }

    public Task<TicketUpdate> UpdateRealtimeGift(int giftId, int amount, bool showLoading = false) =>
        ExecuteTicketInventoryCall(() => handler.UpdateRealtimeGiftTicket(giftId, amount), showLoading);

    public Task<TicketUpdate> UpdateRerollTickets(int amount, bool showLoading = false) =>
        ExecuteTicketInventoryCall(() => handler.UpdateRerollTicketBalance(amount), showLoading);

    public Task<TicketUpdate> UpdateRedrawTickets(int amount, bool showLoading = false) =>
        ExecuteTicketInventoryCall(() => handler.UpdateRedrawTicketBalance(amount), showLoading);

    [Spare]
    public Task<TicketUpdate> UpdateRewheelTickets(int amount, bool showLoading = false) =>
        ExecuteTicketInventoryCall(() => handler.UpdateRewheelTicketBalance(amount), showLoading);

    /// <summary>Without a record an empty inventory that is kept nowhere: screens would show a blank record as the player.</summary>
    public TicketInventory EnsureLocalTicketInventory() => ApplyTicketInventoryUpdate(null);

    public TicketInventory ApplyTicketInventoryUpdate(TicketInventory? updatedInventory)
    {
        // The server's inventory wins over the held one, and an empty one comes last. The object
        // is stored and returned without copying, so a caller who changes it changes the player's
        // record.
        var tickets = updatedInventory ?? thisPlayer?.ticketInventory ?? new();
        tickets.rewheel = Math.Max(0, tickets.rewheel);
        thisPlayer?.ticketInventory = tickets;
        return tickets;
    }

    Task<PlayerInfo?> EnsurePlayerDataLoadedForTickets(bool showLoading) => GetThisPlayerData(forceFetch: false, showLoading);

    async Task<TicketUpdate> ExecuteTicketInventoryCall(Func<Task<ServerResult<TicketInventory>>> serverCall, bool showLoading)
    {
        // The record has to be there before the answer, or the new inventory would have no place
        // to be kept. If loading fails, the call still goes out and its tickets reach only the
        // caller.
        await EnsurePlayerDataLoadedForTickets(showLoading);
        var result = await WithLoading(LoadingSource.PlayerData, showLoading, serverCall);
        // A success without an inventory counts as a failure, and the caller then gets the held
        // tickets with a reason that is never empty.
        if (result is { Success: true, Data: { } tickets })
            return (true, ApplyTicketInventoryUpdate(tickets), null);
        var reason = string.IsNullOrEmpty(result.Error) ? "TICKET_RPC_FAILED" : result.Error;
        Log.Warning(nameof(AllData), $"Ticket inventory RPC failed: {reason}");
        return (false, EnsureLocalTicketInventory(), reason);
    }
}
