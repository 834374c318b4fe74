namespace Brelta.Client;

/// <summary>The card that lies on the board. It moves while it can be drawn.</summary>
public sealed partial class ChanceCard : Node
{
    ChanceCardManager? manager;

    public bool isActive;

    public void Initialize(ChanceCardManager deck)
    {
        manager = deck;
        Pressed = ClickOnCard;
    }

    public void ActiveCard(bool active)
    {
        if (isActive == active)
            return;
        isActive = active;
        Redraw();
    }

    void ClickOnCard()
    {
        if (!isActive)
            return;
        ActiveCard(false);
        manager?.DrawCard();
    }
}
