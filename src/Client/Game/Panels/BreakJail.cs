namespace Brelta.Client;

/// <summary>The ways out of jail.</summary>
public abstract class BreakJail : GameUIPopup
{
    /// <summary>Offers a jailed seat what it can do.</summary>
    public abstract void ShowBreakPanel(Player player);
}
