/*
 * Compares how long four everyday steps take for a fresh account and for one with months of
 * gathered data. Measure prepares a device and a clan, adds the piles if asked, and times each
 * step through SecondsOf on a delayed line. The result is simulated time plus a charge for the
 * bytes sent, so large answers count even though the line itself only adds delay.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

public sealed class PileTests : ConnectionFixture
{
    const double BytesPerSecond = 100_000;

    /// <summary>What there is after months of playing, and how much of it.</summary>
    static readonly (int Count, Action<GameServer, Account, Clan> Add)[] piles =
    [
        (500, (server, me, clan) => server.Get<Channels>().Post(clan.Channel(), me.Id, code: ChannelMessage.Joined)),
        (100, (server, _, clan) => server.Get<Channels>().Post(clan.Channel(), server.Accounts.Create().Id, code: ChannelMessage.Kicked)),
        (100, (server, _, clan) => server.Db.Run($"INSERT INTO clan_members VALUES (NULL, {clan.id}, {server.Accounts.Create().Id}, {(int)ClanRole.Applicant})")),
        (800, (server, _, _) => server.Get<Clans>().Save(new Clan { id = $"{Guid.NewGuid()}", name = $"Bears {Guid.NewGuid()}" })),
        (60, (server, me, _) => server.Get<Friendships>().Join(me.Id, server.Accounts.Create().Id)),
        (100, (server, me, _) => server.Get<Friendships>().Ask(server.Accounts.Create(), me)),
    ];

    /// <summary>
    /// Each step may take at most four seconds longer with piles than without. The run without them
    /// has to come first: both share one World, and the clans added by the other run would stay in
    /// it.
    /// </summary>
    [Fact]
    public void WhatPilesUpInMonthsKeepsNobodyWaiting() =>
        Assert.All(Measure(withPiles: false).Zip(Measure(withPiles: true)), seconds => Assert.InRange(seconds.Second, 0, seconds.First + 4));

    /// <summary>How long the start, a retry, the clan's chat and the founding of a clan take on a slow line. The list of friends alone takes two seconds more with many.</summary>
    List<double> Measure(bool withPiles)
    {
        var game = World.NewDevice().AfterFirstMatch().Prepare(me => (me.Player.level, me.Player.gamesPlayed, me.Player.coin) = (12, 40, 5000));
        World.Do(server =>
        {
            var me = server.Accounts[game.UserId];
            var clan = server.Get<Clans>().Found(me, new Clan { name = $"Lions {withPiles}" });
            // Without piles the loop runs over an empty list, so both runs are otherwise prepared
            // alike.
            foreach (var (count, add) in withPiles ? piles : [])
            {
                for (var left = count; left > 0; left--)
                    add(server, me, clan);
            }
        });
        game.AtHome().Open<NotificationPopup>();
        game.Play(5);
        game = game.StartAgain();
        // The delay is set only after the restart, so preparing the account is quick and just the
        // measured steps are slow.
        game.Line.Delay = 0.15;
        List<double> seconds = [SecondsOf(() => game.PlayUntilHome())];
        game.Play(5);
        game.Line.Cut();
        game.Line.Mend();
        game.Play(0.3);
        seconds.Add(SecondsOf(() => game.PlayUntilHome()));
        game.Play(10);
        seconds.Add(SecondsOf(() =>
        {
            game.Wait(() => ChatGroupPopup.Show(game.Get<AllData>().GetCurrentGroup!));
            game.PlayUntil(() => !ShowsLoading);
        }));
        // The membership is deleted directly in the database, so that the player is free to found
        // another clan in the last step.
        World.Do(server => server.Db.Run($"DELETE FROM clan_members WHERE user_id = {game.UserId}"));
        seconds.Add(SecondsOf(() => game.Wait(() => game.Get<AllData>().CreateGroup($"Bears {withPiles}", "", 1, isPublic: true, "en"))));
        game.Close();
        return seconds;
    }

    /// <summary>
    /// Adds the transfer time of the packets recorded during the act to the time that passed. For
    /// example, 2 seconds with bodies totalling 50,000 in length count as 2.5. Packets recorded
    /// earlier are skipped by their number.
    /// </summary>
    double SecondsOf(Action act)
    {
        var start = World.Seconds;
        var before = World.Traffic.Count;
        act();
        return World.Seconds - start + (World.Traffic.Skip(before).Sum(packet => packet.Body.Length) / BytesPerSecond);
    }
}
