namespace Brelta.Client;

/// <summary>Shows a chance card, which may be drawn again for a ticket or gems.</summary>
public abstract class ChanceCardPanel : GameUIPopup
{
    /// <summary>Whether cards can be drawn again at all.</summary>
    public abstract void Initalize(bool canSpendGem);
    public abstract void LandOnTile(ChanceCardConfig card, Action? afterDraw, Action? redrawAction);
    public abstract void ReDrawCard(ChanceCardConfig card, Action afterDraw);
    public abstract void SetPrice(int price, int ticketCount);
    public abstract void SetRedrawInteractable(bool interactable);
}
