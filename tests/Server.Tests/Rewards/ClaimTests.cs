/*
 * Checks that each reward is paid when it is earned, once, and with the right contents. The tests
 * make the claims as a client does and compare the reply with the purse or the stored account.
 * Restarts and new logins in between show that a claim is remembered, and jumps of the clock show
 * when it opens again. Many dates turn on midnight in Tehran, which is 20:30 in Greenwich.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class ClaimTests
{
    /// <summary>
    /// The calls answer in two shapes: some with a success flag, others with a status in which 1
    /// means granted. The status is looked at when the flag is missing.
    /// </summary>
    static bool IsGranted(JsonNode reply) => (bool?)reply["success"] ?? (int?)reply["status"] == 1;

    static (int, int) Purse(BareClient player) => (player.Account.Player.coin, player.Account.Player.gem);

    /// <summary>
    /// Just enough for the rewards of level 4, of twelve invited players and of a linked e-mail.
    /// Level 5 and a thirteenth invitation stay out of reach.
    /// </summary>
    static void Reached(Account me) => (me.Player.level, me.Player.numberOfPlayersInvited, me.Credentials.CustomId) = (4, 12, "sara@example.org");

    [Theory]
    [InlineData("secure_claim_free_gift", """{"giftType":"Coin_Ad"}""", 100, 0, true)]
    [InlineData("secure_claim_free_gift", """{"giftType":"Gem_Ad"}""", 0, 5, true)]
    [InlineData("claim_daily_reward", "{}", 50, 0, true)]
    [InlineData("secure_claim_social_media", """{"provider":"robika"}""", 200, 0, false)]
    [InlineData("claim_account_link_reward", """{"kind":"email"}""", 300, 0, false)]
    [InlineData("claimfreereward", """{"code":" salam "}""", 300, 10, false)]
    [InlineData("receive_reward_by_level", """{"level":4}""", 150, 3, false)]
    [InlineData("ClaimPlayerInviteReward", """{"rewardId":2}""", 500, 0, false)]
    [InlineData("ClaimPlayerInviteReward", """{"rewardId":12}""", 10, 0, false)]
    public void AClaimIsPaidOnceAndOnlyADailyOneComesBackAtMidnightInTehran(string call, string payload, int coins, int gems, bool isDaily)
    {
        // One minute before midnight in Tehran on 20 March, so a jump of a minute reaches the next
        // day.
        using var world = new World(start: new DateTimeOffset(2026, 3, 20, 20, 29, 0, TimeSpan.Zero));
        var sara = world.NewClient(Reached);
        Assert.True(IsGranted(sara.Call(call, payload)));
        // The restart makes the refusal below depend on what was stored, not on what the server
        // had in memory.
        world.StopServer();
        world.StartServer();
        Assert.False(IsGranted(sara.LogIn().Connect().Call(call, payload)));
        Assert.Equal((1000 + coins, 30 + gems), Purse(sara));

        world.Jump(TimeSpan.FromMinutes(1));
        Assert.Equal(isDaily, IsGranted(sara.Connect().Call(call, payload)));

        // A clock that was a day ahead brings nothing twice, and one that was a month ahead locks nothing.
        foreach (var (from, to, isLocked) in new[] { ("2026-03-21", "2026-03-22", true), ("2026-03-22", "2026-04-22", !isDaily) })
        {
            // Today is the 21st. The first round moves a claim of today to tomorrow, and it stays
            // locked. The second moves that to a month ahead, which a daily claim must disregard
            // and the others do not care about.
            world.Do(server => server.Db.Run($"UPDATE account_records SET json = replace(json, {from}, {to})"));
            Assert.Equal(isLocked, !IsGranted(sara.Call(call, payload)));
        }
    }

    /// <summary>
    /// The player has the same progress as in the test above, so level 5 and invitation 13 lie just
    /// one step beyond it. The region matters as well: the coin gift refused here for "en" is paid
    /// above.
    /// </summary>
    [Theory]
    [InlineData("secure_claim_free_gift", """{"giftType":"Wheel"}""", "fa")]
    [InlineData("secure_claim_free_gift", """{"giftType":"Coin_Ad"}""", "en")]
    [InlineData("secure_claim_social_media", """{"provider":"telegram"}""", "en")]
    [InlineData("secure_claim_social_media", """{"provider":"pigeon"}""", "fa")]
    [InlineData("claim_account_link_reward", """{"kind":"phone"}""", "fa")]
    [InlineData("claimfreereward", """{"code":""}""", "fa")]
    [InlineData("rewardinviter", """{"friendCode":"NOBODY"}""", "fa")]
    [InlineData("receive_reward_by_level", """{"level":5}""", "fa")]
    [InlineData("receive_reward_by_level", """{"level":1}""", "fa")]
    [InlineData("ClaimPlayerInviteReward", """{"rewardId":13}""", "fa")]
    [InlineData("ClaimPlayerInviteReward", """{"rewardId":-1}""", "fa")]
    [InlineData("claim_comeback_reward", "{}", "fa")]
    [InlineData("grant_wheel_reward", "{}", "fa")]
    public void WhatIsNotEarnedIsRefused(string call, string payload, string region)
    {
        using var world = new World();
        var sara = world.NewClient(Reached, region);
        var reply = sara.Call(call, payload);
        Assert.False(IsGranted(reply));
        // A refusal must not show a reward either, under neither of the two names.
        Assert.Null(reply["reward"] ?? reply["rewards"]);
        Assert.Equal((1000, 30), Purse(sara));
    }

    [Theory]
    [InlineData("Nowruz1406", "NOWRUZ۱۴۰۶")]
    [InlineData("نوروز۱۴۰۶", "نوروز1406")]
    public void AGiftCodeWorksInWhateverCapitalsAndDigitsItsHostHasWrittenIt(string written, string typed)
    {
        using var world = new World();
        // Lends the new code the reward of an existing one. The clone is needed because a JsonNode
        // can have just one parent.
        world.Server.Content.Edit("gifts", gifts => gifts["codes"]![written] = gifts["codes"]!["SALAM"]!.DeepClone());
        var sara = world.NewClient();
        Assert.True(IsGranted(sara.Call("claimfreereward", new { code = typed })));
        // The other spelling is the same code, so it has been used already.
        Assert.False(IsGranted(sara.Call("claimfreereward", new { code = written })));
        Assert.Equal(1300, sara.Account.Player.coin);
    }

    [Fact]
    public void ACosmeticThatIsOwnedOrBarredBecomesGemsInTheGrantAndNotInItsTable()
    {
        using var world = new World();
        var id = world.NewAccount(region: "en");
        world.Do(server =>
        {
            // An avatar for the home region, which an account from "en" may not have.
            var barred = server.Get<Catalog>().Items.First(item => item is { homeOnly: true, kind: "avatars" });
            var offered = barred.AsGoods(new() { diceId = 1, frameId = 7, gemCount = 1 });
            var booked = server.Get<Grants>().Give(server.Accounts[id], "test", offered);
            booked.More["puzzle_piece_id"] = "3";
            // Of avatar, dice and frame just the frame is granted. The other two become 40 gems,
            // which with the one offered make 41, and with the 30 of a new player 71.
            Assert.Equal([("frames", 7)], booked.Items());
            Assert.Equal(41, booked.gemCount);
            Assert.Equal(1, offered.gemCount);
            // The grant is a copy: neither the exchange for gems nor the entry added to it may
            // reach the goods it was made from, or later players would get a changed reward.
            Assert.Empty(offered.More);
        });
        Assert.Equal(71, world.AccountOf(id).Player.gem);
    }

    [Fact]
    public void TheCalendarRunsOnForThirtyDaysAndAfterFourAwayBeginsAnewBehindOneComeback()
    {
        using var world = new World();
        var sara = world.NewClient();
        for (var day = 1; day <= 30; day++)
        {
            var claim = sara.Call("claim_daily_reward");
            var calendar = sara.Call("fetch_daily_rewards");
            Assert.Equal(day, (int)claim["currentDay"]!);
            Assert.Equal(day, (int)calendar["currentDay"]!);
            Assert.False((bool)calendar["canClaim"]!);
            // The rewards repeat after 28 days while the count goes on. Day 28 shows day28, day 29
            // shows day1 and day 30 shows day2.
            Assert.Equal(calendar["rewards"]![$"day{(day - 1) % 28 + 1}"]!.ToJsonString(), claim["reward"]!.ToJsonString());
            // The boosters of day 14 and day 28 have run out again by the next day.
            Assert.Equal(day is 14 or 28, sara.Account.HasBooster);
            Assert.False((bool)sara.Call("check_comeback_eligibility")["eligible"]!);
            Away(day < 30 ? 1 : 4);
        }

        // A new login that reports the player as online must not use up the comeback before it is
        // claimed.
        Away(0);
        Assert.True(IsGranted(sara.Call("claim_comeback_reward")));
        Assert.False(IsGranted(sara.LogIn().Call("claim_comeback_reward")));
        Assert.Equal(1, (int)sara.Call("claim_daily_reward")["currentDay"]!);
        // The calendar starts anew, but the longest row stays in the badge.
        Assert.Equal(30, sara.Account.Player.badges["max_daily_reward_day"]);
        // Two days away still continue the row; three begin it again.
        Away(2);
        Assert.Equal(2, (int)sara.Call("claim_daily_reward")["currentDay"]!);
        Away(3);
        Assert.Equal(1, (int)sara.Call("claim_daily_reward")["currentDay"]!);

        // Logs in afresh after the jump and reports the player as online, as time away is measured
        // against such visits.
        void Away(int days)
        {
            sara.Disconnect();
            world.Jump(TimeSpan.FromDays(days));
            sara.LogIn().Connect().Call("update_last_online");
        }
    }

    /// <summary>Once on each day of their own, at any hour.</summary>
    [Theory]
    [InlineData(-11)]
    [InlineData(-5)]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(9.5)]
    [InlineData(14)]
    public void ARowAbroadHoldsForWhoComesOnEachDayOfTheirOwnAndBreaksAfterTwoOfTehrans(double hoursFromGreenwich)
    {
        var midnight = new DateTimeOffset(2026, 12, 1, 0, 0, 0, TimeSpan.FromHours(hoursFromGreenwich));
        using var world = new World(start: midnight);
        var sara = world.NewClient(region: "en");
        var row = 0;
        for (var day = 0; day < 60; day++)
        {
            // Some moment within that day of the player's own calendar, so two visits in a row can
            // be minutes apart or nearly two days.
            Come(midnight.AddDays(day + world.Random.NextDouble()));
            var shown = sara.Call("fetch_daily_rewards");
            var claim = sara.Call("claim_daily_reward");
            // Two of the player's days can fall on one day in Tehran. The second claim is then
            // refused, and both calls must go on showing the number reached.
            row += IsGranted(claim) ? 1 : 0;
            Assert.Equal((row, row), ((int)shown["currentDay"]!, (int)claim["currentDay"]!));
        }

        // After two days away the row goes on, after one more it goes on again, and after three it
        // starts at 1.
        foreach (var (away, number) in new[] { (2, row + 1), (1, row + 2), (3, 1) })
        {
            Come(world.Now.AddDays(away));
            Assert.Equal(number, (int)sara.Call("fetch_daily_rewards")["currentDay"]!);
            Assert.Equal(number, (int)sara.Call("claim_daily_reward")["currentDay"]!);
        }

        void Come(DateTimeOffset time)
        {
            sara.Disconnect();
            world.Jump(time - world.Now);
            sara.LogIn().Connect();
        }
    }

    [Fact]
    public void ASecondBoosterAddsItsTime()
    {
        using var world = new World();
        var sara = world.NewClient();
        sara.Call("claimfreereward", new { code = "TURBO" });
        world.Jump(TimeSpan.FromHours(1));
        world.Do(server => server.Get<Boosters>().Start(server.Accounts[sara.UserId], 2));
        world.Jump(TimeSpan.FromHours(4));
        // Five hours after the first booster about an hour is left, so the two last six hours
        // together. Had the second replaced the first or been ignored, the time would not add up.
        Assert.InRange((int)sara.Connect().Call("get_booster_status")["boosterStatus"]!["remainingTime"]!, 3590, 3600);
        world.Jump(TimeSpan.FromHours(1));
        Assert.False(sara.Account.Player.booster);
    }

    [Fact]
    public void TheWheelDrawsFromItsOwnSlicesRepeatsADrawUntilItIsPaidAndThenTakesTickets()
    {
        using var world = new World(start: new DateTimeOffset(2026, 3, 20, 20, 29, 0, TimeSpan.Zero));
        // One ticket for a further spin, besides the free one of the day.
        var sara = world.NewClient(me => me.Book("test", reward: new() { rewheelCount = 1 }));
        // The number in a slice's item field is the position of its key in this list.
        string[] keys = ["coinCount", "gemCount", "avatarId", "diceId"];
        // Sends back the slices the server has just shown, as a client does. A forgedBy other than
        // 0 raises the third slice, and the server must refuse the altered wheel.
        JsonNode Spin(bool useRewheelTicket, int forgedBy = 0) => sara.Call("spin_wheel", new
        {
            useRewheelTicket,
            slots = sara.Call("get_wheel_items")["wheelSlots"]!.AsArray().Select((slice, index) =>
                new { index, reward = new Dictionary<string, int> { [keys[(int)slice!["item"]!]] = (int)slice["content"]! + (index == 2 ? forgedBy : 0) } }),
        });

        Assert.False(IsGranted(Spin(false, forgedBy: 9000)));
        // Eight spins without payment in between give one and the same draw and pay nothing, so
        // nobody can spin until they like the result.
        var draw = Assert.Single(Enumerable.Range(0, 8).Select(_ => Spin(true)["reward"]!.ToJsonString()).Distinct());
        Assert.Equal((1000, 30), Purse(sara));
        var grant = sara.Call("grant_wheel_reward");
        Assert.Equal(draw, grant["reward"]!.ToJsonString());
        // The spins asked for a ticket, but the free spin of the day went first and the ticket is
        // still there.
        Assert.Equal(1, sara.Account.Player.ticketInventory.rewheel);
        Assert.False(IsGranted(sara.Call("grant_wheel_reward")));

        Assert.False(IsGranted(Spin(false)));
        // The order counts: the spin must be paid before the next one, and it takes the last
        // ticket. After it neither way of spinning is left.
        Assert.True(IsGranted(Spin(true)) && IsGranted(sara.Call("grant_wheel_reward")));
        Assert.False(IsGranted(Spin(true)));

        // What is drawn before midnight and paid after it leaves the new day its free spin.
        world.Jump(TimeSpan.FromDays(1));
        Assert.True(IsGranted(Spin(false)));
        world.Jump(TimeSpan.FromMinutes(1));
        Assert.False((bool)sara.Call("grant_wheel_reward")["used_daily_free_spin"]!);
        // The earlier draw was booked on the day it was made, so this is the free spin of the new
        // day, and the one after it is refused.
        Assert.True(IsGranted(Spin(false)) && (bool)sara.Call("grant_wheel_reward")["used_daily_free_spin"]!);
        Assert.False(IsGranted(Spin(false)));

        // Also on the slice that the next spin shows differently.
        world.Change(sara.UserId, me => me.Book("test", reward: new() { rewheelCount = 99 }));
        // Each draw is paid before the next, so that 99 separate draws are compared with what was
        // paid for them.
        for (var spin = 0; spin < 99; spin++)
            Assert.Equal(Spin(true)["reward"]!.ToJsonString(), sara.Call("grant_wheel_reward")["reward"]!.ToJsonString());
    }

    [Theory]
    [InlineData(ItemSource.Pass, "levelup_rewards", "level", 2, 49)]
    [InlineData(ItemSource.Invite, "invite_rewards", "invite", 1, 10)]
    public void EveryStepBringsSomethingAndHoldsWhatTheShopPointsAt(ItemSource source, string category, string prefix, int first, int count)
    {
        using var world = new World();
        var table = ServerJson.Read<Dictionary<string, Goods>>(world.NewClient().Call("get_shop_items", new { category }).ToJsonString());
        // The keys must run without a gap and in order: level2 to level50, and invite1 to
        // invite10.
        Assert.Equal(Enumerable.Range(first, count).Select(step => $"{prefix}{step}"), table.Keys);
        Assert.All(table.Values, step => Assert.True(step.coinCount + step.gemCount + step.Items().Count() > 0));
        // An item that the catalog says comes from this source must be among the goods of the step
        // it names, or the shop would point players to a step that does not give it.
        Assert.All(world.Server.Get<Catalog>().From(source), item => Assert.Contains((item.kind, item.id), table[$"{prefix}{item.step}"].Items()));
    }
}
