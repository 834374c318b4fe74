namespace Brelta.Client;

/// <summary>
/// What a panel asks of a player, each time it is shown. The first answer counts and later ones do nothing: a closing
/// panel can still be pressed for a moment, and the end of the turn may settle the matter at the same time.
/// </summary>
public sealed class Decision
{
    public bool IsOpen { get; private set; } = true;

    public void Take(Action? answer)
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        answer?.Invoke();
    }

    /// <summary>Ends the question without an answer: whoever closed the panel settles the matter.</summary>
    public void Lapse() => IsOpen = false;
}
