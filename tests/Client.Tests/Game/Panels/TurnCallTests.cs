/*
 * Checks when a player who looks elsewhere is called to their turn or to an auction, and what ends
 * the call. Begin already starts a turn, so tests first give currentPlayer to another seat where
 * the call should come later, and start the player's own turn by setting currentPlayer and then
 * calling StartTurn. A call is seen in three ways: the count of calls for attention, the
 * Notification sound and the text of a TurnCall in the tree.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TurnCallTests : PanelFixture
{
    const int Pink = 7;

    /// <summary>
    /// The text is matched by its start or end, so "the chat, played by the device" both opens the
    /// chat and turns on automatic play.
    /// </summary>
    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("a tile's card", 1)]
    [InlineData("the price of an offer", 1)]
    [InlineData("a group to build on", 1)]
    [InlineData("a loan", 1)]
    [InlineData("the chat", 1)]
    [InlineData("another window", 1)]
    [InlineData("the chat, played by the device", 0)]
    public void TheOwnTurnCallsWhoLooksElsewhere(string at, int calls)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Manager.currentPlayer = Match[1];
        Me.isAutoPlayActive = at.EndsWith("device");
        Match.IsLeftAlone = at == "another window";
        if (at == "a tile's card")
            Panel<TileDetailBoughtPanel>().ShowTile(Match.Board.GetTileById(Pink)!);
        if (at == "the price of an offer")
            Panel<OfferPanel>().ShowSellOffer(Own(Pink));
        if (at == "a group to build on")
            Match.Board.ShowColorSetPanel(TileColor.Pink, Me);
        if (at == "a loan")
            Panel<TileLoanPanel>().ShowForTile(Own(Pink));
        if (at.StartsWith("the chat"))
            Panel<GameChatPanel>().Open();
        Match.Play(1);
        // Remembered so that the call can be shown to leave the open panels as they were.
        var open = Open();
        Match.Manager.currentPlayer = Me;
        Me.StartTurn();
        Match.Play(1);
        Assert.Equal(calls, Match.CallsForAttention);
        Assert.Equal(calls, Match.Audio.Played.Count(sound => sound == "Notification"));
        Assert.Equal(open, Open());
        // With another window in front and no panel open, the player is called and the sound is
        // played, but no TurnCall is on the screen.
        Assert.Equal(calls > 0 && open.Length > 0, IsCalled);

        // Either is enough.
        if (at == "the chat")
            Match.Manager.currentPlayer = Match[1];
        else
            Array.ForEach(open, popup => popup.Close());
        Match.Play(0.2);
        Assert.False(IsCalled);
    }

    [Theory]
    [InlineData("it is played by the device")]
    [InlineData("its time is over")]
    [InlineData("its player is out")]
    [InlineData("the match is over")]
    public void WhoeverWritesInTheirTurnIsCalledUntil(string end)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Manager.currentPlayer = Me;
        Me.StartTurn();
        Match.Play(1);
        Panel<GameChatPanel>().Open();
        Match.Play(1);
        Assert.True(IsCalled);

        // Two seconds of the turn have been played by now, so the duration less 2 reaches its end.
        if (end == "it is played by the device")
            Me.EnableAutoPlay();
        else if (end == "its time is over")
            Match.Play(Me.playerTurnManager.duration - 2);
        else if (end == "its player is out")
            Me.Broke();
        else
            Match.Manager.LocalGameOver();
        Match.Play(0.2);
        Assert.False(IsCalled);
        // Opening the chat afresh must not bring back a call that has ended.
        Panel<GameChatPanel>().Close();
        Panel<GameChatPanel>().Open();
        Match.Play(0.2);
        Assert.False(IsCalled);
    }

    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("the chat", 1)]
    [InlineData("another window", 1)]
    [InlineData("the chat, too poor to bid", 0)]
    [InlineData("the chat, out of the match", 0)]
    [InlineData("the chat, played by the device", 0)]
    public void WhoeverCanBidIsCalledToTheAuctionAndAgainWhenOutbid(string at, int calls)
    {
        Begin(GameMode.FakeOnline4Player);
        Match.Manager.currentPlayer = Match[1];
        Me.isBroke = at.EndsWith("match");
        Me.isAutoPlayActive = at.EndsWith("device");
        // In these cases 19 coins are too few for a bid and 800 are enough.
        Me.config.money = at.EndsWith("bid") ? 19 : 800;
        Match.IsLeftAlone = at == "another window";
        if (at.StartsWith("the chat"))
            Panel<GameChatPanel>().Open();
        Match.Play(1);
        // The word appears only where a panel hides the table. For another window the call is
        // counted without it.
        var isHidden = calls > 0 && !Match.IsLeftAlone;
        var auctions = Auction(starter: 1);
        AssertCalled(calls, isHidden);

        // A raise by somebody else is no news.
        auctions.TryRaiseBid(Match[2], serverMessage: false, out _);
        AssertCalled(calls, isHidden);
        // The player's own bid takes the word away and adds no call.
        auctions.HandleLocalBidRequested();
        AssertCalled(calls, isCalled: false);
        // Being outbid calls once more, so the total doubles: 1 becomes 2, and 0 stays 0 for those
        // who cannot bid or need no call.
        auctions.TryRaiseBid(Match[3], serverMessage: false, out _);
        AssertCalled(2 * calls, isHidden);

        if (isHidden)
            Panel<GameChatPanel>().Close();
        AssertCalled(2 * calls, isCalled: false);
    }

    [Fact]
    public void WhoeverHasBeenCalledIsNotCalledAgainWhileTheirPartnerBids()
    {
        Begin(GameMode.FakeOnline2Vs2Player);
        Panel<GameChatPanel>().Open();
        Match.Manager.currentPlayer = Match[1];
        // Seat 2 is the partner, and an auction that the partner starts calls nobody.
        var auctions = Auction(starter: 2);
        AssertCalled(0, isCalled: false);
        // The seats raise in the order 1, 2, 1, 2, 1, 2. The first raise, by an opponent, makes
        // the one call, and the other five must add none.
        for (var raise = 0; raise < 6; raise++)
        {
            auctions.TryRaiseBid(Match[raise % 2 + 1], serverMessage: false, out _);
            AssertCalled(1, isCalled: true);
        }
    }

    [Fact]
    public void AKeyThatIsPressedAtItsWordLeavesTheBuildingPanelAndBuildsNothing()
    {
        Begin(GameMode.FakeOnline4Player);
        PressKeys.Stand();
        Match.Manager.currentPlayer = Match[1];
        foreach (var street in Match.Board.GetTilesByColor(TileColor.Brown))
            Own(street.GetId());
        Match.Board.ShowColorSetPanel(TileColor.Brown, Me);
        Match.Play(2);
        Match.Manager.currentPlayer = Me;
        Me.StartTurn();
        Match.Play(0.5);
        Match.Press(Key.Space);
        Match.Play(0.5);
        Assert.False(GameUICache.TryGet<TileColorSetPanel>(out _));
        // The key has to count once: it leaves the panel without also pressing the build button.
        Assert.Equal(0, Match.Board.GetTileById(1)!.GetHouseCount());
    }

    [Fact]
    public void TheCallToAnAuctionGoesWithIt()
    {
        Begin(GameMode.FakeOnline4Player);
        Panel<GameChatPanel>().Open();
        Match.Manager.currentPlayer = Match[1];
        Auction(starter: 1);
        AssertCalled(1, isCalled: true);
        // The whole countdown is played on top of the time that AssertCalled took, so the auction
        // has run out.
        Match.Play(AuctionRules.CountdownSeconds);
        Assert.False(Calls("auction.auction"));
    }

    /// <summary>
    /// Plays a moment first so that a call can appear or vanish. The number is the total since the
    /// match began, not since the last check.
    /// </summary>
    void AssertCalled(int calls, bool isCalled)
    {
        Match.Play(0.2);
        Assert.Equal(calls, Match.CallsForAttention);
        Assert.Equal(calls, Match.Audio.Played.Count(sound => sound == "Notification"));
        Assert.Equal(isCalled, Calls("auction.auction"));
    }

    GameUIPopup[] Open() => [.. Match.Root.FindAll<GameUIPopup>().Where(popup => popup.IsOpen)];

    bool IsCalled => Calls("game.your_turn");

    /// <summary>
    /// Auction offers tile 1, so its name is the one that belongs in the auction text.
    /// </summary>
    bool Calls(string key) => Match.Root.FindAll<TurnCall>().Any(call => call.Find<TextPrefab>()!.GetText() == LocalizationManager.GetFormatted(key, Match.Board.GetTileById(1)!.GetName()));
}
