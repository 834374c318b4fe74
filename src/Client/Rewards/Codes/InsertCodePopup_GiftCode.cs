/*
 * Sends a typed gift code to the server and turns the status of the reply into either an error
 * line or the reward popup. The error cases leave the popup open for another try. When a code is
 * granted, the reward is shown first, then the gift page given through Initialize closes, and this
 * popup last. Without Initialize only this popup closes.
 */
namespace Brelta.Client;

/// <summary>For the codes that the operator hands out.</summary>
public sealed class InsertCodePopup_GiftCode : InsertCodePopup
{
    FreeGiftPopup? giftPopup;

    public InsertCodePopup_GiftCode() : base("gift.code", "gift.code_note", "admission-tickets", Look.Blue) =>
        SetInputPlaceholder(LocalizationManager.Get("gift.code_placeholder"));

    /// <param name="page">Closes too when a code is good.</param>
    public void Initialize(FreeGiftPopup page) => giftPopup = page;

    protected override async Task SubmitCode(string code)
    {
        var before = allData.CapturePlayerEconomySnapshot();
        var announceBooster = BoosterActivatedPopup.WatchForStart(allData);
        // A null reply matches none of the cases, so the popup stays open and the error line stays
        // empty.
        switch (await allData.GetFreeGiftReward(code))
        {
            case { status: AlreadyClaimed }:
                ShowError(LocalizationManager.Get("gift.ve_already_claimed_this_reward"));
                break;
            case { status: Unknown }:
                ShowError(LocalizationManager.Get("gift.no_reward_exists_this_code"));
                break;
            case { status: Granted, reward: var reward }:
                // Booked runs through Run, so the reward popup's callback does not wait for the
                // two fetches in it.
                await RewardPopup.Show(reward, "other", before, () => Run(() => Booked(reward)), announceBooster);
                giftPopup?.ClosePopup();
                ClosePopup();
                break;
        }
    }

    async Task Booked(RewardAndCosts? reward)
    {
        RewardLog.Best(reward, "giftCode");
        await allData.GetThisPlayerData(forceFetch: true);
        // A code may hold a cosmetic, and its reply has no inventory.
        await allData.ForceGetInventory(showLoading: false);
    }
}
