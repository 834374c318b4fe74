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

    /// <param name="replaced">The face that somebody has paid to be rid of.</param>
    public virtual int RollDie(int? replaced = null)
    {
        var face = random.Next(1, replaced is null ? 7 : 6);
        return face >= replaced ? face + 1 : face;
    }

    /// <summary>Gives the card's place in the catalogue.</summary>
    public virtual int DrawCard()
    {
        var card = deck.Draw();
        return DeckData.Shipped.Cards.Index().First(entry => entry.Item == card).Index;
    }
}
