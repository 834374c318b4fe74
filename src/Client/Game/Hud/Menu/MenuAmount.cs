namespace Brelta.Client;

/// <summary>An amount of the match menu. The first one is written; from then on it runs from one to the next.</summary>
sealed class MenuAmount : Stack
{
    int? lastKnown;
    Tween? count;

    public MenuAmount(string picture, float width)
    {
        Width = width;
        Pill = Add(new Pill(picture, MenuPanel.StripHeight));
    }

    public Pill Pill { get; }

    /// <summary>The next amount is written, as the first was.</summary>
    public void Forget() => lastKnown = null;

    /// <param name="animate">False writes a new amount too.</param>
    /// <param name="force">Writes the amount again, unless it is still running.</param>
    public void Show(int amount, bool animate = true, bool force = false, string? gainSound = null, string? lossSound = null)
    {
        if (amount == lastKnown && (!force || count is { IsRunning: true }))
            return;
        if (animate && lastKnown is { } before && amount != before)
        {
            // A card of the tutorial holds the game still, and is not to show half an amount.
            count = Pill.Counter.CountTo(amount).OnRealTime();
            if ((amount > before ? gainSound : lossSound) is { } sound)
                AudioManager.Play(sound);
        }
        else
        {
            Pill.Counter.Value = amount;
        }

        lastKnown = amount;
    }

    public void StopCounting() => count?.Kill();
}
