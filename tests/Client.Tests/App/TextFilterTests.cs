/*
 * Checks that the chat filter masks listed words only where they stand as whole words, whatever
 * their case or keyboard.
 */
namespace Brelta.Client.Tests.App;

public sealed class TextFilterTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("You BAD, bad player!", "You ***, *** player!")]
    [InlineData("badminton is not_bad", "badminton is not_bad")]
    [InlineData("a+b", "***")]
    [InlineData("اين كار زشت است", "این کار *** است")]
    [InlineData("چه کلکی زدی", "چه *** زدی")]
    [InlineData("آرش، آشغال!", "آرش، ***!")]
    [InlineData("خوش\u200Cزشت زشت\u200Cها", "خوش\u200Cزشت زشت\u200Cها")]
    [InlineData("", "")]
    public void BannedWordsAreMaskedAsWholeWords(string written, string shown)
    {
        // One entry is blank and one was typed on an Arabic keyboard, as the server's list may have them.
        TextFilter.UpdateList(["bad", "", " ", "a+b", "زشت", "كلكي", "اشغال"]);
        Assert.Equal(shown, TextFilter.Clean(written));
    }

    [Fact]
    public void AMissingListKeepsTheOldOne()
    {
        // This test supplies no words, so "Stupid" can be masked only if null leaves the earlier
        // list in force.
        TextFilter.UpdateList(null);
        Assert.Equal("*** player", TextFilter.Clean("Stupid player"));
    }
}
