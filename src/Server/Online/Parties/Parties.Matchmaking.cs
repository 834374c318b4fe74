namespace Brelta.Server;

// A party's way into a match. Who belongs to it is the server's own knowledge, whatever the leader's device lists.
public sealed partial class Parties
{
    /// <summary>The real server also begins its refusals to remove a ticket with these words.</summary>
    const string ClosingFailure = "Error closing party";

    [Message("party_matchmaker_add", "party_id", "query", "min_count", "max_count", "count_multiple", "string_properties", "numeric_properties")]
    object AddTicket(Request request)
    {
        const string Failure = "Error adding party to matchmaker";
        var party = Led(request, Failure);
        if (party.Members.Count > Lineup.Size)
            throw Error(Failure, "party too large");
        var ticket = new { party_id = party.Id, ticket = Get<Matchmaker>().Add(request, party.Members, party.Id).Id };
        party.Tell("party_matchmaker_ticket", ticket, except: request.Socket);
        return new { party_matchmaker_ticket = ticket };
    }

    [Message("party_matchmaker_remove", "party_id", "ticket")]
    void RemoveTicket(Request request)
    {
        var party = Led(request, ClosingFailure);
        var id = request.TextOrNull("ticket");
        if (!Get<Matchmaker>().Remove(ticket => ticket.PartyId == party.Id && ticket.Id == id))
            throw Error(ClosingFailure, "matchmaker ticket not found");
    }

    void DropTicket(Party party) => Get<Matchmaker>().Remove(ticket => ticket.PartyId == party.Id);

    /// <summary>Four friends need no search.</summary>
    [Call("create_authoritative_match")]
    object CreateMatch(Request request)
    {
        var party = LedBy(request.UserId, request.Text("party_id")) ?? throw new Refusal("NOT_PARTY_LEADER");
        var mode = Matchmaker.ModeNamed(request.Text("game_mode")) ?? throw new Refusal(Refusal.InvalidRequest);
        string[] members = [.. party.Members.Select(member => member.UserId)];
        if (members.Length != Lineup.Size || !request.Texts("player_ids").Order().SequenceEqual(members.Order()))
            throw new Refusal("NOT_THE_FOUR_MEMBERS");
        if (members.Select(id => Get<Matches>().Obstacle(Accounts[id], mode)).FirstOrDefault(error => error is not null) is { } obstacle)
            throw new Refusal(obstacle);

        Get<Matchmaker>().Remove(ticket => members.Any(ticket.Holds));
        return new { success = true, match_id = Get<Matches>().Create(mode, [members]).Id, user_id = request.UserId };
    }

    /// <summary>Devices send these when a party is made and just after its search began, so they must not touch its ticket.</summary>
    [Call("party_add_to_queue")]
    [Call("party_remove_from_queue")]
    static void NoteQueue() { }

    [Call("is_party_in_queue")]
    object IsInQueue(Request request) =>
        new { in_queue = Get<Matchmaker>().Tickets.Any(ticket => ticket.PartyId == request.Text("party_id") && ticket.Holds(request.UserId)) };
}
