/*
 * Builds one sheet with a showcase, a status mark and three buttons, which the derived popups fill
 * for their kind. The static Open picks the popup type, and the Show method of that type leads to
 * the shared Show. That one clears what the last item left, sets the title, draws through
 * ShowPicture and lets AssignButtonActions decide from the status which controls appear. Derived
 * classes change the look by overriding ShowPicture and ClearPopup; the buttons lead to Buy, Equip
 * and LeadToSourceOf.
 */
namespace Brelta.Client;

/// <summary>One cosmetic in large, with the one thing that the player can do about it: buy it, put it on, or go and win it.</summary>
public abstract partial class ShopPopup : Popup
{
    protected readonly Showcase showcase = new(margin: 70) { Height = 500 };

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly CosmeticItemKind kind;
    readonly Sheet sheet;
    readonly StatusMark statusMark = new() { Height = 84 };
    readonly PriceButton buyButton = new("shop.buy");
    readonly Button selectButton = new("shop.equip", Tone.Green);
    readonly Button customButton = new("shop.how_to_get", Tone.Blue, "gift");
    readonly TextPrefab howToGet = new("shop.not_for_sale", Look.Small) { Color = Look.SoftInk, Align = TextAlign.Center, Wrap = true };
    /// <summary>
    /// The profile that TryOn inserted, kept so that ClearPopup can remove it before the next item
    /// is drawn.
    /// </summary>
    Node? triedOn;

    protected ShopPopup(CosmeticItemKind kind)
    {
        this.kind = kind;
        // TryOn counts on this order: it inserts the profile two places after the showcase, past
        // the empty node.
        sheet = new Sheet(null, Look.Of(TileColor.Purple)) { Width = 860, Gap = 28, Children = [showcase, new Node(), howToGet, statusMark, buyButton, selectButton, customButton] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        CloseOnPressBeside();
    }

    /// <summary>Opens the popup of the item's kind.</summary>
    /// <param name="cell">What was pressed, if it stands in a grid.</param>
    public static Task Open(CosmeticItemKind kind, CosmeticItemData item, ItemStatus status, ShopCosmeticItem? cell = null) => kind switch
    {
        CosmeticItemKind.avatars => Open<ShopPopupAvatar>(popup => popup.ShowDefault(cell, item, status)),
        CosmeticItemKind.boards => Open<ShopPopupBoard>(popup => popup.ShowBoard(cell, item, status)),
        CosmeticItemKind.dices => Open<ShopPopupDice>(popup => popup.ShowDice(cell, item, status)),
        CosmeticItemKind.pawns => Open<ShopPopupPawn>(popup => popup.ShowPawn(cell, item, status)),
        CosmeticItemKind.frames => Open<ShopPopupFrame>(popup => popup.ShowFrame(cell, item, status)),
        CosmeticItemKind.banners => Open<ShopPopupBanner>(popup => popup.ShowBanner(cell, item, status)),
        CosmeticItemKind.logos => Open<ShopPopupLogo>(popup => popup.ShowLogo(cell, item, status)),
        CosmeticItemKind.image_sticker_packs => Open<ShopPopupPicSticker>(popup => popup.ShowPicSticker(cell, item, status)),
        CosmeticItemKind.text_sticker_packs => Open<ShopPopupTextSticker>(popup => popup.ShowTextSticker(cell, item, status)),
        _ => Task.CompletedTask,
    };

    /// <summary>Takes away what the item before has left.</summary>
    protected virtual void ClearPopup() => triedOn?.Destroy();

    /// <summary>
    /// Clearing comes first, because the same popup can be shown again for another item. Buy calls
    /// afterPurchase with the currency once the item is the player's.
    /// </summary>
    protected void Show(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status, Action<Price_Kind>? afterPurchase = null)
    {
        ClearPopup();
        sheet.Title.SetText(item.LocalizedName);
        if (!kind.IsStickerPack() && !item.isLookAlone)
        {
            sheet.HeaderColor = Showcase.ColorOf(item.Rare);
            showcase.ShowRarity(item.Rare);
        }

        ShowPicture(item.config);
        AssignButtonActions(cell, item, status, afterPurchase);
    }

    protected virtual void ShowPicture(CosmeticConfig? config) => showcase.Show(config);

    /// <summary>Shows it on the player's own profile, among what is worn now.</summary>
    protected void TryOn(CosmeticConfig? config)
    {
        showcase.Show(config);
        // Without a look or a player record there is nobody to dress, and the showcase alone is
        // shown.
        if (config is null || allData.thisPlayer?.CopyForMatch() is not { } player)
            return;
        player.current_avatar = Tried(CosmeticItemKind.avatars);
        player.current_frame = Tried(CosmeticItemKind.frames);
        player.current_banner = Tried(CosmeticItemKind.banners);
        player.current_logo = Tried(CosmeticItemKind.logos);
        var profile = new ProfileHolder();
        triedOn = sheet.Insert(showcase.SiblingIndex + 2, new Row { Along = Align.Center, Children = [profile] });
        profile.SetData(player);

        // Swaps only the part of this popup's kind. In the banner popup current_banner becomes
        // config.ID, while avatar, frame and logo come from what is equipped.
        int Tried(CosmeticItemKind part) => part == kind ? config.ID : player.Equipped(part);
    }

    /// <summary>
    /// Purchased dice show only the equip button. A purchased sticker pack cannot be put on, so it
    /// shows the status mark instead.
    /// </summary>
    void AssignButtonActions(ShopCosmeticItem? cell, CosmeticItemData item, ItemStatus status, Action<Price_Kind>? afterPurchase)
    {
        buyButton.Active = status == ItemStatus.Price && !item.isLookAlone;
        selectButton.Active = status == ItemStatus.Purchased && !kind.IsStickerPack();
        // Relies on the order of ItemStatus: every status above Price gets the how-to-get button,
        // so moving a value across Price changes what is shown. Empty gets it too, except for
        // avatars and sticker packs.
        customButton.Active = howToGet.Active = status == ItemStatus.Empty ? kind != CosmeticItemKind.avatars && !kind.IsStickerPack() : status > ItemStatus.Price;
        // Reads selectButton.Active, so it has to come after that is set. The mark would only
        // repeat what the equip button already says.
        statusMark.UpdateToStatus(item, status is ItemStatus.Selected or ItemStatus.Purchased && !selectButton.Active ? status : ItemStatus.Empty);

        buyButton.Price = item.price;
        buyButton.Currency = item.price_kind;
        // The handlers capture this item, and each Show replaces them, so a press acts on the item
        // now on display.
        buyButton.PressedAsync = () => Buy(cell, item, afterPurchase);
        selectButton.PressedAsync = () => Equip(cell, item);
        customButton.PressedAsync = () => LeadToSourceOf(item);
        howToGet.SetLocalizedText(
            item.isLookAlone ? "common.connection_error_please_try_again"
            : item.GetFrom == GetItemFrom.DiscountPackage ? "shop.not_sold_here"
            : "shop.not_for_sale");
        // Has to follow the assignment of howToGet.Active above. A look alone with status Price
        // has no button at all, and this brings in the line about the connection.
        howToGet.Active |= item.isLookAlone;
        if (status.Mark() is not { } mark)
            return;
        // The icon is there because customButton was built with one.
        customButton.Icon!.Picture = Host.Content.Picture(mark.Picture);
        customButton.Label.SetText(status == ItemStatus.DiscountPackage ? item.LocalizedMetadata : LocalizationManager.Get(mark.Key));
    }

    /// <summary>
    /// Runs show only once the popup is open; without a coordinator or a popup nothing happens.
    /// </summary>
    static async Task Open<T>(Action<T> show) where T : ShopPopup
    {
        if (ClientCoordinator.Instance is { } coordinator && await coordinator.OpenPopup<T>() is { } popup)
            show(popup);
    }
}
