/*
 * Checks that ChanceDeck deals from a pile without repeats, honours weights, and that each shipped
 * card has an effect. The seeded Random makes each run draw alike.
 */
namespace Brelta.Rules.Tests;

public sealed class ChanceDeckTests
{
    [Fact]
    public void EveryCardComesOnceBeforeAnyComesAgain()
    {
        var deck = new ChanceDeck(new Random(5));
        deck.ShuffleCards();

        var count = DeckData.Shipped.Cards.Count;
        var first = Enumerable.Range(0, count).Select(_ => deck.Draw()).ToList();
        var again = deck.Draw();

        Assert.Equal(count, first.Distinct().Count());
        Assert.Contains(again, first);
        // The draw after the last card brings the discards back into the pile, so one card is out
        // and the others wait again.
        Assert.Equal(count - 1, deck.Pile.Count);
        Assert.Single(deck.Discarded);
    }

    [Fact]
    public void AWeightOfNothingIsNeverDrawn()
    {
        var deck = new ChanceDeck(new Random(5));

        var drawn = Enumerable.Range(0, 13).Select(_ => deck.Draw(card => card.Type == ChanceType.GetMoney ? 10 : 0));

        // The query is lazy: the 13 draws happen while All walks through it.
        Assert.All(drawn, card => Assert.Equal(ChanceType.GetMoney, card.Type));
    }

    [Fact]
    public void EveryCardDoesSomething() =>
        Assert.All(DeckData.Shipped.Cards, card => Assert.True(card.Type != ChanceType.None && card.Value > 0, card.Text));
}
