/*
 * Creates players and clans on the test server and offers the presses that lead to a clan's chat,
 * its page or the search. A game must be at home before Open, which starts from the HomePanel;
 * OpenOwnClan and Visit use a chat or list that is already open and otherwise go through Open.
 */
using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>Real games of players who may be in a clan.</summary>
public abstract class ClansFixture : FriendsFixture
{
    /// <summary>
    /// Tests count from this purse: with one reroll and no redraw ticket, giving a redraw takes
    /// gems (60 to 55) and giving a reroll does not.
    /// </summary>
    protected Device NewPlayer(string name, string region = "fa") => World.NewDevice(region).Prepare(me =>
    {
        me.Player.playerName = name;
        me.Player.level = ClanRules.FromLevel;
        me.Player.coin = 1500;
        me.Player.gem = 60;
        me.Player.ticketInventory.reroll = 1;
        me.Player.ticketInventory.redraw = 0;
    });

    /// <summary>The first leads it. Gives its id.</summary>
    protected string ClanOf(string name, bool open, params Device[] players) => World.Do(server =>
    {
        var clans = server.Get<Clans>();
        var clan = clans.Found(server.Accounts[players[0].UserId], new Clan { name = name, open = open });
        // Skips the first player, who already has a seat as founder.
        Array.ForEach(players[1..], player => clans.Seat(clan, server.Accounts[player.UserId]));
        return clan.id;
    });

    /// <summary>
    /// The same button leads members to ChatGroupPopup and others to AllGroupsPopup, so T must fit
    /// the player's state.
    /// </summary>
    protected static T Open<T>(Device game) where T : Popup
    {
        Press(game, game.Find<HomePanel>()!.groupsButton);
        return game.Find<T>()!;
    }

    protected static GroupProfilePopup_MemberView OpenOwnClan(Device game)
    {
        Press(game, (game.Find<ChatGroupPopup>() ?? Open<ChatGroupPopup>(game)).infoHeader);
        return game.Find<GroupProfilePopup_MemberView>()!;
    }

    protected static void Fill(Device game, TextField field, string text)
    {
        // The press comes first so that the typed text goes to this field.
        Press(game, field);
        field.Write("");
        game.Type(text);
    }

    protected static GroupProfilePopup_NonMemberView Visit(Device game, string name)
    {
        var list = game.Find<AllGroupsPopup>() ?? Open<AllGroupsPopup>(game);
        Fill(game, list.searchInputField, name);
        Press(game, list.searchButton);
        Press(game, list.Find<GroupInfoCard>()!);
        return game.Find<GroupProfilePopup_NonMemberView>()!;
    }

    /// <summary>Presses, and waits for the notice that says why not. No overlay stays.</summary>
    protected static void AssertRefused(Device game, Node button, string key)
    {
        game.TakeThread();
        game.Press(button);
        AssertToast(game, key);
        game.Play(3);
        Assert.False(LoadingPopup.Instance!.IsVisible);
    }
}
