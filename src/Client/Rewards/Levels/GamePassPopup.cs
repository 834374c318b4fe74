namespace Brelta.Client;

/// <summary>The way through the levels, with a reward to claim at each.</summary>
public sealed class GamePassPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly RewardPath scrollRect = new(1240);
    readonly Cover screenActiveWhileLoading;
    bool isClaiming;

    public GamePassPopup()
    {
        var sheet = new Sheet("booster.pass", Look.DarkGold, "glowing-star") { Width = 1020, Children = [screenActiveWhileLoading = new Cover("hourglass", scrollRect)] };
        sheet.Padding = sheet.Padding with { Start = 30, End = 30 };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        AnalyticsManager.Instance?.LogOnboardingStepForSession(14, "progress_path_open");
    }

    /// <param name="level">The one to glide to; below 0, the player's own.</param>
    public void SetData(int level) => Run(() => Await(LoadingSource.Popup, () => Fill(level)));

    protected override Task CatchUp() => Fill(level: null);

    /// <param name="level">Null glides nowhere.</param>
    async Task<bool> Fill(int? level)
    {
        var tableAsked = allData.FetchPassData();
        var playerAsked = allData.GetThisPlayerData();
        var progressAsked = allData.GetLevelRewardProgress(showLoading: false);
        var table = await Await(tableAsked);
        var player = await Await(playerAsked);
        var progress = await Await(progressAsked);
        if (table is null || player is null)
        {
            Log.Error(Name, "exception while setting pass data: the table or the player's record is missing");
            return false;
        }
        await SetPassData(table.Values, player.level, level < 0 ? player.level : level, progress?.claimedLevelRewards ?? player.claimedLevelRewards);
        return true;
    }

    /// <summary>The table's keys only order it: its rows count on from 2.</summary>
    async Task SetPassData(IEnumerable<RewardAndCosts> table, int playerLevel, int? targetLevel, Dictionary<string, bool>? claimedLevelRewards)
    {
        List<PassLevelHolder> rows = [new PassLevelHolder(1, PassLevelStatus.Claimed)];
        rows[0].ShowStart();
        List<Task> rewardsShown = [];
        foreach (var (reward, level) in table.Select((reward, index) => (reward, index + 2)))
        {
            var status = claimedLevelRewards?.GetValueOrDefault($"{level}") == true ? PassLevelStatus.Claimed
                : playerLevel >= level ? PassLevelStatus.Reached
                : PassLevelStatus.NotReached;
            var row = new PassLevelHolder(level, status);
            row.getRewardsButton.PressedAsync = () => Claim(row);
            rewardsShown.Add(row.IterateAndInitRewards(allData, reward));
            rows.Add(row);
        }

        // Those that are shown stay until the new ones are whole, so that the way doesn't move.
        await Task.WhenAll(rewardsShown);
        scrollRect.Steps.DestroyChildren();
        rows.ForEach(row => scrollRect.Steps.Add(row));
        screenActiveWhileLoading.Lift();
        if (targetLevel is not null)
            scrollRect.ScrollToTargetSmooth(rows.Find(row => row.Level == targetLevel) ?? rows[0]);
    }

    /// <summary>Goes on without the pass. One level at a time: a second would take the first one's place in the chest.</summary>
    async Task Claim(PassLevelHolder row)
    {
        if (isClaiming)
            return;
        isClaiming = true;
        row.getRewardsButton.Interactable = false;
        var before = allData.CapturePlayerEconomySnapshot();
        if (await allData.RecieveLevelUpRewards(row.Level) is not { } reward)
        {
            Toast.Error("booster.couldn_t_claim_progress_pass");
            isClaiming = false;
            row.getRewardsButton.Interactable = true;
            return;
        }
        await allData.ForceGetInventory();
        allData.ApplyPassLevelThresholdUnlockHints(row.Level);
        await RewardPopup.Show(reward, "levelup", before, () =>
        {
            if (RewardLog.Best(reward, "levelUp"))
                AnalyticsManager.Instance?.LogGetProgressPathReward(row.Level);
        });
        ClientCoordinator.Shown<HomePanel>()?.UpdatePassButton(forceFetch: true);
        ClosePopup();
    }
}
