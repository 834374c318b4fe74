/*
 * Offers the way to the shop: Initialize gives the green button its action, and OnOpen puts the
 * text field into the message of the sheet.
 */
namespace Brelta.Client;

/// <summary>Tells the player that something can be bought, and leads to it.</summary>
[Spare]
public sealed class GoToShopPopup : Popup
{
    readonly TextPrefab textPrefab;
    readonly Button goToShopButton = new("shop.go", Tone.Green, "shopping-bags") { Grow = 1 };

    public string text = LocalizationManager.Get("shop.go_store_buy_this_item");

    public GoToShopPopup()
    {
        closeButton = new Button("home.later", Tone.Grey) { Grow = 1 };
        var sheet = new MessageSheet("shopping-bags", Tone.Green) { Children = [new Row { Gap = 24, Children = [goToShopButton, closeButton] }] };
        textPrefab = sheet.Message;
        Body = sheet;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        // Read at each opening, so a text set while the popup is open shows only the next time.
        textPrefab.SetText(text);
    }

    public void Initialize(bool isProfileItem, CosmeticItemKind kind) => goToShopButton.Pressed = () => Run(async () =>
    {
        // Without a coordinator the press does nothing and the popup stays open.
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        coordinator.CloseAllPanels();
        if (await coordinator.OpenPanel<ShopPanel>() is { } shop)
            shop.Initialize(isProfileItem, kind);
        // Comes after the awaited opening, and also when that gave no shop panel.
        coordinator.CloseAllPopups();
    });
}
