namespace Brelta.Client;

// The rows of the collections, their celebration, and the claim of an avatar.
public sealed partial class InventoryProfileCosmeticPopup
{
    const int NoAvatar = -1;
    const double ScrollSeconds = 0.7;

    readonly ScrollView collectionsScrollRect = new() { Grow = 1, Active = false, Padding = new Edges(0, 8) };
    readonly Column collectionContentParent = new() { Gap = 24 };
    int collectionAvatarId = NoAvatar;

    /// <summary>Counts the visits to the tab. A fetch that comes back after its visit builds nothing.</summary>
    int collectionVisits;

    Routine? celebration;

    IEnumerable<ProfileCosmeticCollectionRow> Rows => collectionContentParent.Children.OfType<ProfileCosmeticCollectionRow>();

    async Task ActivateCollectionTabAsync()
    {
        var visit = collectionVisits;
        await Await(allData.GetInventory());
        var response = await Await(allData.FetchCosmeticCollectionsStorageAsync(showLoading: true));
        if (visit != collectionVisits)
            return;
        if (!response.success)
        {
            Log.Warning("Collections", $"get_collections_storage failed: {response.error}");
            Toast.Error("profile.couldn_t_sync_collection");
            return;
        }

        foreach (var collection in response.collections!.Where(collection => collection is { IsAvailableForCurrentRegion: true }))
            collectionContentParent.Add(new ProfileCosmeticCollectionRow(collection, () => HandleBuyCollectionAvatarClick(collection)));
        RefreshCollectionRowsOwnership();
        allData.TryCompleteCollectionCelebrationNotifyOnCollectionTabViewed();
        if (collectionAvatarId == NoAvatar)
            TryPlayPendingCollectionCelebrations();
        else if (Rows.FirstOrDefault(row => row.Data.avatarId == collectionAvatarId) is { } wanted)
            collectionsScrollRect.BringToMiddle(wanted, ScrollSeconds);
        collectionAvatarId = NoAvatar;
    }

    void ClearCollectionRows()
    {
        collectionVisits++;
        StopCollectionCelebration();
        collectionContentParent.DestroyChildren();
    }

    void RefreshCollectionRowsOwnership()
    {
        if (allData.inventory is not { } inventory)
            return;
        foreach (var row in Rows)
            row.RefreshOwnership(inventory);
    }

    void OnCollectionCelebrationStateChanged()
    {
        if (!Rows.Any())
            return;
        allData.TryCompleteCollectionCelebrationNotifyOnCollectionTabViewed();
        RefreshCollectionRowsOwnership();
        TryPlayPendingCollectionCelebrations();
    }

    void TryPlayPendingCollectionCelebrations()
    {
        if (celebration is not { IsRunning: true } && allData.HasPendingCollectionCelebration)
            celebration = Run(Celebrate);
    }

    void StopCollectionCelebration() => celebration?.Stop();

    async Task Celebrate(Routine routine)
    {
        await routine.NextFrame();
        while (Rows.FirstOrDefault(row => allData.PendingCollectionCelebrationIds.Contains(row.Data.collectionId)) is { } row)
        {
            collectionsScrollRect.BringToMiddle(row, ScrollSeconds);
            await routine.Seconds(0.75);
            var sequence = row.PlayCollectionCompleteSequence();
            allData.MarkCollectionCelebrationPlayed(row.Data.collectionId);
            await routine.Seconds(sequence.Duration + 0.15);
        }
    }

    /// <summary>Outlives the popup, which it closes before the avatar is shown.</summary>
    async Task HandleBuyCollectionAvatarClick(CosmeticCollectionStorageDto collection)
    {
        var result = await allData.BuyCollectionAvatarAsync(collection.collectionId, showLoading: true);
        if (result.Data is not { success: true } claim)
        {
            var otherwise = LocalizationManager.Get(result.Data is null ? "profile.request_failed" : "profile.can_t_claim_avatar");
            TextCautionNotif.instance?.ShowError(new[] { result.Data?.message, result.Data?.error }.FirstOrDefault(text => !string.IsNullOrEmpty(text)) ?? otherwise);
            return;
        }

        allData.ApplyBuyCollectionAvatarResult(claim);
        var avatar = await allData.GetSingleConfig(CosmeticItemKind.avatars, claim.avatarId, showLoading: false);
        if (ClientCoordinator.Instance is not { } coordinator)
            return;
        // The own profile below, or the details of the avatar that has just been won.
        coordinator.CloseAllPopups();
        (await coordinator.OpenPopup<MinigameGrantPopup>())?.SetCollectionAvatar(avatar?.face, collection.LocalizedName);
    }
}
