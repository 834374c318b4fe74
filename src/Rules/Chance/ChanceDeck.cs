namespace Brelta.Rules;

/// <summary>The cards of one match: every card is drawn once before any comes again.</summary>
public sealed class ChanceDeck(Random random)
{
    readonly List<ChanceCardData> pile = [.. DeckData.Shipped.Cards];
    readonly List<ChanceCardData> discarded = [];

    public IReadOnlyList<ChanceCardData> Pile => pile;

    public IReadOnlyList<ChanceCardData> Discarded => discarded;

    public void Shuffle()
    {
        for (var i = 0; i < pile.Count; i++)
        {
            var j = random.Next(pile.Count);
            (pile[i], pile[j]) = (pile[j], pile[i]);
        }
    }

    public ChanceCardData Draw()
    {
        RefillIfEmpty();
        return Take(pile.Count - 1);
    }

    /// <summary>Draws a card that is as likely as its weight says.</summary>
    public ChanceCardData Draw(Func<ChanceCardData, int> weight)
    {
        RefillIfEmpty();
        return Take(random.NextIndex([.. pile.Select(weight)]));
    }

    void RefillIfEmpty()
    {
        if (pile.Count > 0)
            return;
        pile.AddRange(discarded);
        discarded.Clear();
        Shuffle();
    }

    ChanceCardData Take(int index)
    {
        var card = pile[index];
        pile.RemoveAt(index);
        discarded.Add(card);
        return card;
    }
}
