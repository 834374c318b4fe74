/*
 * Drives simulated players through the lobby by pressing the controls on their screens, and holds
 * the checks that end most lobby tests. A test takes devices from Friends, opens a lobby with
 * Choose, sends invitations with Invite and hands the party id it returns to Join; Party does all
 * four at once. The first device of an array is the leader, and the order of the others is the
 * order in which they join. Start then leads either to PlayUntilSeatedTogether or back to
 * AssertHomeUnharmed and AssertServerHoldsNothing.
 */
using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>Players who go from the home screen into the lobby, by pressing what they see.</summary>
public abstract class LobbyFixture : ConnectionFixture
{
    /// <summary>
    /// A seated player must hold Purse - Fee, 900 coins, and one whose match came to nothing the
    /// full 1000.
    /// </summary>
    protected const int Fee = 100, Purse = 1000;

    protected Matchmaker Matchmaker => World.Server.Get<Matchmaker>();

    protected Device Player(int level = GameModeDifficultyRules.TwoVsTwoFromLevel, int coins = Purse) => Veteran(level, coins).AtHome();

    /// <summary>
    /// Stops short of the home screen, so that Friends can still set up friendships before AtHome.
    /// </summary>
    protected Device Veteran(int level = GameModeDifficultyRules.TwoVsTwoFromLevel, int coins = Purse) =>
        World.NewDevice().AfterFirstMatch().Prepare(me => (me.Player.level, me.Player.coin, me.Player.gamesPlayed) = (level, coins, 5));

    /// <summary>The first is a friend of all the others.</summary>
    protected Device[] Friends(int count)
    {
        // The array makes the query run once; a lazy one would create new devices at each
        // enumeration. The count must be at least 1, since games[1..] throws on an empty array.
        Device[] games = [.. Enumerable.Range(0, count).Select(_ => Veteran())];
        foreach (var friend in games[1..])
            Befriend(games[0].UserId, friend.UserId);
        return [.. games.Select(game => game.AtHome())];
    }

    protected void Befriend(string userId, string otherId) => World.Do(server => server.Get<Friendships>().Join(userId, otherId));

    protected void NoBots() => World.Server.Content.Edit("matchmaking", settings => settings["botsAfterSeconds"] = 0);

    /// <summary>
    /// Null while no lobby is open, which AssertHomeUnharmed relies on; the helpers that press
    /// something in the lobby need it open.
    /// </summary>
    protected static MatchmakingPopup? LobbyOf(Device game) => game.Find<MatchmakingPopup>();

    protected static PartyNetworkGameManager PartyOf(Device game) => game.Get<PartyNetworkGameManager>();

    /// <summary>
    /// Keeps the order of the slots and skips the empty ones, so tests can compare both who is
    /// seated and where.
    /// </summary>
    protected static List<string?> Seated(Device game) => [.. LobbyOf(game)!.lobbyPlayers.Where(slot => slot.IsAssigned).Select(slot => slot.PlayerId)];

    protected static bool Shows(Device game, string textKey, params object[] arguments)
    {
        game.TakeThread();
        var text = LocalizationManager.GetFormatted(textKey, arguments);
        // The whole label must match, not a part of it, and a label hidden by a parent doesn't
        // count.
        return game.Root.FindAll<Label>().Any(label => label.ActiveInTree && Plain(label.Text) == Plain(text));

        // Digits of other scripts become ASCII ones on both sides: an Arabic-Indic three has the
        // numeric value 3, and '0' + 3 gives '3'.
        static string Plain(string shown) => string.Concat(shown.Select(letter => char.IsDigit(letter) ? (char)('0' + char.GetNumericValue(letter)) : letter));
    }

    protected static void Choose(Device game, GameMode mode)
    {
        game.Play(0.5);
        // The popup may be open already, and then the home button isn't pressed.
        if (game.Find<LeaguePopup>() is null)
            game.Press(game.Find<HomePanel>()!.onlineGameButton);
        game.PlayUntil(() => game.Find<LeaguePopup>() is not null, atMost: 5);
        game.Play(0.5);
        var choice = game.Find<LeaguePopup>()!;
        game.Press(mode == GameMode.Online2Vs2 ? choice.twoPlayerGame : choice.fourPlayerGame);
        game.Play(0.6);
    }

    protected static void Start(Device game) => game.Press(LobbyOf(game)!.startGameButton);

    protected static void Search(Device game)
    {
        Choose(game, GameMode.Online4Player);
        Start(game);
    }

    /// <summary>
    /// Goes through the add button of the last slot, so that slot must still offer it.
    /// </summary>
    protected static FriendGameRequestPopup OpenInvitations(Device leader)
    {
        leader.Press(LobbyOf(leader)!.lobbyPlayers[^1].addButton);
        leader.Play(1);
        return leader.Find<FriendGameRequestPopup>()!;
    }

    /// <summary>Gives the party's id.</summary>
    protected static string Invite(Device leader, params string[] friendIds)
    {
        var list = OpenInvitations(leader);
        foreach (var id in friendIds)
        {
            leader.Press(list.CardOf(id)!.invitation.inviteButton);
            // Each invitation has to be sent and the loading sign gone before the next card is
            // pressed.
            leader.PlayUntil(() => list.CardOf(id)!.invitation.IsSent && !ShowsLoading, atMost: 5);
            leader.Play(0.5);
        }

        leader.Press(list.closeButton!);
        leader.Play(0.5);
        return leader.Get<NakamaConnection>().GetPartyId();
    }

    /// <summary>
    /// Calls GetInParty directly instead of pressing an invitation. Joined doesn't mean seated yet:
    /// with a slow leader the guest still waits to be let in.
    /// </summary>
    protected static GetInPartyResult Join(Device guest, Device leader, string partyId, GameMode mode = GameMode.Online4Player)
    {
        var leaderId = leader.UserId;
        var result = guest.Wait(() => PartyOf(guest).GetInParty(partyId, leaderId, mode));
        guest.Play(1);
        return result;
    }

    /// <summary>Friends in one lobby, which the first leads.</summary>
    protected Device[] Party(int count, GameMode mode = GameMode.Online4Player)
    {
        var games = Friends(count);
        Choose(games[0], mode);
        var partyId = Invite(games[0], [.. games[1..].Select(game => game.UserId)]);
        // Guests join one after another, so seats follow the order of the array.
        Assert.All(games[1..], guest => Assert.Equal(GetInPartyResult.Joined, Join(guest, games[0], partyId, mode)));
        return games;
    }

    /// <summary>
    /// The caller states whether the game should ask for confirmation; only then is the answer
    /// pressed.
    /// </summary>
    protected static void Leave(Device game, bool isAsked)
    {
        game.Press(LobbyOf(game)!.closeButton!);
        if (isAsked)
            Press(game, "matchmaking.leave");
        game.Play(1);
    }

    /// <summary>
    /// Fits only players who began with Purse. Fails if no match, or more than one, holds all of
    /// them still in their seats.
    /// </summary>
    protected LiveMatch PlayUntilSeatedTogether(params Device[] games)
    {
        World.PlayUntil(() => games.All(game => game.Get<NetworkGameManager>().InGame && game.Find<GameManager>() is { gameStarted: true }), atMost: 40);
        World.Play(1);
        Assert.All(games, game => Assert.Empty(game.Errors));
        Assert.All(games, game => Assert.Equal(Purse - Fee, game.Account.Player.coin));
        return Assert.Single(World.Server.Get<Matches>().All, match => games.All(game => match.SeatOf(game.UserId) is { IsStillIn: true }));
    }

    /// <summary>
    /// Compares with the full Purse, so it can't be used for a player whose coins the test has
    /// changed.
    /// </summary>
    protected static void AssertHomeUnharmed(Device game)
    {
        Assert.Null(LobbyOf(game));
        Assert.True(game.Find<HomePanel>()!.onlineGameButton.Interactable);
        Assert.False(game.Get<NetworkGameManager>().IsInMatchmakingSession);
        Assert.Equal(Purse, game.Account.Player.coin);
        Assert.Empty(game.Errors);
    }

    protected void AssertServerHoldsNothing(params Device[] games)
    {
        Assert.Empty(World.Server.Get<Parties>().All);
        Assert.Empty(Matchmaker.Tickets);
        // Code 104 is the notice an invitation leaves with the invited friend, so none may outlive
        // the party.
        Assert.All(games, game => Assert.DoesNotContain(World.Do(server => server.Notices.Of(game.UserId)), notice => notice.Code == 104));
    }
}
