/*
 * Holds the keys for values kept on the device. The constants are reached through the type, the
 * readonly fields only through an instance, such as the one that ServiceRoot registers. Renaming a
 * member is harmless to stored data, but changing its text leaves the old value behind under a key
 * that is no longer read.
 */
namespace Brelta.Client;

// The names under which values stand in the preferences of players: they must never change.
public sealed partial class StaticData
{
    /// <summary>
    /// The ending "_v1" is part of the key, so raising it makes every device start without a stored
    /// value.
    /// </summary>
    public const string SeenNotificationIdsPrefsKey = "brelta_seen_notification_ids_v1";
    public const string RecentPlayedWithIdsPrefsKey = "brelta_recent_played_with_ids_v1";
    public const string LastHomeGroupIdPrefsKey = "brelta_last_home_group_id_v1";
    public const string NewCosmeticNotifyStepKey = "brelta_new_cosmetic_notify_step_v1";
    public const string NewCosmeticNotifyKindKey = "brelta_new_cosmetic_notify_kind_v1";
    public const string LevelUnlockPendingMaskKey = "brelta_level_unlock_pending_mask_v1";
    public const string LevelUnlockThresholdFiredMaskKey = "brelta_level_unlock_threshold_fired_mask_v1";
    public const string CollectionCelebrationPendingKey = "brelta_collection_celebration_pending_v1";
    public const string CollectionCelebrationPlayedKey = "brelta_collection_celebration_played_v1";
    public const string CollectionCelebrationNotifyStepKey = "brelta_collection_celebration_notify_step_v1";
    public const string EmailRewardSettledPrefsKey = "brelta_email_reward_settled_v1";

    public readonly string newsPref = "news";
    public readonly string channelsGroupPref = "channelsGroupPref";
    /// <summary>
    /// Text and field name differ here, and the keys follow no common spelling. Bringing them into
    /// line would lose what is stored.
    /// </summary>
    public readonly string UserFirstEncounterKey = "userFirstEncounteredFinished";
    public readonly string PendingChangeNameOnReturnFromGameKey = "pendingChangeNameOnReturnFromGame";
    public readonly string ReturnFromGameFlowCompletedKey = "returnFromGameFlowCompleted";
    public readonly string HasEnteredGameAtLeastOnceKey = "hasEnteredGameAtLeastOnce";
    public readonly string ChallengesDiceInventoryLastSeenKey = "challengesDiceInventory_last_seen_v1";
    public readonly string BuildingTessikInventoryLastSeenKey = "buildingTessikInventory_last_seen_v1";
    public readonly string JoinedGroup = "JoinedGroup";
    public readonly string PlayerRated = "PLAYER_RATED";
}
