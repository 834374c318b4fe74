/*
 * Tests how sounds start, repeat, stop and are muted, when haptics are felt, and that names used
 * in the code exist as content. A playing sound is a SoundSource node in the host's tree under the
 * sound's name, so most tests play something, advance the clock and look the node up. The switches
 * act on whole sound groups and are stored in the preferences. The last test plays nothing and
 * searches the source code instead.
 */
namespace Brelta.Client.Tests.App;

public sealed class SoundTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    SoundSource? Source(string name) => host.Root.Find<SoundSource>(name);

    [Fact]
    public void ASoundStartsAgainAndGoesWhenItHasEnded()
    {
        AudioManager.Play("Button");
        host.Play(0.05);
        // The second call restarts the existing source rather than adding another, so its time is
        // back at 0.
        AudioManager.Play("Button");
        Assert.Single(host.Root.FindAll<SoundSource>());
        Assert.Equal(0, Source("Button")!.Time, 3);

        host.Play(AudioManager.GetAudioLength("Button") + 0.1);
        Assert.Null(Source("Button"));
    }

    [Fact]
    public void ALoopGoesOnUntilItIsStopped()
    {
        AudioManager.Play("Ticking");
        var length = AudioManager.GetAudioLength("Ticking");
        host.Play(length * 2.5);
        // Unlike a single sound, a running loop isn't restarted: after two and a half rounds its
        // time is still near half the length, not 0.
        AudioManager.Play("Ticking");
        Assert.InRange(Source("Ticking")!.Time, length * 0.3, length * 0.7);
        AudioManager.Stop("Ticking");
        // Leaves the stopped loop up to one more length to disappear.
        host.Play(AudioManager.GetAudioLength("Ticking"));
        Assert.Null(Source("Ticking"));
    }

    [Fact]
    public void MusicEndsWithItsSceneAndAClickDoesNot()
    {
        host.Scenes.Register("Home", () => new Node());
        host.Scenes.Load("Home");
        host.PlayFrame();
        AudioManager.Play("HomeMainTrack");
        AudioManager.Play("Button");
        Assert.NotNull(Source("HomeMainTrack"));

        host.Scenes.Load("Home");
        // The change of scene is looked at only after a frame has been played.
        host.PlayFrame();
        Assert.Null(Source("HomeMainTrack"));
        Assert.NotNull(Source("Button"));
    }

    [Fact]
    public void SwitchesMuteWithoutStoppingAndAreKept()
    {
        AudioManager.IsSoundOn = false;
        AudioManager.Play("Coin");
        Assert.Equal(0, host.Audio.GetDecibels(SoundGroup.Music));
        Assert.Equal(Audio.Silence, host.Audio.GetDecibels(SoundGroup.Sound));
        // The default of 1 makes sure that a stored 0 is read, not a missing entry. The muted coin
        // still counts as played.
        Assert.Equal(0, Preferences.Current.GetInt("ActiveSound", 1));
        Assert.Contains("Coin", host.Audio.Played);

        AudioManager.Play("HomeMainTrack");
        AudioManager.IsMusicOn = false;
        Assert.Equal(Audio.Silence, host.Audio.GetDecibels(Source("HomeMainTrack")!.Group));

        // An unknown name logs a line and doesn't throw.
        AudioManager.Play("NoSuchSound");
        Assert.Contains(host.Lines, line => line.Text == "[AudioManager] Audio 'NoSuchSound' not found!");
    }

    [Fact]
    public void HapticsAreFeltOnlyWhileSwitchedOn()
    {
        HapticManager.Haptic(HapticKind.Selection);
        HapticManager.ToggleHaptic();
        HapticManager.Haptic(HapticKind.Success);
        // Direct vibration obeys the same switch, so only the first call is felt.
        HapticManager.AndroidVibrate(5, 15);
        Assert.Equal(["Selection"], HapticManager.Felt);
    }

    /// <summary>A wrong name would only be noticed by a player who hears nothing, or sees a stand-in.</summary>
    [Fact]
    public void EverySoundAndPictureThatTheCodeNamesExists()
    {
        // Finds only names written as literals in the call; a name put together at run time isn't
        // checked.
        var sounds = SourceCode.Find("""AudioManager\.(?:Play|Stop|GetAudioLength)\("(\w+)""");
        // Without this, a pattern that no longer matches anything would let the test pass.
        Assert.NotEmpty(sounds);
        Assert.Equal([], sounds.Except(host.Audio.Sounds.Keys));
        var pictures = SourceCode.Find("""(?:new Image|Content\.Picture|new MessageSheet|new IconButton)\("([\w-]+)"\W""");
        Assert.NotEmpty(pictures);
        Assert.Equal([], pictures.Except(host.Content.PictureNames));
    }
}
