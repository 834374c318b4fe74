/*
 * Holds the parties in memory by id and answers the socket messages that create, join, lead and
 * leave them. Join and Accept both end in Admit, while every departure but Close goes through
 * Release, which hands on the lead and deletes a party that has emptied. A party in the dictionary
 * therefore has at least one member, on which Leader, the first in Members, relies. A change of
 * members also drops the party's matchmaker ticket.
 */
namespace Brelta.Server;

/// <summary>Who is in which party. Parties live in memory, and a membership ends with its socket.</summary>
public sealed partial class Parties : Feature
{
    const int MaxPartySize = 256;

    /// <summary>A game is in one at a time, but leaves some behind on a bad line.</summary>
    const int MaxPartiesOfASocket = 8;

    /// <summary>Oldest first.</summary>
    readonly OrderedDictionary<string, Party> parties = [];

    public IReadOnlyCollection<Party> All => parties.Values;

    /// <summary>
    /// Compares the user, not the socket, so the leader's calls count from any connection; Led
    /// demands the leading socket itself.
    /// </summary>
    public Party? LedBy(string userId, string? partyId) => parties.GetValueOrDefault(partyId ?? "") is { } party && party.Leader.UserId == userId ? party : null;

    [Message("party_create", "open", "hidden", "max_size", "label")]
    object Create(Request request)
    {
        // A missing size fails the pattern just as 0 and 257 do.
        if (request.IntOrNull("max_size") is not (>= 1 and <= MaxPartySize and var size))
            throw ApiError.Invalid($"Invalid party max size, must be 1-{MaxPartySize}");
        var party = new Party($"{NewId()}.nakama", request.Flag("open"), size);
        // Room is made before the new party is added: a socket in 8 parties keeps the newest 7 and
        // leaves the oldest. The copy is needed because Release may delete from the dictionary.
        foreach (var forgotten in parties.Values.Where(other => other.Members.Contains(request.Socket)).SkipLast(MaxPartiesOfASocket - 1).ToArray())
            Release(forgotten, request.Socket);
        parties[party.Id] = party;
        // Must come before Form, which asks for the Leader and would throw on an empty list.
        party.Members.Add(request.Socket);
        // Unlike most events, those of a new party follow the answer.
        After(0, () => Welcome(party, request.Socket));
        return new { party = party.Form(request.Socket) };
    }

    [Message("party_join", "party_id")]
    void Join(Request request)
    {
        const string Failure = "Error joining party";
        var party = Named(request, Failure);
        if (party.IsFullFor(request.UserId))
            throw Error(Failure, "party full");
        // Refuses a socket that is in already, and a user who has applied or leads, on whichever
        // socket. Another member may come in on a second socket, which replaces the first in
        // Admit.
        if (party.Members.Contains(request.Socket) || party.Applicants.Prepend(party.Leader).Any(socket => socket.UserId == request.UserId))
            throw Error(Failure, "party join request duplicate");
        if (party.IsOpen)
        {
            Admit(party, request.Socket);
            return;
        }

        // The applicant gets no answer yet; the entry waits for Accept, Remove or Release.
        party.Applicants.Add(request.Socket);
        party.Leader.Send("party_join_request", new { party_id = party.Id, presences = new[] { request.Socket.Presence() } });
    }

    [Message("party_accept", "party_id", "presence")]
    void Accept(Request request)
    {
        const string Failure = "Error accepting party join request";
        var party = Led(request, Failure);
        var applicant = Meant(request, party.Applicants) ?? throw Error(Failure, "party join request not found");
        // Asked again, since places may have gone since the application. The user's own sockets
        // don't count: with 4 places and 4 members, one of them the applicant's, it counts 3 and
        // lets them in.
        if (party.IsFullFor(applicant.UserId))
            throw Error(Failure, "party full");
        Admit(party, applicant);
    }

    [Message("party_remove", "party_id", "presence")]
    void Remove(Request request)
    {
        const string Failure = "Error removing party member or join request";
        var party = Led(request, Failure);
        // Applicants are searched first. A presence that is in neither list changes nothing and
        // raises no error.
        if (Meant(request, party.Applicants) is { } applicant)
        {
            party.Applicants.Remove(applicant);
            // PartyInvitations lets the leader send a rejection notice only while the user is
            // noted here, and takes the note away with it.
            party.Refused.Add(applicant.UserId);
        }
        else if (Meant(request, party.Members) is { } member)
        {
            if (member == request.Socket)
                throw Error(Failure, "party cannot remove self");
            Dismiss(party, member);
        }
    }

    [Message("party_leave", "party_id")]
    void Leave(Request request)
    {
        // An unknown party is passed over in silence, but a malformed id still throws. Release
        // also withdraws a mere application.
        if (parties.GetValueOrDefault(IdIn(request)) is { } party)
            Release(party, request.Socket);
    }

    [On]
    void Lose(SocketClosed closed)
    {
        // Works on a copy, because Release deletes a party that loses its last member.
        foreach (var party in parties.Values.ToArray())
            Release(party, closed.Socket);
    }

    [Message("party_close", "party_id")]
    void Close(Request request)
    {
        // Doesn't go through Release, so the members hear of one closing instead of a new leader
        // and single departures.
        var party = Led(request, ClosingFailure);
        party.Tell("party_close", new { party_id = party.Id });
        parties.Remove(party.Id);
        DropTicket(party);
        Server.Announce(new PartyAbandoned(party.Id, request.UserId));
    }

    [Message("party_data_send", "party_id", "op_code", "data")]
    void Relay(Request request)
    {
        const string Failure = "Error sending party data";
        var party = Named(request, Failure);
        var sender = request.Socket;
        if (!party.Members.Contains(sender))
            throw Error(Failure, "party member not found");
        var data = request.TextOrNull("data") ?? "";
        // What isn't base64 would make every other member's socket stumble.
        if (!System.Buffers.Text.Base64.IsValid(data))
            throw Error(Failure, "invalid data");
        // A code of 0 is sent as null, like a missing one; 5 goes out as the text "5".
        var opCode = request.LongOrNull("op_code") is { } code and not 0 ? $"{code}" : null;
        party.Tell("party_data", new { party_id = party.Id, presence = sender.Presence(), op_code = opCode, data = data.OrNull() }, except: sender);
    }

    void Admit(Party party, PlayerSocket newcomer)
    {
        // Looked up before the newcomer is added, or a user without an older socket would find the
        // new one and have it dismissed. The older one goes last, so a party in which it was alone
        // never empties and gets deleted.
        var former = party.Members.Find(member => member.UserId == newcomer.UserId);
        party.Applicants.Remove(newcomer);
        party.Members.Add(newcomer);
        // The ticket holds a copy of the members as they were, without the newcomer.
        DropTicket(party);
        Welcome(party, newcomer);
        // A line that died without a word is heard of late. Its player must not count twice meanwhile.
        if (former is not null)
            Dismiss(party, former);
    }

    void Dismiss(Party party, PlayerSocket member)
    {
        // Sent directly, as Release tells only those who remain.
        member.Send("party_close", new { party_id = party.Id });
        Release(party, member);
    }

    static void Welcome(Party party, PlayerSocket newcomer)
    {
        // Create calls this with a delay, in which the newcomer may have left.
        if (!party.Members.Contains(newcomer))
            return;
        newcomer.Send("party", party.Form(newcomer));
        party.Tell("party_presence_event", new { party_id = party.Id, joins = new[] { newcomer.Presence() } });
    }

    /// <summary>
    /// Safe to call for a socket that only applied or has no part in the party: it ends before
    /// anybody is told.
    /// </summary>
    void Release(Party party, PlayerSocket socket)
    {
        // Read before the removal, after which Leader is already the next member. If A leaves [A,
        // B], B is announced as leader and PartyAbandoned names A.
        var hasLed = party.Leader == socket;
        party.Applicants.Remove(socket);
        if (!party.Members.Remove(socket))
            return;
        DropTicket(party);
        if (party.Members.Count == 0)
            parties.Remove(party.Id);
        else if (hasLed)
            party.Tell("party_leader", new { party_id = party.Id, presence = party.Leader.Presence() });
        party.Tell("party_presence_event", new { party_id = party.Id, leaves = new[] { socket.Presence() } });
        if (hasLed)
            Server.Announce(new PartyAbandoned(party.Id, socket.UserId));
    }

    /// <summary>
    /// Wants exactly two parts around one dot, the first a UUID. The second part isn't checked
    /// here; a wrong one simply finds no party.
    /// </summary>
    static string IdIn(Request request) =>
        request.TextOrNull("party_id") is { } id && id.Split('.') is [var uuid, _] && ServerJson.IsUuid(uuid) ? id : throw ApiError.Invalid("Invalid party ID");

    Party Named(Request request, string failure) => parties.GetValueOrDefault(IdIn(request)) ?? throw Error(failure, "party not found");

    Party Led(Request request, string failure) => Named(request, failure) is var party && party.Leader == request.Socket ? party : throw Error(failure, "party leader only");

    /// <summary>
    /// Goes by session, since one user can have several sockets.
    /// </summary>
    static PlayerSocket? Meant(Request request, List<PlayerSocket> among) => among.Find(socket => socket.SessionId == request.Object("presence").TextOrNull("session_id"));

    static ApiError Error(string failure, string reason) => ApiError.Invalid($"{failure}: {reason}");
}
