namespace Brelta.Server;

/// <summary>The die and the deck of one match. A test loads them by deriving from this.</summary>
public class MatchLuck
{
    readonly Random random;
    readonly ChanceDeck deck;

    public MatchLuck(Random random)
    {
        this.random = random;
        deck = new ChanceDeck(random);
        deck.ShuffleCards();
    }

    public virtual int RollDie() => random.Next(1, 7);

    /// <summary>Gives the card's place in the catalogue.</summary>
    public virtual int DrawCard()
    {
        var card = deck.Draw();
        return DeckData.Shipped.Cards.Index().First(entry => entry.Item == card).Index;
    }
}
