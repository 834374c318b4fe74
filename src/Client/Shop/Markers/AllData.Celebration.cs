using System.Globalization;

namespace Brelta.Client;

// Which completed collections wait for their celebration, and the marker that leads there. Both live in the preferences.
public sealed partial class AllData
{
    /// <summary>A completed collection has begun to wait for its celebration, or has had it.</summary>
    public event Action? CollectionCelebrationChanged;

    public bool HasPendingCollectionCelebration => StoredIds(StaticData.CollectionCelebrationPendingKey).Count > 0;

    public bool ShowsCollectionTabMarker => SyncCollectionCelebrationNotifyFlow() == CollectionCelebrationNotifyStep.InventoryCollectionTab;

    /// <summary>Reads ids that are separated by commas, and passes over what is no number.</summary>
    public static HashSet<int> ParseCollectionIdSet(string text) =>
        [.. text.Split(',').Select(piece => int.TryParse(piece, CultureInfo.InvariantCulture, out var id) ? id : (int?)null).OfType<int>()];

    public List<int> GetPendingCollectionCelebrationIds() => [.. StoredIds(StaticData.CollectionCelebrationPendingKey)];

    public CollectionCelebrationNotifyStep GetCollectionCelebrationNotifyStep() =>
        Stored(StaticData.CollectionCelebrationNotifyStepKey, CollectionCelebrationNotifyStep.None);

    public void LoadCollectionCelebrationNotifyFromPrefs() => SyncCollectionCelebrationNotifyFlow();

    /// <summary>Where the marker stands. There is one exactly while something waits: who leaves before the celebration is led there again.</summary>
    public CollectionCelebrationNotifyStep SyncCollectionCelebrationNotifyFlow()
    {
        if (!HasPendingCollectionCelebration)
            ClearCollectionCelebrationNotifyFlowCore();
        else if (GetCollectionCelebrationNotifyStep() == CollectionCelebrationNotifyStep.None)
            PersistCollectionCelebrationNotify(CollectionCelebrationNotifyStep.HomeProfile);
        return GetCollectionCelebrationNotifyStep();
    }

    /// <summary>Puts up the marker that leads to a waiting celebration, or only its last part for a player who is looking at the collections already.</summary>
    public void EnsureCollectionCelebrationNotifyFlowStarted()
    {
        if (!HasPendingCollectionCelebration || GetCollectionCelebrationNotifyStep() != CollectionCelebrationNotifyStep.None)
            return;
        var isThere = ClientCoordinator.Shown<InventoryProfileCosmeticPopup>() is { ShowsCollections: true };
        PersistCollectionCelebrationNotify(isThere ? CollectionCelebrationNotifyStep.InventoryCollectionTab : CollectionCelebrationNotifyStep.HomeProfile);
    }

    public void OnThisPlayerProfileOpenedForCollectionCelebrationFlow() =>
        MoveCelebrationMarker(CollectionCelebrationNotifyStep.HomeProfile, CollectionCelebrationNotifyStep.ProfileEntry);

    public void TryAdvanceCollectionCelebrationNotifyOnInventoryOpened() =>
        MoveCelebrationMarker(CollectionCelebrationNotifyStep.ProfileEntry, CollectionCelebrationNotifyStep.InventoryCollectionTab);

    public void TryCompleteCollectionCelebrationNotifyOnCollectionTabViewed() =>
        MoveCelebrationMarker(CollectionCelebrationNotifyStep.InventoryCollectionTab, CollectionCelebrationNotifyStep.None);

    public void ClearCollectionCelebrationNotifyFlowCore() => PersistCollectionCelebrationNotify(CollectionCelebrationNotifyStep.None);

    public void MarkCollectionCelebrationPlayed(int collectionId)
    {
        var pending = StoredIds(StaticData.CollectionCelebrationPendingKey);
        var played = StoredIds(StaticData.CollectionCelebrationPlayedKey);
        if (!(pending.Remove(collectionId) | played.Add(collectionId)))
            return;
        PersistCollectionCelebrationState(pending, played);
        SyncCollectionCelebrationNotifyFlow();
        BroadcastCollectionCelebrationChanged();
    }

    public void BroadcastCollectionCelebrationNotifyFlowChanged() => CosmeticMarkersChanged?.Invoke();

    public void BroadcastCollectionCelebrationChanged()
    {
        BroadcastCollectionCelebrationNotifyFlowChanged();
        CollectionCelebrationChanged?.Invoke();
    }

    /// <summary>Has the screens draw the marker anew in a moment, when those that are just opening listen too.</summary>
    public void ScheduleCollectionCelebrationNotifyRefresh() => Host.Current.After(0, BroadcastCollectionCelebrationNotifyFlowChanged, ClockKind.Real);

    void MoveCelebrationMarker(CollectionCelebrationNotifyStep from, CollectionCelebrationNotifyStep to)
    {
        if (SyncCollectionCelebrationNotifyFlow() != from)
            return;
        PersistCollectionCelebrationNotify(to);
        BroadcastCollectionCelebrationNotifyFlowChanged();
    }

    void PersistCollectionCelebrationNotify(CollectionCelebrationNotifyStep step)
    {
        if (step == GetCollectionCelebrationNotifyStep())
            return;
        Preferences.Current.Set(StaticData.CollectionCelebrationNotifyStepKey, (int)step);
        Preferences.Current.Save();
    }

    static void PersistCollectionCelebrationState(HashSet<int> pending, HashSet<int> played)
    {
        Preferences.Current.Set(StaticData.CollectionCelebrationPendingKey, string.Join(',', pending));
        Preferences.Current.Set(StaticData.CollectionCelebrationPlayedKey, string.Join(',', played));
        Preferences.Current.Save();
    }

    static HashSet<int> StoredIds(string key) => ParseCollectionIdSet(Preferences.Current.GetText(key));
}
