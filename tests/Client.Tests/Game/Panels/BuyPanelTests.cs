/*
 * Checks the panel that offers an unowned street to the person who lands on it: until when it
 * sells, what a key does, and what happens when money is short or an auction is being requested.
 * Land starts a match, puts the person on the street and returns the open panel. Two tests do
 * without it: one must lower the money before the landing, the other opens the panel with empty
 * callbacks to look at the buttons alone.
 */
namespace Brelta.Client.Tests.Game;

public sealed class BuyPanelTests : PanelFixture
{
    const int Street = 7;

    TileLandUnBoughtPanel Land(GameMode mode = GameMode.FakeOnline4Player)
    {
        Begin(mode);
        Match.Land(Me, Match.Board.GetTileById(Street)!);
        return Panel<TileLandUnBoughtPanel>();
    }

    /// <summary>
    /// The middle value is the time left on the turn clock: buying is open at 1.7 seconds and shut
    /// at 1.3. With -5 the tutorial runs five seconds past the duration and still sells.
    /// </summary>
    [Theory]
    [InlineData(GameMode.FakeOnline4Player, 1.7, true)]
    [InlineData(GameMode.FakeOnline4Player, 1.3, false)]
    [InlineData(GameMode.OfflineTutorial, -5, true)]
    public void NobodyBuysInTheLastMomentButBeginnersHaveAllTheTime(GameMode mode, double left, bool isOpen)
    {
        var panel = Land(mode);
        Match.Play(Me.playerTurnManager.duration - left);
        Assert.Equal(isOpen, panel.payButton.Interactable);
        Assert.True(panel.IsOpen);
        // The handler is called past the disabled button, so it must itself turn down a late
        // purchase, and do so without a message.
        panel.payButton.Pressed!();
        Assert.Equal(isOpen ? Me : null, Match.Board.GetTileById(Street)!.owner);
        Assert.Equal("", Match.Refusal);
    }

    [Fact]
    public void AKeyBuysAlsoWhenOthersHaveJustDoneSomethingElsewhere()
    {
        Land();
        PressKeys.Stand();
        Match.Play(1);
        // A refresh of the rent panel while this one is open must not take the key away from it.
        Match.Board.RefreshRentPanel();
        Match.Press(Key.Space);
        Match.Play(0.2);
        Assert.Equal(Me, Match.Board.GetTileById(Street)!.owner);
    }

    [Fact]
    public void WhoCannotPayAnyMoreIsToldSo()
    {
        var panel = Land();
        // The money drops after the panel has opened, so the button has to check it at the press
        // and not just on landing.
        Me.config.money = 109;
        Match.Play(0.5);
        Match.Press(panel.payButton);
        AssertRefused("common.don_t_have_enough_money");
        Assert.True(panel.IsOpen);
    }

    [Theory]
    [InlineData(GameMode.OfflineBot)]
    [InlineData(GameMode.Online4Player)]
    public void WhoComesToATileThatIsTooDearIsToldSoAndIsDone(GameMode mode)
    {
        Begin(mode);
        Me.config.money = 109;
        // The pawn is set and the landing called by hand, with the money already too low, so no
        // offer is opened.
        Match.Board.SetPawn(Me.pawn, Street);
        Match.Board.GetTileById(Street)!.LandOnTile(Me);
        AssertRefused("common.don_t_have_enough_money");
        Assert.False(Panel<TileLandUnBoughtPanel>().IsOpen);
        // Offline the turn is over at once; online it is still running. Either way no action is
        // left over for the end of the time to carry out.
        Assert.Equal(mode.IsOnline, Me.IsMyTurn);
        Assert.Equal((109, false), (Me.config.money, Me.HasUncompletedAction));
    }

    [Fact]
    public void WhileTheServerIsAskedForAnAuctionNothingElseCanBeDecided()
    {
        Begin(GameMode.Online4Player);
        var auctions = Match.Manager.auctionManager = Match.Manager.Add(new AuctionManager());
        var panel = Panel<TileLandUnBoughtPanel>();
        panel.LandOnTile(Match.Board.GetTileById(Street)!, () => { }, () => { }, () => { }, showAuctionButton: true, 10);
        // Reads the buttons afresh at each call, in the order pay, auction, close.
        bool[] Buttons() => [panel.payButton.Interactable, panel.auctionButton.Interactable, ((Button)panel.closeButton!).Interactable];
        Assert.Equal([true, true, true], Buttons());

        auctions.awaitingServerAuctionStartTileId = Street;
        panel.SetLandingButtonsInteractable(false);
        Match.Play(0.5);
        Assert.Equal([false, false, false], Buttons());

        // The awaited auction now belongs to another tile, so it no longer holds back the buttons
        // of this one.
        auctions.awaitingServerAuctionStartTileId = Street + 2;
        panel.SetLandingButtonsInteractable(true);
        Assert.Equal([true, true, true], Buttons());
    }
}
