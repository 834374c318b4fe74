/*
 * Checks how ages, digits in chat, friend-card summaries and gift-package replies become what the
 * player reads. Each theory hands literal input to one formatter, parser or chat bubble and
 * compares the result with localized text or parsed fields. JSON in the inline data is written
 * with single quotes, which the tests turn into double quotes before use.
 */
namespace Brelta.Client.Tests.Social;

public sealed class FriendWordsTests : SocialFixture
{
    [Theory]
    [InlineData(-5, "chat.moments_ago", 0)]
    [InlineData(3599, "chat.minutes_ago", 59)]
    [InlineData(3600, "chat.hours_ago", 1)]
    [InlineData(30 * 86400 - 1, "chat.days_ago", 29)]
    [InlineData(30 * 86400, "chat.over_month_ago", 0)]
    public void TimesAreToldInWholeUnitsFromSecondsOrMilliseconds(int secondsAgo, string key, int count)
    {
        // Counting back from the game's clock keeps the edges exact: 3599 seconds are 59 whole
        // minutes, 3600 are 1 hour, and one second short of 30 days is still 29 days. A time 5
        // seconds ahead reads as moments ago.
        var then = Game.Clock.Now.ToUnixTimeSeconds() - secondsAgo;
        Assert.All([then, then * 1000], time => Assert.Equal(LocalizationManager.GetFormatted(key, count), TimeAgoFormatter.GetTimeAgoTextFromUnixTimestamp(time)));
    }

    [Theory]
    [InlineData("کد من LZ4C7H و سنم 12", "کد من LZ4C7H و سنم ۱۲")]
    [InlineData("آیدیم ali_2000 و کد SALAM-2024", "آیدیم ali_2000 و کد SALAM-2024")]
    [InlineData("ببین: https://site.ir/12?id=3", "ببین: https://site.ir/12?id=3")]
    [InlineData("دوستت دارم <3، علی_2000 <30", "دوستت دارم <3، علی_۲۰۰۰ <۳۰")]
    public void ACodeInAChatKeepsItsDigits(string written, string shown)
    {
        var bubble = Game.Root.Add(new ChatMessage(isOwn: true));
        bubble.SendMessage(written, null, info: null, seat: null);
        // A free-standing 12 turns Persian, as does 2000 behind a Persian name, but digits in a
        // Latin name, a code or a link stay. The heart <3 stays too, while <30 is a number.
        Assert.Contains(bubble.FindAll<TextPrefab>(), label => label.Text == shown);
    }

    [Theory]
    [InlineData("{'Item1':1,'Item2':2}", "chat.sticker")]
    [InlineData(".ThisIsAFriendGiftStructure.x/y", "chat.gift_sent")]
    [InlineData("{'friendGiftPackage':true}", "chat.gift_sent")]
    public void ACardNamesStickersAndGifts(string last, string key) => Assert.Equal(
        LocalizationManager.Get("friend.you") + LocalizationManager.Get(key), FriendCard.GetLastMessageDisplayText(last.Replace('\'', '"'), isSentByMe: true, "Ann"));

    [Theory]
    [InlineData("[{'id':'a','nameFa':'x'},null,{'id':'off','isActive':'False'}]")]
    [InlineData("{'data':{'packages':[{'id':'a','name_fa':' ','nameFa':'x','isActive':'no'}]}}")]
    [InlineData(@"'{\'Packages\':[{\'id\':\'a\',\'name_fa\':\'x\',\'rewards\':7}]}'")]
    public void GiftPackagesAreFoundInEveryFormOfTheReply(string reply)
    {
        // The null entry and the one with isActive 'False' drop out, yet 'no' does not switch a
        // package off. A blank name_fa gives way to nameFa, and the last form is JSON inside a
        // JSON string.
        var package = Assert.Single(AllData.ParseFriendGiftPackagesJson(reply.Replace('\'', '"')));
        Assert.Equal("a", package.id);
        Assert.Equal("x", package.name_fa);
    }
}
