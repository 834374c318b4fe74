namespace Brelta.Client;

/// <summary>
/// The one loading overlay. Everybody shows and hides it for a source of their own: it goes when the last source has
/// been hidden, a moment later, so that one loading after the other does not make it flicker. It takes the presses at once and until all
/// answers are there, and darkens the screen only when they are long in coming.
/// </summary>
public sealed partial class LoadingPopup : Popup
{
    const double HideDelay = 0.2;

    readonly HashSet<LoadingSource> activeSources = [];

    /// <summary>Counts the shows of each source: a delayed hide that finds another count came too late.</summary>
    readonly Dictionary<LoadingSource, int> sourceVersions = [];

    /// <summary>The loadings that have been hidden and only wait whether another one follows.</summary>
    readonly HashSet<LoadingSource> fadingSources = [];

    public static LoadingPopup? Instance => Single<LoadingPopup>.Current;

    public bool IsVisible => popup.Active;

    public override BackKey BackKey => BackKey.PassesBy;

    /// <summary>All answers are there, and only its look may stay for a moment.</summary>
    bool IsAnswered => activeSources.IsSubsetOf(fadingSources);

    public bool IsShowingNetworkDisconnection => activeSources.Contains(LoadingSource.Network);
    public bool IsShowingPanelLoading => activeSources.Contains(LoadingSource.Panel);
    public bool IsShowingMatchRejoinPending => activeSources.Contains(LoadingSource.MatchRejoinPending);
    public bool IsShowingGameReconnect => activeSources.Contains(LoadingSource.GameReconnect);
    public bool IsShowingGameStartInReconnect => activeSources.Contains(LoadingSource.GameStartInReconnect);
    public bool IsShowingConnectionService => activeSources.Contains(LoadingSource.ConnectionService);
    public bool IsShowingInGameReconnectLoading => IsShowingNetworkDisconnection || activeSources.Any(IsInGameNormalLoadingSource);

    /// <summary>Whether this loading never covers the whole screen, even while the connection is lost.</summary>
    public static bool IsInGameNormalLoadingSource(LoadingSource source) => source is
        LoadingSource.GameReconnect or LoadingSource.MatchRejoinPending or LoadingSource.GameStartInReconnect or LoadingSource.ConnectionService;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!Single<LoadingPopup>.TryClaim(this))
            Destroy();
    }

    public void Show(LoadingSource source)
    {
        sourceVersions[source] = sourceVersions.GetValueOrDefault(source) + 1;
        // The waiting begins anew.
        if (IsAnswered)
            dusk?.Cancel();
        fadingSources.Remove(source);
        Appear();
        if (source == LoadingSource.Network && !ClientCoordinator.IsInGameScene)
        {
            // Only what concerns a running match outlives the loss of the connection.
            activeSources.IntersectWith([LoadingSource.GameReconnect, LoadingSource.GameStartInReconnect, LoadingSource.MatchRejoinPending]);
            activeSources.Add(source);
            ShowDisconnectionLook();
            return;
        }

        activeSources.Add(source);
        if (ClientCoordinator.IsInGameScene || IsInGameNormalLoadingSource(source) || !IsShowingNetworkDisconnection)
            ShowNormalLook();
        else
            ShowDisconnectionLook();
    }

    public void Hide(LoadingSource source, bool hideWithDelay = true)
    {
        var version = sourceVersions.GetValueOrDefault(source);
        if (!hideWithDelay || source == LoadingSource.Network)
        {
            FinishHide(source, version);
            return;
        }

        fadingSources.Add(source);
        popup.Blocks = !IsAnswered;
        After(HideDelay, () => FinishHide(source, version), ClockKind.Real);
    }

    void FinishHide(LoadingSource source, int version)
    {
        if (sourceVersions.GetValueOrDefault(source) != version)
            return;
        activeSources.Remove(source);
        popup.Blocks = !IsAnswered;
        if (activeSources.Count == 0)
            Disappear();
        else if (source == LoadingSource.Network || !DCGameObjects.Active)
            ShowNormalLook();
    }

    /// <summary>Ends every loading at once.</summary>
    public void HideAll()
    {
        activeSources.Clear();
        // Raised, not forgotten: a hide that is still on its way must not meet a later show with the same count.
        foreach (var source in sourceVersions.Keys)
            sourceVersions[source]++;
        Disappear();
    }
}
