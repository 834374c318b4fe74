/*
 * Checks what happens to money, houses and the panel itself when a person builds from the colour
 * set panel. Open deals out the brown streets, puts the match into a named state and then shows
 * the panel, so the panel starts out knowing that state. The tests press the panel's buttons or
 * the space bar, let game time run with Match.Play, and read the result from the board. The
 * partner test deals the streets itself, as they must have two owners. The server test calls Show
 * with callbacks that just count, so there a request stays open until the test answers it.
 */
namespace Brelta.Client.Tests.Game;

public sealed class BuildingPanelTests : PanelFixture
{
    /// <summary>
    /// A state that matches none of the names changes nothing, so a test can pass its own case
    /// name, such as "key", and get the plain panel.
    /// </summary>
    TileColorSetPanel Open(string state = "", GameMode mode = GameMode.OfflineBot)
    {
        Begin(mode);
        foreach (var street in Match.Board.GetTilesByColor(TileColor.Brown))
            Own(street.GetId());
        if (state == "listed")
            Me.OfferToSellTile(1, 60);
        if (state == "in loan")
            Match.Board.UpdateTileLoan(2, isInLoan: true, animate: false);
        if (state == "poor")
            Me.config.money = 23;
        Match.Board.ShowColorSetPanel(TileColor.Brown, Me);
        Match.Play(0.5);
        return Panel<TileColorSetPanel>();
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("listed", "game.cancel_sale")]
    [InlineData("in loan", "game.one_this_color_s_properties")]
    [InlineData("poor", "game.don_t_have_enough_money")]
    public void AHouseIsBuiltOrThePlayerLearnsWhyNot(string state, string? reason)
    {
        // A null reason stands for success: tile 1 then has one house. With a reason it has none,
        // and the refusal must name that reason.
        var panel = Open(state);
        Match.Press(panel.buildButton);
        Assert.Equal(reason is null ? 1 : 0, Match.Board.GetTileById(1)!.GetHouseCount());
        if (reason is not null)
            AssertRefused(reason);
        // One can build in the turns of others, too.
        Me.EndMyTurn();
        Assert.True(panel.IsOpen);
    }

    [Theory]
    [InlineData(800, 6)]
    [InlineData(50, 2)]
    public void EachPressBuildsOneUntilNoneCanBeBuilt(int money, int buildings)
    {
        // 800 pays for both streets in full, which counts as 6 because a hotel is taken as 3. 50
        // pays for two buildings and no third, just as the 23 of the "poor" state does not pay for
        // one.
        var panel = Open();
        Me.config.money = money;
        // The place is read before the loop, so all presses hit the same spot even if the panel
        // lays itself out anew.
        var button = panel.buildButton.ScreenRect;
        for (var built = 1; built <= buildings; built++)
        {
            Match.Play(1);
            Assert.True(panel.IsOpen);
            // Money and labels are read before the press, because the price shown beforehand is
            // compared with what was really taken.
            var (before, shown) = (Me.config.money, panel.FindAll<Label>().Select(label => label.Text).ToArray());
            // Two presses 0.2 seconds apart must give one building. The full second at the top of
            // the loop is what lets the next round's press count again.
            for (var press = 0; press < 2; press++)
            {
                Match.Press(button.Center with { Y = button.Y + 10 });
                Match.Play(0.2);
            }

            Assert.Equal(built, Match.Board.GetTilesByColor(TileColor.Brown).Sum(tile => tile.HasHotel ? 3 : tile.GetHouseCount()));
            Assert.Contains(LocalizationManager.FormatNumber(before - Me.config.money), shown);
        }

        // It closes by itself after the last building, whether the streets are full (800) or the
        // money is used up (50).
        Assert.False(panel.IsOpen);
    }

    [Theory]
    [InlineData("key", 1)]
    [InlineData("mouse", 1)]
    [InlineData("mouse, and open it anew", 2)]
    [InlineData("poor", 0)]
    public void AKeyBuildsOnlyTheFirstHouseAndThenLeavesThePanelForTheDie(string with, int houses)
    {
        // Of the four cases Open knows just "poor"; the others start with the plain panel.
        var panel = Open(state: with);
        PressKeys.Stand();
        // Without its table, the board covers the die.
        Match.Board.Layer = -1;
        Match.Play(1);
        if (with == "key")
            Match.Press(Key.Space);
        else if (with != "poor")
            Match.Press(panel.buildButton);
        // A panel opened anew takes the key for a house again, so this case ends with two: one by
        // mouse and one by key.
        if (with.EndsWith("anew"))
        {
            Match.Press(panel.closeButton!);
            Match.Board.ShowColorSetPanel(TileColor.Brown, Me);
            PressSpace();
        }

        // The first house is built by now, or cannot be paid, so this key closes the panel and
        // builds nothing. The next one reaches the die, which then can no longer be clicked.
        PressSpace();
        Assert.False(GameUICache.TryGet<TileColorSetPanel>(out _));
        Assert.True(Me.dice.IsClickable);
        PressSpace();
        Assert.False(Me.dice.IsClickable);
        Assert.Equal(houses, Match.Board.GetTilesByColor(TileColor.Brown).Sum(tile => tile.GetHouseCount()));
    }

    void PressSpace()
    {
        Match.Play(1);
        Match.Press(Key.Space);
        Match.Play(0.5);
    }

    [Fact]
    public void InTheLessonsOneIsEnough()
    {
        // Outside the tutorial the panel would stay open here, as there is money and room for
        // more.
        var panel = Open(mode: GameMode.OfflineTutorial);
        Match.Press(panel.buildButton);
        Assert.False(panel.IsOpen);
    }

    [Fact]
    public void APartnersOfferHoldsTheBuildingUpOnlyWhileItStands()
    {
        Begin(GameMode.FakeOnline2Vs2Player);
        Own(1);
        Own(2, Match[2]);
        Match.Board.ShowColorSetPanel(TileColor.Brown, Me);
        // The offer is made while the panel is already open, so the button has to follow the
        // change, and again when the offer is withdrawn.
        Match[2].OfferToSellTile(2, 60);
        Assert.True(Panel<TileColorSetPanel>().buildButton.Refused);
        Match[2].CancleOffer(2);
        Assert.False(Panel<TileColorSetPanel>().buildButton.Refused);
    }

    [Fact]
    public void WhileTheServerIsAskedThePanelStaysUntilAnAnswerOrTheEndOfTheTurn()
    {
        var panel = Open();
        var requests = 0;
        // The same counter serves as all three callbacks. It builds nothing and never answers,
        // which leaves the panel waiting.
        void Ask() => requests++;
        void Show() => panel.Show(TileColor.Brown, Match.Board.GetTilesByColor(TileColor.Brown), Me, Ask, Ask, Ask, canBuildHouse: true, canBuildHotel: false, canSell: false);

        Show();
        Match.Press(panel.buildButton);
        // Calling the handler directly goes past the disabled button, so the handler too must drop
        // a second request. The close button is ignored as well while the answer is due.
        panel.buildButton.Pressed!();
        Match.Press(panel.closeButton!);
        Assert.Equal(1, requests);
        Assert.True(panel.IsOpen);
        Assert.False(panel.buildButton.Interactable);
        panel.OnServerDevelopmentResult(success: false);
        Assert.True(panel.buildButton.Interactable);

        Match.Press(panel.buildButton);
        // With a request pending the end of the turn closes the panel, whereas without one it
        // stays open.
        Me.EndMyTurn();
        Assert.Equal(2, requests);
        Assert.False(panel.IsOpen);

        Show();
        Match.Play(0.5);
        Match.Press(panel.buildButton);
        Me.StartTurn();
        // With no answer the button is still shut after 9 seconds and free again after 10. The new
        // turn does not cut the wait short.
        Match.Play(9);
        Assert.False(panel.buildButton.Interactable);
        Match.Play(1);
        Assert.True(panel.IsOpen && panel.buildButton.Interactable);
    }
}
