/*
 * Checks how LocalizationManager chooses the language, looks up texts, converts digits, reads
 * typed numbers and words errors. The manager is static, so a test first sets up the region it
 * needs, mostly through LiveIn, and only then asks for a text. xUnit builds a new instance for
 * each row of data, which gives each case its own HeadlessHost with its preferences, clock and
 * log.
 */
namespace Brelta.Client.Tests.Localization;

public sealed class LocalizationTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Stores the code of the region first and then lets the manager apply it, so that the language
    /// comes from the preference and not from the time zone.
    /// </summary>
    static void LiveIn(Region region)
    {
        Preferences.Current.Set(LocalizationManager.AccountRegionPrefsKey, LocalizationManager.RegionToCode(region));
        LocalizationManager.EnsureLanguageApplied();
    }

    /// <summary>
    /// The zones are chosen to trip up a careless search: "Tirane" contains the letters of Iran,
    /// and Newfoundland has the same 03:30 with the other sign. A stored code that is unknown does
    /// not count as Persian.
    /// </summary>
    [Theory]
    [InlineData(null, "Asia/Tehran", Language.Persian)]
    [InlineData(null, "Iran Standard Time", Language.Persian)]
    [InlineData(null, "Europe/Paris", Language.English)]
    [InlineData(null, "Europe/Tirane", Language.English)]
    [InlineData(null, "(UTC+03:30) Home", Language.Persian)]
    [InlineData(null, "(UTC-03:30) Newfoundland", Language.English)]
    [InlineData("en", "Asia/Tehran", Language.English)]
    [InlineData("nonsense", "Europe/Paris", Language.English)]
    public void TheStoredRegionAndElseTheTimeZoneDecideTheLanguage(string? stored, string zone, Language expected)
    {
        if (stored is not null)
            Preferences.Current.Set(LocalizationManager.AccountRegionPrefsKey, stored);
        // The offset is zero in all rows, so the name of the zone alone can decide.
        host.Clock.TimeZone = TimeZoneInfo.CreateCustomTimeZone(zone, TimeSpan.Zero, zone, zone);
        LocalizationManager.Bootstrap();
        Assert.Equal(expected, LocalizationManager.CurrentLanguage);
        Assert.Equal(expected == Language.Persian, host.RightToLeft);
    }

    [Fact]
    public void TheServersRegionWinsIsStoredAndAnnounced()
    {
        LiveIn(Region.Persian);
        List<Language> announced = [];
        LocalizationManager.LanguageChanged += announced.Add;

        // The blanks and the long form are accepted, but what gets stored is the short code "en".
        LocalizationManager.SyncAccountRegionFromPlayerMeta(" English ");
        Assert.Equal("Try again", LocalizationManager.Get("home.retry"));
        Assert.Equal("en", Preferences.Current.GetText(LocalizationManager.AccountRegionPrefsKey));

        LocalizationManager.SyncAccountRegionFromPlayerMeta("de");
        LocalizationManager.SetLanguage(Language.Persian);
        // Three calls lead to two announcements, and neither is Persian: SetLanguage does not get
        // past the region of the account.
        Assert.Equal([Language.English, Language.English], announced);
    }

    [Fact]
    public void AMissingTextShowsItsKeyAndSaysSo()
    {
        // A text that is missing shows up on the screen as its key and in the log with its table
        // and language. EmptyKey is the exception, as its text is empty on purpose.
        LiveIn(Region.Persian);
        Assert.Equal("home.no_such_text", LocalizationManager.Get("home.no_such_text"));
        Assert.Contains(host.Lines, line => line.Text == "[Localization] Missing 'home.no_such_text' in 'UI' for Persian.");
        Assert.Equal("", LocalizationManager.Get(LocalizationManager.EmptyKey));
    }

    /// <summary>
    /// Persian and Arabic digits both become Latin ones abroad. The 40 inside the tag and the 0 of
    /// the placeholder must stay, or the markup and the later formatting would break, whereas a
    /// lone "&gt;" or "}" protects nothing.
    /// </summary>
    [Theory]
    [InlineData(Region.Persian, "Level 12", "Level ۱۲")]
    [InlineData(Region.Foreign, "سطح ۱۲ ٣", "سطح 12 3")]
    [InlineData(Region.Persian, "<size=40>12</size> {0}", "<size=40>۱۲</size> {0}")]
    [InlineData(Region.Persian, "5 > 3 }", "۵ > ۳ }")]
    public void DigitsFollowTheLanguageButNotInTagsAndPlaceholders(Region region, string text, string expected)
    {
        LiveIn(region);
        Assert.Equal(expected, LocalizationManager.NormalizeForDisplay(text));
    }

    [Theory]
    [InlineData(Region.Persian)]
    [InlineData(Region.Foreign)]
    public void ANameKeepsTheDigitsItWasWrittenWith(Region region)
    {
        LiveIn(region);
        // The name mixes a Latin and a Persian 7, so a conversion in either direction would change
        // it. Escape is what keeps it whole, and a name has to pass through it before it is
        // displayed.
        var name = RichText.Escape("Ali7۷");
        Assert.Equal(name, LocalizationManager.NormalizeForDisplay(name));
    }

    [Fact]
    public void ArgumentsAreFilledInTheWayPeopleReadThem()
    {
        LiveIn(Region.Persian);
        // A number is grouped and gets Persian digits, a fraction keeps its point, and an argument
        // that is already a string has its digits converted too.
        Assert.Equal("نسخهٔ ۱۲,۵۰۰", LocalizationManager.GetFormatted("home.new_version", 12500));
        Assert.Equal("نسخهٔ ۲.۵", LocalizationManager.GetFormatted("home.new_version", 2.5));
        Assert.Equal("نسخهٔ ۱.۴", LocalizationManager.GetFormatted("home.new_version", "1.4"));
    }

    /// <summary>
    /// Separators of thousands and blanks are dropped, whichever script they come from. The whole
    /// text has to be a number: "12a" is not read as 12, and a failure leaves 0 in the value.
    /// </summary>
    [Theory]
    [InlineData("۱٬۲۳۴", true, 1234)]
    [InlineData(" 1,234 ", true, 1234)]
    [InlineData("1 234", true, 1234)]
    [InlineData("-٣", true, -3)]
    [InlineData("12a", false, 0)]
    [InlineData(" ", false, 0)]
    public void TypedNumbersAreRead(string typed, bool valid, int expected)
    {
        Assert.Equal(valid, LocalizationManager.TryParseNumber(typed, out var value));
        Assert.Equal(expected, value);
    }

    /// <summary>
    /// In Persian a text in Latin letters alone is replaced, even a readable one such as "Not
    /// found", while one with Persian words stays. In English only words joined by an underscore
    /// are taken for a code, so "closed" and "AB12" stay. "_1_" has no letters and is kept in both.
    /// </summary>
    [Theory]
    [InlineData("MATCH_NOT_FOUND", true, true)]
    [InlineData("enter_failed", true, true)]
    [InlineData("closed", true, false)]
    [InlineData("Not found", true, false)]
    [InlineData("AB12", true, false)]
    [InlineData("_1_", false, false)]
    [InlineData("کاربر user پیدا نشد", false, false)]
    [InlineData("", false, false)]
    public void PlayersReadNoErrorCodes(string text, bool replacedInPersian, bool replacedInEnglish)
    {
        foreach (var (region, replaced) in new[] { (Region.Persian, replacedInPersian), (Region.Foreign, replacedInEnglish) })
        {
            LiveIn(region);
            var expected = replaced ? LocalizationManager.Get("error.server_rejected") : text;
            Assert.Equal(expected, LocalizationManager.ToUserFacingError(text, "error.server_rejected"));
        }
    }

    [Fact]
    public void ServerTextsFallBackToTheOtherLanguageOrThePlainText()
    {
        LiveIn(Region.Persian);
        // A blank text counts as missing. Pick tries the other language before the legacy text and
        // trims what it finds, while PickPreferLegacy turns that order round.
        Assert.Equal("Hello", LocalizationManager.Pick(" ", " Hello ", "Salam"));
        Assert.Equal("Salam", LocalizationManager.PickPreferLegacy("", "Hello", "Salam"));
        Assert.Equal("دو", LocalizationManager.PickAt(["یک", "دو"], ["one"], null, 1));
        // Index 1 lies beyond the only English entry and there is no Persian list, so the result
        // is empty and nothing is thrown.
        Assert.Equal("", LocalizationManager.PickAt(null, ["one"], null, 1));
    }
}
