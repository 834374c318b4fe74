/*
 * Follows coins and gems from the server's account through the client's player record to the top
 * bars. Start prepares the account, a test then pays, claims or rereads over a line that delays or
 * loses answers, and the client's figures are compared with the server's. The common rule is that
 * the purse ends on what the server has booked, and that a late answer does not bring back money
 * already spent.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Home;

public sealed class PurseJourneyTests : ShopFixture
{
    [Fact]
    public void AGiftAndAPurchaseRightAfterItLeaveEveryBarOnTheServersFigures()
    {
        Start(me => (me.Player.level, me.Player.coin, me.Player.gem) = (9, 50_000, 5000));
        OpenShop(CosmeticItemKind.logos);
        game.Wait(() => Data.GetFreeGiftReward("salam"));
        var gifted = (game.Account.Player.coin, game.Account.Player.gem);
        Assert.NotEqual((50_000, 5000), gifted);
        // Sends the bars towards the gifted figures, and the purchase follows 0.6 seconds later. A
        // movement still under way must not leave a bar on the older amount.
        game.Get<CurrencyUIHolder>().UpdateCurrency(Data.thisPlayer);
        game.Play(0.6);
        Choose(20);
        game.Play(4);

        var me = game.Account.Player;
        Assert.NotEqual(gifted, (me.coin, me.gem));
        var bars = game.Root.FindAll<TopBarDataElements>().ToList();
        // Without this the check of all bars would pass on an empty list.
        Assert.NotEmpty(bars);
        Assert.All(bars, bar => Assert.Equal(($"{me.coin}", $"{me.gem}"), (bar.CoinCounterText.GetText(), bar.GemCounterText.GetText())));
    }

    [Theory]
    [InlineData("claimfreereward")]
    [InlineData("rewardinviter")]
    [InlineData("ClaimPlayerInviteReward")]
    [InlineData("receive_reward_by_level")]
    [InlineData("change_player_name")]
    [InlineData("create_group_with_spend")]
    [InlineData("secure_deduct_player_info")]
    public void WhatWasBookedThoughItsAnswerWasLostReachesThePurse(string call)
    {
        // Level, funds, two invited friends and one earlier change of name are set so that each of
        // the calls has something to book.
        Start(me => (me.Player.level, me.Player.coin, me.Player.gem, me.Player.numberOfPlayersInvited, me.Player.nameChangedCount) = (9, 50_000, 5000, 2, 1));
        var before = Held(Data.thisPlayer!);
        var friendCode = world.NewClient().Account.Player.invite_code;
        // Has to come before the deed, since the answer to that very call is the one to be lost.
        game.Line.LoseAnswerTo(call);
        // Starts the one deed that belongs to the call. The last arm serves
        // secure_deduct_player_info.
        Task deed = call switch
        {
            "claimfreereward" => Data.GetFreeGiftReward("salam"),
            "rewardinviter" => Data.GetInvitedReward(friendCode),
            "ClaimPlayerInviteReward" => Data.RecieveInviteRewards(2),
            "receive_reward_by_level" => Data.RecieveLevelUpRewards(2),
            "change_player_name" => Data.UpdateName("Renamed"),
            "create_group_with_spend" => Data.CreateGroup("Lions", "", 0, isPublic: true, ""),
            _ => Data.SecureDeductPlayerCurrency(gemAmount: 5, coinAmount: 0),
        };
        game.PlayUntil(() => deed.IsCompleted, atMost: 30);
        game.Play(5);

        var booked = game.Account.Player;
        var now = (booked.coin, booked.gem, booked.ticketInventory.reroll, booked.ticketInventory.redraw, booked.prisonEscapeCardCount);
        // Proves that the server booked something. If it had not, the comparison below would pass
        // with both sides unchanged.
        Assert.NotEqual(before, now);
        Assert.Equal(now, Held(Data.thisPlayer!));

        static (int, int, int, int, int) Held(PlayerInfo me) => (me.coin, me.gem, me.ticketInventory.reroll, me.ticketInventory.redraw, me.prisonEscapeCardCount);
    }

    [Fact]
    public void ARecordThatWasLostOnTheWayIsFetchedAgainAndReachesTheBar()
    {
        Start(me => me.Player.coin = 100);
        game.World.Change(game.UserId, me => me.Player.coin = 700);
        // Two losses for one reread, so the 700 can only arrive with a further attempt that the
        // client makes by itself.
        game.Line.LoseAnswerTo("/v2/account");
        game.Line.LoseAnswerTo("/v2/account");
        Data.RereadPlayer();
        game.Play(30);

        Assert.Equal("700", game.Find<TopBarDataElements>()!.CoinCounterText.GetText());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARecordFromBeforeAPaymentThatArrivesAfterItBringsNothingBack(bool isToldWithTheAnswer)
    {
        Start(me => me.Player.coin = 700);
        game.Line.Delay = 0.1;
        Data.RereadPlayer();
        // The timing makes one old record late. The question leaves with a delay of 0.1, and while
        // it is under way the delay becomes 2, which then holds for the answer. The server has
        // read 700 by then, but the client hears it only about two seconds later, after the
        // payment.
        game.Play(0.05);
        game.Line.Delay = 2;
        game.Play(0.1);
        game.Line.Delay = MemoryLine.UsualDelay;
        // The 500 reaches the client either with the payment's own answer or with a second record
        // that overtakes the first.
        if (isToldWithTheAnswer)
        {
            game.Wait(() => Data.SecureDeductPlayerCurrency(gemAmount: 0, coinAmount: 200));
        }
        else
        {
            game.World.Change(game.UserId, me => me.Player.coin = 500);
            Data.RereadPlayer();
        }

        game.Play(0.5);
        Assert.Equal(500, Data.thisPlayer!.coin);
        // By now the late record with 700 has arrived as well, and the purse must still stand at
        // 500.
        game.Play(3);
        Assert.Equal(500, Data.thisPlayer!.coin);
    }

    [Fact]
    public void WhoeverPaysAgainAndAgainSeesThePurseOnlyFall()
    {
        Start(me => me.Player.coin = 700);
        game.Line.Delay = 0.3;
        game.Line.Jitter = 0.3;
        var before = 700;
        // 1200 frames are 20 seconds, with a reread every second and a payment of 10 three times a
        // second. That makes 60 payments, 600 of the 700 coins, so the purse does not run dry.
        for (var frame = 0; frame < 1200; frame++)
        {
            if (frame % 60 == 0)
                Data.RereadPlayer();
            // Started without waiting, so several payments and rereads are under way together and
            // their answers can cross.
            if (frame % 20 == 0)
                Host.Run(() => Data.SecureDeductPlayerCurrency(gemAmount: 0, coinAmount: 10));
            game.Play(1 / 60.0);
            // The upper bound is the amount of the frame before, so a rise by even one coin fails.
            Assert.InRange(Data.thisPlayer!.coin, 0, before);
            before = Data.thisPlayer.coin;
        }
    }

    [Fact]
    public void ARefusingServerIsAskedForTheRecordAFewTimesAndNotForEver()
    {
        Start(me => me.Player.coin = 100);
        game.World.Script("GET /v2/account", _ => throw new ApiError(400, 3, "No."));
        var before = game.Line.Sent("/v2/account").Count;
        Data.RereadPlayer();
        game.Play(300);
        // Within five minutes the client must repeat the question at least twice, and give up
        // after six at the most.
        Assert.InRange(game.Line.Sent("/v2/account").Count - before, 3, 6);

        game.World.Unscript("GET /v2/account");
        game.World.Change(game.UserId, me => me.Player.coin = 700);
        // Having given up must not last: a new reread starts over, and still copes with a lost
        // answer.
        game.Line.LoseAnswerTo("/v2/account");
        Data.RereadPlayer();
        game.Play(20);
        Assert.Equal("700", game.Find<TopBarDataElements>()!.CoinCounterText.GetText());
    }
}
