/*
 * Gives each clan test a fresh world with the closed clan Lions, three players seated in it and a
 * stranger outside. The constructor creates the players before the clan, because founding and
 * seating look up their accounts, and derived tests then act through these clients and the shared
 * clan id. Disposing the fixture disposes the world.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

/// <summary>A closed clan with a leader, a co-leader and a member, and somebody outside it.</summary>
public abstract class ClanFixture : IDisposable
{
    protected readonly World world = new();
    protected readonly BareClient leader, coLeader, member, stranger;
    protected readonly string clanId;

    protected ClanFixture()
    {
        leader = NewPlayer();
        coLeader = NewPlayer();
        member = NewPlayer();
        stranger = NewPlayer();
        clanId = world.Do(server =>
        {
            var clans = server.Get<Clans>();
            var clan = clans.Found(server.Accounts[leader.UserId], new Clan { name = "Lions" });
            clans.Seat(clan, server.Accounts[member.UserId]);
            clans.Seat(clan, server.Accounts[coLeader.UserId], ClanRole.CoLeader);
            return clan.id;
        });
    }

    protected string Channel => $"3.{clanId}..";

    public void Dispose()
    {
        world.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// The purse covers exactly one founding at 1000 coins, one upgrade at 50 of the 60 gems and
    /// one donated reroll ticket.
    /// </summary>
    protected BareClient NewPlayer() => world.NewClient(me => (me.Player.level, me.Player.coin, me.Player.gem, me.Player.ticketInventory.reroll) = (ClanRules.FromLevel, 1000, 60, 1), "en");

    protected static bool Succeeds(JsonNode answer) => (bool)answer["success"]!;

    protected JsonObject JoinChat(BareClient player) => player.Ask("channel_join", new { target = clanId, type = 3 });
}
