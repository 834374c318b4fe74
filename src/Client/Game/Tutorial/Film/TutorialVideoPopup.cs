/*
 * Shows the tutorial film with buttons to pause and replay, a slider and a time display. OnOpen
 * silences the home music and runs Prepare, which loads sound and film and starts playing. Play
 * runs a tween that hands each new time to Show, and Show updates film, slider and text together.
 * The running tween is what counts as playing, so Pause ends it and Play makes a new one from the
 * film's current time. Until the film is there, videoPlayer is null and the controls do nothing.
 */
namespace Brelta.Client;

/// <summary>Plays the film of the tutorial. Without its sound it plays on silently.</summary>
public sealed class TutorialVideoPopup : Popup
{
    const string HomeMusic = "HomeMainTrack";
    const string FilmMusic = "TutorialFilm";

    readonly Stack screen = new() { Height = TutorialFilm.FilmHeight, Clips = true };
    readonly TextPrefab missing = new("tutorial.film_missing") { Wrap = true, Align = TextAlign.Center, Active = false };
    public readonly IconButton playPauseButton = new("icon-pause", Tone.Green, 100) { Interactable = false };
    public readonly IconButton replayButton = new("icon-replay", Tone.Blue, 100) { Interactable = false };
    public readonly Slider progressSlider = new() { Grow = 1 };
    readonly TextPrefab timeText = new(fontSize: Look.Small) { Width = 150, Align = TextAlign.Center, Weight = Weight.Bold, Color = Look.SoftInk };

    /// <summary>Null until it is there, and when it can't be had.</summary>
    TutorialFilm? videoPlayer;
    Tween? playing;
    bool hadMusic;
    bool wasPlaying;

    public TutorialVideoPopup()
    {
        screen.Add(missing);
        playPauseButton.Pressed = TogglePlayPause;
        replayButton.Pressed = RestartVideo;
        progressSlider.Moved = share => Seek(share * TutorialFilm.Length);
        var sheet = new Sheet("home.game_tutorial", Look.Teal, "clapper")
        {
            Width = TutorialFilm.FilmWidth + 100,
            // Time runs to the right everywhere, as on every player.
            Children = [screen, new Row { Direction = Direction.LeftToRight, Gap = 18, Children = [playPauseButton, replayButton, progressSlider, timeText] }],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    public bool IsPlaying => playing is { IsRunning: true };

    static SoundSource AudioSource => AudioManager.TutorialSource;

    public override void OnOpen()
    {
        base.OnOpen();
        // Remembered so that OnClose starts the home music again only if it was playing before.
        hadMusic = AudioManager.IsPlaying(HomeMusic);
        if (hadMusic)
            AudioManager.Stop(HomeMusic);
        Run(Prepare);
    }

    async Task Prepare()
    {
        AudioManager.LoadTutorialSource(FilmMusic);
        videoPlayer = await LoadFilm();
        missing.Active = videoPlayer is null;
        // The popup may have been destroyed during the wait, and then the film must not be added
        // to it.
        if (videoPlayer is null || IsDestroyed)
            return;
        screen.Add(videoPlayer);
        playPauseButton.Interactable = replayButton.Interactable = true;
        RestartVideo();
    }

    static async Task<TutorialFilm?> LoadFilm()
    {
        // A failure is logged and becomes null, as does an object of another type, and Prepare
        // then shows the missing text. Cancellation is passed on.
        try
        {
            return await Host.Own<ScreenTemplates>().Make(typeof(TutorialFilm)) as TutorialFilm;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Error(nameof(TutorialVideoPopup), error);
            return null;
        }
    }

    public void TogglePlayPause()
    {
        if (videoPlayer is null)
            return;
        if (IsPlaying)
            Pause();
        else if (videoPlayer.Time >= TutorialFilm.Length)
            RestartVideo();
        else
            Play();
    }

    public void RestartVideo()
    {
        if (videoPlayer is null)
            return;
        Show(0);
        Play();
    }

    void Seek(double time)
    {
        if (videoPlayer is null)
            return;
        // Has to be read before Pause, which ends the tween that IsPlaying looks at.
        var goesOn = IsPlaying;
        Pause();
        Show(time);
        if (goesOn)
            Play();
    }

    void Play()
    {
        playing?.Kill();
        var from = videoPlayer!.Time;
        AudioSource.Play(-from);
        // The duration is what is left of the film, so it keeps to real seconds: from 20 it runs
        // for 12. Arriving at the end calls Pause, which leaves the time at Length, and
        // TogglePlayPause then starts over.
        playing = Tween.Value(this, (float)from, (float)TutorialFilm.Length, TutorialFilm.Length - from, time => Show(time), Ease.Linear).OnRealTime().Then(Pause);
        playPauseButton.Icon!.Picture = Host.Content.Picture("icon-pause");
    }

    void Pause()
    {
        playing?.Kill();
        AudioSource.Stop();
        playPauseButton.Icon!.Picture = Host.Content.Picture("icon-play");
    }

    /// <summary>Out of sight all sound stands still, and the picture must not run ahead of it.</summary>
    protected override void OnPaused()
    {
        base.OnPaused();
        // Keeps apart a film that was running and one the player had paused, so that OnResumed
        // does not start the latter.
        wasPlaying = IsPlaying;
        if (wasPlaying)
            Pause();
    }

    protected override void OnResumed()
    {
        base.OnResumed();
        if (wasPlaying)
            Play();
    }

    void Show(double time)
    {
        videoPlayer!.Time = time;
        progressSlider.Value = (float)(time / TutorialFilm.Length);
        // Seconds are cut off, not rounded, so 7.9 reads 0:07. The minute is a fixed 0, which
        // holds only while Length is below 60.
        timeText.SetText($"0:{(int)time:00} / 0:{TutorialFilm.Length:00}");
    }

    public override void OnClose()
    {
        base.OnClose();
        AudioSource.Stop();
        if (hadMusic)
            AudioManager.Play(HomeMusic);
    }
}
