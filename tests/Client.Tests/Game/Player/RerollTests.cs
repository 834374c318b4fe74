/*
 * Checks paying for another roll and for another chance card. Rolled brings the own seat to the
 * point after its first roll, where a reroll is offered, while the card tests land the seat on a
 * chance tile instead. Each test then sets the player's record, presses the button, and reads the
 * die or card, the price and the refusal.
 */
namespace Brelta.Client.Tests.Game;

public sealed class RerollTests
{
    static MatchFixture Rolled(int seed = 1)
    {
        var match = new MatchFixture(GameMode.FakeOnline4Player, seed: seed);
        match.Me.StartTurn();
        match.Me.dice.ClickOnDice();
        // The roll must have finished before a reroll can be asked for.
        match.Play(1.3);
        return match;
    }

    [Fact]
    public void EachPaidRollShowsAnotherFaceAndCostsTwiceAsMuchUpToTen()
    {
        using var match = Rolled();
        match.Record.gem = 1000;
        List<int> prices = [];
        for (var i = 0; i < 5; i++)
        {
            var face = match.Me.dice.LastValue;
            // The price is noted before the click, since paying raises it: 2, 4, 8, then 10 in
            // place of 16.
            prices.Add(match.Me.rerollPrice);
            match.Me.thisPlayerUI!.ClickReroll();
            Assert.NotEqual(face, match.Me.dice.LastValue);
            match.Play(1.3);
        }

        Assert.Equal([2, 4, 8, 10, 10], prices);
        // A rejoin keeps the raised price, and only a fresh start of the seat resets it to 2.
        match.Me.Initialize(match.Board, 0, match.Me.config, isRejoin: true);
        Assert.Equal(10, match.Me.rerollPrice);
        match.Me.Initialize(match.Board, 0, match.Me.config);
        Assert.Equal(2, match.Me.rerollPrice);
    }

    [Theory]
    [InlineData(1, 100, true)]
    [InlineData(0, 100, true)]
    [InlineData(0, 1, false)]
    public void ATicketPaysBeforeGemsAndARefusedPaymentIsGivenBack(int tickets, int gems, bool rolls)
    {
        using var match = Rolled();
        match.Record.ticketInventory.reroll = tickets;
        match.Record.gem = gems;
        match.Me.thisPlayerUI!.ClickReroll();
        match.Play(0.1);
        Assert.Equal(rolls, match.Me.dice.IsRolling);
        Assert.Equal(tickets, match.Record.ticketInventory.reroll);
        Assert.Equal(gems, match.Record.gem);
        // The record reads the same afterwards in every row, so the price tells what paid: gems
        // raise it to 4, while a ticket or a refusal leaves it at 2.
        Assert.Equal(tickets > 0 || !rolls ? 2 : 4, match.Me.rerollPrice);
        Assert.Equal(rolls ? "" : LocalizationManager.Get("common.don_t_have_enough_gems"), match.Refusal);
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(4, false)]
    public void AnotherChanceCardCanBeDrawnAgainAndAgain(int gems, bool isDrawn)
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        match.Me.StartTurn();
        match.Land(match.Me, match.Tile(TileType.Chance));
        match.Play(1);
        match.Record.gem = gems;
        for (var i = 0; i < 2; i++)
        {
            var card = match.ChanceCard.CurrentCardDescription;
            match.Press(match.ChanceCard.reDrawButton);
            Assert.Equal(isDrawn, card != match.ChanceCard.CurrentCardDescription);
            // The button stays interactable after a draw, and what marks it as gone is the alpha
            // of its parent.
            Assert.True(match.ChanceCard.reDrawButton.Interactable);
            // A double click doesn't pay for a second card that nobody has seen.
            Assert.Equal(isDrawn, match.ChanceCard.reDrawButton.Parent!.Alpha == 0);
            // Time passes before the same button is pressed for the second round.
            match.Play(1.5);
        }
    }

    [Fact]
    public void AFailedRequestForThePlayersRecordDoesNotSwitchRedrawOff()
    {
        using var match = new MatchFixture(GameMode.FakeOnline4Player);
        match.Me.StartTurn();
        match.Land(match.Me, match.Tile(TileType.Chance));
        match.Play(1);
        // Without services the first press has nobody to ask for the record. They are started
        // again before the second press, which must work as usual.
        ServiceLocator.Clear();
        match.Press(match.ChanceCard.reDrawButton);
        OfflineServices.Start(match.Record);
        // Noted after the failed press, so a different card can only come from the second one.
        var card = match.ChanceCard.CurrentCardDescription;
        match.Press(match.ChanceCard.reDrawButton);
        Assert.NotEqual(card, match.ChanceCard.CurrentCardDescription);
    }
}
