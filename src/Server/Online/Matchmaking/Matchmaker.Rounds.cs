/*
 * Gathers waiting tickets into tables, one round at a time. A round runs on a timer, seats table
 * after table until none can start, then sets the timer for the earliest moment at which bots may
 * fill a table. Every round works everything out afresh from the shared ticket list, so a new plan
 * may simply replace the pending one.
 */
namespace Brelta.Server;

// Four people start at once. Fewer start when the oldest ticket has waited long enough, and bots take the rest.
public sealed partial class Matchmaker
{
    ServerTimer? nextRound;

    /// <summary>A step of its own, so that a device knows its ticket before it hears of the match.</summary>
    void PlanRound(DateTimeOffset? due = null)
    {
        nextRound?.Cancel();
        nextRound = Server.AtSteady(due ?? SteadyNow, RunRound);
    }

    void RunRound()
    {
        // Ends because seating a table takes its tickets off the list.
        while (FindTable() is { } table)
            Seat(table);
        // Min passes over nulls, so without tickets or with bots switched off no timer is set.
        if (tickets.Select(BotsDue).Min() is { } due)
            PlanRound(due);
    }

    List<MatchTicket>? FindTable()
    {
        foreach (var oldest in tickets)
        {
            var table = Fullest([oldest], [.. tickets.Where(other => other.Mode == oldest.Mode)]);
            // A null due time compares as false, so then only a full table starts.
            if (PeopleAt(table) == Lineup.Size || BotsDue(oldest) <= SteadyNow)
                return table;
        }

        return null;
    }

    /// <summary>Adds as many people as fit, preferring those who have waited longer.</summary>
    static List<MatchTicket> Fullest(List<MatchTicket> table, MatchTicket[] waiting)
    {
        var best = table;
        for (var next = 0; next < waiting.Length && PeopleAt(best) < Lineup.Size; next++)
        {
            if (PeopleAt(table) + waiting[next].Members.Count > Lineup.Size || table.Exists(waiting[next].SharesPlayerWith))
                continue;
            // Tries the table with this ticket; the loop goes on to try without it. From 1 person
            // with parties of 2 and 3 waiting, taking the 2 stops at 3 people, but skipping it
            // reaches 4. On a tie the earlier find stays.
            if (Fullest([.. table, waiting[next]], waiting[(next + 1)..]) is var fuller && PeopleAt(fuller) > PeopleAt(best))
                best = fuller;
        }

        return best;
    }

    static int PeopleAt(List<MatchTicket> table) => table.Sum(ticket => ticket.Members.Count);

    DateTimeOffset? BotsDue(MatchTicket ticket)
    {
        var settings = MatchmakingSettings.Of(Server);
        if (settings.botsAfterSeconds <= 0)
            return null;
        var sameSearch = tickets.FindAll(other => other.Mode == ticket.Mode);
        var isLoneNewcomer = ticket.Members is [var only] && Accounts[only.UserId].Player.gamesPlayed == 0 && sameSearch.TrueForAll(ticket.SharesPlayerWith);
        var hasCompany = Sockets.UserIds.Any(user => !sameSearch.Exists(other => other.Holds(user)));
        // The longer extra counts, not the sum: 5 and 10 add 10.
        return ticket.Since.AddSeconds(settings.botsAfterSeconds
            + Math.Max(isLoneNewcomer ? settings.newcomerExtraSeconds : 0, hasCompany ? settings.companyExtraSeconds : 0));
    }

    void Seat(List<MatchTicket> table)
    {
        // Also drops other searches of the seated players, in whatever mode, so nobody is seated
        // twice.
        tickets.RemoveAll(ticket => table.Exists(ticket.SharesPlayerWith));
        var match = Get<Matches>().Create(table[0].Mode, [.. table.Select(ticket => ticket.Members.Select(member => member.UserId).ToArray())]);
        var users = table.SelectMany(ticket => ticket.Members.Select(member => User(ticket, member))).ToArray();
        foreach (var ticket in table)
        {
            foreach (var member in ticket.Members)
                member.Send("matchmaker_matched", new { ticket = ticket.Id, match_id = match.Id, users, self = User(ticket, member) });
        }

        static object User(MatchTicket ticket, PlayerSocket member) => new { presence = member.Presence(), party_id = ticket.PartyId, string_properties = ticket.Properties };
    }
}
