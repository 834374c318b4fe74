namespace Brelta.Client;

/// <summary>Says on a card that its button puts the player out.</summary>
sealed class Verdict : Card
{
    readonly TextPrefab words = new(fontSize: 32) { Weight = Weight.Bold, Color = Look.DarkRed, Align = TextAlign.Center, Wrap = true, LineHeight = 1.3f };

    public Verdict()
    {
        Padding = new Edges(20, 4);
        Add(words);
        words.SetText(ChanceCardFace.InLines(LocalizationManager.Get("game.beyond_means")));
    }
}
