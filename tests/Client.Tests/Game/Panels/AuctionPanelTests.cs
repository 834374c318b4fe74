/*
 * Checks the auction panel from two sides. The first tests hand it made-up view data through
 * ShowPanel and UpdateView and watch sounds, callbacks and closing; the last two start a real
 * auction and check what presses do to its bid and leader. Begin has to come first in each test,
 * because it sets up the match that the data, the panel and the presses rely on.
 */
namespace Brelta.Client.Tests.Game;

public sealed class AuctionPanelTests : PanelFixture
{
    /// <summary>
    /// Collects the callbacks in the order they arrive, so a missing, doubled or late one shows up
    /// in a single comparison.
    /// </summary>
    readonly List<string> requests = [];

    /// <summary>
    /// Seat 0 is the person at the device. At least one bid is needed, since Max throws on an empty
    /// list. With 0 seconds left the bid is closed, and the reason given here is what a refused
    /// press shows.
    /// </summary>
    AuctionPanelData Data(float seconds, params (int Seat, int Bid, bool GaveUp)[] bids) => new()
    {
        Tile = Match.Board.GetTileById(1)!,
        TileName = "",
        TileSprite = "",
        RemainingSeconds = seconds,
        HighestBid = bids.Max(bid => bid.Bid),
        CanBid = seconds > 0,
        BidDisabledReason = LocalizationManager.Get("auction.auction_over"),
        CanGiveUp = true,
        Participants = [.. bids.Select(bid => new AuctionParticipantViewData("", bid.Seat, bid.Bid, bid.GaveUp, bid.Seat == 0, PlayerColorType.Blue))],
    };

    [Fact]
    public void EachChangeIsHeardOnce()
    {
        Begin(GameMode.FakeOnline4Player);
        var panel = Panel<AuctionPanel>();
        // Returns only the sounds that this one update added, sorted by name, so the order in
        // which they were played doesn't matter.
        List<string> Heard(AuctionPanelData data)
        {
            var before = Match.Audio.Played.Count;
            panel.UpdateView(data);
            return [.. Match.Audio.Played.Skip(before).Order()];
        }

        panel.ShowPanel(Data(5, (0, 10, false), (1, 0, false)), () => { }, () => { });
        Assert.Equal([], Heard(Data(4.2f, (0, 10, false), (1, 0, false))));
        // The tick fits a countdown rounded up: 4.2 still shows 5 and is silent, 4 is a new
        // second, 0.01 shows 1, and 0 makes no sound. The bid is heard because the highest one
        // rises from 10 to 20.
        Assert.Equal(["Bid", "Tik"], Heard(Data(4, (1, 20, false), (0, 10, false))));
        Assert.Equal([], Heard(Data(4, (1, 20, false), (0, 10, false))));
        Assert.Equal(["GiveUp", "Tik"], Heard(Data(0.01f, (1, 20, false), (0, 10, true))));
        Assert.Equal([], Heard(Data(0, (1, 20, false), (0, 10, true))));

        // A kept panel forgets the auction, and nothing in the next one is news.
        panel.ResetPanel();
        Match.Play(0.5);
        Match.Press(panel.giveUpButton);
        AssertRefused("auction.auction_over");
        // A bid of 30 and a seat that gave up would both be heard in a running auction; after the
        // reset they are merely where the new one starts.
        Assert.Equal([], Heard(Data(5, (1, 30, false), (0, 20, true))));
    }

    [Fact]
    public void ButtonsAskOrSayWhyNotAndTheStampEndsIt()
    {
        Begin(GameMode.FakeOnline4Player);
        var panel = Panel<AuctionPanel>();
        panel.ShowPanel(Data(3, (0, 10, false)), () => requests.Add("bid"), () => requests.Add("give up"));
        Match.Play(0.5);
        Match.Press(panel.bidButton);
        Match.Press(panel.giveUpButton);
        panel.UpdateView(Data(0, (0, 10, false)));
        // No second "bid" may reach the list: at 0 seconds the press is answered with the reason
        // alone.
        Match.Press(panel.bidButton);
        AssertRefused("auction.auction_over");

        panel.PlaySoldStampThenClose(-1, () => requests.Add("sold"));
        // The stamp still holds the panel open after 0.6 seconds; by 0.75 it has closed and "sold"
        // has been called.
        Match.Play(0.6);
        Assert.True(panel.IsOpen);
        Match.Play(0.15);
        // Calls the handler directly, since the panel is closed by now. The list must not grow, so
        // a late press no longer reaches the auction.
        panel.giveUpButton.Pressed!();
        Assert.Equal(["bid", "give up", "sold"], requests);
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void AStampThatIsCutShortEndsTheAuctionAllTheSame()
    {
        Begin(GameMode.FakeOnline4Player);
        var panel = Panel<AuctionPanel>();
        panel.ShowPanel(Data(3, (0, 10, false)), () => { }, () => { });
        panel.PlaySoldStampThenClose(-1, () => requests.Add("sold"));

        // Closes the panel in the middle of the stamp. The callback must still come, and only
        // once, even after the time of the full stamp has passed; an auction waiting for it would
        // otherwise never finish.
        GameUICache.CloseGameplayPanels();
        Match.Play(1);

        Assert.Equal(["sold"], requests);
    }

    /// <summary>
    /// Seats 0 and 2 are partners only in the team mode, so seat 2's lead blocks the person there
    /// and not in the other. A blocked press leaves the bid at 10; one that goes through raises it
    /// to 20 and puts seat 0 in the lead.
    /// </summary>
    [Theory]
    [InlineData(GameMode.FakeOnline4Player, 0, true)]
    [InlineData(GameMode.FakeOnline4Player, 2, false)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 2, true)]
    [InlineData(GameMode.FakeOnline2Vs2Player, 1, false)]
    public void NobodyRaisesOverThemselvesOrTheirPartner(GameMode mode, int leader, bool isOwnLead)
    {
        Begin(mode);
        var auction = Auction(leader).currentAuction!;
        Match.Play(0.5);
        Match.Press(Panel<AuctionPanel>().bidButton);
        Assert.Equal((isOwnLead ? leader : 0, isOwnLead ? 10 : 20), (auction.HighBidderPlayerIndex, auction.CurrentBid));

        // Also the one whose money would not do for another bid.
        Me.config.money = 25;
        // By now the own side leads in all four cases. Where the bid stands at 20 the next would
        // cost 30, more than the 25 left, yet the refusal has to name the lead and not the money.
        Match.Press(Panel<AuctionPanel>().bidButton);
        AssertRefused("auction.already_lead");
        Assert.Equal(isOwnLead ? 10 : 20, auction.CurrentBid);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void APriceThatRisesUnderAHeldPressIsNotOffered(int starter)
    {
        Begin(GameMode.FakeOnline4Player);
        var auctions = Auction(starter);
        Match.Play(0.5);
        var button = Panel<AuctionPanel>().bidButton;
        // The finger goes down while the bid is 10, and seat 2 raises to 20 before it lifts. The
        // release must not bid 30, a price that wasn't there when the press began; a fresh press
        // afterwards does.
        Match.Receive(new PointerDown(0, button.ScreenRect.Center));
        Match.Play(0.1);
        auctions.TryRaiseBid(Match[2], serverMessage: false, out _);
        Match.Receive(new PointerUp(0, button.ScreenRect.Center));
        Match.Play(0.05);
        Assert.Equal(20, auctions.currentAuction!.CurrentBid);

        Match.Press(button);
        Assert.Equal((0, 30), (auctions.currentAuction.HighBidderPlayerIndex, auctions.currentAuction.CurrentBid));
    }
}
