/*
 * Checks how the two ad managers behave over a house network whose mood each test sets. A
 * manager's events are written to told as short words, so a test can compare both which events
 * came and in what order. Time passes only through Game, in played seconds or frames, and Watch
 * plays the part of someone who closes a film.
 */
namespace Brelta.Client.Tests.App;

public sealed class AdTests() : ScreenFixture("Home")
{
    /// <summary>
    /// Shared with the manager under test, so that changing Behaviour midway changes what its next
    /// load or show meets.
    /// </summary>
    readonly HouseAds network = new();
    readonly List<string> told = [];

    TapsellManager Tapsell()
    {
        var ads = Game.Scenes.Root!.Add(new TapsellManager(network));
        ads.OnReward += ad => told.Add("reward");
        ads.OnError += error => told.Add("error");
        // A close without an ad means that the wait ended with no film, and is told as "nothing".
        ads.OnClose += ad => told.Add(ad is null ? "nothing" : "close");
        return ads;
    }

    AdiveryManager Adivery()
    {
        var ads = Game.Scenes.Root!.Add(new AdiveryManager(network));
        ads.RewardedClosed += (_, reward) => told.Add(reward.IsRewarded ? "rewarded" : "close");
        ads.InterstitialClosed += (_, _) => told.Add("between");
        ads.Error += (_, _) => told.Add("error");
        return ads;
    }

    static AdFilm? Film => ClientCoordinator.Shown<AdFilm>();

    static bool IsLoading => LoadingPopup.Instance!.IsVisible;

    /// <summary>
    /// Needs a film to appear within 2 seconds, then closes it after the given time. In these tests
    /// 10 seconds earn the reward, while 1 or 3 do not.
    /// </summary>
    void Watch(double seconds)
    {
        Game.PlayUntil(() => Film is not null, atMost: 2);
        Game.Play(seconds);
        Game.Press(Film!.closeButton!);
    }

    [Fact]
    public void AFilmThatIsSeenToItsEndIsRewarded()
    {
        var ads = Tapsell();
        // Time for the film to load, so that Show needs no loading popup.
        Game.Play(1);
        ads.Show();
        // A second call while the first is under way must not add a second reward or close.
        ads.Show();
        Assert.False(IsLoading);
        Watch(10);
        Assert.Equal(["reward", "close"], told);
        Game.Play(1);
        Assert.True(ads.IsAdReady);
        Assert.Null(Film);
    }

    [Fact]
    public void AFilmThatStillLoadsIsWaitedForAndCanBeLeft()
    {
        var ads = Tapsell();
        ads.Show();
        // No time was given to load, so one frame later the manager is still waiting.
        Game.PlayFrame();
        Assert.True(IsLoading && ads.IsWaitingForAd);
        Watch(3);
        Assert.False(IsLoading);
        Assert.Equal(["close"], told);
    }

    [Fact]
    public void NobodyWaitsForGood()
    {
        network.Behaviour = HouseAds.Mood.Silent;
        var ads = Tapsell();
        ads.Show();
        // 29 seconds are still a wait and 30.1 are not, which puts the limit between them.
        Game.Play(29);
        Assert.True(IsLoading);
        Game.Play(1.1);
        Assert.False(IsLoading);
        Assert.Equal("nothing", Assert.Single(told));

        // A wait that was given up must not keep a later film from being shown.
        network.Behaviour = HouseAds.Mood.Friendly;
        ads.Show();
        Watch(1);
        Assert.Equal(["nothing", "close"], told);

        // A film that is there but never begins.
        told.Clear();
        // Loads a film while the network is still friendly; only then does it fall silent.
        Game.Play(1);
        network.Behaviour = HouseAds.Mood.Silent;
        ads.Show();
        Game.Play(30.1);
        Assert.Equal(["error", "nothing"], told);
    }

    [Fact]
    public void TheBackKeyEndsTheWaitAndNothingElse()
    {
        network.Behaviour = HouseAds.Mood.Silent;
        // Lies open during the wait, to show that the back key doesn't reach it.
        var popup = Finish(Coordinator.OpenPopup<ConfirmationPopup>())!;
        var ads = Tapsell();
        ads.Show();
        Game.PlayFrame();
        Game.Press(Key.Back);
        Assert.False(IsLoading);
        Game.PlayFrame();
        Assert.Equal("nothing", Assert.Single(told));
        // CancelPendingShow gives false because the key has already ended the wait.
        Assert.False(popup.IsDestroyed || ads.CancelPendingShow());
    }

    [Fact]
    public void AFilmThatCannotBeShownIsAnError()
    {
        network.Behaviour = HouseAds.Mood.CannotShow;
        var ads = Tapsell();
        ads.Show();
        Game.Play(1);
        Assert.Equal(["error", "nothing"], told);
        Assert.False(IsLoading);
    }

    [Fact]
    public void TheOtherNetworkShowsItsFilmOnceItHasOne()
    {
        network.Behaviour = HouseAds.Mood.HasNoFilm;
        var ads = Adivery();
        Game.Play(1);
        Assert.Equal(["error", "error"], told);

        // Asked for while there is no film. The film below must appear without another call.
        ads.ShowRewardeAD();
        Game.Play(1);
        // Drops the errors so far, leaving only what the two films tell.
        told.Clear();
        network.Behaviour = HouseAds.Mood.Friendly;
        Game.PlayUntil(() => Film is not null, atMost: 10);
        Watch(10);
        ads.ShowRewardeAD();
        Watch(1);
        Assert.Equal(["rewarded", "close"], told);
    }

    [Fact]
    public void WhoPaidForItSeesNoFilmsBetweenScreens()
    {
        var ads = Adivery();
        ads.ShowInterstitialAD();
        Watch(1);
        Preferences.Current.Set("RemoveAD", 1);
        ads.ShowInterstitialAD();
        Game.Play(3);
        // The single "between" comes from the first film: the second call shows none and tells
        // nothing.
        Assert.Equal("between", Assert.Single(told));
        Assert.Null(Film);
    }
}
