/*
 * Plays the chat between two friends on simulated devices against a test server. Each test takes
 * sara and tom from TwoFriends, opens the chat on one or both sides, and compares bubbles, marks
 * and purses after letting time pass with Play. Messages come either through the chat's own field
 * or straight from the server through Post. Faults are set up with World.Script, which makes a
 * named call fail, or with a device's Line, which delays, cuts or loses answers. They have to be
 * in place before the call they are meant for.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

public sealed class FriendChatTests : FriendsFixture
{
    /// <summary>
    /// The name under which World.Script and World.Unscript find the call that reads a channel's
    /// messages. Both must get the same text, or the failure would stay in force.
    /// </summary>
    const string History = "GET /v2/channel/{id}";

    /// <summary>
    /// Writes on the server in the name of a user, past that user's screen. The message therefore
    /// exists even if the sender has no chat open, and content may carry fields that the chat's
    /// field would not send.
    /// </summary>
    void Post(Device from, Device to, object content) => World.Do(server => server.Get<Channels>().Post(ChatChannel.Between(from.UserId, to.UserId), from.UserId, content));

    [Fact]
    public void AChatPagesBackToItsFirstMessageWithoutAGapADoubleOrAJump()
    {
        var (sara, tom) = TwoFriends();
        List<string> written = [.. Enumerable.Range(1, 40).Select(number => $"line {number}")];
        written.ForEach(text => Post(tom, sara, new { Content = text }));
        var chat = OpenChat(sara);
        var list = chat.Find<ScrollView>()!;
        var more = chat.Find<Button>("More")!;
        var down = chat.Find<Button>("GoToBottom")!;
        Assert.Equal(written[^15..], Contents(chat));
        Assert.False(down.Active);

        // The chat opens with the last 15 of 40 lines, so 25 older ones are left. Two presses
        // fetch them, which is why the badge below counts 2 pieces of news.
        while (more.ActiveInTree)
        {
            list.JumpTo(0);
            // Holds the bubble itself and not its index, because the older page is put in before
            // it and Bubbles[0] is another one afterwards. Its height on the screen must stay the
            // same within half a unit.
            var read = chat.Bubbles[0];
            var place = chat.Bubbles[0].ScreenRect.Y;
            written.Add($"news {written.Count}");
            // Arrives before the older page is asked for. Paging that counted from the newest
            // message would be off by one here and show a line twice.
            Post(tom, sara, new { Content = written[^1] });
            Press(sara, more);
            Assert.Equal(place, read.ScreenRect.Y, 0.5);
        }
        Assert.Equal(written, Contents(chat));
        Assert.Equal("2", down.Find<Badge>()!.Find<TextPrefab>()!.GetText());
        // Only the newest message is marked as deleted, and it is one that sara has not scrolled
        // down to. The badge must go from 2 to 1 without her doing anything.
        World.Do(server => server.Get<Channels>().Rewrite(server.Get<Channels>().Newest(ChatChannel.Between(sara.UserId, tom.UserId))!, new { deletedMessage = true }));
        sara.Play(1);
        Assert.Equal("1", down.Find<Badge>()!.Find<TextPrefab>()!.GetText());

        chat.Find<SubmitField>()!.Focus();
        Write(sara, "mine");
        sara.Play(1);
        // A line of her own takes the list to its end, where Position equals Range. That also
        // counts the remaining news as seen, so the button goes.
        Assert.Equal(list.Range, list.Position, 0.5);
        Assert.False(down.Active);
    }

    [Theory]
    [InlineData(9, 1400, 1)]
    [InlineData(15, 3600, 1)]
    [InlineData(15, 3600, 0.5f)]
    public void AWindowOfAnotherHeightForAMomentCostsNobodyTheirPlace(int messages, int height, float share)
    {
        var (sara, tom) = TwoFriends();
        for (var number = 0; number < messages; number++)
            Post(tom, sara, new { Content = $"line {number}" });
        var chat = OpenChat(sara);
        var list = chat.Find<ScrollView>()!;
        var down = chat.Find<Button>("GoToBottom")!;
        var window = sara.CanvasSize;
        // Sets the reading position before it is noted: 1 is the end of the list, 0.5 half way up.
        // Read the other way round, place would belong to the position at opening.
        list.Share = share;
        var place = list.Position;
        sara.Resize(window with { Y = height });
        sara.Play(0.1);
        // In the tall window the list stands at its end, even for the reader who was half way up.
        // The old place must still be remembered, since the window's return has to restore it
        // exactly.
        Assert.Equal(list.Range, list.Position);
        Assert.False(down.Active);
        sara.Resize(window);
        sara.Play(0.1);
        Assert.Equal(place, list.Position);
        Assert.Equal(share < 1, down.Active);
    }

    [Fact]
    public void UnreadFollowsWritingDeletingAndReading()
    {
        var (sara, tom) = TwoFriends();
        var chat = OpenChat(sara);
        Write(sara, "first");
        // The same friend object is checked again after the deletion, so it has to be updated in
        // place and not replaced by a new one.
        var friend = Assert.Single(tom.Get<AllData>().Friends.KnownFriends);
        Assert.True(tom.Get<AllData>().FriendHaveNewMessage);
        Assert.Equal("first", friend.lastMessage);
        // Opening the chat marks "first" as read, and closing it makes sure that "oops" then
        // counts as unread. With the chat left open no badge could be expected.
        Press(tom, OpenChat(tom).closeButton!);

        Write(sara, "oops");
        sara.Play(1);
        Assert.True(tom.Find<FriendCard>()!.Find<Badge>()!.Active);
        Press(sara, chat.Bubbles[1].Find<Node>("Remove")!);
        Press(sara, ButtonOf(sara.Find<ConfirmationPopup>()!, "chat.delete"));

        Assert.Single(chat.FindAll<ChatMessage>());
        Assert.False(tom.Find<FriendCard>()!.Find<Badge>()!.Active);
        Assert.Equal("first", friend.lastMessage);
        // Starts the app anew, so that what is known about unread messages has to come from the
        // server and not from the memory of the earlier run.
        tom = tom.StartAgain().PlayUntilHome();
        Assert.False(Assert.Single(tom.Wait(() => tom.Get<AllData>().GetFriendsList())).haveNewMessage);
    }

    [Fact]
    public void WhatArrivesWhileTheFirstPageLoadsStandsOnceAndInOrder()
    {
        var (sara, tom) = TwoFriends();
        Post(tom, sara, new { Content = "0" });
        var panel = sara.Open<FriendPanel>();
        // Answers take 0.2 seconds while a message is posted about every 0.15, so some arrive
        // between the request for the first page and its answer. Those can come both with the page
        // and as live news.
        sara.Line.Delay = 0.2;
        sara.Press(panel.Find<FriendCard>()!);
        for (var number = 1; number < 10; number++)
        {
            // The last message carries kickedMessage and a sender's name. It must still stand on
            // the left as a friend's ordinary line, which the check of Kind proves.
            Post(tom, sara, new { Content = $"{number}", SenderName = "Tom", kickedMessage = number == 9 });
            sara.Play(0.15);
        }
        sara.Play(3);

        var chat = sara.Find<ChatFriendPopup>()!;
        Assert.Equal("0123456789", string.Concat(Contents(chat)));
        Assert.Equal(ChatObjectKind.Left, chat.Bubbles[^1].Kind);
    }

    [Fact]
    public void AHistoryThatFailsMarksNothingRead()
    {
        var (sara, tom) = TwoFriends();
        // Is there, too, but stands below the one who has written.
        var silent = World.AtHome();
        World.Do(server => server.Get<Friendships>().Join(sara.UserId, silent.UserId));
        // The friendship was made on the server, so sara's list has to be fetched again before
        // silent is in it.
        sara.Wait(sara.Get<AllData>().FetchFriends);
        Post(tom, sara, new { Content = "hello" });
        World.Script(History, _ => throw ApiError.Invalid("no"));
        sara.Press(sara.Open<FriendPanel>().Find<FriendCard>()!);
        AssertToast(sara, "common.connection_error_please_try_again");
        sara.Play(1);
        // The card is looked at after the chat is closed. If the failed opening had told the
        // server or the list that all was read, the badge would be gone.
        Press(sara, sara.Find<ChatFriendPopup>()!.closeButton!);
        Assert.True(sara.Find<FriendCard>()!.Find<Badge>()!.Active);

        World.Unscript(History);
        Assert.Equal(["hello"], Contents(OpenChat(sara)));
    }

    [Fact]
    public void AFailedMessageReturnsToTheFieldAndTheChatOutlivesItsServer()
    {
        var (sara, tom) = TwoFriends();
        var chat = OpenChat(sara);
        World.Script("channel_message_send", _ => throw ApiError.Invalid("no"));
        chat.OnSubmitChat("keep me");
        AssertToast(sara, "chat.message_not_sent");
        World.Unscript("channel_message_send");

        World.StopServer();
        sara.Play(6);
        World.StartServer();
        // Is written while sara is still cut off. Nothing delivers it live, so the chat must fetch
        // it when the retry connects again.
        Post(tom, sara, new { Content = "back?" });
        Press(sara, ButtonOf(sara.Find<ErrorPopup_Connection>()!, "home.retry"));
        sara.Play(5);
        // The refused text is still in the field, so Send needs no typing. It goes out after
        // "back?" and must stand below it.
        Press(sara, chat.Find<Button>("Send")!);
        Assert.Equal(["back?", "keep me"], Contents(chat));
    }

    [Fact]
    public void ALineWhoseAnswerWasLostStandsInTheChatAndNotInTheField()
    {
        var (sara, tom) = TwoFriends();
        var chat = OpenChat(sara);
        // On another device. The server writes the name anew.
        World.Change(sara.UserId, me => me.Player.playerName = "Renamed");
        // The server stores the message but sara never hears of it. The chat has to recognise the
        // line as its own when it turns up, though the name on it is no longer the one she knows.
        sara.Line.LoseAnswerTo("channel_message_send");
        chat.OnSubmitChat("once");
        sara.Play(15);
        Assert.Equal("once", Assert.Single(Contents(chat)));
        Assert.Equal("", chat.Find<SubmitField>()!.Text);
        tom.Play(1);
        Assert.True(tom.Get<AllData>().Friends.KnownFriends[0].haveNewMessage);
    }

    [Theory]
    [InlineData("is refused", false)]
    [InlineData("gets no answer", false)]
    [InlineData("is refused", true)]
    public void ALineThatFailsReadsAllFriendsOnlyWhenTheOtherIsNoneAnyMore(string fate, bool isOver)
    {
        const string Send = "channel_message_send";
        var (sara, tom) = TwoFriends();
        var chat = OpenChat(sara);
        // Lets reads of the friends from the opening pass before the traffic is cleared. Otherwise
        // they would be counted as caused by the failed line.
        sara.Play(25);
        World.Traffic.Clear();
        if (isOver)
        {
            // By another device of hers, where nothing tells this one. An operator's script may refuse by an error.
            World.Do(server => server.Db.Run($"DELETE FROM friends WHERE user_id = {tom.UserId} OR other_id = {tom.UserId}"));
            World.Script("get_friend_last_message", _ => throw ApiError.Invalid("no"));
        }
        if (fate == "is refused")
            World.Script(Send, _ => throw ApiError.Invalid("no"));
        else
            sara.Line.LoseAnswerTo(Send);
        chat.OnSubmitChat("hello?");
        sara.Play(20);

        Assert.Equal(isOver ? 1 : 0, sara.Line.Sent("GET /v2/friend").Count);
        Assert.Equal(isOver, chat.IsDestroyed);
    }

    [Fact]
    public void AStickerLeavesTheDraftAndABoughtPackOpensAtOnce()
    {
        var (sara, tom) = TwoFriends();
        World.Change(sara.UserId, me => (me.Player.coin, me.Player.gem) = (100_000, 5000));
        // The purse was changed on the server. Without a forced fetch the client would go on with
        // the old amount when it offers the pack.
        sara.Wait(() => sara.Get<AllData>().GetThisPlayerData(forceFetch: true));
        var toms = OpenChat(tom);
        var chat = OpenChat(sara);
        sara.Type("draft");
        Press(sara, chat.Find<Button>("Stickers")!);
        var tab = chat.FindAll<ChatStickerPopupToggle>().First(tab => tab.IsLocked);
        Press(sara, tab);
        Press(sara, sara.Find<ShopPopupPicSticker>()!.FindAll<PriceButton>().First(button => button.ActiveInTree));
        // The shop may have closed itself after the purchase, so a missing popup is fine here.
        sara.Find<ShopPopupPicSticker>()?.ClosePopup();
        Press(sara, chat.Find<Sticker>()!);

        // The content is a pair in JSON that begins with the pack's id. It matches the tab just
        // bought, so the first sticker on view came from that pack without another tap on it.
        Assert.StartsWith($"{{\"Item1\":{tab.PackId},\"Item2\":", Assert.Single(Contents(toms)));
        Assert.Equal("draft", chat.Find<SubmitField>()!.Text);
        Press(tom, toms.Bubbles[0].contentHolder);
        Assert.NotNull(tom.Find<ChatOptionPopup>());
    }

    [Fact]
    public void ASlowSecondTapOnALockedStickerPackDoesNotBuyIt()
    {
        var (sara, _) = TwoFriends();
        World.Change(sara.UserId, me => me.Player.coin = 100_000);
        sara.Wait(() => sara.Get<AllData>().GetThisPlayerData(forceFetch: true));
        var chat = OpenChat(sara);
        Press(sara, chat.Find<Button>("Stickers")!);
        // Keeps a point and not the toggle. All three presses land there, on whatever covers it at
        // that moment. The second must cost nothing, while the third, two seconds later, does buy.
        var place = chat.FindAll<ChatStickerPopupToggle>().First(tab => tab.IsLocked).ScreenRect.Center;
        sara.Press(place);
        sara.Play(1.2);
        sara.Press(place);
        sara.Play(2);
        Assert.Equal(100_000, sara.Account.Player.coin);
        sara.Press(place);
        sara.Play(2);
        Assert.NotEqual(100_000, sara.Account.Player.coin);
    }

    [Fact]
    public void AGiftIsPaidOnceAndCelebratedOnceOnEachSide()
    {
        var (sara, tom) = TwoFriends();
        var coins = tom.Account.Player.coin;
        World.Do(server => server.Get<FriendGifts>().Give(sara.UserId, tom.UserId, FriendGifts.ForNewFriends));
        var given = OpenChat(sara).Bubbles[0];
        var got = OpenChat(tom).Bubbles[0];
        tom.Play(2);
        Assert.False(given.Find<Button>("Accept")!.Active);
        // With an answer 0.1 seconds away, the second press comes while the first is still under
        // way. Just one call may go out and 200 coins may come in.
        tom.Line.Delay = 0.1;
        var button = got.Find<Button>("Accept")!.ScreenRect.Center;
        tom.Press(button);
        tom.Press(button);
        tom.Play(8);
        Assert.True(HasFullHeart(given));
        // The giver's heart is full already, but the receiver's waits until the reward popup is
        // closed.
        Assert.False(HasFullHeart(got));

        tom.Find<RewardPopup>()!.ClosePopup();
        tom.Play(8);
        Assert.True(HasFullHeart(got));
        AssertShows(tom, got, "chat.gift_received_2");
        Assert.Single(tom.Line.Sent("received_player_gift"));
        Assert.Equal(coins + 200, tom.Get<AllData>().thisPlayer!.coin);

        // A celebration would begin with the half heart.
        Press(sara, sara.Find<ChatFriendPopup>()!.closeButton!);
        sara.Press(sara.Find<FriendCard>()!);
        // Stops as soon as the gift is on view, so a celebration that started over would be caught
        // at its half heart.
        sara.PlayUntil(() => sara.Find<ChatMessageFriendGift>() is not null, atMost: 3);
        Assert.True(HasFullHeart(sara.Find<ChatMessageFriendGift>()!));

        static bool HasFullHeart(ChatMessage gift) => gift.Find<GiftHeart>("FullHeart")!.Active;
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(6)]
    public void AGiftWhoseAnswerWasLostCountsAsReceivedAndReachesThePurse(double delay)
    {
        var (sara, tom) = TwoFriends();
        var coins = tom.Account.Player.coin;
        World.Do(server => server.Get<FriendGifts>().Give(sara.UserId, tom.UserId, FriendGifts.ForNewFriends));
        var gift = OpenChat(tom).Bubbles[0];
        tom.Play(8);
        tom.Line.LoseAnswerTo("received_player_gift");
        // At 0.1 the loss shows soon; at 6 the following calls are slow as well. The delay is
        // eased before the last 20 seconds, by which time the purse must hold the 200 coins
        // exactly once.
        tom.Line.Delay = delay;
        tom.Press(gift.Find<Button>("Accept")!);
        tom.Play(11);
        tom.Line.Delay = 0.1;
        tom.Play(20);

        Assert.False(gift.Find<Button>("Accept")!.Active);
        Assert.True(gift.Find<GiftHeart>("FullHeart")!.Active);
        AssertShows(tom, gift, "chat.gift_received_2");
        Assert.Equal(coins + 200, tom.Get<AllData>().thisPlayer!.coin);
    }

    [Fact]
    public void AMessageThatIsTakenBackTakesOnlyItsOwnMarkAlong()
    {
        var (sara, tom) = TwoFriends();
        var chat = OpenChat(tom);
        Write(tom, "old");
        Press(sara, OpenChat(sara).closeButton!);
        sara.Close();
        Write(tom, "unread");
        sara = sara.StartAgain().PlayUntilHome();
        AssertMark(true);
        // "old" was read before sara left, so taking it back leaves the mark of "unread". The
        // bubble disappears, and "unread" moves from index 1 to 0.
        TakeBack(0);
        AssertMark(true);
        Write(tom, "slip");
        TakeBack(1);
        AssertMark(true);
        TakeBack(0);
        AssertMark(false);

        Write(tom, "slip");
        AssertMark(true);
        TakeBack(0);
        AssertMark(false);
        // Now the same with sara out of reach: she learns of the new message, and later of its
        // removal, only by coming back.
        sara.Line.Cut();
        Write(tom, "unread");
        ComeBack(sara);
        AssertMark(true);
        sara.Line.Cut();
        TakeBack(0);
        ComeBack(sara);
        AssertMark(false);

        void AssertMark(bool isUnread)
        {
            sara.Play(1);
            Assert.Equal(isUnread, sara.Get<AllData>().FriendHaveNewMessage);
            Assert.Equal(isUnread, sara.Get<AllData>().Friends.KnownFriends[0].haveNewMessage);
        }

        void TakeBack(int index)
        {
            Press(tom, chat.Bubbles[index].Find<Node>("Remove")!);
            Press(tom, ButtonOf(tom.Find<ConfirmationPopup>()!, "chat.delete"));
            // The confirmation took the focus from the field, and the next Write types into what
            // has it.
            chat.Find<SubmitField>()!.Focus();
        }
    }

    [Fact]
    public void LinesThatABreakHasLostStandInTheFieldAgainInTheirOrder()
    {
        var (sara, tom) = TwoFriends();
        var chat = OpenChat(sara);
        var toms = OpenChat(tom);
        Write(sara, "0");
        // Comes after "0", which is delivered. The next three are still on their way when the line
        // is cut, so they return to the field in front of the unfinished draft.
        sara.Line.Delay = 2;
        Array.ForEach(["1", "2", "3"], text => Write(sara, text));
        sara.Type("and on");
        sara.Line.Cut();
        sara.Play(2);
        Assert.Equal("1 2 3 and on", chat.Find<SubmitField>()!.Text);
        Assert.Equal(["0"], Contents(toms));
    }

    /// <summary>
    /// The rows fit a limit of 500 UTF-16 units. 300 + 1 + 300 is too long, so the cut falls on the
    /// first space. An emoji of 2 units after 499 letters, or a family of 8 after 495, would
    /// straddle the limit and goes whole into the next message.
    /// </summary>
    public static TheoryData<string, string[]> TextsTooLongForOneMessage => new()
    {
        { $"{Letters(300)} {Letters(300)} {Letters(150)}", [Letters(300), $"{Letters(300)} {Letters(150)}"] },
        { $"{Letters(500)} {Letters(500)}", [Letters(500), Letters(500)] },
        { $"{Letters(499)}😀{Letters(2)}", [Letters(499), $"😀{Letters(2)}"] },
        { $"{Letters(495)}👨‍👩‍👧", [Letters(495), "👨‍👩‍👧"] },
    };

    /// <summary>
    /// The letter is one UTF-16 unit but two bytes in UTF-8, so a limit counted in bytes would cut
    /// these texts at half the length.
    /// </summary>
    static string Letters(int count) => new('ش', count);

    [Theory]
    [MemberData(nameof(TextsTooLongForOneMessage))]
    public void LostLinesThatAreTooLongTogetherAreSentOneAfterTheOther(string text, string[] messages)
    {
        var (sara, tom) = TwoFriends();
        var toms = OpenChat(tom);
        var chat = OpenChat(sara);
        var field = chat.Find<SubmitField>()!;
        field.Write(text);
        for (var sent = 0; sent < messages.Length; sent++)
        {
            // The field holds what is not yet sent, and Send takes only the first piece. The space
            // at a cut is dropped, so it is put back here for texts that have one.
            Assert.Equal(string.Join(text.Contains(' ') ? " " : "", messages[sent..]), field.Text);
            Press(sara, chat.Find<Button>("Send")!);
        }
        Assert.Equal("", field.Text);
        Assert.Equal(messages, Contents(toms));
    }
}
