/*
 * Carries the mark on a tile from one holder to the next as a chain of callbacks. ShowPurchase and
 * ShowTakeOver decide whether a sticker must fade first, then run their local ShowMark. That leads
 * to PlayOwnerSwitchVisual, which pulls a standing mark back before ShowPlayerOwnerMarkVisual
 * slides it out in the new colour, or to a plain sync without motion. The steps share
 * ownerMarkAnimating: it is raised before a fade or slide and lowered by the callback that
 * follows.
 */
namespace Brelta.Client;

/// <summary>
/// How a change of holder is shown: the old mark retracts before the new colour comes out, and a for-sale sticker fades
/// before either. While <see cref="ownerMarkAnimating"/> is set, refreshes only recolour. A tile without a display shows
/// nothing, and every completion is reported at once.
/// </summary>
public partial class Tile
{
    public bool ownerMarkAnimating;

    public bool IsOwnerMarkAnimating => ownerMarkAnimating;

    public PlayerColorType GetOwnerMarkColor() => owner?.GetTileOwnerMarkColor() ?? Player.ResolveTileOwnerMarkColor(currentConfig.Owner);

    /// <summary>What <see cref="OwnTile"/> must know about the tile as it was.</summary>
    readonly record struct OwnerChange(bool WasBankListed, bool WasSellerListed, bool IsSwitch)
    {
        /// <summary>
        /// Must be built before the tile's owner changes, since it compares the present owner with
        /// the newcomer. A tile without an owner, or one already held by the same player, is no
        /// switch.
        /// </summary>
        public OwnerChange(Tile tile, Player player) : this(
            tile.IsBankOwnedForSale || tile.HasActiveBankForSaleListing,
            tile.HasSellerListing,
            tile.HasOwner && tile.owner != player)
        {
        }
    }

    void ShowPurchase(bool wasBankHeld, bool animate)
    {
        // Read before the fade, so the mark comes out in the colour that held at this call.
        // ShowTakeOver reads its colour only after the fade.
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
            // Lowered first, because SyncPlayerOwnerMarkVisual does not bring the mark out while
            // it is set.
            ownerMarkAnimating = false;
            if (animate)
                PlayOwnerSwitchVisual(color, animateVisual: true, onComplete: null);
            else
                SyncPlayerOwnerMarkVisual();
        }
    }

    void ShowTakeOver(OwnerChange change, bool animate)
    {
        // Measured once, before the fade, and used again in ShowMark. A mark that is not standing
        // out has nothing to retract, so no fade is awaited either.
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
            // Only from one seat to another does the old mark go back first. The auction candidate
            // then stays set until the new mark is out; on the other ways it is cleared at once.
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

        // Hiding sets the colour to None, so it waits for the slide to end and the mark keeps its
        // colour on the way back.
        tileUI.PlayDisownTransform(() =>
        {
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

        // Stays raised when the slide ends; lowering it is left to what follows.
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
        // The flag falls before onComplete runs, so the callback finds the tile at rest and may
        // start another change.
        tileUI.PlayOwnTransform(() =>
        {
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
        // All three must be clear: putting the mark in place now would cut short a fade or slide
        // that ends there anyway.
        if (!ownerMarkAnimating && !tileUI.IsOwnerMarkMoveTweenActive && !tileUI.IsOwnerMarkAtOwnedPose)
            tileUI.EnsureOwnerMarkVisible();
    }

    /// <summary>
    /// The pattern also keeps the seat's colour for the last comparison. A seat whose colour is
    /// None is not stable, whatever the mark shows.
    /// </summary>
    public bool HasStablePlayerOwnerMarkVisual => isInitialized && HasOwner && !ownerMarkAnimating
        && tileUI is { IsOwnerMarkAtOwnedPose: true, IsOwnerMarkMoveTweenActive: false }
        && GetOwnerMarkColor() is not PlayerColorType.None and var color && tileUI.CurrentOwnerMarkColor == color;
}
