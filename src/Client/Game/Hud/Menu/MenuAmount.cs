namespace Brelta.Client;

/// <summary>An amount of the match menu. The first one is written; from then on it runs from one to the next.</summary>
sealed class MenuAmount : Stack
{
    int? lastKnown;

    public MenuAmount(string picture, float width)
    {
        Width = width;
        Pill = Add(new Pill(picture, MenuPanel.StripHeight));
    }

    public Pill Pill { get; }

    /// <summary>The next amount is written, as the first was.</summary>
    public void Forget() => lastKnown = null;

    public void Show(int amount, string? gainSound = null, string? lossSound = null)
    {
        if (amount == lastKnown)
            return;
        if (lastKnown is { } before)
        {
            Pill.Counter.CountTo(amount);
            if ((amount > before ? gainSound : lossSound) is { } sound)
                AudioManager.Play(sound);
        }
        else
        {
            Pill.Counter.Value = amount;
        }

        lastKnown = amount;
    }
}
