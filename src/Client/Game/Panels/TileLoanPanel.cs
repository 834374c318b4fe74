namespace Brelta.Client;

/// <summary>Puts a tile in loan, or pays the loan back.</summary>
public abstract class TileLoanPanel : GameUIPopup
{
}
