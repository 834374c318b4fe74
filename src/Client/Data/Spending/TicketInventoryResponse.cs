namespace Brelta.Client;

/// <summary>All tickets of the player, after a change or a question.</summary>
public sealed class TicketInventoryResponse : RpcResponseBase
{
    public TicketInventory? ticketInventory;
    public string? message;
}
