/*
 * Plays the owner mark's moves as chains of callbacks on the tile's display. A purchase or
 * takeover passes through AfterForSaleSticker, then usually PlayOwnerSwitchVisual and
 * RetractFirst, and ends in ShowPlayerOwnerMarkVisual, which the bank's mark uses too. The holder
 * must be set before a chain starts, because the colour is derived from owner or, without one,
 * from the config.
 */
namespace Brelta.Client;

// How a change of holder is shown: the old mark retracts before the new colour comes out, and a for-sale sticker fades
// before either. While ownerMarkAnimating is set, refreshes only recolour. A tile without a display shows nothing, and
// every completion is reported at once.
public partial class Tile
{
    public bool ownerMarkAnimating;

    public PlayerColorType GetOwnerMarkColor() => owner?.GetTileOwnerMarkColor() ?? Player.ResolveTileOwnerMarkColor(currentConfig.Owner);

    void ShowPurchase(bool wasBankHeld, bool animate)
    {
        if (wasBankHeld)
            SetForSale(false);
        // The colour is read when the callback runs, so after a fade the mark takes the colour of
        // whoever holds the tile by then.
        AfterForSaleSticker(animate && (wasBankHeld || tileUI?.IsOwnerMarkAtOwnedPose == true), () => PlayOwnerSwitchVisual(GetOwnerMarkColor(), animate, onComplete: null));
    }

    void ShowTakeOver(bool wasBankListed, bool animate) => AfterForSaleSticker(animate && tileUI?.IsOwnerMarkAtOwnedPose == true, () =>
    {
        if (!wasBankListed)
        {
            PlayOwnerSwitchVisual(GetOwnerMarkColor(), animate, () => SetAuctionCandidate(false));
            return;
        }

        // A tile the bank had listed gets no retraction: its mark is recoloured where it stands,
        // and brought out if it is not.
        SyncPlayerOwnerMarkVisual();
        SetAuctionCandidate(false);
    });

    void AfterForSaleSticker(bool waits, Action showMark)
    {
        ownerMarkAnimating = waits;
        if (waits)
            FadeForSaleSticker(Show);
        else
            Show();

        void Show()
        {
            // Cleared before showMark, which may set it again for its own move;
            // SyncPlayerOwnerMarkVisual would not bring a mark out while it is set.
            ownerMarkAnimating = false;
            showMark();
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
            // The mark is hidden before the caller hears of it, so onComplete finds the tile
            // already looking unowned.
            HideOwnerMarkVisual();
            onComplete?.Invoke();
        });
    }

    void RetractFirst(bool retract, Action then)
    {
        if (!retract || tileUI is null)
        {
            then();
            return;
        }

        // Nothing here clears the flag again, so the callback has to, as ShowPlayerOwnerMarkVisual
        // does.
        ownerMarkAnimating = true;
        tileUI.PlayDisownTransform(then);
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
            // Cleared before onComplete, since the bank's for-sale sticker is refused as long as
            // the flag is set.
            ownerMarkAnimating = false;
            RestoreBoosterPulseIfActive();
            onComplete?.Invoke();
        }, playAudio);
    }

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
        // The colour is corrected even during a move, but the pose is forced only when the mark is
        // at rest and not yet out.
        if (!ownerMarkAnimating && !tileUI.IsOwnerMarkMoveTweenActive && !tileUI.IsOwnerMarkAtOwnedPose)
            tileUI.EnsureOwnerMarkVisible();
    }

    /// <summary>
    /// False for a bank-held tile, which has no owner, and for a seat whose mark colour is None.
    /// </summary>
    public bool HasStablePlayerOwnerMarkVisual => isInitialized && HasOwner && !ownerMarkAnimating
        && tileUI is { IsOwnerMarkAtOwnedPose: true, IsOwnerMarkMoveTweenActive: false }
        && GetOwnerMarkColor() is not PlayerColorType.None and var color && tileUI.CurrentOwnerMarkColor == color;
}
