namespace Brelta.Client;

/// <summary>Covers a part of a popup; pressing it closes the popup.</summary>
public class ClosePopupOnClick : Node
{
    public ClosePopupOnClick() => Blocks = true;

    protected override void OnPressed()
    {
        base.OnPressed();
        ClientCoordinator.Instance?.ClosePopup(FindAbove<Popup>());
    }
}
