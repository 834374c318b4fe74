/*
 * Plays friend and clan chats on a device against the test server and checks how pages of history
 * join up with lines that arrive live. A page holds 15 messages, and More fetches older ones until
 * it hides at the beginning of the history. Lines are posted directly through Channels, while the
 * player opens, scrolls and presses on screen; the last test asks AllData for pages without a
 * screen.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Social;

/// <summary>The first page of a chat's history is lost, and what has been written stands in its order all the same.</summary>
public sealed class ChatHistoryTests : ClansFixture
{
    const string History = "GET /v2/channel/{id}";

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void AFirstPageThatWasLostIsOfferedAndThenStandsInOrderAndCountsAsRead(bool isClan, bool comesAfterABreak)
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var clanId = ClanOf("Lions", open: true, ava, ben);
        World.Do(server => server.Get<Friendships>().Join(ava.UserId, ben.UserId));
        var channel = isClan ? ChatChannel.OfGroup(clanId) : ChatChannel.Between(ava.UserId, ben.UserId);
        List<string> written = [];
        Write(40);
        ava.AtHome();
        // The page is lost before the chat opens or, with the chat already filled, before the line
        // comes back and the chat begins anew.
        if (!comesAfterABreak)
            LosePages();
        ChatPopup chat = isClan ? Open<ChatGroupPopup>(ava) : OpenChat(ava);
        if (comesAfterABreak)
        {
            LosePages();
            ava.Line.Cut();
            ComeBack(ava);
        }

        var more = chat.Find<Button>("More")!;
        // One line arrives live, so the chat isn't empty although the 40 older lines are missing.
        Write(1);
        ava.Play(1);
        Assert.Equal(written[^1..], Contents(chat));
        Assert.DoesNotContain(chat.FindAll<EmptyState>(), notice => notice.ActiveInTree);
        World.Unscript(History);
        Press(ava, more);
        Assert.Equal(written[^15..], Contents(chat));

        // A later page is lost too; More has to stay, or the older lines could no longer be
        // reached.
        LosePages();
        more.FindAbove<ScrollView>()!.JumpTo(0);
        Press(ava, more);
        World.Unscript(History);
        Assert.True(more.ActiveInTree);
        while (more.ActiveInTree)
        {
            more.FindAbove<ScrollView>()!.JumpTo(0);
            Press(ava, more);
        }
        Assert.Equal(written, Contents(chat));

        ava.Close();
        var data = ava.StartAgain().PlayUntilHome().Get<AllData>();
        Assert.False(isClan ? data.GroupHaveNewMessage : data.FriendHaveNewMessage);

        // Only the newest message of all is still told, on which the way home depends.
        void LosePages() => World.Script(History, request => request.Limit() == 1 ? "{}" : throw ApiError.Invalid("no"));

        void Write(int lines)
        {
            for (var line = 0; line < lines; line++)
            {
                written.Add($"line {written.Count}");
                World.Do(server => server.Get<Channels>().Post(channel, ben.UserId, new { Content = written[^1], IsGroupMessage = isClan }));
            }
        }
    }

    /// <summary>
    /// Joins make no bubbles, so a press that stopped after one page of 15 would show nothing new;
    /// it goes on past all 700 to the text.
    /// </summary>
    [Fact]
    public void OnePressLeadsBackToWhatWasWrittenBeforeHundredsOfJoins()
    {
        var ava = NewPlayer("Ava");
        var channel = ChatChannel.OfGroup(ClanOf("Lions", open: true, ava));
        World.Do(server =>
        {
            var channels = server.Get<Channels>();
            channels.Post(channel, ava.UserId, new { Content = "long ago" });
            for (var join = 0; join < 700; join++)
                channels.Post(channel, ava.UserId, code: ChannelMessage.Joined);
        });
        var chat = Open<ChatGroupPopup>(ava.AtHome());
        Assert.Empty(chat.Bubbles);
        Press(ava, chat.Find<Button>("More")!);
        Assert.Equal(["long ago"], Contents(chat));
    }

    [Fact]
    public void AJoinAmongTheNewestLinesMakesTheChatNoLongerThanTwoPages()
    {
        var ava = NewPlayer("Ava");
        var channel = ChatChannel.OfGroup(ClanOf("Lions", open: true, ava));
        for (var line = 0; line < 150; line++)
            World.Do(server => server.Get<Channels>().Post(channel, ava.UserId, new { Content = $"{line}" }, line == 140 ? ChannelMessage.Joined : ChannelMessage.Chat));
        Assert.Equal(29, Open<ChatGroupPopup>(ava.AtHome()).Bubbles.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APageThatComesWhenTheChatHasBegunAnewLeavesNoGapInIt(bool isClan)
    {
        var ava = NewPlayer("Ava");
        var ben = NewPlayer("Ben");
        var clanId = ClanOf("Lions", open: true, ava, ben);
        var benId = ben.UserId;
        World.Do(server => server.Get<Friendships>().Join(ava.UserId, benId));
        var channel = isClan ? ChatChannel.OfGroup(clanId) : ChatChannel.Between(ava.UserId, benId);
        for (var line = 0; line < 60; line++)
            World.Do(server => server.Get<Channels>().Post(channel, benId, new { Content = $"{line}" }));
        var data = ava.AtHome().Get<AllData>();
        Assert.Equal("45", Next()![0].Content);

        // It has joined the channel, and the page is on its way.
        ava.Line.Delay = 1;
        var late = Ask();
        ava.Play(2.1);
        ava.Line.Delay = MemoryLine.UsualDelay;
        // The reset makes the next request start at the newest page again, while the late one
        // still belongs to the old run.
        data.ResetFriendCursor(benId);
        data.ResetGroupCursor();
        Assert.Equal("45", Next()![0].Content);
        ava.Play(3);
        Assert.True(late.IsCompletedSuccessfully);
        Assert.Equal("44", Next()![0].Content);

        Task<List<ChatMessageDto>?> Ask() => isClan ? data.LoadGroupChatHistory(clanId) : data.LoadFriendChatHistory(benId);

        List<ChatMessageDto>? Next() => ava.Wait(Ask);
    }
}
