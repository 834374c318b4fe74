namespace Brelta.Client;

/// <summary>
/// Shows rewarded films of the second network. It always has the next one fetched; where that takes long, the player sees
/// that it loads, can give up with the back key, and never waits for good.
/// </summary>
public sealed class TapsellManager(IAdNetwork network) : Node
{
    public string tapsellKey = "";
    public string rewardADKey = "rewarded";
    public float adLoadTimeoutSeconds = 30;

    string? _responseId;
    bool _isAdReady;
    bool _isRequesting;
    bool _cancelPendingShow;
    bool _adLoadingVisible;
    AdRecord? showing;
    Routine? showRoutine;

    public static TapsellManager? Instance => Single<TapsellManager>.Current;

    public event Action<AdRecord>? OnReward;

    /// <summary>The film was closed; null when there was none to close.</summary>
    public event Action<AdRecord?>? OnClose;

    public event Action<AdError>? OnError;

    public bool IsAdReady => _isAdReady && !string.IsNullOrEmpty(_responseId);

    public bool IsWaitingForAd { get; private set; }

    protected override void OnCreated()
    {
        Single<TapsellManager>.Replace(this);
        Run(StartNetwork);
    }

    protected override void OnFirstFrame() => Request();

    async Task StartNetwork()
    {
        try
        {
            await network.Start(tapsellKey, hasConsent: true);
            Say("Tapsell Initialized Successfully.");
        }
        catch (AdException error)
        {
            Say(error.Message);
        }
    }

    public void Request()
    {
        if (!_isRequesting)
            Run(LoadAd);
    }

    async Task LoadAd()
    {
        _isAdReady = false;
        _responseId = null;
        _isRequesting = true;
        try
        {
            _responseId = await network.Load(rewardADKey);
            _isAdReady = true;
            Say($"on response {_responseId}");
        }
        catch (AdException error)
        {
            Say($"Error {error.Message}");
        }

        _isRequesting = false;
    }

    /// <summary>Shows a film now or as soon as there is one. Its end is told by the events, whatever it is.</summary>
    public void Show()
    {
        if (showing is not null)
            return;
        showRoutine?.Stop();
        showRoutine = Run(WaitForAd);
    }

    async Task WaitForAd(Routine routine)
    {
        _cancelPendingShow = false;
        IsWaitingForAd = !IsAdReady;
        if (IsWaitingForAd)
        {
            ShowAdLoading();
            Request();
            var end = Host.Clock.Real + adLoadTimeoutSeconds;
            await routine.Until(() => IsAdReady || _cancelPendingShow || Host.Clock.Real >= end);
            IsWaitingForAd = false;
        }

        if (IsAdReady && !_cancelPendingShow)
        {
            Run(ShowRewardedVideoAdInternal);
            return;
        }

        // A network that hasn't answered by now is asked again the next time.
        if (!_cancelPendingShow)
            _isRequesting = false;
        HideAdLoading();
        OnClose?.Invoke(null);
    }

    async Task ShowRewardedVideoAdInternal()
    {
        var ad = showing = new AdRecord(_responseId!, rewardADKey);
        var opening = After(adLoadTimeoutSeconds, () => End(ad, "it doesn't open"), ClockKind.Real);
        try
        {
            await network.Show(ad.responseId, Opened, () => Reward(ad));
            End(ad);
        }
        catch (AdException error)
        {
            End(ad, error.Message);
        }

        void Opened()
        {
            Say($"onOpenAd {ad.zoneId}");
            opening.Cancel();
            HideAdLoading();
        }
    }

    void End(AdRecord ad, string? error = null)
    {
        // A film that was given up may still end.
        if (showing != ad)
            return;
        showing = null;
        HideAdLoading();
        Forget(ad);
        Say(error is null ? $"onCloseAd {ad.zoneId}" : $"onError {error}");
        if (error is not null)
            OnError?.Invoke(new AdError(error));
        OnClose?.Invoke(error is null ? ad : null);
        if (!IsAdReady)
            Request();
    }

    void Reward(AdRecord ad)
    {
        Say($"onReward {ad.zoneId}");
        Forget(ad);
        OnReward?.Invoke(ad);
        Request();
    }

    /// <summary>Drops a film that was shown, for that works only once. The next one may be there already, and stays.</summary>
    void Forget(AdRecord ad)
    {
        if (_responseId == ad.responseId)
        {
            _isAdReady = false;
            _responseId = null;
        }
    }

    /// <summary>The player no longer wants to wait for a film. False when nobody waits for one.</summary>
    public bool CancelPendingShow()
    {
        if (!IsWaitingForAd)
            return false;
        _cancelPendingShow = true;
        HideAdLoading();
        return true;
    }

    void ShowAdLoading()
    {
        if (_adLoadingVisible || ClientCoordinator.Instance?.OpenLoadingPopup() is not { } loading)
            return;
        loading.Show(LoadingSource.Ad);
        _adLoadingVisible = true;
    }

    void HideAdLoading()
    {
        if (!_adLoadingVisible)
            return;
        _adLoadingVisible = false;
        ClientCoordinator.Instance?.OpenLoadingPopup()?.Hide(LoadingSource.Ad, hideWithDelay: false);
    }

    static void Say(string text) => Log.Info(nameof(TapsellManager), text);
}
