/*
 * Shows a row for each level and claims their rewards through AllData. SetData fetches table,
 * record and progress, and SetPassData turns them into rows; CatchUp fetches the progress again
 * and rebuilds only if a row's status has changed. StatusOf reads the shared player record afresh,
 * so the fetches must be over before rows are built. A successful claim goes on to RewardPopup and
 * closes this popup.
 */
namespace Brelta.Client;

/// <summary>The way through the levels, with a reward to claim at each.</summary>
public sealed class GamePassPopup : Popup
{
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly RewardPath scrollRect = new(1240);
    /// <summary>
    /// Hides the path while it loads. Both outcomes of SetData must lift it, or the path or its
    /// connection message would stay covered.
    /// </summary>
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
    public void SetData(int level) => Run(() => Await(LoadingSource.Popup, async () =>
    {
        // All three calls are started before the first is awaited, so they overlap instead of
        // queueing.
        var tableAsked = allData.FetchPassData();
        var playerAsked = allData.GetThisPlayerData();
        var progressAsked = allData.GetLevelRewardProgress(showLoading: false);
        var table = await Await(tableAsked);
        var player = await Await(playerAsked);
        // The result isn't needed here: the claimed levels are written into the player's record,
        // where StatusOf finds them.
        await Await(progressAsked);
        if (table is null || player is null)
        {
            Log.Error(Name, "exception while setting pass data: the table or the player's record is missing");
            scrollRect.ShowConnectionLost();
            screenActiveWhileLoading.Lift();
            return false;
        }
        await SetPassData(table.Values, level < 0 ? player.level : level);
        return true;
    }));

    protected override async Task CatchUp()
    {
        await Await(allData.GetLevelRewardProgress(showLoading: false));
        if (allData.PassData is { } table && FindAll<PassLevelHolder>().Any(row => row.Status != StatusOf(row.Level)))
            await SetPassData(table.Values, targetLevel: null);
    }

    /// <summary>
    /// Level 1 has nothing to claim and counts as claimed. For a player at level 5 who has claimed
    /// "2", levels 3 to 5 are Reached and 6 is NotReached. Without a record the comparison is
    /// false, which gives NotReached.
    /// </summary>
    PassLevelStatus StatusOf(int level) => level == 1 || allData.thisPlayer?.claimedLevelRewards?.GetValueOrDefault($"{level}") == true ? PassLevelStatus.Claimed
        : allData.thisPlayer?.level >= level ? PassLevelStatus.Reached
        : PassLevelStatus.NotReached;

    /// <summary>The table's keys only order it: its rows count on from 2.</summary>
    /// <param name="targetLevel">The one to glide to, if any.</param>
    async Task SetPassData(IEnumerable<RewardAndCosts> table, int? targetLevel)
    {
        // The start isn't in the table, so its row is made by hand.
        List<PassLevelHolder> rows = [new PassLevelHolder(1, StatusOf(1))];
        rows[0].ShowStart();
        List<Task> rewardsShown = [];
        foreach (var (reward, level) in table.Select((reward, index) => (reward, index + 2)))
        {
            var row = new PassLevelHolder(level, StatusOf(level));
            row.getRewardsButton.PressedAsync = () => Claim(row);
            // Only started here; the rows fill side by side and are awaited together below, before
            // the old path is replaced.
            rewardsShown.Add(row.IterateAndInitRewards(allData, reward));
            rows.Add(row);
        }

        await Task.WhenAll(rewardsShown);
        scrollRect.ReplaceSteps(rows);
        screenActiveWhileLoading.Lift();
        // A level beyond the table has no row and falls back to the start: 49 table rows end at
        // level 50, so 51 glides to level 1.
        if (targetLevel is not null)
            scrollRect.ScrollToTargetSmooth(rows.Find(row => row.Level == targetLevel) ?? rows[0]);
    }

    /// <summary>Goes on without the pass. One level at a time: a second would take the first one's place in the chest.</summary>
    async Task Claim(PassLevelHolder row)
    {
        if (isClaiming)
            return;
        // Set before the first await, so that a second press during the claim is turned away.
        // Failure resets it along with the button; after a success the popup closes.
        isClaiming = true;
        row.getRewardsButton.Interactable = false;
        // Has to precede the claim, which fetches the record anew with the reward in it.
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
        // The home button is told to fetch again, since this claim may have been the last one
        // open.
        ClientCoordinator.Shown<HomePanel>()?.UpdatePassButton(forceFetch: true);
        ClosePopup();
    }
}
