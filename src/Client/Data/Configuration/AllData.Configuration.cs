using System.Text.Json;

namespace Brelta.Client;

// What the server tells every player alike, and the match that the player may still be in.
public sealed partial class AllData
{
    public GameInfo? gameInfo;
    public Statics? statics;

    public int version => StackwellRuntime.GameplayVersionCode;

    public GameInfo? GetCachedGameInfo() => gameInfo;

    [Spare]
    public Statics? GetCachedStatics() => statics;

    public async Task<GameInfo?> FetchGameInfo(bool forceFetch = false, bool showLoading = true) =>
        (await FetchGameInfoWithResult(forceFetch, showLoading)).Info;

    /// <summary>A call that was skipped succeeds without information.</summary>
    public async Task<(bool Success, GameInfo? Info)> FetchGameInfoWithResult(bool forceFetch = false, bool showLoading = true)
    {
        if (!forceFetch && gameInfo is not null)
            return (true, gameInfo);
        var result = Read(await WithLoading(LoadingSource.GameStart, showLoading, handler.FetchGameInfo), Loader.LoadGameInfo);
        // Without an answer, what was last known stays.
        if (result.Data is { } info)
        {
            gameInfo = info;
            SyncScheduledPushNotificationsFromGameInfo(info);
            ApplyAbAnalyticsFromGameInfo(info);
        }

        return (result.Success, result.Data);
    }

    /// <summary>A reply that can't be read is a failed fetch.</summary>
    static ServerResult<T> Read<T>(ServerResult<string> reply, Func<string?, T?> load) where T : class
    {
        try
        {
            return new(reply.Success, reply.Success ? load(reply.Data) : null);
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(AllData), $"The configuration can't be read: {error.Message}");
            return new(false, null);
        }
    }

    public static void SyncScheduledPushNotificationsFromGameInfo(GameInfo? info) => MobileNotificationBootstrap.SyncScheduledFromGameInfo(info);

    public void ClearCachedRecentMatch() => gameInfo?.recentMatch = null;

    /// <param name="reconnectOnlyForced">The player has already been offered the update; only one that is forced interrupts again.</param>
    public async Task<(bool Show, bool Forced, string Description, string VersionText)> CheckVersion(bool reconnectOnlyForced = false)
    {
        if ((await FetchGameInfo(forceFetch: false, showLoading: false))?.GetActiveStoreVersion() is not { } store)
            return (false, false, "", "");
        var forced = store.ForcesUpdateOf(version);
        return (forced || (version < store.version && !reconnectOnlyForced), forced, store.LocalizedVersionDescription, store.versionText ?? "");
    }

    /// <summary>The rules that players accept. Never cached.</summary>
    public async Task<GameRules?> FetchRules() => Read(await handler.FetchRules(), Loader.LoadRules).Data;

    public async Task<(bool Success, Statics? Statics)> FetchStatics(bool forceFetch = false)
    {
        if (forceFetch || statics is null)
            statics = Read(await handler.FetchStatics(), Loader.LoadStatics).Data;
        ApplyStaticsToGameValueConfig();
        return (statics is not null, statics);
    }

    public void ApplyStaticsToGameValueConfig(Statics? source = null) => ServiceLocator.Get<GameValueConfig>().ApplyFromStatics(source ?? statics);

    public int GetGameEntryCoinCost(GameMode mode) => statics?.GetGameEntryCoinCost(mode) ?? ServiceLocator.Get<GameValueConfig>().GetGameEntryCoinCost(mode);

    /// <summary>The server's reward for a place; null while its figures were never received.</summary>
    public StaticsPlaceReward? TryGetGamePlaceReward(GameMode mode, int rank) => statics?.TryGetPlaceReward(mode, rank);

    /// <summary>Where the voice server is: where the game server says, else where the settings say.</summary>
    public VoiceAppSettings GetPhotonSetup() => gameInfo is { photon_port: > 0 } info && !string.IsNullOrWhiteSpace(info.photon_server)
        ? new() { Server = info.photon_server, Port = info.photon_port, UseNameServer = info.photon_useNameServer }
        : new() { Server = StackwellRuntime.Config?.VoiceServerHost ?? "", Port = VoicePacket.UsualPort };

    void ForgetGameInfo() => gameInfo = null;

    void ForgetStatics() => statics = null;
}
