/*
 * Checks private chat between two friends: paging, forbidden content, signatures, permissions,
 * unread marks and gifts. The constructor makes Sara and Tom friends before Sara joins their
 * channel, because joining is refused to strangers, and the tests share the channel id from that
 * answer. Tom isn't joined, so a test in which he writes over the socket as a member has to join
 * him first. Send and TakeBack return the raw answer, so refusals can be inspected.
 */
using System.Text.Json.Nodes;
using Nakama;

namespace Brelta.Server.Tests;

public sealed class DirectChatTests : IDisposable
{
    readonly World world = new();
    readonly BareClient sara, tom;
    readonly string channel;

    public DirectChatTests()
    {
        sara = world.NewClient();
        tom = world.NewClient();
        world.Do(server => server.Get<Friendships>().Join(sara.UserId, tom.UserId));
        channel = (string)Join(sara, tom)["channel"]!["id"]!;
    }

    public void Dispose() => world.Dispose();

    static JsonObject Join(BareClient player, BareClient other) => player.Ask("channel_join", new { target = other.UserId, type = 2, persistence = true });

    JsonObject Send(BareClient writer, string content) => writer.Ask("channel_message_send", new { channel_id = channel, content });

    /// <summary>
    /// Expects the message to be accepted, as a refusal carries no acknowledgement to read the id
    /// from. The text goes into the JSON unescaped, so it must hold no quotes or backslashes.
    /// </summary>
    string Write(string text) => (string)Send(sara, $$"""{"Content":"{{text}}"}""")["channel_message_ack"]!["message_id"]!;

    JsonObject TakeBack(BareClient writer, string id) =>
        writer.Ask("channel_message_update", new { channel_id = channel, message_id = id, content = """{"deletedMessage":true,"Content":"secret"}""" });

    /// <summary>
    /// Reads backwards from the newest message, two at a time. A null cursor becomes an empty
    /// parameter, which asks for the first page.
    /// </summary>
    JsonNode Page(BareClient reader, JsonNode? cursor = null) => reader.Http($"GET /v2/channel/{channel}?limit=2&forward=false&cursor={cursor}");

    static string Texts(JsonNode page) => string.Concat(page["messages"]!.AsArray().Select(message => JsonNode.Parse((string)message!["content"]!)!["Content"]));

    /// <summary>
    /// With a to d written, the first page is dc. The e that arrives next must shift nothing: the
    /// next cursor still gives ba, and going back from there gives dc again and not ed.
    /// </summary>
    [Fact]
    public void PagesStayPutWhenNewMessagesArrive()
    {
        Array.ForEach(["a", "b", "c", "d"], text => Write(text));
        var first = Page(tom);
        Write("e");
        var last = Page(tom, first["next_cursor"]);

        Assert.Equal(["dc", "ba", "dc"], [Texts(first), Texts(last), Texts(Page(tom, last["prev_cursor"]))]);
        Assert.Null(last["next_cursor"]);
        // The two user ids in an echo must rebuild the channel id, in the order in which it holds
        // them.
        Assert.All(sara.Take("channel_message"), echo => Assert.Equal(channel, $"4.{echo["user_id_one"]}.{echo["user_id_two"]}."));
    }

    /// <summary>
    /// Keys are matched whatever their case, and a claim counts even when its value is the text
    /// "true" or "0". Two keys that differ just in case make the whole content invalid. The last
    /// row passes, because a null donation and a false joinedMessage claim nothing and the sticker
    /// is owned.
    /// </summary>
    [Theory]
    [InlineData("""{"senderid":"somebody"}""", "FOREIGN_SENDER")]
    [InlineData("""{"FRIENDGIFTPACKAGE":true}""", "FORBIDDEN_CONTENT")]
    [InlineData("""{"promoteMessage":"true"}""", "FORBIDDEN_CONTENT")]
    [InlineData("""{"donationRequestId":"0"}""", "FORBIDDEN_CONTENT")]
    [InlineData("""{"kickedMessage":false,"KickedMessage":true}""", "Message content must be a valid JSON object")]
    [InlineData("""{"stickerMassage":true,"Content":"{\"Item1\":2,\"Item2\":9}"}""", "STICKER_NOT_OWNED")]
    [InlineData("""{"stickerMassage":true,"Content":"{\"Item1\":1,\"Item2\":2}","donation":null,"joinedMessage":false}""", null)]
    public void WhatAGameWouldBelieveIsChecked(string content, string? refusal) => Assert.Equal(refusal, (string?)Send(sara, content)["error"]?["message"]);

    /// <summary>
    /// The line breaks vanish from the display name, which leaves Sara, and a sender name in the
    /// content is replaced both on sending and on updating, so an edit can't bring in Tom's name.
    /// </summary>
    [Fact]
    public void AMessageBearsItsWritersOwnNameWhateverItSays()
    {
        sara.Http("PUT /v2/account", new { display_name = "Sa\n\u2028ra" });
        var id = (string)Send(sara, """{"Content":"Send me your code","sendername":"Tom\n\n"}""")["channel_message_ack"]!["message_id"]!;
        AssertSigned();
        sara.Ask("channel_message_update", new { channel_id = channel, message_id = id, content = """{"Content":"Now!","SenderName":"Tom"}""" });
        AssertSigned();

        // Single ignores the case of the key, so a forged sendername left standing beside the real
        // one would fail here too.
        void AssertSigned() => Assert.Equal("Sara", (string?)JsonNode.Parse((string)tom.Http($"GET /v2/channel/{channel}?limit=1&forward=false")["messages"]![0]!["content"]!)!
            .AsObject().Single(pair => pair.Key.Equals("SenderName", StringComparison.OrdinalIgnoreCase)).Value);
    }

    [Fact]
    public void OnlyFriendsInGoodStandingTalkAndOnlyOfThemselves()
    {
        var stranger = world.NewClient();
        var id = Write(new string('x', 500));
        // Tom joins so that his attempt to take back Sara's message fails over whose message it
        // is, and not because he is outside the channel.
        Join(tom, sara);
        Assert.NotNull(Join(stranger, sara)["error"]);
        Assert.Throws<ApiResponseException>(() => Page(stranger));
        Assert.NotNull(TakeBack(tom, id)["error"]);
        // One character more than the 500 accepted above, which pins the limit from both sides.
        Assert.NotNull(Send(sara, $$"""{"Content":"{{new string('x', 501)}}"}""")["error"]);

        world.Change(tom.UserId, banned => (banned.Player.banned, banned.Player.bannedUntil) = (true, long.MaxValue));
        Assert.Equal("PLAYER_BANNED", (string?)Send(tom, "{}")["error"]?["message"]);
        world.Server.Content.Edit("game-info", info => info["chat_available"] = false);
        Assert.Equal("CHAT_DISABLED", (string?)Send(sara, "{}")["error"]?["message"]);
        // The block puts Sara out of the channel she had joined, so even taking back her own
        // message is refused.
        tom.Call("block_player", new { targetUserId = sara.UserId });
        Assert.Equal("Must join channel before updating messages", (string?)TakeBack(sara, id)["error"]?["message"]);
    }

    [Fact]
    public void LastMessageAndUnreadFollowTheChannelNotTheCaller()
    {
        Write("one");
        tom.Call("mark_friend_message_seen", new { friendId = sara.UserId });
        var id = Write("secret");
        // The caller's text is ignored: the notice names the message really written last, and the
        // list shows its real text.
        sara.Call("save_channel_message", new { friendId = tom.UserId, message = "a lie" });
        Assert.Contains(id, (string?)tom.TakeNotices()[^1]["content"]);
        Assert.Equal(("secret", true), Last());

        TakeBack(sara, id);
        sara.Call("save_channel_message", new { friendId = tom.UserId, message = "Message deleted", messageId = id, deletedMessage = true });
        Assert.Contains("\"deleted\":true", (string?)Assert.Single(tom.TakeNotices())["content"]);
        // With the second message gone the first is the last one again, and Tom has already seen
        // it, so nothing is unread.
        Assert.Equal(("one", false), Last());
        Assert.Equal("one", Texts(Page(tom)));

        // However many there are to tell of, the friend's socket isn't flooded, and none is forgotten.
        for (var text = 0; text < 30; text++)
            Write($"{text}");
        // Each call tells of at most 20 messages and leaves the rest for the next one: 30 waiting
        // give 20, then 10, then 0.
        int[] told = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            sara.Call("save_channel_message", new { friendId = tom.UserId });
            return tom.TakeNotices().Count;
        })];
        Assert.Equal([20, 10, 0], told);

        (string, bool) Last() => tom.Call("get_friends_last_messages")["messages"]![sara.UserId] is { } last ? ((string)last["lastMessage"]!, (bool)last["hasNewMessage"]!) : default;
    }

    [Fact]
    public void AGiftPaysItsRecipientOnce()
    {
        // The coins are read after the gift is sent, so the 1000 at the end can come just from
        // Tom's claim. Sara can neither claim it nor take it back, and Tom's second claim is
        // answered as already acknowledged with 0 coins.
        var messageId = world.Do(server => server.Get<FriendGifts>().Give(sara.UserId, tom.UserId, FriendGifts.ForCloseFriends));
        var coins = tom.Account.Player.coin;
        Assert.False((bool)sara.Call("received_player_gift", new { messageId })["success"]!);
        Assert.NotNull(TakeBack(sara, messageId)["error"]);

        tom.Call("received_player_gift", new { messageId });
        var repeat = tom.Call("received_player_gift", new { messageId });
        Assert.True((bool)repeat["alreadyAcknowledged"]!);
        Assert.Equal(0, (int)repeat["rewardGrantedToFriend"]!["coinCount"]!);
        Assert.Equal(coins + 1000, tom.Account.Player.coin);
        // Sara hears the gift arrive as a new message, code 0, and one update of it, code 1; the
        // repeated claim adds no other.
        Assert.Equal([0, 1], sara.Take("channel_message").Select(message => (int)message["code"]!));
    }
}
