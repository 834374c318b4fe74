/*
 * Carries a claim from the button press to the server's reply. The press needs a row with a
 * non-empty id and hands id, key and slot index to the asynchronous claim, which asks the game
 * through Claim, opens the reward popup and calls the callback stored by SetData. The claim button
 * depends on two flags, one for a running claim and one for an outside lock, so a change to either
 * must be followed by UpdateClaimButton.
 */
namespace Brelta.Client;

public abstract partial class RewardBarView<TRow, TReply>
{
    Action<ServerResult<TReply>, string>? onSafepointClaimed;
    bool isClaiming, isLocked;

    protected bool PulsesWhileClaiming { get; init; }

    protected IReadOnlyList<RewardItem> ChestOrder { get; init; } = MilestoneRewards.InChest;

    protected virtual string KeyOf(TRow row, int index) => PuzzlePopupUtils.SafepointKeyOf(index);

    protected abstract Task<ServerResult<TReply>> Claim(string id, string key, int index);

    void UpdateClaimButton() => claimButton.Interactable = !isClaiming && !isLocked;

    void OnClaimButtonClicked()
    {
        if (Record is not { } row || row.GetId() is not { Length: > 0 } id)
            return;
        if (!PulsesWhileClaiming)
            StopSlotButtonScaleTween();
        Run(() => ServerChange.Do(this, () => ClaimCurrentSafepointAsync(id, KeyOf(row, ShownIndex), ShownIndex)));
    }

    // Goes on without the bar: what was granted comes out of the chest also when the screen has closed.
    async Task ClaimCurrentSafepointAsync(string id, string key, int index)
    {
        isClaiming = true;
        UpdateClaimButton();
        // Fetched ahead of the claim because the popup is given the player's state from before the
        // rewards were booked.
        var before = await Data.GetThisPlayerData();
        var result = await Claim(id, key, index);
        if (result.Success)
        {
            AnalyticsManager.Instance?.LogMinigameSafepointClaim(game.Word, PuzzlePopupUtils.SafepointPercents[index]);
            if (MilestoneRewards.MergeSafepointGrantsToRewardDtos(result.Data?.rewards_granted ?? [], key, ChestOrder) is { Count: > 0 } lines)
            {
                AnalyticsManager.Instance?.LogMinigameSafepointRewards(lines, game.Word);
                (await RewardPopup.Open())?.SetupRewards(lines, skipCurrencyAnimation: true, snapshotBeforeRpc: before);
            }
        }

        // The bar may have been destroyed during the awaits above; then its button is left alone
        // and the callback is not called.
        if (IsDestroyed)
            return;
        isClaiming = false;
        UpdateClaimButton();
        onSafepointClaimed?.Invoke(result, key);
    }
}
