/*
 * Fetches and changes ticket balances. The public calls go through TicketCall, which has
 * ExecuteTicketInventoryRpc send and read the answer, warns about a refusal, and returns the
 * inventory after NormalizeTicketInventory has raised negative counts to 0.
 */
namespace Brelta.Client;

// Tickets and thrown gifts. An amount is a change of the balance, and every answer brings the whole inventory.
public partial class ServerHandler
{
    public Task<ServerResult<TicketInventory>> GetTicketInventory() => TicketCall("get_ticket_inventory", null, "fetch ticket inventory");

    public Task<ServerResult<TicketInventory>> UpdateRealtimeGiftTicket(int giftId, int amount)
    {
        Log.Info(nameof(ServerHandler), "realtime updateeeeeeeeeee");
        return TicketCall("update_realtime_gift", new { giftId, amount }, "update realtime gift");
    }

    public Task<ServerResult<TicketInventory>> UpdateRerollTicketBalance(int amount) => TicketCall("update_reroll", new { amount }, "update reroll tickets");

    public Task<ServerResult<TicketInventory>> UpdateRedrawTicketBalance(int amount) => TicketCall("update_redraw", new { amount }, "update redraw tickets");

    [Spare]
    public Task<ServerResult<TicketInventory>> UpdateRewheelTicketBalance(int amount) => TicketCall("update_rewheel", new { amount }, "update rewheel tickets");

    /// <summary>The inventory with no count of tickets below 0, and an empty one for null.</summary>
    public static TicketInventory NormalizeTicketInventory(TicketInventory? inventory)
    {
        // The given instance is itself changed and returned, so a caller's own inventory is
        // altered too: a reroll of -3 becomes 0, and 5 stays 5.
        inventory ??= new();
        inventory.reroll = Math.Max(0, inventory.reroll);
        inventory.redraw = Math.Max(0, inventory.redraw);
        inventory.rewheel = Math.Max(0, inventory.rewheel);
        return inventory;
    }

    Task<ServerResult<TicketInventory>> TicketCall(string id, object? payload, string purpose) =>
        Guard($"{FailedTo}{purpose} :", async () =>
        {
            // An answer that reads as null becomes a blank response, so the lines below need no
            // check for null.
            var reply = await ExecuteTicketInventoryRpc(id, payload) ?? new();
            // A refusal is no exception: it is logged with the first text present, and the
            // inventory still goes back.
            if (!reply.success)
                Warn($"=====>Warning::::: {id} failed: {reply.error ?? reply.message ?? "Unknown error"}");
            // The inventory here is not null even after a refusal. After an exception it is null,
            // with "EXCEPTION" as the error.
            return new(reply.success, NormalizeTicketInventory(reply.ticketInventory), reply.error, reply.message);
        }, error => new ServerResult<TicketInventory>(false, null, "EXCEPTION", error.Message));

    async Task<TicketInventoryResponse?> ExecuteTicketInventoryRpc(string id, object? payload) => Wire.Read<TicketInventoryResponse>(Answered(await Send(id, payload)));
}
