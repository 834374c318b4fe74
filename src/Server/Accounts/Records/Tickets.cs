namespace Brelta.Server;

public sealed class Tickets
{
    /// <summary>Things to throw, by their id.</summary>
    public Dictionary<int, int> realTimeGifts = [];

    public int reroll, redraw, rewheel;
}
