namespace Brelta.Server;

[StoredAs("irantourism")]
public sealed class TourismProgress : SideGameProgress
{
    /// <param name="City">The destination's id on its board.</param>
    /// <param name="Match">Where it was won.</param>
    public sealed record Ticket(int City, string Match);

    /// <summary>A destination's id for each ticket that is in the passport.</summary>
    public List<int> placed = [];

    public List<Ticket> waiting = [];

    public int PlacedIn(TileData city) => placed.Count(id => id == city.Id);

    public int WaitingFor(TileData city) => waiting.Count(ticket => ticket.City == city.Id);
}
