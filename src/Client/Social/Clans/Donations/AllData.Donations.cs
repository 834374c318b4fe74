using System.Text.Json;

namespace Brelta.Client;

// The tickets that clan members give each other. Nothing is kept here, and every failure is a value.
public sealed partial class AllData
{
    const string ClanMissing = "clan_missing";

    /// <summary>
    /// Only a plain no switches donations off: while gameInfo is null, they count as active.
    /// </summary>
    public bool IsDonationFeatureActive => gameInfo is not { donationIsActive: false };

    /// <summary>Tells the player when donations are switched off.</summary>
    public bool TryBlockDonationIfInactive()
    {
        if (!IsDonationFeatureActive)
            Toast.Plain("donation.inactive");
        return !IsDonationFeatureActive;
    }

    public async Task<DonationConfigDto> GetDonationConfig(bool showLoading = false) =>
        DonationReplies.ParseConfig(await WithLoading(LoadingSource.Other, showLoading, handler.GetDonationConfig) is { Success: true } answer ? answer.Data : null);

    /// <summary>When the server can't tell, a hub without requests that is no success.</summary>
    public async Task<DonationHubDto> GetDonationHub(string? clanId, bool showLoading = false)
    {
        if (string.IsNullOrEmpty(clanId))
            return new() { error = ClanMissing, canCreateRequest = false };
        var answer = await WithLoading(LoadingSource.Other, showLoading, () => handler.GetDonationHub(clanId));
        // A successful answer with empty text counts as a failure too, and so does one for which
        // ParseHub returns null.
        var hub = answer is { Success: true, Data: { Length: > 0 } text } ? DonationReplies.ParseHub(text) : null;
        if (hub is null)
        {
            Log.Warning(DonationReplies.PinLogTag, $"GetDonationHub RPC failed clan={clanId} success={answer.Success} dataEmpty={string.IsNullOrEmpty(answer.Data)} → local fallback");
            hub = await BuildLocalDonationHubFallback();
        }
        else
        {
            Log.Info(DonationReplies.PinLogTag, $"GetDonationHub OK success={hub.success} error={hub.error} active={hub.activeRequests.Count} "
                + $"open={hub.activeRequests.Count(request => request.IsOpen)} after[pinReq={hub.pinRequestId} pinMsg={hub.pinMessageId}]");
        }
        // A hub without an inventory, the fallback among them, gets the counts that this device
        // holds; one that the server sent is kept.
        hub.inventory ??= LocalDonationInventory;
        return hub;
    }

    async Task<DonationHubDto> BuildLocalDonationHubFallback() => new() { error = "hub_unavailable", config = await GetDonationConfig() };

    /// <summary>What the player has, as far as this device knows.</summary>
    public DonationInventorySnapshotDto LocalDonationInventory => thisPlayer is not { } player ? new()
        : new() { reroll = player.ticketInventory.reroll, redraw = player.ticketInventory.redraw, escape = player.prisonEscapeCardCount, gem = player.gem };

    public void ApplyDonationInventorySnapshot(DonationInventorySnapshotDto? stock)
    {
        // The numbers are totals that replace the old ones, not differences, so applying the same
        // snapshot twice changes nothing more.
        if (thisPlayer is { } player && stock is not null)
        {
            player.gem = stock.gem;
            player.ticketInventory.reroll = stock.reroll;
            player.ticketInventory.redraw = stock.redraw;
            player.prisonEscapeCardCount = stock.escape;
        }
    }

    public Task<DonationActionResultDto> CreateDonationRequest(string clanId, DonationAssetType type, bool showLoading = true) => DonationAction("donation_create_request", showLoading,
        action => handler.CreateDonationRequest(new() { clanId = clanId, type = DonationAssetTypeUtil.ToServerId(type), clientActionId = action }));

    /// <param name="payWith">"ticket" or "gem".</param>
    public async Task<DonationActionResultDto> DonateToRequest(string clanId, string? requestId, string payWith, bool showLoading = true) =>
        await ApplyDonationActionPlayerRefresh(await DonationAction("donation_donate", showLoading,
            action => handler.DonateToRequest(new() { requestId = requestId, clanId = clanId, clientActionId = action, payWith = payWith })));

    public async Task<DonationActionResultDto> CollectDonation(string clanId, string? requestId, bool showLoading = true) =>
        await ApplyDonationActionPlayerRefresh(await DonationAction("donation_collect", showLoading,
            action => handler.CollectDonation(new() { requestId = requestId, clanId = clanId, clientActionId = action })));

    public Task<DonationActionResultDto> CancelDonationRequest(string clanId, string? requestId, bool showLoading = true) => DonationAction("donation_cancel_request", showLoading,
        action => handler.CancelDonationRequest(new() { requestId = requestId, clanId = clanId, clientActionId = action }));

    /// <summary>
    /// Arguments are evaluated from left to right, so thisPlayer is read only after the answer is
    /// in, and the parser gets the player of that moment.
    /// </summary>
    async Task<DonationActionResultDto> DonationAction(string callId, bool showLoading, Func<string, Task<ServerResult<string>>> call) =>
        DonationReplies.ParseDonationActionResult(await WithLoading(LoadingSource.Other, showLoading, () => call($"{Guid.NewGuid():N}")), callId, thisPlayer);

    async Task<DonationActionResultDto> ApplyDonationActionPlayerRefresh(DonationActionResultDto result)
    {
        // A player record in the reply is merged without another call. Without one, granted xp or
        // an inventory means that something has changed, and the player is fetched before the
        // result goes back. A failed result leaves the player alone.
        if (result is { success: true, player: { } told })
            MergeDonationPlayerSnapshot(told, result);
        else if (result.success && (result.xpGranted > 0 || result.inventory is not null))
            await GetThisPlayerData(forceFetch: true, showLoading: false);
        return result;
    }

    /// <summary>The record stays the same object, for the screens that hold it.</summary>
    void MergeDonationPlayerSnapshot(PlayerInfo told, DonationActionResultDto result)
    {
        if (thisPlayer is not { } player)
        {
            TakePlayer(told);
            return;
        }

        // Corrections go into told, since the assignments below copy from it. They have to come
        // first, as the new xp may be worked out from the player's old value.
        PreserveMissingProgressFields(told, player);
        if (result.xpGranted > 0)
            ApplyDonationXpToPlayer(told, player, result);

        player.xp = told.xp;
        player.level = told.level;
        player.levelUpThreshold = told.levelUpThreshold;
        player.cup = told.cup;
        player.coin = told.coin;
        player.gem = told.gem;
        player.prisonEscapeCardCount = told.prisonEscapeCardCount;
        player.ticketInventory = told.ticketInventory;
        player.playerName = string.IsNullOrEmpty(told.playerName) ? player.playerName : told.playerName;
        // Comes last, so that the snapshot's gems, tickets and escape cards win over those just
        // copied from told. Without a snapshot, told's stay.
        ApplyDonationInventorySnapshot(result.inventory);
    }

    static void ApplyDonationXpToPlayer(PlayerInfo told, PlayerInfo player, DonationActionResultDto result)
    {
        told.level = result.newLevel is > 0 and var level ? level : told.level;
        told.levelUpThreshold = result.levelUpThreshold is > 0 and var threshold ? threshold : told.levelUpThreshold;
        // A newXp of 0 is taken as it is, while a newLevel or threshold of 0 falls back to told's.
        // Without newXp, a player with 120 xp who is granted 30 gets 150, whatever told.xp says.
        told.xp = result.newXp ?? player.xp + result.xpGranted;
    }

    public async Task<ClanDonationStatsDto> GetClanDonationStats(string? clanId, bool showLoading = false)
    {
        if (string.IsNullOrEmpty(clanId))
            return new() { success = false, error = ClanMissing };
        // Stays the result unless a reply is parsed: a failed call or an empty text leaves
        // rpc_failed in it.
        var stats = new ClanDonationStatsDto { success = false, error = "rpc_failed", clanId = clanId };
        try
        {
            if (await WithLoading(LoadingSource.Other, showLoading, () => handler.GetClanDonationStats(clanId)) is { Success: true, Data: { Length: > 0 } text })
                stats = DonationReplies.ParseClanDonationStatsPayload(text, clanId);
        }
        catch (JsonException error)
        {
            // The exception came before stats could be replaced, so this is still the failure made
            // above, now with the parser's message.
            stats.error = error.Message;
        }

        if (!stats.success)
            Log.Warning(nameof(AllData), $"GetClanDonationStats success=false clan={clanId} error={stats.error}");
        return stats;
    }
}
