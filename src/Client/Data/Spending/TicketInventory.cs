namespace Brelta.Client;

/// <summary>What a player can spend instead of coins and gems.</summary>
public sealed class TicketInventory
{
    /// <summary>Throwing items owned, by their id.</summary>
    public Dictionary<int, int> realTimeGifts = [];

    public int reroll;
    public int redraw;
    public int rewheel;

    public TicketInventory Copy() => new() { realTimeGifts = new(realTimeGifts), reroll = reroll, redraw = redraw, rewheel = rewheel };
}
