namespace Brelta.Client;

/// <summary>Asks for the price of an offer.</summary>
public abstract class OfferPanel : GameUIPopup
{
}
