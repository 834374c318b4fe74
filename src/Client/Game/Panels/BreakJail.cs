namespace Brelta.Client;

/// <summary>The ways out of jail.</summary>
public abstract class BreakJail : GameUIPopup
{
}
