using System.Globalization;

namespace Brelta.Client;

// Which completed collections wait for their celebration, and the marker that leads there. Both live in the preferences.
public sealed partial class AllData
{
    const string PendingCelebrationsKey = "brelta_collection_celebration_pending_v1";
    const string PlayedCelebrationsKey = "brelta_collection_celebration_played_v1";
    const string CelebrationStepKey = "brelta_collection_celebration_notify_step_v1";

    /// <summary>A collection has begun or ceased to wait.</summary>
    public event Action? CollectionCelebrationChanged;

    public HashSet<int> PendingCollectionCelebrationIds => StoredIds(PendingCelebrationsKey);

    public bool HasPendingCollectionCelebration => PendingCollectionCelebrationIds.Count > 0;

    public bool ShowsCollectionTabMarker => SyncCollectionCelebrationNotifyFlow() == CollectionCelebrationNotifyStep.InventoryCollectionTab;

    CollectionCelebrationNotifyStep CelebrationStep
    {
        get => Stored(CelebrationStepKey, CollectionCelebrationNotifyStep.None);
        set
        {
            if (value == CelebrationStep)
                return;
            Preferences.Current.Set(CelebrationStepKey, (int)value);
            Preferences.Current.Save();
        }
    }

    /// <summary>There is a marker exactly while something waits: who leaves before the celebration is led there again.</summary>
    public CollectionCelebrationNotifyStep SyncCollectionCelebrationNotifyFlow() => CelebrationStep =
        !HasPendingCollectionCelebration ? CollectionCelebrationNotifyStep.None
        : CelebrationStep == CollectionCelebrationNotifyStep.None ? CollectionCelebrationNotifyStep.HomeProfile
        : CelebrationStep;

    public void OnThisPlayerProfileOpenedForCollectionCelebrationFlow() =>
        MoveCelebrationMarker(CollectionCelebrationNotifyStep.HomeProfile, CollectionCelebrationNotifyStep.ProfileEntry);

    public void TryAdvanceCollectionCelebrationNotifyOnInventoryOpened() =>
        MoveCelebrationMarker(CollectionCelebrationNotifyStep.ProfileEntry, CollectionCelebrationNotifyStep.InventoryCollectionTab);

    public void TryCompleteCollectionCelebrationNotifyOnCollectionTabViewed() =>
        MoveCelebrationMarker(CollectionCelebrationNotifyStep.InventoryCollectionTab, CollectionCelebrationNotifyStep.None);

    public void MarkCollectionCelebrationPlayed(int collectionId)
    {
        var (pending, played) = (PendingCollectionCelebrationIds, StoredIds(PlayedCelebrationsKey));
        if (pending.Remove(collectionId) | played.Add(collectionId))
            KeepCelebrations(pending, played);
    }

    void MoveCelebrationMarker(CollectionCelebrationNotifyStep from, CollectionCelebrationNotifyStep to)
    {
        if (SyncCollectionCelebrationNotifyFlow() != from)
            return;
        CelebrationStep = to;
        BroadcastCosmeticMarkersChanged();
    }

    void KeepCelebrations(HashSet<int> pending, HashSet<int> played)
    {
        Preferences.Current.Set(PendingCelebrationsKey, string.Join(',', pending));
        Preferences.Current.Set(PlayedCelebrationsKey, string.Join(',', played));
        Preferences.Current.Save();
        SyncCollectionCelebrationNotifyFlow();
        BroadcastCosmeticMarkersChanged();
        CollectionCelebrationChanged?.Invoke();
    }

    static HashSet<int> StoredIds(string key) =>
        [.. Preferences.Current.GetText(key).Split(',').Select(piece => int.TryParse(piece, CultureInfo.InvariantCulture, out var id) ? id : (int?)null).OfType<int>()];
}
