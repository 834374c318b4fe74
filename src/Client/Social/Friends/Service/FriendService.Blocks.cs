namespace Brelta.Client;

// Those whom the player keeps away.
public sealed partial class FriendService
{
    readonly HashSet<string> blockedPlayerIds = [];
    bool blockedCacheLoaded;

    public bool IsPlayerBlocked(string? userId) => !string.IsNullOrEmpty(userId) && blockedPlayerIds.Contains(userId);

    [Spare]
    public IReadOnlyCollection<string> GetBlockedPlayerIds() => blockedPlayerIds;

    /// <summary>Fetches who is blocked. When the server can't tell, everything stays as it was.</summary>
    public async Task RefreshBlockedPlayersCache()
    {
        if (await serverHandler.GetBlockedPlayers() is { Success: true, Data: { } reply })
            ApplyBlockedIdsFromResponse(reply);
    }

    public void ApplyBlockedIdsFromResponse(PlayerBlocksRpcResponse reply)
    {
        blockedPlayerIds.Clear();
        blockedPlayerIds.UnionWith(reply.blocked_ids ?? []);
        blockedCacheLoaded = true;
    }

    public async Task<bool> BlockPlayer(string? userId)
    {
        if (string.IsNullOrEmpty(userId) || !await ChangeBlocks(() => serverHandler.BlockPlayer(userId)))
            return false;
        blockedPlayerIds.Add(userId);
        RemoveFromFriendsList(userId);
        DropRequestsWith(userId);
        // They may have accepted at this very moment.
        NoteDeparture(userId);
        // Their invitations have gone with them.
        Host.Run(allData.RecheckInbox);
        return true;
    }

    public async Task<bool> UnblockPlayer(string? userId)
    {
        if (string.IsNullOrEmpty(userId) || !await ChangeBlocks(() => serverHandler.UnblockPlayer(userId)))
            return false;
        blockedPlayerIds.Remove(userId);
        return true;
    }

    async Task<bool> ChangeBlocks(Func<Task<ServerResult<PlayerBlocksRpcResponse>>> call)
    {
        if (await Loading(call) is not { Success: true, Data: { success: true } reply })
            return false;
        ApplyBlockedIdsFromResponse(reply);
        return true;
    }

    void ForgetBlocks()
    {
        blockedPlayerIds.Clear();
        blockedCacheLoaded = false;
    }
}
