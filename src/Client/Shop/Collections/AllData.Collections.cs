/*
 * Fetches the collections, takes in the result of claiming a collection's avatar, and works out
 * which completed collections still await their celebration. A fetch fills the cached list; a
 * recheck gets the inventory, fetches the list if there is none, and has SortCollections compare
 * the two. The outcome is two stored sets of ids, pending and played. Listeners are told only when
 * the pending set has changed.
 */
namespace Brelta.Client;

// The collections, and which of them the player has just completed.
public sealed partial class AllData
{
    /// <summary>
    /// Null until a fetch has succeeded, which is how a recheck knows that it must fetch.
    /// </summary>
    List<CosmeticCollectionStorageDto>? cachedCosmeticCollections;
    bool collectionCelebrationRecheckRunning;

    /// <summary>A failure comes back as a reply that says so, and leaves what was kept.</summary>
    public async Task<GetCollectionsStorageResponse> FetchCosmeticCollectionsStorageAsync(bool showLoading)
    {
        var result = await WithLoading(LoadingSource.CosmeticServerLoad, showLoading, () => handler.GetCosmeticCollectionsStorage());
        var response = result.Data ?? new();
        response.ResolveCollectionList();
        // Replaces whatever success the reply itself carried. On failure the reply's own error
        // comes first, then the error of the call, then "rpc_failed".
        response.success = result is { Success: true, Data: not null };
        if (response.success)
            cachedCosmeticCollections = response.collections;
        else if (string.IsNullOrEmpty(response.error))
            response.error = string.IsNullOrEmpty(result.Error) ? "rpc_failed" : result.Error;
        return response;
    }

    public Task<ServerResult<BuyCollectionAvatarResponse>> BuyCollectionAvatarAsync(int collectionId, bool showLoading) =>
        WithLoading(LoadingSource.CosmeticServerLoad, showLoading, () => handler.BuyCollectionAvatar(thisPlayer, collectionId));

    public void ApplyBuyCollectionAvatarResult(BuyCollectionAvatarResponse claim)
    {
        // When both keys are filled, updated_metadata wins; with neither, the player's record
        // stays as it is.
        if ((claim.updated_metadata ?? claim.playerInfo) is { } record)
        {
            TakePlayer(record);
            SetThisPlayerConfig();
        }

        TakeInventory(claim.inventory);
        // An id of 0, as when the reply names none, announces nothing. The collection's id below
        // is treated alike.
        if (claim.avatarId > 0)
            ShopPopup.RaiseCosmeticGranted(CosmeticItemKind.avatars, claim.avatarId);
        StartNewCosmeticHomeFlow(CosmeticItemKind.avatars);
        if (claim.collectionId > 0)
            MarkCollectionCelebrationPlayed(claim.collectionId);
    }

    public void NotifyCosmeticOwnershipChangedForCollections(CosmeticItemKind kind)
    {
        // Gaining any other kind, avatars included, starts no check. The check runs on its own, so
        // this method returns before it is done.
        if (kind is CosmeticItemKind.frames or CosmeticItemKind.banners or CosmeticItemKind.logos)
            Host.Run(() => RecheckCollectionCompletionAsync());
    }

    /// <summary>Looks whether a collection has become complete. One at a time: a check that is asked for meanwhile is dropped.</summary>
    public async Task RecheckCollectionCompletionAsync(bool allowFetch = true)
    {
        // There is no await between this test and setting the flag, so two calls on the same
        // thread can't both get through.
        if (collectionCelebrationRecheckRunning)
            return;
        collectionCelebrationRecheckRunning = true;
        try
        {
            if (await GetInventory(showLoading: false) is not { } owned)
                return;
            if (cachedCosmeticCollections is null && allowFetch)
                await FetchCosmeticCollectionsStorageAsync(showLoading: false);
            // The field is read again here because the inventory may have been replaced while the
            // fetch was awaited. Without a cached list, the loop has nothing to go through.
            SortCollections(inventory ?? owned);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // Only a cancellation goes on to the caller. The flag is cleared in either case, or no
            // later check could run.
            Log.Warning("Collections", $"RecheckCollectionCompletionAsync: {error.Message}");
        }
        finally
        {
            collectionCelebrationRecheckRunning = false;
        }
    }

    /// <summary>
    /// A claimed collection moves from pending to played, an incomplete one leaves pending, and a
    /// complete one that is neither claimed nor played becomes pending. With 3 pending and then
    /// claimed, pending becomes empty and played gains 3.
    /// </summary>
    void SortCollections(PlayerInventory owned)
    {
        var pending = StoredIds(StaticData.CollectionCelebrationPendingKey);
        var played = StoredIds(StaticData.CollectionCelebrationPlayedKey);
        // One that is barred abroad has no row there, so its marker could never be followed to the end.
        foreach (var collection in (cachedCosmeticCollections ?? []).Where(collection => collection is { IsAvailableForCurrentRegion: true }))
        {
            var id = collection.collectionId;
            if (collection.IsClaimedIn(owned))
            {
                if (pending.Remove(id))
                    played.Add(id);
            }
            else if (!collection.IsCompleteIn(owned))
            {
                pending.Remove(id);
            }
            else if (!played.Contains(id))
            {
                pending.Add(id);
            }
        }

        // Comparing pending alone is enough: played gains an id only when pending loses it.
        if (pending.SetEquals(GetPendingCollectionCelebrationIds()))
            return;
        // Saved before the broadcast, so that a listener who reads the stored ids finds the new
        // ones.
        PersistCollectionCelebrationState(pending, played);
        EnsureCollectionCelebrationNotifyFlowStarted();
        BroadcastCollectionCelebrationChanged();
        ScheduleCollectionCelebrationNotifyRefresh();
    }
}
