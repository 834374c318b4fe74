/*
 * Checks how the client catches up once a refusal makes it doubt what it knows of the player. A
 * refused call, or `DoubtPlayer` called directly, has it read the account again and then ask for
 * the badges one after another. The tests change the server's side first, provoke the doubt and
 * then compare the top bar with the account or count the requests in `World.Traffic`. They clear
 * that traffic after the start has settled, so that only requests caused by the doubt are counted.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Brelta.Server;

namespace Brelta.Client.Tests.Rewards;

/// <summary>Another device changes what this one believes of the player, until something here is refused.</summary>
public sealed partial class DoubtTests : RewardFixture
{
    /// <summary>
    /// Collects the ids from the `CallAttribute`s on the server's methods, so a new call is tested
    /// without being listed here. Ids that `Question` matches are left out: `fetch_daily_rewards`
    /// by its beginning and `GetPlayerInviteRewardProgress` by "get", which counts anywhere and in
    /// either case. `claim_daily_reward` stays in.
    /// </summary>
    static IEnumerable<string> CallsThatChangeSomething =>
        typeof(GameServer).Assembly.GetTypes().SelectMany(type => type.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .SelectMany(method => method.GetCustomAttributes<CallAttribute>()).Select(call => call.Id).Distinct().Where(id => !Question().IsMatch(id));

    [Theory, InlineData(false), InlineData(true)]
    public void AfterAnyRefusalTheBarShowsWhatTheServerHolds(bool isError)
    {
        var game = World.AtHome();
        game.Play(3);
        List<string> unheard = [];
        foreach (var call in CallsThatChangeSomething)
        {
            World.Script(call, _ => isError ? throw ApiError.Internal() : new { success = false });
            // A coin is added behind the device's back in each round. Without it the bar would
            // already be right after the first call, and later calls would pass without having
            // caused any reading.
            World.Change(game.UserId, me => me.Book("elsewhere", reward: Goods.Coins(1)));
            game.Wait(() => game.Get<NakamaConnection>().RPCCall(call, "{}"));
            game.Play(2);
            if (game.Find<TopBarDataElements>()!.CoinCounterText.Value != game.Account.Player.coin)
                unheard.Add(call);
        }

        Assert.Empty(unheard);
    }

    [Fact]
    public void AfterARefusalOneBadgeIsAskedForAtATime()
    {
        var game = World.AtHome();
        game.Play(3);
        // With a second's delay the requests can be told apart: each further wait of 2.1 seconds
        // adds one to the sum, so the next badge is asked for only after the previous one has its
        // answer.
        game.Line.Delay = 1;
        World.Traffic.Clear();
        game.Get<AllData>().DoubtPlayer();
        List<int> asked = [];
        for (var badge = 0; badge < 3; badge++)
        {
            game.Play(badge == 0 ? 3.5 : 2.1);
            asked.Add(new[] { "get_level_rewards_paginated", "GetPlayerInviteRewardProgress", "get_all_reward_status" }.Sum(call => game.Line.Sent(call).Count));
        }

        Assert.Equal([1, 2, 3], asked);

        // Whoever presses on meanwhile has it asked for once.
        game.Play(3);
        game.Line.Delay = MemoryLine.UsualDelay;
        // The first request stays unanswered while three more doubts follow 1.5 seconds apart;
        // they must join the one already waiting and not send their own.
        game.Line.LoseAnswerTo("get_level_rewards_paginated");
        World.Traffic.Clear();
        for (var refusal = 0; refusal < 4; refusal++)
        {
            game.Get<AllData>().DoubtPlayer();
            game.Play(1.5);
        }

        Assert.Single(game.Line.Sent("get_level_rewards_paginated"));
    }

    [Fact]
    public void PressesInARowReadTheRecordOnceAndOnceMoreAfterThem()
    {
        var game = World.AtHome(me => me.Player.level = 1);
        game.Play(3);
        World.Traffic.Clear();
        for (var press = 0; press < 20; press++)
        {
            game.Press(game.Find<HomePanel>()!.groupsButton);
            game.Play(0.3);
        }

        game.Play(5);
        // Twenty presses over six seconds come down to two readings: one for the first doubt, and
        // one afterwards that covers whatever the later presses put in question.
        Assert.Equal(2, World.Traffic.Count(packet => packet.Head == "GET /v2/account"));
    }

    [Fact]
    public void ADoubtAfterOneWhoseRecordWasLostAsksForTheRestOnce()
    {
        var game = World.AtHome();
        game.Play(3);
        // The first doubt fails at the account, before it gets to the badges. It must not leave
        // anything behind that blocks the second doubt or makes it ask twice.
        World.Script("GET /v2/account", _ => throw ApiError.Invalid("no"));
        game.Get<AllData>().DoubtPlayer();
        game.Play(1.5);
        World.Unscript("GET /v2/account");
        World.Traffic.Clear();
        game.Get<AllData>().DoubtPlayer();
        game.Play(3);
        Assert.Single(game.Line.Sent("get_level_rewards_paginated"));
    }

    [Fact]
    public void WhatStillLiesInTheChestIsNotCountedByADoubt()
    {
        var game = World.AtHome(me => me.Player.level = 15);
        var pass = OpenFromHome<GamePassPopup>(game, home => home.gamePassButtonHandler);
        var before = game.Find<TopBarDataElements>()!.CoinCounterText.Value;
        game.Line.Delay = 0.5;
        game.Press(pass.FindAll<PassLevelHolder>().Single(row => row.Level == 15).getRewardsButton);
        // Raised while the claim is still on its way, so the fresh record may already contain
        // coins that the player has yet to see come out of the chest.
        game.Get<AllData>().DoubtPlayer();
        Arrived<RewardPopup>(game);
        game.Play(5);
        // The server has paid and the bar still shows the old sum; both must hold, or the test
        // would prove nothing about coins held back.
        Assert.NotEqual(before, game.Account.Player.coin);
        Assert.Equal(before, game.Find<TopBarDataElements>()!.CoinCounterText.Value);
        game.Line.Delay = MemoryLine.UsualDelay;
        EmptyChest(game);
    }

    [Fact]
    public void NoLoadingCoversAScreenThatCatchesUp()
    {
        var game = World.AtHome();
        game.Play(3);
        List<string> covered = [];
        foreach (var type in typeof(Popup).Assembly.GetTypes().Where(CatchesUp))
        {
            game.Wait(() => ClientCoordinator.Instance!.OpenPopup(type));
            game.Play(2);
            game.Line.Delay = 0.3;
            game.Get<AllData>().DoubtPlayer();
            // Looks every tenth of a second for two seconds, so that a cover shown only during the
            // 0.3 second delay is noticed as well.
            for (var step = 0; step < 20; step++)
            {
                game.Play(0.1);
                if (LoadingPopup.Instance!.IsVisible)
                    covered.Add(type.Name);
            }

            game.Line.Delay = MemoryLine.UsualDelay;
            ClientCoordinator.Instance!.CloseAllPopups();
            game.Play(1);
        }

        Assert.Empty(covered.Distinct());

        // Picks the concrete popups for which `CatchUp` is declared somewhere below `Screen`, that
        // is, those that do something of their own when the player's record changes.
        static bool CatchesUp(Type type) => type.IsSubclassOf(typeof(Popup)) && !type.IsAbstract
            && type.GetMethod("CatchUp", BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Screen);
    }

    /// <summary>And what is only noted: that a message was seen.</summary>
    [GeneratedRegex("get|^(check|fetch|is|list)_|_seen$", RegexOptions.IgnoreCase)]
    private static partial Regex Question();
}
