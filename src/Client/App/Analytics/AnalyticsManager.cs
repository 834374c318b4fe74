namespace Brelta.Client;

/// <summary>
/// Tells the operator's services what players do. It lives as long as the game; callers never wait for it and skip it
/// where there is none: <c>AnalyticsManager.Instance?.LogGameStart(mode)</c>. Each area has a file of its own.
/// </summary>
public sealed partial class AnalyticsManager : IDisposable
{
    readonly IAnalyticsSink sink;
    readonly IRemoteConfigs? remoteConfigs;

    /// <param name="remoteConfigs">Null while the operator uses no service for them.</param>
    public AnalyticsManager(IAnalyticsSink sink, IRemoteConfigs? remoteConfigs = null)
    {
        this.sink = sink;
        this.remoteConfigs = remoteConfigs;
        remoteConfigs?.Updated += () => LogAbDiag("OnRemoteConfigsUpdated");
        Single<AnalyticsManager>.TryClaim(this);
    }

    public static AnalyticsManager? Instance => Single<AnalyticsManager>.Current;

    /// <summary>Games under development report next to nothing.</summary>
    public bool RELEASEMODE { get; init; } = true;

    static AllData? Data => ServiceLocator.TryGet<AllData>(out var data) ? data : null;

    static DateTime UtcNow => Host.Current.Clock.Now.UtcDateTime;

    void Design(string name, double? value = null)
    {
        if (RELEASEMODE)
            sink.Design(name, value);
    }

    void Attribution(string token, params ReadOnlySpan<(string Name, object Value)> attributes)
    {
        if (!RELEASEMODE)
            return;
        var all = new OrderedDictionary<string, object>();
        foreach (var (name, value) in attributes)
            all[name] = value;
        sink.Attribution(token, all);
    }

    /// <summary>What was gained or spent is told to the analytics, to the attribution service and to the game's own log.</summary>
    void Currency(AnalyticsLogType flow, string token, string currency, int amount, string type, string itemId, string? source = null)
    {
        if (!RELEASEMODE)
            return;
        sink.Resource(flow, currency, amount, type, itemId);
        Attribution(token, ("currency", currency), ("amount", amount), ("type", type), ("source", source ?? itemId));
        Data?.AddLog(flow, currency, amount, type, itemId);
    }

    static string GameTypeKey(GameMode mode) => mode == GameMode.None ? "unknown" : mode.ToString();
}
