/*
 * Checks that a press aimed at an open card does not turn into a die roll once the own turn has
 * begun behind that card. Ask builds the common state: a request sent during Ali's turn, its card
 * still open, and the own die already clickable. The two theories then leave that state by
 * different ways, through the server's answer or through the close button, and look at the
 * TossDice messages that went out.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The own turn begins while a card still waits for what it has asked the server for.</summary>
public sealed class TurnBehindACardTests : ScriptedSeat
{
    const int Loaned = 5, Offered = 7;

    /// <summary>Asks for something in the turn of somebody else, and then has the own turn.</summary>
    GameUIPopup Ask(string what)
    {
        GiveTurn(Ali, $"{Owned(1, Me)},{Owned(2, Me)},{Owned(Loaned, Me)},{Owned(Offered, Ali)}");
        if (what == "offer")
            TilesForSaleManager.Instance!.Register(Offered, Seat(Ali), 100);
        GameUIPopup card = what switch
        {
            "house" => Panel<TileColorSetPanel>(),
            "loan" => Panel<TileLoanPanel>(),
            _ => Panel<TileDetailBoughtPanel>(),
        };
        // A single show call takes effect here, because card has one type and a failed cast gives
        // null, which skips the call.
        if (card is TileColorSetPanel)
            Match.boardManager!.ShowColorSetPanel(TileColor.Brown, Own);
        (card as TileLoanPanel)?.ShowForTile(TileAt(Loaned));
        (card as TileDetailBoughtPanel)?.ShowTile(TileAt(Offered));
        Game.Play(0.5);
        Press(card switch
        {
            TileColorSetPanel houses => houses.buildButton,
            TileLoanPanel loans => loans.putInLoanButton,
            _ => ((TileDetailBoughtPanel)card).forSaleBuyButton,
        });
        TakeTurn();
        Game.Play(1);
        Assert.True(card.IsOpen && Own.dice.IsClickable);
        return card;
    }

    [Theory]
    [InlineData("house")]
    [InlineData("loan")]
    [InlineData("offer")]
    public void APressForACardThatTheAnswerHasClosedRollsNoDie(string what)
    {
        var card = Ask(what);
        if (what == "house")
            Answer(OpCodes.BuildHouse, $"'userId':'ME',{Entry(Me, 10)},{Owned(1, Me, houses: 1)}");
        else if (what == "loan")
            Answer(OpCodes.PutTileInLoan, "'userId':'ME'");
        else
            Say(OpCodes.PurchaseTileResult, $"'success':true,'tileId':{Offered},'price':100,'buyerUserId':'ME','buyerMoney':600,'sellerUserId':'ali','sellerMoney':800");
        Assert.False(card.IsOpen);
        // A press 0.25 s after the answer must send nothing, while one 0.3 s later, 0.55 s in all,
        // must roll.
        Game.Play(0.25);
        Game.Press(Own.dice.ScreenRect.Center);
        Assert.Empty(SentAs(OpCodes.TossDice));

        Game.Play(0.3);
        Press(Own.dice);
        Assert.Single(SentAs(OpCodes.TossDice));
    }

    [Theory]
    [InlineData("house")]
    [InlineData("loan")]
    [InlineData("offer")]
    public void AnAnswerThatNeverComesLeavesTimeToRoll(string what)
    {
        var card = Ask(what);
        // No answer is scripted, so the card has to be closed by hand before the die can be
        // reached.
        Game.Play(10);
        Press(card.closeButton!);
        Game.Play(0.5);
        Press(Own.dice);
        Assert.Single(SentAs(OpCodes.TossDice));
    }
}
