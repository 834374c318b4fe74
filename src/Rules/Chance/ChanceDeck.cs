namespace Brelta.Rules;

/// <summary>The cards of one match: every card is drawn once before any comes again.</summary>
public sealed class ChanceDeck(Random random)
{
    readonly List<ChanceCardData> chanceCardConfigs = [.. DeckData.Shipped.Cards];
    readonly List<ChanceCardData> discardedChanceCardConfigs = [];

    public IReadOnlyList<ChanceCardData> Pile => chanceCardConfigs;

    public IReadOnlyList<ChanceCardData> Discarded => discardedChanceCardConfigs;

    public void ShuffleCards()
    {
        for (var i = 0; i < chanceCardConfigs.Count; i++)
        {
            var j = random.Next(chanceCardConfigs.Count);
            (chanceCardConfigs[i], chanceCardConfigs[j]) = (chanceCardConfigs[j], chanceCardConfigs[i]);
        }
    }

    public ChanceCardData Draw()
    {
        RefillChanceCardDeck();
        return Take(chanceCardConfigs.Count - 1);
    }

    /// <summary>Draws a card that is as likely as its weight says.</summary>
    public ChanceCardData Draw(Func<ChanceCardData, int> weight)
    {
        RefillChanceCardDeck();
        return Take(random.NextIndex([.. chanceCardConfigs.Select(weight)]));
    }

    /// <summary>Puts all cards back, but only when none is left.</summary>
    void RefillChanceCardDeck()
    {
        if (chanceCardConfigs.Count > 0)
            return;
        chanceCardConfigs.AddRange(discardedChanceCardConfigs);
        discardedChanceCardConfigs.Clear();
        ShuffleCards();
    }

    ChanceCardData Take(int index)
    {
        var card = chanceCardConfigs[index];
        chanceCardConfigs.RemoveAt(index);
        discardedChanceCardConfigs.Add(card);
        return card;
    }
}
