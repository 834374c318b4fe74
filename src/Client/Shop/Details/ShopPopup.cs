namespace Brelta.Client;

public abstract partial class ShopPopup : Popup;
