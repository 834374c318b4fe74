/*
 * Checks how messages from the Nakama listing become the game's own chat messages. Received
 * scripts one message as the answer and fetches it through Handler; Loader then turns it into what
 * the chat shows, so the tests built on it cover both steps. Broken, forged and deleted content
 * goes in, and the tests fix what is kept of it.
 */
using Nakama;

namespace Brelta.Client.Tests.Social;

public sealed class ChatCallTests : SocialFixture
{
    const string Listing = "GET /v2/channel/c";
    const string TheServer = "00000000-0000-0000-0000-000000000000";

    IApiChannelMessage Received(string content, int code = 0, string sender = "ann")
    {
        BuiltIns.Answer(Listing, ListOf("messages", [ChannelMessage("m1", content, code, sender)]));
        return Finish(Handler.GetLastMessage("c")).Data![0];
    }

    /// <summary>
    /// With code 0 or 1 the sender named by Nakama outweighs the SenderId in the content. The
    /// content is believed where the sender is TheServer or missing, or the code is 6.
    /// </summary>
    [Theory]
    [InlineData(0, "ann", "ann")]
    [InlineData(1, "ann", "ann")]
    [InlineData(0, TheServer, "victim")]
    [InlineData(0, "", "victim")]
    [InlineData(6, "ann", "victim")]
    public void NoPlayerCanWriteAsAnother(int code, string sender, string expected) =>
        Assert.Equal(expected, Loader.LoadChat(Received("{'SenderId':'victim'}", code, sender))!.SenderId);

    /// <summary>
    /// A Timestamp that can't be read is dropped and the text kept. Content with a number as its
    /// second Content and a list as partyCount is shown whole, as raw text.
    /// </summary>
    [Theory]
    [InlineData("plain words", "plain words")]
    [InlineData("{'content':'hi','Timestamp':'never'}", "hi")]
    [InlineData("{'Content':'hi','Content':7,'partyCount':[]}", "{'Content':'hi','Content':7,'partyCount':[]}")]
    public void WhatCanBeReadOfABrokenMessageIsShown(string content, string text) => Assert.Equal(Json(text), Loader.LoadChat(Received(content))!.Content);

    /// <summary>
    /// The content holds no more than the donation; the flags, requestId from its id and
    /// channelMessageId from the message's id are filled in on loading.
    /// </summary>
    [Theory]
    [InlineData("{'donation':{'id':'r1'}}")]
    [InlineData("{'donation':{'id':'r1','expiresAt':'never'}}")]
    public void ADonationIsTiedToItsRequestAndItsMessage(string content)
    {
        var message = Loader.LoadChat(Received(content))!;
        Assert.True(message.IsGroupMessage);
        Assert.True(message.isDonationMessage);
        Assert.Equal("r1", message.donationRequestId);
        Assert.Equal("r1", message.donation!.requestId);
        Assert.Equal("m1", message.donation.channelMessageId);
    }

    [Fact]
    public void TheFirstPageGoesBackUntilEnoughWasWrittenAndComesOldestFirst()
    {
        ServiceLocator.Register(Handler);
        BuiltIns.Answer("GET /v2/user", ListOf("users", [User("ann")]));
        // Of the newest 15, one is deleted and ten carry code 3. The four that are left are too
        // few, so the second page is fetched as well: 4 + 15 = 19.
        var newest = Enumerable.Range(0, 15).Select(number => ChannelMessage($"{number}", number == 0 ? "{'deletedMessage':true}" : "{}", code: number < 5 ? 0 : 3));
        var older = Enumerable.Range(15, 15).Select(number => ChannelMessage($"{number}", "{}"));
        BuiltIns.Answer(Listing, ListOf("messages", newest, "'next_cursor':'a',"), ListOf("messages", older, "'next_cursor':'b',"));

        var page = Finish(Handler.GetChatHistory("c", "")).Data!;
        var history = Finish(Loader.LoadChatHistory(page.MessagesList));

        Assert.Equal("b", page.Cursor);
        Assert.Equal(30, page.MessagesList.Count);
        Assert.Equal(19, history.Count);
        Assert.Equal("29", history[0].id);
        Assert.Equal("1", history[^1].id);
        Assert.Equal("Name of ann", history[0].SenderName);
        Assert.Equal("15", Finish(Handler.GetChatHistory("c", "b")).Data!.MessagesList[0].MessageId);
        // An empty cursor asks for the newest page, null for nothing at all.
        Assert.Null(Finish(Handler.GetChatHistory("c", null)).Data);
    }

    [Fact]
    public void ThePreviewIsTheNewestMessageThatIsLeftAndReadable()
    {
        // The first is deleted and the second is no JSON, so the third is the preview. LoadChat
        // would show such plain text, but the preview passes over it.
        string[] newestFirst = ["{'deletedMessage':true}", "rubbish", "{'Content':'newer'}", "{'Content':'older'}"];
        BuiltIns.Answer(Listing, ListOf("messages", newestFirst.Select(content => ChannelMessage("m", content))));
        Assert.Equal(new(true, "newer"), Finish(Handler.GetLastNonDeletedChannelMessagePreview("c")));
    }
}
