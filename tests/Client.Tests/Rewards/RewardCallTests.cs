/*
 * Checks the reward calls beneath the popups: Handler sends them and reads the replies, and Loader
 * builds the wheel and the ladders from JSON. Server.Answer lines up replies for a named call,
 * Finish runs the call to its end, and Server.Sent keeps what went out. JSON is written with
 * single quotes on both sides. The tests that use NewStore also cover what is kept between calls.
 */
namespace Brelta.Client.Tests.Rewards;

public sealed class RewardCallTests : CallFixture
{
    /// <summary>
    /// A reply without success still grants if its status is 1. Rewards inside a refusal are
    /// ignored, and rubbish, a JSON null and no reply at all count as refusals.
    /// </summary>
    [Theory]
    [InlineData("{'success':true,'status':1,'rewards':{'coinCount':50}}", true)]
    [InlineData("{'status':1,'rewards':{'coinCount':50}}", true)]
    [InlineData("{'success':false,'status':0,'rewards':{'coinCount':50}}", false)]
    [InlineData("rubbish", false)]
    [InlineData("null", false)]
    [InlineData(null, false)]
    public void ALadderPaysOnlyWhatTheServerGrants(string? reply, bool granted)
    {
        Server.Answer("receive_reward_by_level", reply);
        Server.Answer("ClaimPlayerInviteReward", reply);
        Assert.Equal(granted ? 50 : null, Finish(Handler.RecieveLevelUpReward(4))?.coinCount);
        Assert.Equal(granted, Finish(Handler.RecieveInviteReward(3)));
        // One entry for each call, also after a bad reply, shows that a failed claim is not sent
        // again by itself.
        Assert.Equal(["receive_reward_by_level {'level':4}", "ClaimPlayerInviteReward {'rewardId':3}"], Server.Sent);
    }

    [Theory]
    [InlineData(true, "OTHER", InviteRewardStatus.AlreadyReceived)]
    [InlineData(false, "MINE", InviteRewardStatus.NotSent)]
    [InlineData(false, "OTHER", InviteRewardStatus.Sent)]
    public void AnInviterIsNamedOnceAndIsSomebodyElse(bool received, string code, int status)
    {
        var result = Finish(Handler.GetInviteReward(new PlayerInfo { invite_code = "MINE", haveRecievedInviterGift = received }, code));
        Assert.Equal(status, result.Data!.status);
        // Success must go together with a sent call, so a refusal for a used gift or the player's
        // own code is settled without asking the server.
        Assert.Equal(result.Success, Server.Sent.Count == 1);
    }

    [Fact]
    public void ASpinSendsTheWheelThatThePlayerSees()
    {
        // Two replies in order: the second, a JSON null, answers the second spin and becomes
        // empty_response.
        Server.Answer("spin_wheel", "{'success':true,'slot_index':2,'reward':{'gemCount':20}}", "null");
        // The empty slice is not sent, but the others keep their places 1 and 2, so the slot_index
        // in the reply still points into the wheel on screen. Gems travel as a count, a frame as
        // item and value.
        var spin = Finish(Handler.SpinWheel(true, [null, new() { item = RewardItem.Gem, content = 20 }, new() { item = RewardItem.Frame, content = 4 }]));
        Assert.Equal("spin_wheel {'useRewheelTicket':true,'slots':[{'index':1,'reward':{'gemCount':20}},{'index':2,'item':'Frame','value':4}]}", Server.Sent[0]);
        Assert.True(spin is { success: true, slotIndex: 2, reward: { item: RewardItem.Gem, content: 20 } });
        Assert.True(Finish(Handler.SpinWheel(false, [])) is { success: false, error: "empty_response" });
    }

    /// <summary>
    /// Ready slots are taken as they come. Otherwise the wheel is built with eight slices: coins
    /// and gems appear twice, dice and avatars once, so 50 and 90 coins, 5 gems, dice 7 and avatar
    /// 12 make 2 + 2 + 2 + 1 + 1. In the third case the two dice entries give no slice, and seven
    /// slices of 10 coins fill up the wheel. The slices are sorted as text, so their places are not
    /// checked.
    /// </summary>
    [Theory]
    [InlineData("{'wheelSlots':[{'label':'gem','value':3},{'coinCount':9}]}", "Coin9 Gem3")]
    [InlineData("{'typicalItems':[{'item':3,'content':[7]},{'item':0,'content':[50,90]},{'item':1,'content':[5]}],'specialItems':[{'item':2,'content':[12]}]}",
        "Avatar12 Coin50 Coin50 Coin90 Coin90 Dice7 Gem5 Gem5")]
    [InlineData("{'typicalItems':[{'item':3,'content':{}},{'item':3,'content':[3]},{'item':2,'content':[4]}]}", "Avatar4 Coin10 Coin10 Coin10 Coin10 Coin10 Coin10 Coin10")]
    [InlineData("{'typicalItems':null}", "")]
    [InlineData("rubbish", "")]
    public void TheWheelIsTheServersOrIsBuiltFromItsPrizes(string reply, string slices) =>
        Assert.Equal(slices, string.Join(' ', Loader.LoadWheel(Json(reply)).Select(slice => $"{slice.item}{slice.content}").Order()));

    [Fact]
    public void LaddersAreOrderedByNumber()
    {
        // Sorted as text, level10 would come before level2.
        Assert.Equal(["level1", "level2", "level10"], Loader.LoadPassData(Json("{'level10':{},'level2':{},'level1':{}}")).Keys);
        Assert.Equal(["3", "10"], Loader.LoadInviteRewardData(Json("{'invite10':{},'invite3':{}}")).Keys);
        // One key of the wrong form empties the whole ladder, the good invite2 included, and
        // leaves a single warning.
        Assert.Empty(Loader.LoadInviteRewardData(Json("{'invite2':{},'2invite':{}}")));
        Assert.StartsWith("[Loader] LoadInviteRewardData failed: ", Assert.Single(Warnings));
    }

    [Fact]
    public void TheDaysGiftsAreAskedForOnceADay()
    {
        var data = NewStore();
        // The two replies differ, so the flag tells which of them the store is showing.
        Server.Answer("get_all_reward_status", "{'wheelUpdatedToday':true}", "{}");
        Finish(data.GetDailyGiftData());
        // One second before the next noon in Tehran the first reply must still serve; two seconds
        // later the noon has passed and the store has to ask again.
        Game.Play((AllData.GetNextTehranNoon() - Game.Clock.Now).TotalSeconds - 1);
        Assert.True(Finish(data.GetDailyGiftData())!.wheelUpdatedToday);
        Game.Play(2);
        Assert.False(Finish(data.GetDailyGiftData())!.wheelUpdatedToday);
    }

    [Theory]
    [InlineData("{'success':true,'data':{'Coin_Ad':{'reward':{'coinCount':150}}}}")]
    [InlineData("{'Coin_Ad':{'reward':{'coinCount':150}}}")]
    public void TheTableOfGiftsSetsTheGamesValuesAndOutlivesATimeOut(string reply)
    {
        var data = NewStore();
        var values = new GameValueConfig();
        // Registered before the fetch, because the fetch writes the gift values into this object.
        ServiceLocator.Register(values);
        Server.Answer("get_secure_free_gift_rewards", reply);
        Assert.True(Finish(data.FetchSecureFreeGiftRewards(true)).Success);
        Assert.Equal(150, values.dailyGift.value);
        Assert.Equal(5, values.adReward.value);
        Server.Silent.Add("get_secure_free_gift_rewards");
        // The forced call gets no answer, so it reports failure but still hands back the table
        // fetched before.
        Assert.True(Finish(data.FetchSecureFreeGiftRewards(true)) is (false, not null));
    }
}
