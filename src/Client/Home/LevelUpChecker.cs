using System.Globalization;

namespace Brelta.Client;

/// <summary>
/// Celebrates a new level on the home screen. It is often reached where nothing can be shown, as at the end of a match;
/// such places note it with <see cref="ScheduleLevelUpPopup"/>, and the note outlives the program.
/// </summary>
public sealed class LevelUpChecker : Node
{
    public const string RewardDataPlayerPrefsKey = "RewardData";

    const double checkWaitTime = 0.35;
    const double rewardWaitTime = 1;

    bool rewardCheckScheduled;

    public static LevelUpChecker? Instance => Single<LevelUpChecker>.Current;

    /// <summary>From the look at the note until its popup has gone.</summary>
    public bool IsChecking => rewardCheckScheduled;

    protected override void OnCreated() => Single<LevelUpChecker>.TryClaim(this);

    public static void ScheduleLevelUpPopup(int newLevel)
    {
        if (newLevel > 0)
            Preferences.Current.Set(RewardDataPlayerPrefsKey, newLevel.ToString(CultureInfo.InvariantCulture));
    }

    public static bool HasPendingLevelUpPopup() => Preferences.Current.GetText(RewardDataPlayerPrefsKey) != "";

    public void StartCheking()
    {
        if (!rewardCheckScheduled)
            Run(CheckRewards);
    }

    public async Task CheckRewards()
    {
        rewardCheckScheduled = true;
        try
        {
            await RealSeconds(checkWaitTime);
            if (Instance != this || !HasPendingLevelUpPopup())
                return;
            var noted = Preferences.Current.GetText(RewardDataPlayerPrefsKey);
            Preferences.Current.Set(RewardDataPlayerPrefsKey, "");
            if (int.TryParse(noted, CultureInfo.InvariantCulture, out var level) && level > 0)
                await ShowLevelUpPopup(level);
        }
        finally
        {
            rewardCheckScheduled = false;
        }
    }

    public async Task ShowLevelUpPopup(int level)
    {
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<LevelupPopup>() is not { } popup || IsDestroyed)
            return;
        if (await ServiceLocator.Get<AllData>().GetThisPlayerData() is { level: > 0 } player)
            level = player.level;
        AnalyticsManager.Instance?.LogOnboardingStepForSession(13, $"level_up:{level}");
        popup.Live()?.SetData(level);
        await RealSeconds(rewardWaitTime);
        popup.Live()?.CloseAfterShowingTrail();
    }
}
