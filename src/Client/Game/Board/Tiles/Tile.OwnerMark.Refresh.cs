/*
 * Rebuilds the owner mark and the for-sale sticker from the tile's present state, without changing
 * who holds it. RefreshOwnerVisual picks a single branch, and the helpers count on its guard,
 * since they use tileUI with no null check of their own. The bank-sale and holder branches let a
 * mark that is already moving finish, while the unowned branch can cut it short.
 */
namespace Brelta.Client;

public partial class Tile
{
    /// <summary>Derives the whole look again from who holds the tile: after syncs, log replays and changes in the market.</summary>
    public void RefreshOwnerVisual([Spare] bool animateOwnershipChange = false)
    {
        if (!isInitialized || tileUI is null)
            return;
        // The bank's sale is tested first because such a tile can have an owner config too.
        // RefreshHolder would then take the sticker off, as HasSellerListing is false for a bank
        // offer.
        if (IsBankOwnedForSale || HasActiveBankForSaleListing)
            RefreshBankSale(animateOwnershipChange);
        else if (IsRevealDeferred)
            HideStickerUnlessRevealed();
        else if (HasAnyOwnerConfig)
            RefreshHolder(animateOwnershipChange);
        else
            RefreshUnowned(animateOwnershipChange);
    }

    void RefreshBankSale(bool animate)
    {
        var showsBankMark = tileUI!.IsBankOwnerMarkVisuallyShowing;
        if (!ShowsBankOwnership)
        {
            HideForSaleStickerImmediate();
        }
        else if (IsRevealDeferred)
        {
            if (bankForSaleRevealCompleted || IsBankOwnerMarkReadyForForSaleSticker)
                EnsureBankForSaleStickerVisible();
            else
                HideForSaleStickerImmediate();
        }
        else if (ownerMarkAnimating)
        {
            if (!showsBankMark)
                HideStickerUnlessRevealed();
        }
        else if (showsBankMark && !animate)
        {
            EnsureBankForSaleStickerVisible();
        }
        else
        {
            HideStickerUnlessRevealed();
            // The sticker is left to the completion, because EnsureBankForSaleStickerVisible does
            // nothing until the mark has stopped moving and shows the bank.
            ShowBankOwnerMarkVisual(animate, EnsureBankForSaleStickerVisible, playAudio: false);
        }
    }

    void RefreshHolder(bool animate)
    {
        // Held by the bank while its visuals are off: mark and sticker stay as they are.
        if (!HasOwner && !ShowsBankOwnership)
            return;
        var color = GetOwnerMarkColor();
        if (ownerMarkAnimating)
        {
            Recolor();
        }
        else if (tileUI!.IsOwnerMarkVisuallyUnowned)
        {
            ShowPlayerOwnerMarkVisual(color, animate, onComplete: null, playAudio: false);
        }
        else if (animate)
        {
            PlayOwnerSwitchVisual(color, animateVisual: true, onComplete: null);
        }
        else
        {
            Recolor();
            tileUI.EnsureOwnerMarkVisible();
        }

        SetForSale(HasSellerListing);

        void Recolor()
        {
            if (color != PlayerColorType.None)
                tileUI!.UpdateColor(color);
        }
    }

    void RefreshUnowned(bool animate)
    {
        // With the bank's visuals off, an unanimated refresh leaves a mark that is still out in
        // place and clears only the sticker.
        if (!ShowsBankOwnership && !animate && tileUI!.IsOwnerMarkAtOwnedPose)
            HideForSaleStickerImmediate();
        else
            HideOwnerMarkVisual();
        if (!HasSellerListing)
            SetForSale(false);
    }

    void HideStickerUnlessRevealed()
    {
        if (!bankForSaleRevealCompleted)
            HideForSaleStickerImmediate();
    }
}
