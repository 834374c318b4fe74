namespace Brelta.Server;

/// <summary>Who is looking for a match. A search costs nothing, and ends with its socket.</summary>
public sealed partial class Matchmaker : Feature
{
    /// <summary>On all of their sockets, since the search for a table takes several times as long with each more.</summary>
    const int MaxTicketsOfOnePlayer = 3;

    /// <summary>Oldest first.</summary>
    readonly List<MatchTicket> tickets = [];

    public IReadOnlyList<MatchTicket> Tickets => tickets;

    /// <summary>Queues a single player or a party.</summary>
    /// <param name="request">The message that asks for it, whose "string_properties" name the mode.</param>
    /// <exception cref="ApiError">One of the members may not play.</exception>
    public MatchTicket Add(Request request, IReadOnlyList<PlayerSocket> members, string? partyId = null)
    {
        var properties = request.Object("string_properties");
        var mode = ModeNamed(properties.TextOrNull("game_type")) ?? throw ApiError.Invalid("Invalid game type");
        if (members.Any(member => tickets.Count(ticket => ticket.Holds(member.UserId)) >= MaxTicketsOfOnePlayer))
            throw ApiError.OnSocket(0, "Error adding to matchmaker");
        if (members.Select(member => Get<Matches>().Obstacle(Accounts[member.UserId], mode)).FirstOrDefault(error => error is not null) is { } obstacle)
            throw ApiError.Invalid(obstacle);

        var added = new MatchTicket(NewId(), mode, [.. members], partyId, properties.Keys.ToDictionary(key => key, properties.Text), SteadyNow);
        tickets.Add(added);
        PlanRound();
        return added;
    }

    /// <summary>False when there was none such.</summary>
    public bool Remove(Predicate<MatchTicket> which)
    {
        if (tickets.RemoveAll(which) == 0)
            return false;
        PlanRound();
        return true;
    }

    /// <summary>Null for a text that names no mode which the server runs.</summary>
    public static GameMode? ModeNamed(string? name) => name switch
    {
        nameof(GameMode.Online4Player) => GameMode.Online4Player,
        nameof(GameMode.Online2Vs2) => GameMode.Online2Vs2,
        _ => null,
    };

    [Message("matchmaker_add", "query", "min_count", "max_count", "count_multiple", "string_properties", "numeric_properties")]
    object AddSingle(Request request) => new { matchmaker_ticket = new { ticket = Add(request, [request.Socket]).Id } };

    [Message("matchmaker_remove", "ticket")]
    void RemoveSingle(Request request)
    {
        var id = request.TextOrNull("ticket");
        if (!Remove(ticket => ticket.Id == id && ticket.PartyId is null && ticket.Members.Contains(request.Socket)))
            throw ApiError.Invalid("Matchmaker ticket not found");
    }

    [On]
    void Drop(SocketClosed closed)
    {
        tickets.RemoveAll(ticket => ticket.Members.Contains(closed.Socket));
        // Whoever still waits may be alone now.
        PlanRound();
    }

    /// <summary>The device reports the ticket that it has just got. It is in the queue already.</summary>
    [Call("start_matchmaking")]
    static void NoteSearch() { }

    /// <summary>Either the search is over, or it has found its match: there is nothing between.</summary>
    [Call("try_cancel_matchmaking")]
    object TryCancel(Request request)
    {
        Remove(ticket => ticket.Holds(request.UserId));
        return Get<Matches>().Binding(request.Account) is { } match
            ? new { can_cancel = false, reason = "match_locked", match_id = match.Id }
            : new { can_cancel = true };
    }
}
