namespace Brelta.Client;

// How the bank's holding of a tile is shown: first its mark, then, if it sells, the for-sale sticker.
public partial class Tile
{
    /// <summary>The bank's mark and then its for-sale sticker have both been shown.</summary>
    public bool bankForSaleRevealCompleted;

    static bool ShowsBankOwnership => Manager?.ShouldShowBankTileOwnershipVisuals ?? true;

    /// <summary>The tiles of a broke seat go to the bank one after another; this one's turn has not come.</summary>
    bool IsRevealDeferred => Manager?.networkGameManager?.ShouldDeferBrokeReleasedTileVisual(GetId()) == true;

    void ShowBankSale(bool markStoodOwned, bool animate, bool animateMark)
    {
        if (!ShowsBankOwnership)
        {
            SkipBankOwnershipVisual();
            return;
        }

        if (!bankForSaleRevealCompleted)
            HideForSaleStickerImmediate();
        if (IsRevealDeferred && !animate)
            return;
        tileUI?.ShowDiscountSticker(false);
        RetractFirst(animate && markStoodOwned, () => ShowBankOwnerMarkVisual(animateMark, EnsureBankForSaleStickerVisible, playAudio: true));
    }

    void ShowBankRent(bool retractsFirst, bool animate)
    {
        if (!ShowsBankOwnership)
        {
            SkipBankOwnershipVisual();
            return;
        }

        if (IsRevealDeferred && !animate)
            return;
        ClearBankForSaleRevealCompleted();
        SetForSale(false);
        tileUI?.ShowDiscountSticker(false);
        RetractFirst(animate && retractsFirst, () => ShowBankOwnerMarkVisual(animate, onBankMarkShown: null, playAudio: true));
    }

    /// <summary>Brings the bank's mark and then the for-sale sticker out, from wherever the tile's look stands.</summary>
    public void PlayBankOwnerRevealAnimation()
    {
        if (!isInitialized || tileUI is null)
            return;
        if (!ShowsBankOwnership)
        {
            SkipBankOwnershipVisual();
            return;
        }

        if (ownerMarkAnimating || IsBankForSaleVisualComplete)
            return;
        if (tileUI.IsBankOwnerMarkVisuallyShowing)
        {
            EnsureBankForSaleStickerVisible();
            return;
        }

        SetForSale(false);
        tileUI.ShowDiscountSticker(false);
        RetractFirst(!tileUI.IsOwnerMarkVisuallyUnowned, () => ShowBankOwnerMarkVisual(animate: true, EnsureBankForSaleStickerVisible, playAudio: true));
    }

    public void EnsureBankForSaleStickerVisible()
    {
        if (!IsBankOwnedForSale)
            return;
        if (!ShowsBankOwnership)
        {
            SkipBankOwnershipVisual();
            return;
        }

        // Without a display there is nothing left to reveal.
        if (tileUI is not null && !IsBankOwnerMarkReadyForForSaleSticker)
            return;
        // Around one device there is no market, and nobody could buy the tile.
        SetForSale(Manager?.gameState.gameMode != GameMode.OfflinePlayer);
        MarkBankForSaleRevealCompleted();
    }

    public void MarkBankForSaleRevealCompleted()
    {
        bankForSaleRevealCompleted = true;
        Manager?.networkGameManager?.NotifyBrokeReleasedTileVisualComplete(GetId());
    }

    public void ClearBankForSaleRevealCompleted() => bankForSaleRevealCompleted = false;

    public bool IsBankForSaleVisualComplete => IsBankOwnedForSale && IsBankOwnerMarkReadyForForSaleSticker && IsForSaleTagShowing;

    public bool IsBankOwnerMarkReadyForForSaleSticker => !ownerMarkAnimating && tileUI?.IsBankOwnerMarkVisuallyShowing == true;

    /// <summary>Two against two, the bank's tiles look as if nothing had happened.</summary>
    public void SkipBankOwnershipVisual()
    {
        ClearBankForSaleRevealCompleted();
        HideForSaleStickerImmediate();
    }

    public void ShowBankOwnerMarkVisual(bool animate, Action? onBankMarkShown, bool playAudio) =>
        ShowPlayerOwnerMarkVisual(PlayerColorType.None, animate, onBankMarkShown, playAudio);
}
