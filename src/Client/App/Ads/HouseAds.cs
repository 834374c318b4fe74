namespace Brelta.Client;

/// <summary>
/// Stands in for the networks, which serve phones only: every film is one of our own. For trying out what else may
/// happen, it can be told to behave badly.
/// </summary>
public sealed class HouseAds : IAdNetwork
{
    public enum Mood
    {
        Friendly,
        HasNoFilm,
        CannotShow,
        Silent,
    }

    const double LoadSeconds = 0.8;

    /// <summary>The answer that never comes.</summary>
    readonly Task silence = new TaskCompletionSource().Task;

    readonly Waits waits = new();
    int loaded;

    public Mood Behaviour { get; set; }

    public Task Start(string appKey, bool hasConsent) => Task.CompletedTask;

    public async Task<string> Load(string zone)
    {
        if (Behaviour == Mood.Silent)
            await silence;
        await waits.RealSeconds(LoadSeconds);
        return Behaviour == Mood.HasNoFilm ? throw new AdException("no film today") : $"house-{++loaded}";
    }

    public async Task Show(string adId, Action opened, Action rewarded)
    {
        if (Behaviour == Mood.Silent)
            await silence;
        if (Behaviour == Mood.CannotShow || ClientCoordinator.Instance is not { } coordinator || coordinator.IsOpenPopup<AdFilm>().IsOpen)
            throw new AdException("it can't be shown now");
        if (await coordinator.OpenPopup<AdFilm>() is not { } film)
            throw new AdException("there is no screen for it");
        opened();
        film.Rewarded = rewarded;
        await film.Closed;
    }
}
