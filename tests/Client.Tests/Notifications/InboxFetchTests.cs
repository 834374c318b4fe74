namespace Brelta.Client.Tests.Notifications;

public sealed class InboxFetchTests : SocialFixture
{
    const string Listing = "GET /v2/notification";
    const string Deletion = "DELETE /v2/notification";

    static string Notice(string id, int code, string content = "{}", string sender = "ann", string subject = "") =>
        $"{{'id':'{id}','code':{code},'sender_id':'{sender}','subject':'{subject}','content':{Nested(content)}}}";

    static string Inbox(params string[] notices) => ListOf("notifications", notices);

    [Fact]
    public void EachKindFindsItsListAndOnlyTheUselessAreDeleted()
    {
        BuiltIns.Answer("GET /v2/user", ListOf("users", [User("ann"), "{'id':'blank'}"]));
        BuiltIns.Answer(Listing, Inbox(
            Notice("request", -2), Notice("no-record", -2, sender: "blank"), Notice("declined", 111), Notice("news", 115), Notice("old", 114),
            Notice("party", 104, "{'message':'p1','game_mode':'2'}"), Notice("no-party", 104), Notice("broken-prize", 200, "rubbish"),
            Notice("week", 200, "{'leaderboard_type':'monthly','historyKey':' k '}"), Notice("clan", 202),
            Notice("cup", 300, "{'title':'Content'}", subject: "Subject"), Notice("letter", 1002, subject: "Hello"), Notice("no-title", 1002),
            Notice("away", 107, "{'type':'authoritative_match_offline_rewards','success':true,'rank':1,'match_id':'m','rewards':{'coins':null,'xp':{}}}"), Notice("bad-away", 107)));

        var inbox = Finish(Store.GetNotifications());

        Assert.Equal("Name of ann", Assert.Single(inbox.friendInvites).playerInfo.playerName);
        Assert.Equal("declined", Assert.Single(inbox.friendDeclines).notifId);
        Assert.Equal([("p1", GameMode.Online2Vs2)], inbox.partyInviteDatas.Select(item => (item.partyId, item.gameMode)));
        Assert.Equal([("weekly", "k"), ("clans_monthly", null)], inbox.leaderboardRewards.Select(item => (item.leaderboard_type, item.history_key)));
        Assert.Equal("Subject", Assert.Single(inbox.tournamentLeaderboardRewards).title);
        Assert.Equal("Hello", Assert.Single(inbox.playerPersonalNotifications).title);
        Assert.Equal(["ids=old&ids=no-title&ids=bad-away"], BuiltIns.Asked(Deletion));
    }

    [Theory]
    [InlineData(3, "a", "b", "c", "d")]
    [InlineData(2, "a", "a")]
    [InlineData(1, "")]
    public void PagingEnds(int pages, params string[] cursors)
    {
        BuiltIns.Answer(Listing, [.. cursors.Select(cursor => $"{{'cacheable_cursor':'{cursor}'}}")]);
        Assert.True(Finish(Handler.FetchServerNotifications()).Success);
        Assert.Equal(pages, BuiltIns.Asked(Listing).Count());
    }

    [Fact]
    public void ABlockedPlayersRequestIsDeletedUnseen()
    {
        Server.Answer("get_blocked_players", "{'success':true,'blocked_ids':['ann']}");
        BuiltIns.Answer("GET /v2/user", ListOf("users", [User("ann")]));
        BuiltIns.Answer(Listing, Inbox(Notice("request", -2)), Inbox());

        Assert.Empty(Finish(Store.GetNotifications()).friendInvites);
        Assert.Equal(["ids=request"], BuiltIns.Asked(Deletion));
        Assert.False(Store.HaveNotification);
    }

    [Fact]
    public void WhatWasSeenStaysSeenUntilAnotherAccountTakesOver()
    {
        BuiltIns.Answer(Listing, Inbox(Notice("prize", 200)));
        var inbox = Finish(Store.GetNotifications());
        Assert.True(Store.HaveNotification);

        Store.MarkNotificationsAsSeen(["prize"]);
        Assert.False(NewStore().HasAnyUnseenNotification(inbox));
        Store.ResetAllData();
        Assert.True(Store.HasAnyUnseenNotification(inbox));
        Assert.True(NewStore().HasAnyUnseenNotification(inbox));
    }

    [Fact]
    public void NewsAreFetchedOnceAndPopUpUntilRead()
    {
        Server.Answer("get_messages", "{'messages':{'a':{'id':3,'isActive':true,'showTheBanner':true},'b':{'id':4,'showTheBanner':true},'c':{'id':5,'isActive':true}}}");
        Assert.Equal(3, Assert.Single(Finish(Store.CheckForNewNews())).id);
        Store.SetNewsToRead(3);
        Assert.Empty(Finish(Store.CheckForNewNews()));
        Assert.Equal(["get_messages "], Server.Sent);
    }

    [Fact]
    public void TheRewardsOfMissedMatchesAreGatheredUntilAPageFails()
    {
        var away = Notice("away", 107, "{'type':'authoritative_match_offline_rewards','success':true,'rank':1,'match_id':'m'}");
        BuiltIns.Answer(Listing, $"{{'cacheable_cursor':'a','notifications':[{Notice("bad", 107)},{Notice("old", 114)},{away}]}}", "rubbish");
        Assert.True(Finish(Handler.FetchOfflineMatchRewardNotificationsAsync()) is { Success: false, Data: [{ notifId: "away" }], Error: not null });
        Assert.Empty(BuiltIns.Asked(Deletion));
    }
}
