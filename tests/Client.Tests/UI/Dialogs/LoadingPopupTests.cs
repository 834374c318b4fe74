/*
 * Checks when the loading screen takes presses, when it darkens, how it fades and what it shows
 * while the connection is lost. Sources are shown and hidden by name on the one shared popup,
 * which stays as long as one of them is left. Tests move the game clock to just before and just
 * after a limit and compare three things: IsVisible, IsSeen for the darkening, and TakesPresses
 * for the node found at the middle of the canvas. The fade itself is measured from the pixels of a
 * screenshot.
 */
using SkiaSharp;

namespace Brelta.Client.Tests.UI;

public sealed class LoadingPopupTests() : ScreenFixture("Home")
{
    static LoadingPopup Loading => LoadingPopup.Instance!;

    /// <summary>
    /// With no node at the middle the result is false, the same as when something other than the
    /// loading screen lies there.
    /// </summary>
    bool TakesPresses => Game.Input.NodeAt(Game.CanvasSize / 2)?.IsWithin(Loading) ?? false;

    [Fact]
    public void ItStaysUntilTheLastSourceIsHiddenAndAMomentLonger()
    {
        Loading.Show(LoadingSource.Friends);
        Loading.Show(LoadingSource.Groups);
        Loading.Hide(LoadingSource.Friends);
        Game.Play(0.3);
        Assert.True(Loading.IsVisible && TakesPresses);

        // Only its look stays.
        Loading.Show(LoadingSource.Panel);
        // Groups leaves with the delay and Panel without it, and the look still lingers. It is
        // there 0.15 seconds later, no longer taking presses, and gone at 0.25.
        Loading.Hide(LoadingSource.Groups);
        Loading.Hide(LoadingSource.Panel, hideWithDelay: false);
        Game.Play(0.15);
        Assert.True(Loading.IsVisible && !TakesPresses);
        Game.Play(0.1);
        Assert.False(Loading.IsVisible);
    }

    /// <summary>
    /// The second number is when the dark is first seen, give or take 0.05 seconds. With 0.35 it
    /// must be unseen at 0.30 and seen at 0.40; staying bright for one second moves this to between
    /// 0.95 and 1.05.
    /// </summary>
    [Theory]
    [InlineData(0, 0.35)]
    [InlineData(1, 1)]
    public void ItTakesThePressesAtOnceAndDarkensOnlyWhatTakesLong(double brightFor, double darkAfter)
    {
        Loading.Show(LoadingSource.PlayerData);
        Loading.StayBright(brightFor);
        Loading.Show(LoadingSource.Friends);
        Assert.True(TakesPresses);
        Game.Play(darkAfter - 0.05);
        Assert.False(Loading.IsSeen);
        Game.Play(0.1);
        Assert.True(Loading.IsSeen);

        // One short loading after the other is seen after a second.
        Loading.HideAll();
        // The checks fall 0.3, 0.75 and 1.2 seconds after the first show. Each loading is too
        // short to darken by itself, so only the time counted across the gaps makes the third one
        // seen.
        for (var count = 0; count < 3; count++)
        {
            Loading.Show(LoadingSource.Friends);
            Game.Play(0.3);
            Assert.Equal(count == 2, Loading.IsSeen);
            Loading.Hide(LoadingSource.Friends);
            Game.Play(0.15);
        }

        // So it is where the first ends with its screen and the next begins in the same moment.
        Loading.HideAll();
        // Without gaps the checks fall at 0.3, 0.6, 0.9 and 1.2 seconds, so only the fourth is
        // past one second. In the first round the hide has nothing to hide.
        for (var count = 0; count < 4; count++)
        {
            Loading.Hide(LoadingSource.Friends, hideWithDelay: false);
            Loading.Show(LoadingSource.Friends);
            Game.Play(0.3);
            Assert.Equal(count == 3, Loading.IsSeen);
        }
    }

    /// <summary>
    /// At 0.42 seconds the darkening has only just begun, at 1 it has had time to finish. From
    /// either point the fade must start without a jump and reach pure white within 0.2 seconds.
    /// </summary>
    [Theory]
    [InlineData(0.42)]
    [InlineData(1)]
    public void TheDarkFadesFromWhereItHasGotTo(double seconds)
    {
        Game.Root.Insert(0, new Background(Color.White));
        Game.Watch(scale: 0.1f);
        Loading.Show(LoadingSource.Friends);
        Game.Play(seconds);
        var dark = Brightness();
        Loading.HideAll();
        Assert.Equal(dark, Brightness(), tolerance: 2);
        Game.Play(0.1);
        Assert.InRange(Brightness(), dark + 5, 250);
        Game.Play(0.1);
        Assert.Equal(255, Brightness());
    }

    /// <summary>Of a corner, from 0 to 255.</summary>
    int Brightness()
    {
        var file = Path.GetTempFileName();
        Game.Screenshot(file, scale: 0.1f);
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        return picture.GetPixel(3, 3).Green;
    }

    [Fact]
    public void AHideThatComesTooLateHidesNothing()
    {
        Loading.Show(LoadingSource.Friends);
        // This hide is still waiting out its delay when the source is shown again. Playing 0.3
        // seconds goes past that delay and proves that the old hide no longer counts.
        Loading.Hide(LoadingSource.Friends);
        Loading.Show(LoadingSource.Friends);
        Game.Play(0.3);
        Assert.True(Loading.IsVisible);

        Loading.Hide(LoadingSource.Friends);
        Loading.HideAll();
        Loading.Show(LoadingSource.Friends);
        Game.Play(0.3);
        Assert.True(Loading.IsVisible);
    }

    [Fact]
    public void ALostConnectionCoversTheHomeScreenAndForgetsAllButTheMatch()
    {
        Loading.Show(LoadingSource.Popup);
        Loading.Show(LoadingSource.GameReconnect);
        Loading.Show(LoadingSource.Network);
        Assert.True(Covers);

        Loading.Show(LoadingSource.Friends);
        Assert.True(Covers);
        Loading.Hide(LoadingSource.Friends, hideWithDelay: false);
        Game.Play(2);
        Loading.Hide(LoadingSource.Network);
        Game.Play(0.2);
        Assert.True(Loading.IsVisible);
        Assert.False(Loading.IsSeen);
        Assert.False(Covers);
        Assert.True(Loading.IsShowingGameReconnect);
        // Popup was never hidden, yet nothing remains once the match's reconnect ends. Showing
        // Network must therefore have dropped Popup and kept GameReconnect.
        Loading.Hide(LoadingSource.GameReconnect, hideWithDelay: false);
        Assert.False(Loading.IsVisible);

        GoTo("Game");
        Loading.Show(LoadingSource.Network);
        Assert.True(Loading.IsVisible);
        Assert.False(Covers);
    }

    /// <summary>
    /// The progress bar belongs to the full cover, so its being active tells the cover from the
    /// plain loading screen.
    /// </summary>
    static bool Covers => Loading.Find<ProgressBar>()!.ActiveInTree;

    [Fact]
    public void TheProgressCountsUpToEachStep()
    {
        Loading.Show(LoadingSource.Network);
        var text = Loading.FindAll<TextPrefab>().Last();
        var start = text.Text;
        Loading.UpdateProgressBar(0.2f);
        Game.Play(0.6);
        Loading.UpdateProgressBar(0.4f);
        // A step takes about half a second to count. Halfway from 20 to 40 the text reads 30.
        Game.Play(0.25);
        Assert.Equal("% 30", LocalizationManager.ToWesternDigits(text.Text));
        Game.Play(0.3);
        Loading.UpdateProgressBar(1);
        Game.Play(0.6);
        // The last step moves the bar to 1 while the text stays at 40.
        Assert.Equal("% 40", LocalizationManager.ToWesternDigits(text.Text));
        Assert.Equal(1, Loading.Find<ProgressBar>()!.Value);

        Loading.Hide(LoadingSource.Network);
        // Showing again at once must start from the first text and an empty bar, not from where
        // the last connection stopped.
        Loading.Show(LoadingSource.Network);
        Assert.Equal(start, text.Text);
        Assert.Equal(0, Loading.Find<ProgressBar>()!.Value);
    }

    [Fact]
    public void TheDriveStandsStillBehindAMessageAboutTheConnectionAndGoesOnFromThere()
    {
        Loading.Show(LoadingSource.Network);
        Game.Play(5);
        // The first stands for the sun.
        var cloud = Loading.Find<RoadTrip>()!.FindAll<Image>().ElementAt(1);
        ClientCoordinator.Instance!.OpenConnectionErrorPopup()!.ShowError("", null);
        Game.Play(1);
        var place = cloud.Offset;
        Game.Play(60);
        Assert.Equal(place, cloud.Offset);

        ErrorPopup_Connection.Instance!.Dismiss();
        Game.Play(1);
        // One second of driving gives a small shift. Had the 60 seconds behind the message
        // counted, the cloud would be far outside this range.
        Assert.InRange(cloud.Offset.X - place.X, 5, 30);
    }
}
