/*
 * Sets up the pages for choosing a mode and for the matchmaking lobby in its various states. A
 * page first puts the account on the home screen through AtHome, directly or by way of Lead, then
 * opens a popup and may seat guests, press buttons or let time run. Guests seated by Fill are
 * plain records handed to the popup. The friends in LobbyInvited and LobbyInvitations exist in the
 * game's world instead, because notices, friendships and statuses have to refer to them.
 */
namespace Brelta.Gallery;

static class LobbyPages
{
    [Page]
    static void ModeChoice(Device game) => AtHome(game, level: 5).Open<LeaguePopup>();

    [Page]
    static void ModeChoiceAllOpen(Device game) => AtHome(game).Open<LeaguePopup>();

    [Page]
    static void Lobby(Device game) => Fill(Lead(game, GameMode.Online2Vs2), guests: 1);

    [Page]
    static void LobbyOfMember(Device game) => Fill(AtHome(game).Wait(() => MatchmakingPopup.OpenAsMember(GameMode.Online4Player))!, guests: 2);

    [Page(seconds: 0)]
    static void LobbyInvited(Device game)
    {
        Lead(game, GameMode.Online4Player);
        game.Play(1);
        // The friend's account is made first, because the notice sent from the server names it.
        var friend = game.World.NewAccount(person => (person.Player.playerName, person.Player.current_avatar) = (NameOf(0), 3));
        game.World.Do(server => server.Notices.Send(game.UserId, 104, "", new { message = "party" }, friend));
        game.Play(1.2);
    }

    [Page]
    static void LobbySearching(Device game)
    {
        // Edited before the lobby opens and the start button is pressed, so that the search runs
        // under this setting from its beginning.
        game.World.Server.Content.Edit("matchmaking", settings => settings["botsAfterSeconds"] = 0);
        var lobby = Lead(game, GameMode.Online4Player);
        game.Play(0.5);
        game.Press(lobby.startGameButton);
        game.Play(15.5);
    }

    [Page]
    static void LobbyFull(Device game)
    {
        var lobby = AtHome(game).Wait(() => MatchmakingPopup.OpenAsMember(GameMode.Online2Vs2))!;
        // Three guests and the own player make up the four seats of a two-against-two match, so
        // the visual for creating the game starts on a full lobby.
        Fill(lobby, guests: 3);
        lobby.StartCreatingGameVisual();
    }

    [Page]
    static void LobbyInvitations(Device game)
    {
        var world = game.World;
        game.Prepare(me => me.Player.level = 12);
        // ToList creates the five clients once; the passes below would otherwise make new ones
        // each time. Levels run 4, 9, 14, 19, 24 and avatars 3 to 7.
        var friends = Enumerable.Range(0, 5).Select(number => world.NewClient(friend =>
        {
            friend.Player.playerName = NameOf(number);
            friend.Player.current_avatar = number + 3;
            friend.Player.level = 4 + number * 5;
        })).ToList();
        friends.ForEach(friend => world.Do(server => server.Get<Server.Friendships>().Join(game.UserId, friend.UserId)));
        // Each status goes through the friend's own socket. Only the second friend is in a game,
        // so the list shows both states.
        friends.ForEach(friend => world.Wait(() => friend.Socket.UpdateStatusAsync(friend == friends[1] ? "ingame" : "online")));
        var userId = game.UserId;
        world.Do(server =>
        {
            var clan = server.Get<Server.Clans>().Found(server.Accounts[userId], new() { name = LocalizationManager.IsRightToLeft ? "شیرهای بازار" : "Market Lions" });
            friends.ForEach(friend => server.Get<Server.Clans>().Seat(clan, server.Accounts[friend.UserId]));
        });
        game.AtHome().Wait(() => MatchmakingPopup.OpenAsLeader(GameMode.Online4Player));
        var list = game.Open<FriendGameRequestPopup>();
        game.Play(1);
        // The card is found by user id, so the press does not depend on how the list is sorted.
        game.Press(list.CardOf(friends[0].UserId)!.invitation.inviteButton);
        game.Play(1);
    }

    static Device AtHome(Device game, int level = 12) => game.AtHome(me => (me.Player.level, me.Player.coin) = (level, 1250));

    static MatchmakingPopup Lead(Device game, GameMode mode) => AtHome(game).Wait(() => MatchmakingPopup.OpenAsLeader(mode))!;

    /// <summary>
    /// Holds five names per language, so a number above 4 throws.
    /// </summary>
    static string NameOf(int number) =>
        LocalizationManager.IsRightToLeft ? new[] { "سارا", "امیرحسین", "نیلوفر", "کیان", "ترانه" }[number] : new[] { "Sara", "Maximilian", "Nina", "Leo", "Tara" }[number];

    /// <summary>
    /// Guest 2, for example, is Nina in a left-to-right language, with level 9 + 2 * 7 = 23, avatar
    /// 5 and frame 4.
    /// </summary>
    static void Fill(MatchmakingPopup lobby, int guests)
    {
        for (var number = 0; number < guests; number++)
        {
            var guest = new PlayerInfo { UserId = $"guest{number}", playerName = NameOf(number), level = 9 + number * 7, current_avatar = number + 3, current_frame = number + 2 };
            var seat = new GamePlayerInfo { playerInfo = guest };
            // The seat is declared inside the loop, so each task keeps its own. It is dressed
            // before it is handed to the lobby.
            Host.Run(async () =>
            {
                await ServiceLocator.Get<AllData>().DressSeat(seat);
                lobby.SinglePlayerAddedToMatchmaking(seat);
            });
        }
    }
}
