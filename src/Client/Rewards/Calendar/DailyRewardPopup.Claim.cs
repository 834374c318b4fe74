namespace Brelta.Client;

public sealed partial class DailyRewardPopup
{
    const string AlreadyClaimed = "ALREADY_CLAIMED";

    /// <summary>Goes on without the calendar, so that a reward that was booked is also shown.</summary>
    async Task OnReceiveClicked()
    {
        receiveButton.Interactable = false;
        if (shownDay.Period != AllData.GetCurrentDailyGiftPeriodStartYyyymmdd() && !await ConfirmTheDay())
            return;

        Array.ForEach(milestoneChests, chest => chest.Deactivate());
        FindAll<DailyRewardItem>().FirstOrDefault(day => day.Status == DailyRewardItemStatus.Ready)?.StopEffects();

        var before = allData.CapturePlayerEconomySnapshot() ?? await allData.GetThisPlayerData();
        var announceBooster = BoosterActivatedPopup.WatchForStart(allData);
        var reply = await allData.ClaimDailyReward(showLoading: false);
        AnalyticsManager.Instance?.LogGetDailyReward(reply.currentDay);
        if (reply.error == AlreadyClaimed)
        {
            // It was booked at an earlier press, whose answer was lost.
            await allData.ForceGetInventory(showLoading: false);
            CloseAsClaimed();
            return;
        }

        if (!reply.success)
        {
            Log.Error(Name, $"Failed to claim daily reward: {reply.error}");
            Toast.Refused(reply.Refusal, "reward.didn_t_get_daily_reward");
            ClientCoordinator.Instance?.ClosePopup<RewardPopup>();
            OfferAgain();
            return;
        }

        GameNotificationScheduler.ScheduleDailyRewardNotification();
        await allData.ForceGetInventory(showLoading: false);
        var reward = reply.reward?.ConvertToRewardAndCosts();
        await RewardPopup.Show(reward, "daily", before, () => RewardLog.Best(reward, "dailyReward"), onClose: ClosePopup + announceBooster);
    }

    /// <summary>Midnight has passed over the open calendar. If that has changed what there is to take, it is shown and waits for a press of its own.</summary>
    async Task<bool> ConfirmTheDay()
    {
        var period = AllData.GetCurrentDailyGiftPeriodStartYyyymmdd();
        var calendar = await Await(allData.FetchDailyRewards());
        if (calendar is not { success: true, rewards: not null })
        {
            Toast.Error("reward.didn_t_get_daily_reward");
            OfferAgain();
            return false;
        }

        if (calendar.IsReady && calendar.currentDay == shownDay.Number)
            return true;
        if (calendar.IsReady)
            await Show(calendar, period);
        else
            CloseAsClaimed();
        return false;
    }

    /// <summary>The player can try once more, or leave: also the calendar that greets.</summary>
    void OfferAgain()
    {
        receiveButton.Interactable = true;
        closeButton!.Active = true;
    }

    /// <summary>There is nothing left to take in it.</summary>
    void CloseAsClaimed()
    {
        Toast.Refused("", "gift.ve_already_claimed_this_reward");
        ClosePopup();
    }
}
