using Nakama;

namespace Brelta.Client.Tests.Data;

public sealed class PlayerRecordTests : StoreFixture
{
    [Theory]
    [InlineData(0, 5, 40)]
    [InlineData(6, 6, 0)]
    public void AFetchedRecordKeepsWhatItLacks(int fetchedLevel, int level, int xp)
    {
        Store.thisPlayer = Record("{'level':5,'xp':40,'coin':9,'current_board':3,'invite_code':'K7','booster':true,'boosterType':2}");
        AccountIs($"{{'level':{fetchedLevel},'current_board':0,'invite_code':''}}");
        var record = Finish(Store.GetThisPlayerData(forceFetch: true))!;
        Assert.Equal(level, record.level);
        Assert.Equal(xp, record.xp);
        Assert.Equal(0, record.coin);
        Assert.Equal(3, record.current_board);
        Assert.Equal("K7", record.invite_code);
        Assert.Equal(2, record.boosterType);
        Assert.Equal("ME", record.playerName);
        Assert.True(record.IsBoosterActive);
        Assert.Same(record, Store.GetThisPlayerConfig()!.playerInfo);
    }

    [Theory]
    [InlineData("me", "Lions")]
    [InlineData(null, "Lions")]
    [InlineData("another", null)]
    public void GapsAreFilledOnlyFromTheSamePlayer(string? heldId, string? clan)
    {
        var fresh = Record("{'UserId':'me'}");
        var held = Record("{'clan_name':'Lions','region':'en'}");
        held.UserId = heldId;
        AllData.PreserveMissingProgressFields(fresh, held);
        Assert.Equal(clan, fresh.clan_name);
        Assert.Equal(clan is null, fresh.region is not "en");
    }

    [Fact]
    public void AFailedFetchKeepsTheRecordUnlessItsResultIsAskedFor()
    {
        AccountIs("{'coin':7}");
        var held = Finish(Store.GetThisPlayerData());
        AccountIs(null);
        Assert.Equal((true, held), Finish(Store.GetThisPlayerDataWithResult()));
        Assert.Same(held, Finish(Store.GetThisPlayerData(forceFetch: true)));
        Assert.Equal(7, Store.thisPlayer!.coin);
        Assert.Equal((false, null), Finish(Store.GetThisPlayerDataWithResult(forceFetch: true)));
        Assert.Null(Store.thisPlayer);
    }

    [Theory]
    [InlineData(null, false)]
    [InlineData("{'success':false,'updated_metadata':{'gem':1}}", false)]
    [InlineData("<html>", false)]
    [InlineData("", true)]
    [InlineData("{'updated_metadata':{'gem':30}}", true)]
    public void ARenameCountsOnlyWhenTheServerDidNotRefuseIt(string? reply, bool renamed)
    {
        Store.thisPlayer = Record("{'UserId':'me','playerName':'Old','gem':30}");
        Server.Answer("change_player_name", reply);
        Assert.Equal(renamed, Finish(Store.UpdateName("New")).Success);
        Assert.Equal("me", Store.thisPlayer.UserId);
        Assert.Equal(renamed ? "New" : "Old", Store.thisPlayer.playerName);
        Assert.Equal(30, Store.thisPlayer.gem);
    }

    [Fact]
    public void APurchaseTakesTheMapsOfTheReplyAndKeepsThoseItCannotRead()
    {
        var held = Record("{'badges':{'a':1},'medals':{'m':2},'claimedLevelRewards':{'1':true},'ticketInventory':{'reroll':4,'realTimeGifts':{'3':2}}}");
        Server.Answer("buy_cosmetic_item", "{'success':true,'updated_metadata':{'badges':{'a':5},'medals':{'m':'many'},'ticketInventory':{'reroll':1}}}");
        var record = Finish(Handler.BuyAndSelectCosmeticItem(held, CosmeticItemKind.dices, 12)).Data!;
        Assert.Equal(["buy_cosmetic_item {'kind':'dices','value':12}"], Server.Sent);
        Assert.Equal(5, record.badges!["a"]);
        Assert.Equal(2, record.medals!["m"]);
        Assert.True(record.claimedLevelRewards!["1"]);
        Assert.Equal(1, record.ticketInventory.reroll);
        Assert.Equal(2, record.ticketInventory.realTimeGifts[3]);
    }

    [Theory]
    [InlineData("null", 4, 2)]
    [InlineData("{'reroll':0}", 0, 0)]
    public void OnlyTicketsThatTheReplyLeavesOpenStayAsTheyWere(string tickets, int reroll, int gifts)
    {
        var held = Record("{'ticketInventory':{'reroll':4,'realTimeGifts':{'3':2}}}");
        Server.Answer("buy_collection_avatar", $"{{'success':true,'updated_metadata':{{'level':3,'ticketInventory':{tickets}}}}}");
        var record = Finish(Handler.BuyCollectionAvatar(held, 1)).Data!.updated_metadata!;
        Assert.Equal(reroll, record.ticketInventory.reroll);
        Assert.Equal(gifts, record.ticketInventory.realTimeGifts.GetValueOrDefault(3));
    }

    [Fact]
    public void ASnapshotDoesNotFollowTheRecord()
    {
        Store.thisPlayer = Record("{'coin':5,'ticketInventory':{'realTimeGifts':{'3':2}}}");
        var snapshot = Store.CapturePlayerEconomySnapshot()!;
        Store.thisPlayer.coin = 0;
        Store.thisPlayer.ticketInventory.realTimeGifts[3] = 0;
        Assert.Equal(5, snapshot.coin);
        Assert.Equal(2, snapshot.ticketInventory.realTimeGifts[3]);
    }

    [Fact]
    public void ListsOfUsersAreSortedByStateAndLeaveOutADamagedOne()
    {
        object[] entries = [.. Enumerable.Range(0, 4).Select(state => new { state, user = User($"u{state}", "{'level':10,'UserId':'forged'}") }), new { state = 0, user = User("bad", "{'coin':") }];
        static string Ids(List<PlayerInfo> players) => string.Join(' ', players.Select(player => player.UserId));

        var friends = Loader.GetFriendsData(entries.Select(Delivered<IApiFriend>));
        Assert.Equal("u0", Ids(friends.friendsList));
        Assert.Equal("u2", Ids(friends.friendsRequests));
        Assert.Equal("u1", Ids(friends.friendsRequestsSent));
        Assert.Equal(10001, friends.friendsList[0].levelUpThreshold);
        Assert.Equal(1_704_067_200, friends.friendsList[0].entranceTimestamp);
        Assert.Contains("Failed to parse PlayerInfo metadata", Assert.Single(Warnings));

        var (members, asking) = Loader.GetGroupMembers(entries.Select(Delivered<IGroupUserListGroupUser>));
        Assert.Equal([MemberStatus.SuperAdmin, MemberStatus.Admin, MemberStatus.Member], members.Select(member => member.memberStatus));
        Assert.Equal("u3", Ids(asking));
    }

    [Theory]
    [InlineData("{'names':['Sara']}", "^Sara$")]
    [InlineData(null, @"^guest1\d{3}$")]
    public void TheNamesOfBotsAreAskedForOnce(string? reply, string name)
    {
        Server.Answer("get_bot_name_list", reply);
        Assert.All([Finish(Store.GetRandomPlayerName()), Finish(Store.GetRandomPlayerName())], drawn => Assert.Matches(name, drawn));
        Assert.Single(Server.Sent);
    }
}
