namespace Brelta.Client;

/// <summary>
/// What this device knows of the player and the game. A fetch answers from the cache unless it is forced; of two that
/// overlap, the later reply wins. This file holds what all concerns share; a feature's share lies in the feature's folder.
/// </summary>
public sealed partial class AllData(Loader loader, ServerHandler handler, PartyNetworkGameManager partyService)
{
    readonly Loader loader = loader;
    readonly ServerHandler handler = handler;
    [Spare]
    readonly PartyNetworkGameManager partyService = partyService;

    internal FollowUps FollowUps => field ??= new(this, handler);

    /// <summary>While it is offline no remote call is sent and no overlay opens.</summary>
    public ConnectionState connectionState = ConnectionState.Online;

    public void SetConnectionState(ConnectionState state) => connectionState = state;

    /// <summary>The overlay counts sources, not calls: of two with the same source, the first to close takes it away.</summary>
    public void OpenNormalLoading(LoadingSource source)
    {
        if (connectionState == ConnectionState.Online && !ConnectionService.IsOfflineSessionActive)
            ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(source);
    }

    public void CloseNormalLoading(LoadingSource source) => ClientCoordinator.Instance?.OpenLoadingPopup()?.Hide(source);

    /// <summary>Does the work, behind the overlay when that is wanted. The overlay goes however the work ends.</summary>
    internal async Task<T> WithLoading<T>(LoadingSource source, bool showLoading, Func<Task<T>> work)
    {
        showLoading &= !Screen.IsCatchingUp;
        if (showLoading)
            OpenNormalLoading(source);
        try
        {
            return await work();
        }
        finally
        {
            if (showLoading)
                CloseNormalLoading(source);
        }
    }

    /// <summary>Hears from the analytics what was gained or spent. The server keeps the books, so nothing is noted here.</summary>
    public void AddLog(AnalyticsLogType logType, string currency, int amount, string sourceType, string sourceName) { }
}
