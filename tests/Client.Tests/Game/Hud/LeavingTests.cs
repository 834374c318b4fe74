/*
 * Presses the back key in different situations and checks what closes and whether the question
 * about leaving appears. Layers go from the top down, one for each press: an error or a popup
 * first, then the chat, and only with nothing left but the match or a decision does the question
 * come. Back also plays half a second, so each check sees the finished state.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The back key while a match is shown.</summary>
public sealed class LeavingTests : IDisposable
{
    readonly TableFixture table = new(GameMode.FakeOnline4Player);

    static Player Me => TableFixture.Seat(0);

    static bool IsAsked => ClientCoordinator.Shown<GameConfirmationPopup>() is not null;

    void Back()
    {
        table.Press(Key.Back);
        table.Play(0.5);
    }

    /// <summary>
    /// Brings the own seat into a running turn on the given tile, then waits a second for the
    /// decision panel to open.
    /// </summary>
    void Land(int tileId)
    {
        var board = TableFixture.Manager.boardManager!;
        TableFixture.Manager.currentPlayer = Me;
        TableFixture.Manager.StartTurn();
        board.SetPawn(Me.pawn, tileId);
        Me.OnLandOnTile(board.GetTileById(tileId)!);
        table.Play(1);
    }

    [Theory]
    [InlineData(7, typeof(TileLandUnBoughtPanel))]
    [InlineData(15, typeof(TileTaxPanel))]
    public void WhatLiesOverADecisionClosesFirstAndTheDecisionStays(int tileId, Type decision)
    {
        Land(tileId);
        // The type comes from the test data, so the panel is searched for at run time; exactly one
        // may be active.
        var panel = (GameUIPopup)table.Root.FindAll<Popup>().Single(popup => popup.ActiveInTree && decision.IsInstanceOfType(popup));
        // Kept to show that no press of the back key buys the tile or pays the tax.
        var money = Me.config.money;
        ClientCoordinator.Instance!.OpenPopup<BanRulePopup>();
        table.Play(0.5);
        // Three presses: the first closes the popup without a question, the second asks, the third
        // takes the question away. The decision beneath is open throughout and the turn still
        // runs.
        Back();
        Assert.False(IsAsked || ClientCoordinator.Shown<BanRulePopup>() is not null);
        Back();
        Assert.True(IsAsked);
        Back();
        Assert.False(IsAsked);
        Assert.True(panel.IsOpen && Me.IsMyTurn);
        Assert.Equal(money, Me.config.money);
    }

    [Fact]
    public void AnErrorClosesBeforeTheChatInWhichSomebodyWrites()
    {
        var chat = GameUICache.GetOrLoadSync<GameChatPanel>()!;
        chat.Open();
        table.Type("Half a");
        ClientCoordinator.Instance!.OpenErrorPopup()!.ShowError("");
        table.Play(0.5);
        Back();
        Assert.False(ErrorPopup.Instance!.IsShowing);
        // The first press takes only the error away; the half-written text must survive it. The
        // next one closes the chat, again without the question.
        Assert.Equal("Half a", chat.Find<TextField>()!.Text);
        Back();
        Assert.False(chat.IsOpen || IsAsked);
    }

    /// <summary>
    /// The warning for good is for seats still playing online or in a team. Being broke, a match
    /// that is over, or play against bots leads to the plain question, as there is no seat to lose.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, false, false, "game.sure_want_leave_for_good")]
    [InlineData(GameMode.FakeOnline2Vs2Player, false, false, "game.sure_want_leave_for_good")]
    [InlineData(GameMode.Online2Vs2, true, false, "game.sure_want_leave_game")]
    [InlineData(GameMode.FakeOnline4Player, false, true, "game.sure_want_leave_game")]
    [InlineData(GameMode.OfflineBot, true, false, "game.sure_want_leave_game")]
    public void WhoeverWouldLoseTheirSeatReadsThatThereIsNoWayBack(GameMode mode, bool isBroke, bool isOver, string question)
    {
        (TableFixture.Manager.gameState.gameMode, Me.isBroke, TableFixture.Manager.isGameOver) = (mode, isBroke, isOver);
        // The mode of the running match has just been overwritten, so the handler is called
        // directly and picks its wording from those values.
        ClientCoordinator.HandleGameAndroidBackPress();
        table.Play(0.5);
        Assert.Contains(LocalizationManager.Get(question), ClientCoordinator.Shown<GameConfirmationPopup>()!.FindAll<TextPrefab>().Select(line => line.GetText()));
    }

    [Fact]
    public void AfterTheMatchThereIsNothingToLeave()
    {
        TableFixture.Manager.LocalGameOver(delay: 0);
        table.Play(1);
        Back();
        // The result panel stays open after the key and no question covers it.
        Assert.False(IsAsked);
        Assert.Contains(table.Root.FindAll<GameOverPanel>(), panel => panel.IsOpen);
    }

    public void Dispose() => table.Dispose();
}
