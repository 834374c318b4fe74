/*
 * Keeps the last chance card and its two callbacks in fields, so that a test can invoke Accept or
 * DrawAnother itself. LandOnTile sets all three and opens the panel, while ReDrawCard replaces the
 * card and Accept but leaves DrawAnother as it was.
 */
namespace Brelta.Client.Tests;

/// <summary>The panel of a chance card, pressed by hand.</summary>
sealed class ChancePanel : ChanceCardPanel
{
    public ChanceCardConfig? Card;
    public Action? Accept;
    public Action? DrawAnother;
    public bool CanRedraw = true;

    public override bool KeepCachedWhenClosed => true;

    public override void Initalize(bool canSpendGem) { }

    public override void LandOnTile(ChanceCardConfig card, Action? afterDraw, Action? redrawAction)
    {
        (Card, Accept, DrawAnother) = (card, afterDraw, redrawAction);
        Open();
    }

    public override void ReDrawCard(ChanceCardConfig card, Action afterDraw) => (Card, Accept) = (card, afterDraw);

    public override void SetPrice(int price, int ticketCount) { }

    public override void SetRedrawInteractable(bool interactable) => CanRedraw = interactable;
}
