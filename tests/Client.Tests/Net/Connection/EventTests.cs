/*
 * Pushes numbered notifications and chat messages from the server's side to a device that is
 * already at home, and checks which typed records come out of NakamaEvent. Decode joins the two
 * helpers: it subscribes with Hear, sends one notice with Push and returns the first record heard.
 * What is heard goes into one list, and nothing here unsubscribes, so handlers pile up within a
 * test. A test that counts records therefore subscribes once per type and before it pushes.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

public sealed class EventTests : ConnectionFixture
{
    readonly List<object> heard = [];
    readonly Device game;
    readonly string sender;

    public EventTests()
    {
        World.Script("get_friend_last_message", _ => "{}");
        sender = World.NewAccount();
        game = World.AtHome();
    }

    void Hear<T>() => NakamaEvent<T>.On += record => heard.Add(record!);

    /// <summary>
    /// The content travels as a string with JSON inside it. Single quotes become double ones, so
    /// "{'title':'t'}" is sent as valid JSON, and a test's content can't hold an apostrophe.
    /// </summary>
    void Push(int code, string content, string? from = null)
    {
        var notice = new { id = Guid.Empty, code, subject = "Subject", content = content.Replace('\'', '"'), sender_id = from ?? sender };
        World.Push(game.UserId, "notifications", new { notifications = new[] { notice } });
        game.Play(0.2);
    }

    T Decode<T>(int code, string content = "{}")
    {
        // What earlier calls left must go, since the result is read from index 0. Codes 201 and
        // 202 share a record type, so the second is heard twice, which does no harm here. If
        // nothing arrives, the index throws and the test fails.
        heard.Clear();
        Hear<T>();
        Push(code, content);
        return Assert.IsType<T>(heard[0]);
    }

    [Fact]
    public void EachCodeArrivesAsItsRecord()
    {
        // Else the sender would become a friend on the way, whose decline is not told.
        game.Get<NotificationSerives>().UnSubsribeAll();
        Assert.Equal(sender, Decode<FriendReqNotification>(-2).SenderId);
        Assert.Equal(World.AccountOf(sender).Player.playerName, Decode<FriendAccNotification>(-3).SenderName);
        Assert.Equal(new ClanJoinNotif(sender, "g", "Lions"), Decode<ClanJoinNotif>(-4, "{'name':'Lions','group_id':'g'}"));
        Assert.Equal("g", Decode<PrivateClanJoinNotification>(-5, "{'username':'u','group_id':'g'}").clanInfo.group_id);
        Assert.Equal(sender, Decode<PartyInviteNotification>(102).SenderId);
        Assert.Equal(sender, Decode<DeclinePartyInviteNotification>(103).SenderId);
        Assert.True(Decode<GameInviteNotifDto>(104, "{'message':'p','game_mode':'2'}") is { partyId: "p", gameMode: GameMode.Online2Vs2 });
        Assert.Equal(sender, Decode<PartyJoinRejectedNotification>(105).SenderId);
        // Names are matched by case: RECIEVERNAME leaves recieverName null.
        Assert.True(Decode<InviteRewardDto>(110, "{'numberOfPlayersInvited':3,'RECIEVERNAME':'x'}") is { numberOfPlayersInvited: 3, recieverName: null });
        Assert.Equal(sender, Decode<FriendDeclineNotifDto>(111).playerData!.Id);
        // A senderId within the content must not win over the sender of the notice.
        Assert.True(Decode<ClanDecline>(112, "{'clanName':'Lions','senderId':'forged'}") is { clanName: "Lions", senderId: not "forged" });
        Assert.Equal(sender, Decode<FriendRemovedMeNotification>(113).SenderId);
        Assert.Equal(sender, Decode<FriendMessageNotificationDto>(114, "no json").sender_id);
        Assert.Equal(sender, Decode<FriendGiftPackageNotificationDto>(116).purchaser_id);
        Assert.Equal("Subject", Decode<ClanDonationNotificationDto>(117).clanId);
        // Code 201 gives "monthly" whatever the content says, while 202 keeps the type named in
        // the content.
        Assert.Equal("monthly", Decode<LeaderboardRewardNotificationDto>(201, "{'leaderboard_type':'weekly'}").leaderboard_type);
        Assert.Equal("own", Decode<LeaderboardRewardNotificationDto>(202, "{'leaderboard_type':'own'}").leaderboard_type);
        Assert.Equal("Subject", Decode<TournamentLeaderboardRewardNotificationDto>(300, "{'title':'t'}").title);
        Assert.Equal("t", Decode<PlayerPersonalNotificationDto>(1002, "{'title':'t'}").title);
        Assert.Equal("s", Decode<GroupJoinRequestSuperAdminNotifContent>(1003, "{'superadmin_id':'s'}").superadmin_id);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhatIsBlockedUnknownOrBrokenIsNotPublished()
    {
        Hear<FriendReqNotification>();
        Hear<FriendAccNotification>();
        Hear<GameInviteNotifDto>();
        Hear<FriendMessageNotificationDto>();
        var blocked = World.NewAccount();
        World.Script("get_blocked_players", _ => new { success = true, blocked_ids = new[] { blocked } });
        game.Wait(() => game.Get<AllData>().GetNotifications());

        Push(-2, "{}", from: blocked);
        Push(104, "{'message':'p'}", from: blocked);
        Push(-3, "{}", from: $"{Guid.AllBitsSet}");
        Push(114, "{'deleted':true}");
        Push(106, "{}");
        // The five notices so far must be dropped without an error. The next one, an invitation
        // with an empty content, must log exactly one.
        Assert.Empty(game.Errors);
        Push(104, "{}");

        Assert.Empty(heard);
        Assert.Contains("Error processing notification: ", Assert.Single(game.Errors));
        Assert.Equal(2, World.Traffic.Count(packet => packet.Head?.StartsWith("DELETE") == true));
    }

    [Theory]
    [InlineData(0, typeof(FriendRemovedMeNotification))]
    [InlineData(1, typeof(FriendDeclineNotifDto))]
    [InlineData(2, null)]
    public void AnEndedFriendshipIsToldByWhatItWas(int state, Type? record)
    {
        // In Nakama's numbering 0 is a friend, 1 an invitation this player sent and 2 one
        // received. The same notice thus means a removal, a refusal or nothing worth telling.
        World.Script("GET /v2/friend", _ => new { friends = new[] { new { user = World.Server.Accounts[sender].ToUser(), state } } });
        World.Script("channel_join", _ => throw ApiError.Invalid("No chats here."));
        // The friends must be known before the notice comes, because the record depends on the
        // state held until then.
        game.Wait(game.Get<AllData>().Friends.FetchFriends);
        Hear<FriendRemovedMeNotification>();
        Hear<FriendDeclineNotifDto>();
        Push(-9, "{}");
        Assert.Equal(record, heard.SingleOrDefault()?.GetType());
    }

    [Fact]
    public void ChatMessagesArriveOnceAlsoAfterAReconnect()
    {
        game.Get<ConnectionService>().RequestHomeDisconnectErrorUi();
        game.Play(0.3);
        game.PlayUntilHome();
        Hear<ChatMessageDto>();
        foreach (var code in (int[])[0, 5, 6, 8])
            World.Push(game.UserId, "channel_message", new { channel_id = "3.g..", group_id = "g", message_id = $"m{code}", code, sender_id = sender, content = "{}" });
        game.Play(0.5);
        // Four messages go out and two are to be heard. Handlers attached again by the reconnect
        // would double that number.
        Assert.Equal([sender, sender], heard.Cast<ChatMessageDto>().Select(message => message.SenderId));
    }
}
