/*
 * Offers the comeback gift behind a button that stays disabled until SetData brings an eligible,
 * unclaimed answer. A press claims the gift, refreshes the inventory, closes this popup and then
 * shows the reward. A failed claim is logged, shown as a toast, and closes the popup too.
 */
namespace Brelta.Client;

/// <summary>Welcomes a player who has been away for some days.</summary>
public sealed class ComebackRewardPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();

    public ComebackRewardPopup()
    {
        cantBeOpenWithOthers = true;
        receiveButton.PressedAsync = OnReceiveClicked;
        var stage = new Stack
        {
            Height = 480,
            Children =
            [
                new Rays(Look.Gold) { Floats = true, Place = Place.Center(540, 540) }.Turning(),
                new Image("party-popper") { Floats = true, Place = Place.BottomStart(170, 170, 10, 40) },
                new Image("balloon") { Floats = true, Place = Place.TopEnd(170, 170, 20, 20) },
                new Safe(320),
            ],
        };
        Body = new Sheet("reward.comeback", Look.Teal, "hugging-face")
        {
            Width = 880,
            Children = [stage, new TextPrefab("reward.comeback_note") { Wrap = true, Align = TextAlign.Center }, receiveButton],
        };
    }

    public Button receiveButton { get; } = new("reward.comeback_claim", Tone.Green, "key") { Interactable = false };

    /// <summary>
    /// All three flags must fit; null data fails the pattern and leaves the button disabled.
    /// </summary>
    public void SetData(ComebackEligibilityResponse? eligibilityData) =>
        receiveButton.Interactable = eligibilityData is { success: true, eligible: true, alreadyClaimed: false };

    /// <summary>Goes on without the popup: the chest comes after it has closed.</summary>
    async Task OnReceiveClicked()
    {
        // Set before the first await, so a second press cannot send a second claim. It is not
        // enabled again here, because both ways out close the popup.
        receiveButton.Interactable = false;
        // ClaimComebackReward refetches the player before it returns, so the old balance has to be
        // captured first.
        var before = allData.CapturePlayerEconomySnapshot();
        var reply = await allData.ClaimComebackReward();
        // Catches a missing reply, a refused one, and a success that carries no reward.
        if (reply is not { success: true, reward: { } reward })
        {
            Log.Error(Name, $"Failed to claim comeback reward: {reply?.error ?? "Unknown error"}");
            Toast.Refused(reply?.Refusal, "reward.couldn_t_claim_reward");
            ClosePopup();
            return;
        }

        await allData.ForceGetInventory();
        ClosePopup();
        await RewardPopup.Show(reward, "other", before, () =>
        {
            // The analytics event is sent only when RewardLog.Best returns true.
            if (RewardLog.Best(reward, "comebackReward"))
                AnalyticsManager.Instance?.LogGetBackToGameReward();
        });
    }
}
