using System.Globalization;

namespace Brelta.Server;

/// <summary>A passport whose destinations, the streets of both boards, are stamped with tickets from matches.</summary>
public sealed partial class Tourism() : SideGame<TourismPlan, TourismProgress>("irantourism", "iranTourismMinigameId", ItemSource.IranTour)
{
    static readonly TileData[] destinations = [.. StreetsOf(GameDifficulty.Simple), .. StreetsOf(GameDifficulty.Difficult)];

    [Call("irantourism_get_active_minigames")]
    object Rounds(Request request) => List(request);

    [Call("irantourism_enter_minigame")]
    object Join(Request request) => Enter(request);

    [Call("irantourism_claim_safepoint_rewards")]
    object ClaimMilestone(Request request) => Claim(request);

    [Call("irantourism_reveal_city_ticket")]
    object Place(Request request)
    {
        var progress = Entered(request);
        var city = CityOf(request);
        progress.waiting.Remove(progress.waiting.Find(ticket => ticket.City == city.Id) ?? throw new Refusal("No ticket for this city"));
        progress.placed.Add(city.Id);
        return Reply(progress, Page(progress, city));
    }

    /// <summary>Placing a ticket has done all there is to do.</summary>
    [Call("irantourism_ack_city_ticket_revealed_in_ui")]
    object Acknowledge(Request request) => Reply(Entered(request));

    /// <summary>Only confirms: the last stamp completes a destination, whether or not this call comes.</summary>
    [Call("irantourism_achieve_city")]
    object Achieve(Request request)
    {
        var progress = Entered(request);
        var city = CityOf(request);
        return IsComplete(progress, city) ? Reply(progress, Page(progress, city)) : throw new Refusal("City not complete");
    }

    protected override int Measure(TourismProgress progress) => destinations.Count(city => IsComplete(progress, city));

    protected override object State(TourismProgress progress) => new
    {
        milestoneCityReached = Plan.milestones,
        tickets_per_city = Plan.ticketsPerCity,
        total_required_stamps = destinations.Length * Plan.ticketsPerCity,
        total_revealed_stamps = progress.placed.Count,
        total_pending_tickets = progress.waiting.Count,
        city_stamps = destinations.Select(city => Page(progress, city)),

        // In the passport's order, like the wallet that a device builds from the pages: else it would be shuffled by the first reply.
        pending_reveal_city_ids = destinations.SelectMany(city => Enumerable.Repeat(IdOf(city), progress.WaitingFor(city))),
    };

    protected override object Summary(TourismProgress progress) => new { completed_cities = Measure(progress), total_cities = destinations.Length };

    /// <summary>Rows, replies and reports each have their own name for the two counts of stamps.</summary>
    object Page(TourismProgress progress, TileData city) => new
    {
        city_id = IdOf(city),
        city_tile_id = IdOf(city),
        city_title_fa = city.Name,
        city_title_en = city.NameEnglish,
        required_stamps = Plan.ticketsPerCity,
        required_tickets = Plan.ticketsPerCity,
        revealed_stamps = progress.PlacedIn(city),
        revealed_tickets = progress.PlacedIn(city),
        pending_tickets = progress.WaitingFor(city),
        city_achieved = IsComplete(progress, city),
    };

    bool IsComplete(TourismProgress progress, TileData city) => progress.PlacedIn(city) >= Plan.ticketsPerCity;

    static IEnumerable<TileData> StreetsOf(GameDifficulty board) => BoardData.For(board).Tiles.Where(tile => tile.Type == TileType.Street);

    static string IdOf(TileData city) => city.Id.ToString(CultureInfo.InvariantCulture);

    static TileData CityOf(Request request) => Array.Find(destinations, city => IdOf(city) == request.Text("cityId")) ?? throw new Refusal("City not found");
}
