namespace Brelta.Client;

/// <summary>
/// How a change of holder is shown: the old mark retracts before the new colour comes out, and a for-sale sticker fades
/// before either. While <see cref="ownerMarkAnimating"/> is set, refreshes only recolour. A tile without a display shows
/// nothing, and every completion is reported at once.
/// </summary>
public partial class Tile
{
    public bool ownerMarkAnimating;

    /// <summary>The bank's mark and then its for-sale sticker have both been shown.</summary>
    public bool bankForSaleRevealCompleted;

    static bool ShowsBankOwnership => Manager?.ShouldShowBankTileOwnershipVisuals ?? true;

    /// <summary>The tiles of a broke seat go to the bank one after another; this one's turn has not come.</summary>
    bool IsRevealDeferred => Manager?.networkGameManager?.ShouldDeferBrokeReleasedTileVisual(GetId()) == true;

    public bool IsOwnerMarkAnimating => ownerMarkAnimating;

    public PlayerColorType GetOwnerMarkColor() => owner?.GetTileOwnerMarkColor() ?? Player.ResolveTileOwnerMarkColor(currentConfig.Owner);

    /// <summary>What <see cref="OwnTile"/> must know about the tile as it was.</summary>
    readonly record struct OwnerChange(bool WasBankListed, bool WasSellerListed, bool IsSwitch)
    {
        public OwnerChange(Tile tile, Player player) : this(
            tile.IsBankOwnedForSale || tile.HasActiveBankForSaleListing,
            tile.HasSellerListing,
            tile.HasOwner && tile.owner != player)
        {
        }
    }

    void ShowPurchase(bool wasBankHeld, bool animate)
    {
        var color = GetOwnerMarkColor();
        if (wasBankHeld)
            SetForSale(false);
        if (animate && IsForSaleStickerVisible && (wasBankHeld || tileUI?.IsOwnerMarkAtOwnedPose == true))
        {
            ownerMarkAnimating = true;
            FadeForSaleSticker(ShowMark);
        }
        else
        {
            ShowMark();
        }

        void ShowMark()
        {
            ownerMarkAnimating = false;
            if (animate)
                ShowPlayerOwnerMarkVisual(color, animate: true, onComplete: null, playAudio: true);
            else
                SyncPlayerOwnerMarkVisual();
        }
    }

    void ShowTakeOver(OwnerChange change, bool animate)
    {
        var moves = animate && tileUI?.IsOwnerMarkAtOwnedPose == true;
        if (moves && (change.WasSellerListed || IsForSaleStickerVisible))
        {
            ownerMarkAnimating = true;
            FadeForSaleSticker(ShowMark);
        }
        else
        {
            ShowMark();
        }

        void ShowMark()
        {
            ownerMarkAnimating = false;
            if (moves && change.IsSwitch && !change.WasBankListed)
            {
                PlayOwnerSwitchVisual(GetOwnerMarkColor(), animateVisual: true, () => SetAuctionCandidate(false));
                return;
            }

            if (change.WasBankListed)
                SyncPlayerOwnerMarkVisual();
            else
                ShowPlayerOwnerMarkVisual(GetOwnerMarkColor(), animate, onComplete: null, playAudio: true);
            SetAuctionCandidate(false);
        }
    }

    void RetractOwnerMark(bool animate, Action? onComplete)
    {
        if (!animate || tileUI is null)
        {
            HideOwnerMarkVisual();
            onComplete?.Invoke();
            return;
        }

        tileUI.PlayDisownTransform(() =>
        {
            HideOwnerMarkVisual();
            onComplete?.Invoke();
        });
    }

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

    void RetractFirst(bool retract, Action then)
    {
        if (!retract || tileUI is null)
        {
            then();
            return;
        }

        ownerMarkAnimating = true;
        tileUI.PlayDisownTransform(then);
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
        SetForSale(true);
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

    public void ShowPlayerOwnerMarkVisual(PlayerColorType color, bool animate, Action? onComplete, bool playAudio)
    {
        if (!isInitialized || tileUI is null)
        {
            onComplete?.Invoke();
            return;
        }

        tileUI.EndOwnerMarkMove();
        tileUI.UpdateColor(color);
        if (!animate)
        {
            tileUI.EnsureOwnerMarkVisible();
            ownerMarkAnimating = false;
            onComplete?.Invoke();
            return;
        }

        ownerMarkAnimating = true;
        tileUI.PlayOwnTransform(() =>
        {
            ownerMarkAnimating = false;
            RestoreBoosterPulseIfActive();
            onComplete?.Invoke();
        }, playAudio);
    }

    public void ShowBankOwnerMarkVisual(bool animate, Action? onBankMarkShown, bool playAudio) =>
        ShowPlayerOwnerMarkVisual(PlayerColorType.None, animate, onBankMarkShown, playAudio);

    public void PlayOwnerSwitchVisual(PlayerColorType color, bool animateVisual, Action? onComplete) =>
        RetractFirst(animateVisual && tileUI?.IsOwnerMarkAtOwnedPose == true, () => ShowPlayerOwnerMarkVisual(color, animateVisual, onComplete, playAudio: true));

    public void HideOwnerMarkVisual()
    {
        if (!isInitialized || tileUI is null)
            return;
        ownerMarkAnimating = false;
        tileUI.UpdateColor(PlayerColorType.None);
        tileUI.EnsureOwnerMarkHidden();
    }

    /// <summary>Puts a seat's mark right without disturbing one that moves.</summary>
    public void SyncPlayerOwnerMarkVisual()
    {
        if (!isInitialized || !HasOwner || tileUI is null)
            return;
        tileUI.UpdateColor(GetOwnerMarkColor());
        if (!ownerMarkAnimating && !tileUI.IsOwnerMarkMoveTweenActive && !tileUI.IsOwnerMarkAtOwnedPose)
            tileUI.EnsureOwnerMarkVisible();
    }

    public bool HasStablePlayerOwnerMarkVisual => isInitialized && HasOwner && !ownerMarkAnimating
        && tileUI is { IsOwnerMarkAtOwnedPose: true, IsOwnerMarkMoveTweenActive: false }
        && GetOwnerMarkColor() is not PlayerColorType.None and var color && tileUI.CurrentOwnerMarkColor == color;

    /// <summary>Derives the whole look again from who holds the tile: after syncs, log replays and changes in the market.</summary>
    public void RefreshOwnerVisual(bool animateOwnershipChange = false)
    {
        if (!isInitialized || tileUI is null)
            return;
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
            ShowBankOwnerMarkVisual(animate, EnsureBankForSaleStickerVisible, playAudio: false);
        }
    }

    void RefreshHolder(bool animate)
    {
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
