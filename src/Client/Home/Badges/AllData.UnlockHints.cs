/*
 * Keeps two bit masks with one bit per feature: pending, whose marker is still to be seen, and
 * fired, which a level must not raise again. Both are read from the preferences at construction
 * and stored again whenever they are changed. Claimed rewards and reached levels set a feature's
 * bit in both, while opening the feature clears only the pending one.
 */
namespace Brelta.Client;

// Markers on features that have just opened to the player. They belong to the device, where a level raises each only once.
public sealed partial class AllData
{
    int levelUnlockPendingMask = Preferences.Current.GetInt(StaticData.LevelUnlockPendingMaskKey);
    int levelUnlockThresholdFiredMask = Preferences.Current.GetInt(StaticData.LevelUnlockThresholdFiredMaskKey);

    /// <summary>
    /// These numbers are stored on the device, so changing one would hand old marks to another
    /// feature. A pending mask of 5 means FriendGame (1) and Event (4); 0 stands for a feature
    /// without a marker.
    /// </summary>
    public static int LevelUnlockFeatureToBit(GameFeature feature) => feature switch
    {
        GameFeature.FriendGame => 1,
        GameFeature.Clan => 2,
        GameFeature.Event => 4,
        GameFeature.OfflineGame => 8,
        _ => 0,
    };

    public bool IsLevelUnlockNotifPending(GameFeature feature) => (levelUnlockPendingMask & LevelUnlockFeatureToBit(feature)) != 0;

    public void NotifyLevelUnlockFeatureIfAny(RewardAndCosts? reward)
    {
        // No reward, or one whose feature has no bit, ends here. The fired mask isn't asked, so a
        // reward can raise its marker again.
        if (LevelUnlockFeatureToBit(reward?.feature ?? GameFeature.None) is not (> 0 and var bit))
            return;
        RaiseUnlockHint(bit);
        BroadcastLevelUnlockNotifsChanged();
    }

    public void ApplyPassLevelThresholdUnlockHints(int claimedLevel)
    {
        var gates = ServiceLocator.Get<StaticData>();
        var fired = TryApplyLevelThresholdUnlockHint(GameFeature.OfflineGame, claimedLevel, gates.offlineGameMinRequiredValue);
        // With || instead of |= the first hit would skip the remaining gates, though one claimed
        // level may pass several.
        fired |= TryApplyLevelThresholdUnlockHint(GameFeature.FriendGame, claimedLevel, gates.friendInviteMinRequieredLevel);
        fired |= TryApplyLevelThresholdUnlockHint(GameFeature.Clan, claimedLevel, gates.groupMinRequieredLevel);
        fired |= TryApplyLevelThresholdUnlockHint(GameFeature.Event, claimedLevel, gates.eventMinRequiredValue);
        if (fired)
            BroadcastLevelUnlockNotifsChanged();
    }

    /// <summary>
    /// True only when the marker was newly raised; telling the screens is left to the caller. With
    /// a required level of 5, claiming 5 raises it and claiming 6 later returns false, because the
    /// fired bit is set.
    /// </summary>
    public bool TryApplyLevelThresholdUnlockHint(GameFeature feature, int claimedLevel, int requiredLevel)
    {
        var bit = LevelUnlockFeatureToBit(feature);
        if (claimedLevel < requiredLevel || bit == 0 || (levelUnlockThresholdFiredMask & bit) != 0)
            return false;
        RaiseUnlockHint(bit);
        return true;
    }

    /// <summary>Takes the marker away: the player has opened the feature.</summary>
    public void ClearLevelUnlockNotif(GameFeature feature)
    {
        if (!IsLevelUnlockNotifPending(feature))
            return;
        // The fired bit stays, or the next claimed level would bring the marker back.
        levelUnlockPendingMask &= ~LevelUnlockFeatureToBit(feature);
        PersistLevelUnlockPending();
        BroadcastLevelUnlockNotifsChanged();
    }

    public static void BroadcastLevelUnlockNotifsChanged()
    {
        ClientCoordinator.Shown<HomePanel>()?.RefreshLevelUnlockNotifs();
        ClientCoordinator.Shown<MatchmakingPopup>()?.RefreshFriendLevelUnlockIndicators();
    }

    void RaiseUnlockHint(int bit)
    {
        levelUnlockThresholdFiredMask |= bit;
        levelUnlockPendingMask |= bit;
        PersistLevelUnlockThresholdFired();
        PersistLevelUnlockPending();
    }

    void PersistLevelUnlockPending() => Loader.Remember(StaticData.LevelUnlockPendingMaskKey, levelUnlockPendingMask);

    void PersistLevelUnlockThresholdFired() => Loader.Remember(StaticData.LevelUnlockThresholdFiredMaskKey, levelUnlockThresholdFiredMask);
}
