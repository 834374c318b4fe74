/*
 * Keeps a film ready for each of two placements and shows it once somebody asks. A request only
 * sets IsAwaited; the film is shown by ShowIfAwaited, which runs both after a request and after a
 * load, so it doesn't matter which comes first. After a film has closed, Prepare fetches the next.
 * Network failures pass through Try, which turns an AdException into the Error event and a false
 * result.
 */
namespace Brelta.Client;

/// <summary>
/// Shows films of the first network: some for a reward, and some between two screens. Whoever asks for one waits until
/// it is there, however long that takes.
/// </summary>
public sealed class AdiveryManager(IAdNetwork network) : Node
{
    const string RemoveADKey = "RemoveAD";
    const double RetrySeconds = 5;

    sealed class Placement
    {
        public string? AdId;
        public bool IsLoading;
        public bool IsAwaited;
        public Timer? Retry;
    }

    public string app_ID = "";
    public string prepareRewardeID = "rewarded";
    public string prepareInterstitialID = "interstitial";

    readonly Placement rewarded = new();
    readonly Placement interstitial = new();

    public static AdiveryManager? Instance => Single<AdiveryManager>.Current;

    public event EventHandler<string>? RewardedLoaded;
    public event EventHandler<AdReward>? RewardedClosed;
    public event EventHandler<string>? InterstitialLoaded;
    public event EventHandler<string>? InterstitialClosed;
    public event EventHandler<AdError>? Error;

    protected override void OnCreated() => Single<AdiveryManager>.Replace(this);

    protected override void OnFirstFrame()
    {
        // The three run side by side: neither load waits for Start to finish. The ids are read
        // from here on, so they have to be set before the first frame.
        Run(() => Try(() => network.Start(app_ID, hasConsent: true)));
        Run(() => Prepare(rewarded));
        Run(() => Prepare(interstitial));
    }

    string IdOf(Placement placement) => placement == rewarded ? prepareRewardeID : prepareInterstitialID;

    async Task Prepare(Placement placement)
    {
        // Allows one load at a time and keeps a film that is already there, so callers may call
        // this freely.
        if (placement.IsLoading || placement.AdId is not null)
            return;
        placement.Retry?.Cancel();
        placement.IsLoading = true;
        await Try(async () => placement.AdId = await network.Load(IdOf(placement)));
        placement.IsLoading = false;
        if (placement.AdId is null)
        {
            // Retries go on only while somebody waits. Without a request, a failed load rests
            // until the next call of ShowWhenLoaded.
            if (placement.IsAwaited)
                placement.Retry = After(RetrySeconds, () => Run(() => Prepare(placement)), ClockKind.Real);
            return;
        }

        (placement == rewarded ? RewardedLoaded : InterstitialLoaded)?.Invoke(this, IdOf(placement));
        await ShowIfAwaited(placement);
    }

    public void ShowRewardeAD() => Run(() => ShowWhenLoaded(rewarded));

    /// <summary>Gives up waiting for the film: it is not shown when it comes.</summary>
    public void CancelRewardeAD() => rewarded.IsAwaited = false;

    /// <summary>Shows a film between two screens, but not to players who have paid to see none.</summary>
    [Spare]
    public void ShowInterstitialAD()
    {
        if (Preferences.Current.GetInt(RemoveADKey) != 1)
            Run(() => ShowWhenLoaded(interstitial));
    }

    async Task ShowWhenLoaded(Placement placement)
    {
        placement.IsAwaited = true;
        // Until the frame ends the request can still be withdrawn, so a CancelRewardeAD in the
        // same frame prevents the film.
        await EndOfFrame();
        await ShowIfAwaited(placement);
        // Starts a load if there was no film, or fetches the next one if showing failed. With a
        // film loaded or on its way, Prepare returns at once.
        await Prepare(placement);
    }

    async Task ShowIfAwaited(Placement placement)
    {
        if (!placement.IsAwaited || placement.AdId is not { } ad)
            return;
        // Both are cleared before the film starts, because an id can be shown once and a new
        // request during the film must not use it again.
        placement.IsAwaited = false;
        placement.AdId = null;
        var isRewarded = false;
        // The network may report the reward at any moment of the film, so it is noted here and
        // told together with the closing. A film that fails raises Error and no closing event.
        if (!await Try(() => network.Show(ad, opened: () => { }, () => isRewarded = true)))
            return;
        if (placement == rewarded)
            RewardedClosed?.Invoke(this, new AdReward(prepareRewardeID, isRewarded));
        else
            InterstitialClosed?.Invoke(this, prepareInterstitialID);
        await Prepare(placement);
    }

    async Task<bool> Try(Func<Task> ask)
    {
        try
        {
            await ask();
            return true;
        }
        catch (AdException error)
        {
            Error?.Invoke(this, new AdError(error.Message));
            return false;
        }
    }
}
