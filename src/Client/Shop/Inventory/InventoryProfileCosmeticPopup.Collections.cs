/*
 * Fetches the collections for the second tab, builds a row for each that is available in the
 * region, and then either scrolls to a requested avatar or plays the pending celebrations.
 * ApplyMainTab clears the rows before it starts a fetch, and the visit counter ties that fetch to
 * its visit. A single routine walks the celebrations one after another, and an event from allData
 * can start it again. The claim runs apart from this and ends in another popup.
 */
namespace Brelta.Client;

// The rows of the collections, their celebration, and the claim of an avatar.
public sealed partial class InventoryProfileCosmeticPopup
{
    const int NoAvatar = -1;
    const double ScrollDuration = 0.7;

    readonly ScrollView collectionsScrollRect = new() { Grow = 1, Active = false, Padding = new Edges(0, 8) };
    readonly Column collectionContentParent = new() { Gap = 24 };
    /// <summary>
    /// Set by SelectCollectionTab and used up once the rows stand, so a later plain visit doesn't
    /// scroll.
    /// </summary>
    int collectionAvatarId = NoAvatar;

    /// <summary>Counts the visits to the tab. A fetch that comes back after its visit builds nothing.</summary>
    int collectionVisits;

    /// <summary>
    /// Keeps its last routine even after that has ended, so IsRunning has to be asked as well as
    /// null.
    /// </summary>
    Routine? collectionCelebrationCo;

    IEnumerable<ProfileCosmeticCollectionRow> SpawnedCollectionRows => collectionContentParent.Children.OfType<ProfileCosmeticCollectionRow>();

    async Task ActivateCollectionTabAsync()
    {
        var visit = collectionVisits;
        await Await(allData.GetInventory());
        var response = await Await(allData.FetchCosmeticCollectionsStorageAsync(showLoading: true));
        // Leave and return during a fetch, and the counter has gone from 1 to 3: the fetch that
        // noted 1 stops here, so rows aren't added twice. The target avatar stays set for the
        // newer visit.
        if (visit != collectionVisits)
            return;
        PopulateCollections(response);
        allData.TryCompleteCollectionCelebrationNotifyOnCollectionTabViewed();
        // A requested avatar takes precedence, because a celebration would scroll the same view
        // elsewhere.
        if (collectionAvatarId == NoAvatar)
            TryPlayPendingCollectionCelebrations();
        else
            MoveToTargetCollectionAvatarId(collectionAvatarId);
        collectionAvatarId = NoAvatar;
    }

    void PopulateCollections(GetCollectionsStorageResponse response)
    {
        if (response is not { success: true, collections: { } all })
        {
            Log.Warning("Collections", $"get_collections_storage failed: {response.error}");
            Toast.Error("profile.couldn_t_sync_collection");
            return;
        }

        // The pattern also drops null entries, which then count as hidden in the log below.
        var shown = all.FindAll(collection => collection is { IsAvailableForCurrentRegion: true });
        foreach (var collection in shown)
            collectionContentParent.Add(new ProfileCosmeticCollectionRow(collection, () => HandleBuyCollectionAvatarClick(collection.collectionId, collection.LocalizedName)));
        // A new row knows nothing of ownership until this call.
        RefreshCollectionRowsOwnership();
        if (LocalizationManager.IsForeign)
            Log.Info("Collections", $"foreign filter shown={shown.Count} hidden={all.Count - shown.Count} total={all.Count}");
    }

    void MoveToTargetCollectionAvatarId(int avatarId)
    {
        if (SpawnedCollectionRows.FirstOrDefault(row => row.Data.avatarId == avatarId) is { } wanted)
            collectionsScrollRect.BringToMiddle(wanted, ScrollDuration);
    }

    void ClearCollectionRows()
    {
        // Outdates a fetch still under way. The celebration is stopped before the rows that it
        // animates are destroyed.
        collectionVisits++;
        StopCollectionCelebration();
        collectionContentParent.DestroyChildren();
    }

    void RefreshCollectionRowsOwnership()
    {
        if (allData.inventory is not { } inventory)
            return;
        foreach (var row in SpawnedCollectionRows)
            row.RefreshOwnership(inventory);
    }

    void OnCollectionCelebrationStateChanged()
    {
        // Without rows the tab is hidden, loading or empty, so the notice mustn't count as viewed.
        if (!SpawnedCollectionRows.Any())
            return;
        allData.TryCompleteCollectionCelebrationNotifyOnCollectionTabViewed();
        RefreshCollectionRowsOwnership();
        TryPlayPendingCollectionCelebrations();
    }

    void TryPlayPendingCollectionCelebrations()
    {
        // A celebration that arrives during a run needs no second routine: the loop in Celebrate
        // asks for the pending ids again on each pass.
        if (collectionCelebrationCo is not { IsRunning: true } && allData.HasPendingCollectionCelebration)
            collectionCelebrationCo = Run(Celebrate);
    }

    void StopCollectionCelebration() => collectionCelebrationCo?.Stop();

    async Task Celebrate(Routine routine)
    {
        await routine.NextFrame();
        // Pending collections without a row, such as those hidden by region, are passed over and
        // stay pending.
        while (SpawnedCollectionRows.FirstOrDefault(row => allData.GetPendingCollectionCelebrationIds().Contains(row.Data.collectionId)) is { } row)
        {
            collectionsScrollRect.BringToMiddle(row, ScrollDuration);
            // Outlasts the scroll of 0.7 seconds by 0.05, so that the row stands still when its
            // avatar leaps out.
            await routine.Seconds(0.75);
            var sequence = row.PlayCollectionCompleteSequence();
            // Has to take the id off the pending ones, or the loop would find this row again.
            // Marked before the wait, it isn't replayed if the routine is stopped there; stopped
            // during the scroll, it stays pending.
            allData.MarkCollectionCelebrationPlayed(row.Data.collectionId);
            await routine.Seconds(sequence.Duration + 0.15);
        }
    }

    /// <summary>Outlives the popup, which it closes before the avatar is shown.</summary>
    async Task HandleBuyCollectionAvatarClick(int collectionId, string collectionTitle)
    {
        var result = await allData.BuyCollectionAvatarAsync(collectionId, showLoading: true);
        if (result.Data is not { success: true } claim)
        {
            // Data with success false is an answer from the server, shown by its message or else
            // its error. No Data means that the request itself failed.
            if (result.Data is { } refusal)
                Toast.Refused(string.IsNullOrEmpty(refusal.message) ? refusal.error : refusal.message, "profile.can_t_claim_avatar");
            else
                Toast.Error("profile.request_failed");
            return;
        }

        allData.ApplyBuyCollectionAvatarResult(claim);
        var avatar = await allData.GetSingleConfig(CosmeticItemKind.avatars, claim.avatarId, showLoading: false);
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        // Whatever was opened meanwhile goes too, such as the details of the avatar that has just been won.
        coordinator.CloseAllPopups();
        (await coordinator.OpenPopup<MinigameGrantPopup>())?.SetCollectionAvatar(avatar?.face, collectionTitle);
    }
}
