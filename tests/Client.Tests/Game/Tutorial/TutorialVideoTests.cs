/*
 * Opens the tutorial film from the home screen and compares the time of the picture with the time
 * of its sound. The tests press play, the slider and close, pause the whole game, and take away
 * first the sound and then the film itself. The film's own time is the measure throughout, and the
 * home music has to make way for it and come back.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TutorialVideoTests() : ScreenFixture("Home")
{
    TutorialVideoPopup Open()
    {
        // One second is played after the popup has opened, so each test begins with the film at
        // about 1.
        var popup = Finish(Coordinator.OpenPopup<TutorialVideoPopup>())!;
        Game.Play(1);
        return popup;
    }

    static double TimeOf(TutorialVideoPopup popup) => popup.Find<TutorialFilm>()!.Time;

    [Fact]
    public void TheFilmStopsAndGoesOnWhereThePlayerWants()
    {
        AudioManager.Play("HomeMainTrack");
        var popup = Open();
        Assert.False(AudioManager.IsPlaying("HomeMainTrack"));
        Assert.Equal(SoundGroup.Music, AudioManager.TutorialSource.Group);
        Game.Press(popup.playPauseButton);
        var stopped = TimeOf(popup);
        // The upper bound leaves some room for time that passes around the press.
        Assert.InRange(stopped, 1, 1.2);
        Game.Play(1);
        Assert.Equal(stopped, TimeOf(popup));

        // A press on the slider lands in its middle, which stands for half the film. The last
        // argument of Assert.Equal is the number of decimals compared.
        Game.Press(popup.progressSlider);
        Assert.Equal(TutorialFilm.Length / 2, TimeOf(popup), 1);
        Game.Press(popup.playPauseButton);
        Assert.Equal(TimeOf(popup), AudioManager.TutorialSource.Time, 1);
        // One second more than the rest of the film is played, and the time must stop exactly at
        // its length.
        Game.Play(TutorialFilm.Length / 2 + 1);
        Assert.Equal(TutorialFilm.Length, TimeOf(popup));
        Assert.False(popup.IsPlaying);
        // Play at the end starts from the beginning, so a second later the time is about 1 again.
        Game.Press(popup.playPauseButton);
        Game.Play(1);
        Assert.InRange(TimeOf(popup), 0.9, 1.1);

        Game.Press(popup.closeButton!);
        Assert.True(AudioManager.IsPlaying("HomeMainTrack"));
        Assert.False(AudioManager.TutorialSource.IsPlaying);
    }

    [Fact]
    public void OutOfSightPictureAndSoundStandStill()
    {
        var popup = Open();
        var left = TimeOf(popup);
        Game.SetPaused(true);
        Game.Play(10);
        Game.SetPaused(false);
        Game.Play(1);
        // Of the eleven seconds only the one after the pause counts, for the picture and the sound
        // alike.
        Assert.Equal(left + 1, TimeOf(popup), 1);
        Assert.Equal(TimeOf(popup), AudioManager.TutorialSource.Time, 1);
    }

    [Fact]
    public void WithoutItsSoundTheFilmPlaysSilently()
    {
        ((Dictionary<string, Sound>)Game.Audio.Sounds).Remove("TutorialFilm");
        // The sound is gone before the popup opens, so the film has to keep time without it.
        Assert.Equal(1, TimeOf(Open()), 1);
    }

    [Fact]
    public void AFilmThatCannotBeShownSaysSoAndCanBeClosed()
    {
        // The film's template throws when it is made, yet the popup must open, show its message
        // and still close.
        Game.Own<ScreenTemplates>().Register(nameof(TutorialFilm), () => throw new IOException("The film is torn."));
        var popup = Open();
        Assert.Contains(popup.FindAll<TextPrefab>(), text => text.ActiveInTree && text.GetText() == LocalizationManager.Get("tutorial.film_missing"));
        Game.Press(popup.closeButton!);
        Assert.False(Coordinator.IsOpenPopup<TutorialVideoPopup>().IsOpen);
    }
}
