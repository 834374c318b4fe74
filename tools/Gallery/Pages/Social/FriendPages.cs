/*
 * Builds friendships, messages and gifts on the server and shows them through the client's friends
 * list and chat. NewFriend makes the other person and returns the id that Write, SendSticker and
 * the gift calls take. Because these changes bypass the client, it has to fetch its friends before
 * a list or chat opens; OpenChat does so itself, and Friends does it by hand. Talk prepares the
 * conversation that several chat pages share.
 */
using Brelta.Server;

namespace Brelta.Gallery;

/// <summary>The friends list, finding people, and the chat with a friend.</summary>
static class FriendPages
{
    [Page]
    static void Friends(Device game)
    {
        var world = game.AtHome(me => me.Player.level = 7).World;
        var sara = NewFriend(game, "سارا", "Sarah", 3, "online");
        var kian = NewFriend(game, "کیان ۷۷", "Kian77", 9, "ingame");
        Write(game, sara, "امشب یه دست بزنیم؟", "A match tonight?");
        Write(game, kian, "دمت گرم", "Thanks a lot", byFriend: false);
        var negar = NewFriend(game, "نگار", "Nora", 14);
        world.Do(server => server.Get<FriendGifts>().Give(negar, game.UserId, FriendGifts.ForCloseFriends));
        // The name holds tags, and in Persian two scripts, so the row shows how the list treats
        // both.
        SendSticker(game, NewFriend(game, "<b>Ali</b> تهرانی", "<b>Ali</b>", 21), byFriend: false);
        world.Change(negar, friend => (friend.Player.boosterType, friend.Player.booster) = (3, true));
        // With the largest long as its end, the ban is still running whatever the clock says.
        world.Change(NewFriend(game, "بهرام", "Ben", 5), friend => (friend.Player.banned, friend.Player.bannedUntil) = (true, long.MaxValue));
        // Fetched last, so that the booster and the ban set above are in the list as well.
        game.Wait(() => game.Get<AllData>().FetchFriends());
        // The gift's banner would cover the head of the list.
        game.Play(10);
        game.Open<FriendPanel>();
    }

    [Page]
    static void FriendsNone(Device game) => game.AtHome().Open<FriendPanel>();

    [Page]
    static void FriendsSearch(Device game)
    {
        game.World.Settings.HasMadeUpPlayers = true;
        game.AtHome().Open<FriendPanel>();
        game.Open<SearchPeoplePopup>();
    }

    [Page]
    static void FriendChat(Device game) => Talk(game);

    [Page]
    static void FriendChatStickers(Device game) => PressIn(game, Talk(game).Find<Node>("Stickers")!);

    /// <summary>
    /// The last bubble of Talk is Sarah's "Nine o'clock, then", so these are the options for a
    /// friend's message.
    /// </summary>
    [Page]
    static void FriendChatOptions(Device game) => PressIn(game, Talk(game).Bubbles[^1].contentHolder);

    [Page]
    static void FriendChatEmpty(Device game) => OpenChat(game, NewFriend(game.AtHome(), "نگار", "Nora", 14));

    /// <summary>Its first page was lost, and a message has come since.</summary>
    [Page(Warns = ["Failed to get chat messages"])]
    static void FriendChatWithoutHistory(Device game)
    {
        var sara = NewFriend(game.AtHome(), "سارا", "Sarah", 3, "online");
        // The failure is scripted after the friend exists and before the chat opens, so it hits
        // the chat's first page. The message written later reaches the open chat by itself.
        game.World.Script("GET /v2/channel/{id}", _ => throw ApiError.Invalid("lost"));
        OpenChat(game, sara);
        Write(game, sara, "پس ساعت ۹", "Nine o'clock, then");
        game.Play(1);
    }

    [Page]
    static void FriendGiftPackages(Device game) => PressIn(game, Talk(game).Find<Node>("Gifts")!);

    /// <summary>One that waits, one that was sent, and one whose thanks have just arrived.</summary>
    [Page(seconds: 0)]
    static void FriendChatGifts(Device game)
    {
        var sara = NewFriend(game.AtHome(), "سارا", "Sarah", 3);
        // Returns the id of the last gift only. Sarah's first gift stays unopened and the player's
        // two count as sent, while this one is received below.
        var thanked = game.World.Do(server =>
        {
            var gifts = server.Get<FriendGifts>();
            gifts.Give(sara, game.UserId, FriendGifts.ForNewFriends);
            gifts.Give(game.UserId, sara, FriendGifts.ForCloseFriends);
            gifts.Give(game.UserId, sara, FriendGifts.ForNewFriends);
            return gifts.Give(sara, game.UserId, FriendGifts.ForCloseFriends);
        });
        // Their banners would cover the first gift.
        game.Play(10);
        OpenChat(game, sara);
        // Received only once the chat is open, so that the thanks arrive in front of the viewer.
        game.Wait(() => game.Get<AllData>().ReceivedPlayerGift(thanked, showLoading: false));
        game.Play(1.5);
    }

    static ChatFriendPopup Talk(Device game)
    {
        var sara = NewFriend(game.AtHome(), "سارا", "Sarah", 3, "online");
        Write(game, sara, "سلام! بازی دیشب چی بود آخه 😄", "Hi! What a match last night 😄");
        Write(game, sara, "سه بار پشت هم جفت آوردم و صاف رفتم زندان", "Three doubles in a row, and straight to jail", byFriend: false);
        // Sets the first two messages twelve minutes apart from the five that follow.
        game.World.Jump(TimeSpan.FromMinutes(12));
        SendSticker(game, sara, byFriend: true);
        Write(game, sara, "امشب 2v2 بزنیم؟ <b>Ali</b> هم میاد. ههههههههههههههههههههههههههههههههههههههههههههههههههههههههه", "2v2 tonight? <b>علی</b> is in. Hahahahahahahahahahahahahahahahahahahahahahahahaha");
        Write(game, sara, "پایه‌ام!", "I'm in!", byFriend: false);
        SendSticker(game, sara, byFriend: false);
        Write(game, sara, "پس ساعت ۹", "Nine o'clock, then");
        return OpenChat(game, sara);
    }

    static ChatFriendPopup OpenChat(Device game, string friendId)
    {
        var data = game.Get<AllData>();
        game.Wait(data.FetchFriends);
        // FriendOf looks in the list just fetched; an id that isn't there gives no friend to open
        // the chat with.
        game.Wait(() => ChatFriendPopup.Show(data.Friends.FriendOf(friendId)!));
        game.Play(2.5);
        return ClientCoordinator.Shown<ChatFriendPopup>()!;
    }

    static void PressIn(Device game, Node button)
    {
        game.Press(button);
        game.Play(1.2);
    }

    /// <param name="status">Of somebody who is there: "online" or "ingame".</param>
    static string NewFriend(Device game, string fa, string en, int look, string? status = null)
    {
        var name = Say.In(fa, en);
        // A status needs a client that is connected and reports it. Without one, an account on the
        // server is enough, and the friend is not there.
        var online = status is null ? null : game.World.NewClient(Prepare);
        online?.Ask("status_update", new { status });
        var id = online?.UserId ?? game.World.NewAccount(Prepare);
        // Joins the two directly, with no friend request in between.
        game.World.Do(server => server.Get<Friendships>().Join(game.UserId, id));
        return id;

        // One number sets the friend apart in several ways: look 3 gives level 7 and a last visit
        // 8100 earlier, look 14 gives level 18 and 176400 earlier.
        void Prepare(Account friend)
        {
            friend.Player.playerName = name;
            friend.Player.level = look + 4;
            friend.Player.current_avatar = look;
            friend.Player.current_frame = look;
            friend.Player.lastOnlineTime -= look * look * 900;
        }
    }

    static void Write(Device game, string friendId, string fa, string en, bool byFriend = true) => Post(game, friendId, byFriend, new { Content = Say.In(fa, en) });

    /// <summary>
    /// The content is a serialized StickerData, and the flag tells the chat to read it so. Friend
    /// and player send different stickers, 1 and 6.
    /// </summary>
    static void SendSticker(Device game, string friendId, bool byFriend) =>
        Post(game, friendId, byFriend, new { Content = Wire.Write(new StickerData(1, byFriend ? 1 : 6)), stickerMassage = true });

    /// <summary>
    /// The channel is the same for both directions; only the sender's id changes with byFriend.
    /// </summary>
    static void Post(Device game, string friendId, bool byFriend, object content) =>
        game.World.Do(server => server.Get<Channels>().Post(ChatChannel.Between(game.UserId, friendId), byFriend ? friendId : game.UserId, content));
}
