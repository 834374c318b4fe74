namespace Brelta.Client;

// The cosmetics that a player owns.
public sealed partial class AllData
{
    /// <summary>Null until it was received, and again after a fetch that failed.</summary>
    public PlayerInventory? inventory;

    public Task<PlayerInventory?> GetInventory(bool showLoading = true, bool forceGet = false) =>
        forceGet || inventory is null ? ForceGetInventory(showLoading) : Task.FromResult<PlayerInventory?>(inventory);

    public async Task<(bool Success, PlayerInventory? Inventory)> GetInventoryWithResult(bool showLoading = true, bool forceGet = false) =>
        await GetInventory(showLoading, forceGet) is { } owned ? (true, owned) : (false, null);

    public async Task<PlayerInventory?> ForceGetInventory(bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Inventory, showLoading, () => handler.GetPlayerInventory());
        inventory = result.Success ? result.Data : null;
        // A prize may have completed a collection.
        if (inventory is not null)
            Host.Run(() => RecheckCollectionCompletionAsync(allowFetch: false));
        return inventory;
    }

    [Spare]
    public async Task<PlayerInventory?> GetInventoryById(string userId) => (await handler.GetPlayerInventory(userId)).Data;

    /// <summary>A reply that brings none leaves the one that is known.</summary>
    void TakeInventory(PlayerInventory? told) => inventory = told ?? inventory;

    void ForgetInventory() => inventory = null;
}
