/*
 * Shows clans as outsiders, applicants and members see them. Clanless starts a server with made-up
 * players, whose clans the pages then find by name through the client's own search. Visit opens a
 * profile of such a clan, while Chat seats the player in one and prepares its requests on the
 * server before the chat opens. The pages of the player's own clan start from Chat and press their
 * way on.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class ClanPages
{
    [Page]
    static void ClanList(Device game) => Clanless(game).Open<AllGroupsPopup>();

    [Page]
    static void ClanSearch(Device game) => Clanless(game).Open<SearchGroups>();

    [Page]
    static void ClanCreate(Device game) => Clanless(game).Open<CreateGroupPopop>();

    [Page]
    static void ClanCities(Device game) => game.AtHome().Open<ChooseCityTagPopup>();

    [Page]
    static void ClanToJoin(Device game) => Visit<GroupProfilePopup_NonMemberView>(Clanless(game), Say.In("تاس‌بازها", "Landlords"));

    /// <summary>
    /// The join request is finished before Visit searches again, so the profile is built from a
    /// clan fetched after it.
    /// </summary>
    [Page]
    static void ClanPending(Device game)
    {
        var clan = Named(Clanless(game), Say.In("برج‌سازان", "High Rollers"));
        game.Wait(() => game.Get<AllData>().RequestGroupJoin(clan.Id, keepLoading: false));
        Visit<GroupProfilePopup_NonMemberView>(game, clan.Name);
    }

    [Page]
    static void ClanOfOthers(Device game) => Visit<GroupProfilePopup_SearchView>(Clanless(game), Say.In("شیرهای پارس", "Lucky Sixes"));

    [Page]
    static void ClanOwn(Device game) => Press(game, Chat(game).infoHeader);

    [Page]
    static void ClanEdit(Device game)
    {
        ClanOwn(game);
        Press(game, game.Find<GroupProfilePopup_MemberView>()!.editButton);
    }

    [Page]
    static void ClanChat(Device game) => Chat(game);

    [Page]
    static void ClanAskForTicket(Device game) => Press(game, Chat(game, asks: false).donationButton);

    [Page]
    static void ClanAskAgain(Device game) => Press(game, Chat(game).donationButton);

    /// <summary>
    /// Zip pairs each request with a member and stops at the shorter list, so a fourth request
    /// would be left out unless Members grows too.
    /// </summary>
    [Page]
    static Node DonationRows()
    {
        var list = new Column { Padding = 36, Gap = 22 };
        DonationRequestDto[] requests =
        [
            new() { type = "reroll", viewerOwnedCount = 2, xpReward = 3, viewerCanDonate = true },
            new() { type = "redraw", status = "Filled", slotsFilled = 1, viewerIsRequester = true, viewerCanCollect = true },
            new() { type = "escape", status = "Collected", slotsFilled = 1 },
        ];
        foreach (var (request, member) in requests.Zip(ChatKindPages.Members()))
        {
            request.requesterName = member.playerName;
            list.Add(new DonationHubRequestRow()).Bind(request, _ => { }, _ => { });
        }
        return new Node { Children = [new Background(Background.Home), list] };
    }

    /// <summary>
    /// The setting is changed before the server restarts, so that the new server starts with it on.
    /// The player is set up only afterwards.
    /// </summary>
    static Device Clanless(Device game)
    {
        game.World.Settings.HasMadeUpPlayers = true;
        game.World.StopServer();
        game.World.StartServer();
        return game.AtHome(me => (me.Player.level, me.Player.coin, me.Player.gem, me.Player.ticketInventory.reroll) = (7, 2450, 64, 2));
    }

    /// <summary>
    /// Takes the first hit of the search. No result at all throws here, so the names must match
    /// clans that the made-up world holds in the language shown.
    /// </summary>
    static Nakama.IApiGroup Named(Device game, string name) => game.Wait(() => game.Get<AllData>().GetSearchedGroups(name))![0];

    static void Visit<TView>(Device game, string name) where TView : GroupProfilePopup
    {
        var clan = Named(game, name);
        game.Wait(() => GroupProfilePopup.Show<TView>(clan));
        game.Play(1);
    }

    /// <summary>The player co-leads a clan in which one asks to join, two ask for tickets, and the player's own has come.</summary>
    static ChatGroupPopup Chat(Device game, bool asks = true)
    {
        var clanId = Named(Clanless(game), Say.In("برج‌سازان", "High Rollers")).Id;
        var me = game.UserId;
        game.World.Do(server =>
        {
            var clans = server.Get<Clans>();
            var donations = server.Get<Donations>();
            // Takes the second member on the list, so the clan needs at least two.
            var mate = server.Accounts[clans.MembersOf(clanId)[1].UserId];
            clans.Seat(clans.Find(clanId)!, server.Accounts[me], ClanRole.CoLeader);
            // The applicant is the first made-up player without a clan; First throws if all of
            // them have one.
            clans.Seat(clans.Find(clanId)!, server.Accounts[server.Get<MadeUpPlayers>().Ids.First(id => clans.Of(id) is null)], ClanRole.Applicant);
            donations.Open(mate, clanId, donations.Rules.types[2]);
            // The mate gets gems before Give is called on his behalf with withGems set.
            mate.Book("gallery", reward: Goods.Gems(5));
            // Without this the player has no request of his own yet, which is the state
            // ClanAskForTicket needs.
            if (asks)
                donations.Give(mate, donations.Open(server.Accounts[me], clanId, donations.Rules.types[1]), withGems: true);
        });
        game.Wait(async () => await ChatGroupPopup.Show((await game.Get<AllData>().GetUserGroup())!));
        game.Play(1.5);
        // Notification cards raised by the changes above must be gone before a page presses
        // anything or is drawn.
        game.PlayUntil(() => game.Find<DynamicNotifCard>() is null, atMost: 30);
        return game.Find<ChatGroupPopup>()!;
    }

    static void Press(Device game, Node button)
    {
        game.Press(button);
        game.Play(1.5);
    }
}
