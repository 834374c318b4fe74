namespace Brelta.Client;

// Those whom the player keeps away.
public sealed partial class FriendService
{
    HashSet<string> blockedPlayerIds = [];
    bool blockedCacheLoaded;

    public bool IsPlayerBlocked(string? userId) => !string.IsNullOrEmpty(userId) && blockedPlayerIds.Contains(userId);

    public IReadOnlyCollection<string> GetBlockedPlayerIds() => blockedPlayerIds;

    /// <summary>Whether the player has blocked whoever says this. Requests for tickets and notices about members say nothing.</summary>
    public bool IsUnwanted(ChatMessageDto message) => message is { deletedMessage: false, requestDenied: false } && IsPlayerBlocked(message.SenderId)
        && ChatKinds.Of(message, isOwn: false)
            is ChatObjectKind.Left or ChatObjectKind.StickerLeft or ChatObjectKind.PartyGame or ChatObjectKind.PartyGame2Vs2;

    /// <summary>Fetches who is blocked. When the server can't tell, everything stays as it was.</summary>
    public async Task RefreshBlockedPlayersCache()
    {
        if (await serverHandler.GetBlockedPlayers() is { Success: true, Data: { } reply })
            ApplyBlockedIdsFromResponse(reply);
    }

    public void ApplyBlockedIdsFromResponse(PlayerBlocksRpcResponse reply)
    {
        SetBlocked(reply.blocked_ids ?? []);
        blockedCacheLoaded = true;
    }

    /// <summary>What they say goes or comes back wherever it is heard or read.</summary>
    void SetBlocked(IEnumerable<string> userIds)
    {
        var before = blockedPlayerIds;
        blockedPlayerIds = [.. userIds];
        if (blockedPlayerIds.SetEquals(before))
            return;
        GameManager.Instance?.FollowBlocks();
        ClientCoordinator.Shown<ChatGroupPopup>()?.Reload();
    }

    public async Task<bool> BlockPlayer(string? userId)
    {
        if (string.IsNullOrEmpty(userId) || !await ChangeBlocks(() => serverHandler.BlockPlayer(userId)))
            return false;
        SetBlocked([.. blockedPlayerIds, userId]);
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
        SetBlocked(blockedPlayerIds.Where(id => id != userId));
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
