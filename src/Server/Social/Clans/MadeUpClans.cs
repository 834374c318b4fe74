/*
 * Founds clans from a content file when made-up players arrive, and lets them answer real players
 * afterwards. Found shares out the people, and Fill seats them, gives them cups and chat, and
 * opens one donation request. Join and donation events then start a timed reply, whose conditions
 * are checked again when the wait is over. Resume schedules replies for whatever is still waiting
 * when the server starts.
 */
namespace Brelta.Server;

/// <summary>The clans of the made-up players. Their leaders let everybody in and their members donate, so a player who is alone here sees it all.</summary>
sealed class MadeUpClans : Feature
{
    const double SecondsToAccept = 20, SecondsToDonate = 60;
    const int LinesOfChat = 4, MaxCups = 60;

    sealed record Plan(string region, int members, Clan clan);

    sealed record Plans(Plan[] clans, InBothLanguages<string[]> chat);

    Clans Clans => Get<Clans>();

    Donations Donations => Get<Donations>();

    [On]
    void Found(MadeUpPlayersArrived arrived)
    {
        // A copy: founding changes the clans.
        var plans = ServerJson.Read<Plans>(Content.Text<Plans>("made-up-clans"));
        var free = arrived.Ids.Select(id => (Id: id, Region: Accounts[id].Player.region)).ToList();
        Random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(free));
        foreach (var (region, size, clan) in plans.clans)
        {
            // False sorts before true and the sort is stable, so players of the region come first,
            // in shuffled order, and others fill the gap: for 5 places and 3 locals, 2 come from
            // elsewhere.
            var people = free.OrderBy(player => player.Region != region).Take(size).ToList();
            free.RemoveAll(people.Contains);
            // Fill relies on this order by level: the first becomes leader and the last asks for
            // tickets.
            if (people.Count == size)
                Fill(clan, [.. people.Select(player => Accounts[player.Id]).OrderByDescending(account => account.Player.level)], plans.chat.For(foreign: region == "en"));
        }
    }

    void Fill(Clan clan, List<Account> people, string[] chat)
    {
        Clans.Found(people[0], clan);
        // Places are counted before the leader is skipped, so they start at 1. Of 20 people, 20 /
        // 7 = 2 become co-leaders and 17 plain members; a clan of 6 has no co-leader.
        foreach (var (place, member) in people.Index().Skip(1))
            Clans.Seat(clan, member, place <= people.Count / 7 ? ClanRole.CoLeader : ClanRole.Member);
        people.ForEach(member => Get<ClanCups>().Add(member.Id, Random.Next(MaxCups)));

        // Picks a whole block of four lines: 12 lines give a start of 0, 4 or 8, so a conversation
        // isn't cut in the middle.
        var first = Random.Next(chat.Length / LinesOfChat) * LinesOfChat;
        foreach (var (turn, line) in chat.Skip(first).Take(LinesOfChat).Index())
        {
            var writer = Here(people[turn % people.Count]).Player;
            Get<Channels>().Post(clan.Channel(), writer.UserId, new { SenderId = writer.UserId, SenderName = writer.playerName, Content = line, IsGroupMessage = true });
        }
        // DonateSoon ignores requests by made-up players, so this one is left for real members to
        // fill.
        Donations.Open(Here(people[^1]), clan.id, Donations.Rules.types[Random.Next(Donations.Rules.types.Length)]);
    }

    [On]
    void Resume(ServerStarted started)
    {
        // Distinct keeps a clan with several made-up members from being scheduled once for each of
        // them.
        foreach (var clanId in Get<MadeUpPlayers>().Ids.Select(id => Clans.MembershipOf(id)?.ClanId).OfType<string>().Distinct())
        {
            Clans.ApplicantsOf(clanId).ForEach(applicant => AcceptSoon(clanId, applicant.UserId));
            Donations.ActiveIn(clanId).ForEach(DonateSoon);
        }
    }

    [On]
    void Asked(ClanJoinRequested request) => AcceptSoon(request.Clan.id, request.UserId);

    [On]
    void Asked(DonationRequested asked) => DonateSoon(asked.Request);

    void AcceptSoon(string clanId, string userId)
    {
        // MadeUpIn finds the highest-ranking made-up member, so any role but Leader means that a
        // real player leads, and the decision is theirs.
        if (MadeUpIn(clanId) is not { Role: ClanRole.Leader } leader)
            return;
        After(SecondsToAccept, () =>
        {
            if (Clans.RoleOf(userId, clanId) == ClanRole.Applicant && Clans.Find(clanId) is { } clan && Clans.HasRoom(clan))
                Clans.Accept(clan, Accounts[userId], Here(Accounts[leader.UserId]).Id);
        });
    }

    void DonateSoon(DonationRequest asked)
    {
        if (Get<MadeUpPlayers>().Contains(asked.requesterId) || MadeUpIn(asked.clanId) is null)
            return;
        After(SecondsToDonate, () =>
        {
            // Read anew, as the captured request is as old as the wait: it may have been filled or
            // cancelled, or the clan may have lost its made-up members.
            if (Donations.Find(asked.requestId) is not { status: DonationRequest.Open } request || MadeUpIn(request.clanId) is not { } donor)
                return;
            var giver = Here(Accounts[donor.UserId]);
            // The ticket is booked in first, so that Give can take it out again and the giver
            // needs no stock.
            giver.Book("made_up_donation", reward: request.Tickets(1));
            Donations.Give(giver, request, withGems: false);
        });
    }

    /// <summary>Whoever does something for all to see was here just then.</summary>
    Account Here(Account member)
    {
        member.Player.lastOnlineTime = UnixNow;
        return member;
    }

    ClanMember? MadeUpIn(string clanId) => Clans.MembersOf(clanId).Find(member => Get<MadeUpPlayers>().Contains(member.UserId));
}
