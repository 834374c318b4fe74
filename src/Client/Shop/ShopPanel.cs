namespace Brelta.Client;

/// <summary>Where cosmetics are sold. The server has the goods; without it the shop is closed.</summary>
public sealed partial class ShopPanel : Panel
{
    public ShopPanel()
    {
        var sheet = new MessageSheet("shopping-cart", Tone.Gold) { Children = [new Button("shop.back_home", Tone.Green, "house") { Pressed = GoHome }] };
        sheet.Message.SetLocalizedText("shop.need_server");
        Add(new Background(Background.Home), new Column { Along = Align.Center, Across = Align.Center, Children = [sheet] });
    }

    public override BackOrder BackOrder => BackOrder.Shop;

    /// <summary>Shows the goods of one kind first.</summary>
    public void Initialize(bool isProfileItem, CosmeticItemKind kind) { }

    /// <summary>It may be the only screen that is open, and something must be there when it goes.</summary>
    static void GoHome() => ClientCoordinator.Instance?.OpenPanel<HomePanel_Offline>();

    public override void HandleHardwareBackPress() => GoHome();
}
