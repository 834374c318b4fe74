/*
 * Checks the line of news in a match: which events are accepted, which one is shown and for how
 * long. The LogManager of the running match writes into a spot that the constructor adds and
 * connects, and the tests read the spot's only child. AddLog returns whether an entry was
 * accepted, and that is separate from being shown: an entry can be known, and block its repeat,
 * without a visible line.
 */
namespace Brelta.Client.Tests.Game;

public sealed class LogTests : IDisposable
{
    readonly MatchFixture match = new(GameMode.FakeOnline4Player);
    readonly LogsSpot spot = new();
    /// <summary>
    /// Field initialisers run from top to bottom, so the match exists before Instance is read.
    /// </summary>
    readonly LogManager log = LogManager.Instance!;

    public LogTests()
    {
        match.Root.Add(spot);
        log.tempLogInsSpot = spot;
    }

    public void Dispose() => match.Dispose();

    /// <summary>
    /// Fails if the spot holds more than one line, so every use also checks that older lines have
    /// made way.
    /// </summary>
    LogManager.Log? Shown => (LogManager.Log?)spot.Children.SingleOrDefault();

    string Text => Shown!.Find<TextPrefab>()!.GetText();

    Tile Street(int nth) => match.Tile(TileType.Street, nth);

    bool Offer(int street, bool reconnect = false) => log.AddLog(logType.OfferSell, 100, match.Me, tile: Street(street), reconnect: reconnect);

    [Fact]
    public void OnlyTheNewestLineShowsAndLeavesByItself()
    {
        match.Me.EconomySpend(30, logType.Tax, new() { Tile = Street(0) });
        match.Me.EconomySpend(40, logType.Rent, new() { Tile = Street(0), Peer = match[1] });
        Assert.Contains("40", LocalizationManager.ToWesternDigits(Text));
        // After 5.9 seconds the line is still there, after 6.1 it is gone.
        match.Play(0.3 + 4.5 + 1.1);
        Assert.NotNull(Shown);
        match.Play(0.2);
        Assert.Null(Shown);
    }

    [Fact]
    public void AnOfferStandsOnceUntilItEnds()
    {
        Assert.True(Offer(0));
        Assert.False(Offer(0));
        Assert.True(Offer(1));
        log.DestroyLogForOfferTile(Street(0).GetId());
        // Ending the offer of street 0 leaves the shown line alone, because that one belongs to
        // street 1.
        Assert.NotNull(Shown);
        Assert.True(Offer(0));
        // Only street 1 is in the snapshot, so street 0's offer is forgotten and its line, the
        // newest, disappears. Street 0 can then be offered again, while street 1 is still known.
        log.RemoveMarketplaceLogsNotInSnapshot(new HashSet<int> { Street(1).GetId() });
        Assert.Null(Shown);
        Assert.True(Offer(0));
        Assert.False(Offer(1));
    }

    [Fact]
    public void LinesFromBeforeAReturnAreKnownButNotShown()
    {
        // Accepted without a line, yet it still blocks the same offer afterwards until ClearLogs
        // forgets it.
        Assert.True(Offer(0, reconnect: true));
        Assert.Null(Shown);
        Assert.False(Offer(0));
        log.ClearLogs();
        Assert.True(Offer(0));
    }

    [Fact]
    public void ATeamIsDeclaredBrokeOnce()
    {
        Assert.True(log.AddTeamBrokeLog(0));
        // 0 and 2 count as the same team, so the second call adds nothing; 1 belongs to the other.
        Assert.False(log.AddTeamBrokeLog(2));
        Assert.True(log.AddTeamBrokeLog(1));
        Assert.Contains(LocalizationManager.Get("game.blue"), Text);
    }

    [Fact]
    public void ANameCannotDressTheLine()
    {
        // The name carries a size tag and an open brace; neither may change how the line looks or
        // keep the amount from being filled in.
        match.Me.config.playerInfo.playerName = "<size=900>Ali{</size>";
        log.AddLog(logType.Tax, 150, match.Me, tile: Street(0));
        Assert.DoesNotContain("<size", Text);
        Assert.Contains("۱۵۰", Shown!.Find<TextPrefab>()!.Text);
    }

    [Theory]
    [InlineData("fa")]
    [InlineData("en")]
    public void TwoLongNamesLeaveRoomForTheWholeLine(string region)
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        match.Me.config.playerInfo.playerName = "MohammadMahdi83";
        match[1].config.playerInfo.playerName = "Mohammadreza1380";
        // Chosen after the region is set, because tile names depend on the language.
        var longest = GameManager.Instance!.boardManager!.tiles.MaxBy(tile => tile.GetName().Length);
        foreach (var type in Enum.GetValues<logType>().Skip(1))
        {
            log.AddLog(type, 1150, match.Me, receiver: match[1], tile: longest);
            // Brings the layout up to date; IsCut and the size are read without playing a frame.
            match.Arrange();
            var letters = Shown!.Find<TextPrefab>()!;
            // A width above 100 rules out a line that counts as uncut only because it was hardly
            // laid out.
            Assert.True(letters is { IsCut: false, Size.X: > 100 }, Text);
        }
    }
}
