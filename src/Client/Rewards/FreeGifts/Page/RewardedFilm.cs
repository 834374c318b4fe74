namespace Brelta.Client;

public enum FilmEnd
{
    Rewarded,

    /// <summary>A film of the first network was closed before its end.</summary>
    Skipped,

    /// <summary>It is over without a reward, for any other reason that the player knows of.</summary>
    GivenUp,

    Failed,
}

/// <summary>Shows a film of one of the two networks and tells how that went. The networks' events reach everybody, so only one may listen at a time.</summary>
public sealed class RewardedFilm
{
    const float FirstNetworkUpTo = 0.1f, SecondNetworkFrom = 0.9f;

    TaskCompletionSource<FilmEnd>? waiting;

    /// <param name="adStatus">The server's choice: one network at either end, and chance in between.</param>
    public static bool ChoosesFirstNetwork(float adStatus, Random chance) =>
        (adStatus is > FirstNetworkUpTo and < SecondNetworkFrom ? chance.NextSingle() : adStatus) <= FirstNetworkUpTo;

    /// <summary>Shows a film and says how it ended. Whoever still waits for an earlier one is given up.</summary>
    public async Task<FilmEnd> Watch(float adStatus)
    {
        waiting?.TrySetResult(FilmEnd.GivenUp);
        var mine = waiting = new();
        var isFirst = ChoosesFirstNetwork(adStatus, Host.Current.Random);
        var network = isFirst ? "Adivery" : "Tapsell";
        AnalyticsManager.Instance?.LogClickOnAds(network);
        var end = await (isFirst ? Watch(AdiveryManager.Instance, mine) : Watch(TapsellManager.Instance, mine));
        if (end == FilmEnd.Rewarded)
            AnalyticsManager.Instance?.LogCompleteAds(network);
        return end;
    }

    static async Task<FilmEnd> Watch(AdiveryManager? ads, TaskCompletionSource<FilmEnd> end)
    {
        if (ads is null)
            return FilmEnd.Failed;
        ads.RewardedClosed += Closed;
        ads.Error += Failed;
        ads.ShowRewardeAD();
        await end.Task;
        ads.RewardedClosed -= Closed;
        ads.Error -= Failed;
        return end.Task.Result;

        void Closed(object? sender, AdReward reward) => end.TrySetResult(reward.IsRewarded ? FilmEnd.Rewarded : FilmEnd.Skipped);

        void Failed(object? sender, AdError error)
        {
            // Else it would try on, and show a film for which nobody is rewarded.
            ads.CancelRewardeAD();
            end.TrySetResult(FilmEnd.Failed);
        }
    }

    static async Task<FilmEnd> Watch(TapsellManager? ads, TaskCompletionSource<FilmEnd> end)
    {
        if (ads is null)
            return FilmEnd.Failed;
        ads.OnReward += Rewarded;
        ads.OnClose += Closed;
        ads.OnError += Failed;
        ads.Show();
        await end.Task;
        ads.OnReward -= Rewarded;
        ads.OnClose -= Closed;
        ads.OnError -= Failed;
        return end.Task.Result;

        void Rewarded(AdRecord ad) => end.TrySetResult(FilmEnd.Rewarded);
        void Closed(AdRecord? ad) => end.TrySetResult(FilmEnd.GivenUp);
        void Failed(AdError error) => end.TrySetResult(FilmEnd.Failed);
    }
}
