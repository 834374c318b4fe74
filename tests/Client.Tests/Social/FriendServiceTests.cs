namespace Brelta.Client.Tests.Social;

public sealed class FriendServiceTests : SocialFixture
{
    public FriendServiceTests()
    {
        BuiltIns.Answer("GET /v2/friend", ListOf("friends", [$"{{'user':{User("ann")}}}", $"{{'state':2,'user':{User("bob")}}}"]));
        BuiltIns.Answer("status_follow", "{'status':{'presences':[{'user_id':'ann','status':'ingame'}]}}");
        BuiltIns.Answer("channel_join", "{'channel':{'id':'c'}}");
    }

    [Fact]
    public void FriendsAreFollowedAndTheirChannelsJoinedOnceForEachSocket()
    {
        Assert.True(Assert.Single(Finish(Store.GetFriendsList())).inGame);
        Assert.Equal("bob", Assert.Single(Finish(Store.GetFriendsRequestsList())).UserId);

        Finish(Store.GetInChannels());
        Finish(Store.GetInChannels());
        Assert.Contains("'target':'ann'", Assert.Single(BuiltIns.Asked("channel_join")));
        Store.GotOutfChannels();
        Finish(Store.GetInChannels());
        Assert.Equal(2, BuiltIns.Asked("channel_join").Count());

        BuiltIns.Refuse("GET /v2/friend");
        Assert.Throws<InvalidOperationException>(() => Finish(Store.FetchFriends()));
        Assert.Single(Finish(Store.GetFriendsList()));
    }

    [Fact]
    public void HoweverManyAreKnownEachIsFollowed()
    {
        string[] ids = [.. Enumerable.Range(0, 250).Select(number => $"{number:x8}-0000-4000-8000-000000000000")];
        BuiltIns.Answer("GET /v2/friend", ListOf("friends", ids.Select((id, number) => $"{{'state':{number % 3},'user':{User(id)}}}")));
        Finish(Store.FetchFriends());
        Assert.All(ids, id => Assert.Single(BuiltIns.Asked("status_follow"), frame => frame.Contains(id)));
        Finish(Handler.UnfollowUserStatusAsync(ids));
        Assert.All(ids, id => Assert.Single(BuiltIns.Asked("status_unfollow"), frame => frame.Contains(id)));
    }

    [Fact]
    public void WithoutTheBatchCallEachChannelTellsItsLastMessage()
    {
        BuiltIns.Answer("GET /v2/channel/c", ListOf("messages", [ChannelMessage("m1", "{'Content':'hi'}")]));
        Finish(Store.FetchFriends());
        Finish(Store.Friends.GetInChannelsFallback());
        Assert.Equal("hi", Store.Friends.KnownFriends[0].lastMessage);
        Assert.True(Store.FriendHaveNewMessage);
    }

    [Fact]
    public void ADeletedMessageTakesItsUnreadMarkAlong()
    {
        Server.Answer("get_friends_last_messages", "{'success':true,'messages':{'ann':{'lastMessage':'hi','senderId':'ann','hasNewMessage':true}}}");
        Finish(Store.FetchFriends());
        Store.SetNewMessageFromFriend("ann", "m1");
        Assert.True(Store.FriendHaveNewMessage);

        Store.HandleFriendMessageNotification(new() { sender_id = "ann", message_id = "m1", deleted = true });
        Store.SetNewMessageFromFriend("ann", "m1");
        Assert.Equal("hi", Finish(Store.GetFriendsList())[0].lastMessage);
        Assert.False(Store.FriendHaveNewMessage);

        Store.SetNewMessageFromFriend("ann", "m2");
        Assert.True(Store.FriendHaveNewMessage);
    }

    [Theory]
    [InlineData(null, 0)]
    [InlineData("c", 1)]
    public void AFriendIsRemovedWhateverBecomesOfTheChat(string? channel, int leaves)
    {
        BuiltIns.Refuse("channel_leave");
        Assert.True(Finish(Handler.RemoveFriend("me", "ann", channel)).Success);
        Assert.Equal(["ids=ann"], BuiltIns.Asked("DELETE /v2/friend"));
        Assert.Equal(leaves, BuiltIns.Asked("channel_leave").Count());
    }

    [Theory]
    [InlineData("{'success':'TRUE'}", null)]
    [InlineData("sent", null)]
    [InlineData("{'success':1}", "request_failed")]
    [InlineData("{'success':false,'error':'PLAYER_BLOCKED'}", "PLAYER_BLOCKED")]
    [InlineData(null, "empty_response")]
    public void ARequestCountsAsSentUnlessRefused(string? reply, string? error)
    {
        Server.Answer("send_friend_request", [reply]);
        var result = Finish(Handler.RequestFriend("ann"));
        Assert.Equal(error is null, result.Success);
        Assert.Equal(error, result.Error);
    }

    [Theory]
    [InlineData("['a','b']", "a b")]
    [InlineData("{'0':'a','1':'b'}", "a b")]
    [InlineData("{'a':true,'x':false,'y':null,'b':1}", "a b")]
    [InlineData("'a'", "")]
    public void BlockedIdsComeInManyShapes(string ids, string expected) =>
        Assert.Equal(expected, string.Join(' ', ServerHandler.ParsePlayerBlocksRpcResponse(Json($"{{'blocked_ids':{ids}}}")).blocked_ids!));
}
