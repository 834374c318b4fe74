/*
 * Checks that rendered clips are audible and end without a click, that sources keep time, and that
 * the mixer limits, mutes and fades. The source tests move time only through the host's Play, so
 * their times are exact to the rounding given. The mixer tests go round the host: they hand a
 * Playback to a Mixer of their own and look at the floats it writes. Those come in pairs, two for
 * each step of time.
 */
namespace Brelta.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Fact]
    public void EveryRecipeCanBeHeardAndEndsCleanly()
    {
        foreach (var (name, sound) in host.Audio.Sounds)
        {
            Assert.NotEmpty(sound.Clips);
            foreach (var clip in sound.Clips)
            {
                var samples = Synth.Render(clip);
                Assert.True(clip.Length is > 0.05 and < 60, $"{name} lasts {clip.Length} s.");
                // The loudest sample has to pass half of full scale, which is 16383.
                Assert.True(samples.Max(Math.Abs) > short.MaxValue / 2, $"{name} is silent.");
                // A loop goes on where it ended, anything else ends in silence: else it clicks.
                var after = sound.Loop ? samples[0] : 0;
                // The last but one sample belongs to the same half of a pair as samples[0], so the
                // two can be compared. The step may be up to 3276.
                Assert.True(Math.Abs(samples[^2] - after) < short.MaxValue / 10, $"{name} clicks at its end.");
            }
        }
    }

    [Fact]
    public void ASourceRunsItsTimeAndStandsWhilePaused()
    {
        var source = Source("Notification");
        source.Play(delay: 0.5);
        host.Play(0.25);
        // Time counts up to the start: 0.25 s into a delay of 0.5 s it is -0.25.
        Assert.Equal(-0.25, source.Time, 2);
        host.Play(0.5);
        host.Audio.Paused = true;
        host.Play(10);
        Assert.Equal(0.25, source.Time, 2);
        host.Audio.Paused = false;
        Assert.True(source.IsPlaying);
        // The source stands at 0.25 s, so a whole length more carries it past its end.
        host.Play(source.Clip!.Length);
        Assert.False(source.IsPlaying);
        Assert.Equal(["Notification"], host.Audio.Played);
    }

    [Fact]
    public void ALoopGoesOnUntilItsNodeIsHidden()
    {
        var source = Source("Alarm");
        source.Play();
        host.Play(source.Clip!.Length * 2.5);
        // After 2.5 lengths a loop is in the middle of its third round.
        Assert.Equal(source.Clip.Length / 2, source.Time, 1);
        source.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void TheMixerStaysWithinLimitsAndMutedSoundsAreSilent()
    {
        var clip = host.Audio.Sounds["Explosion"].Clips[0];
        // The samples may arrive after the clip itself, and this waits for them without a time
        // limit.
        SpinWait.SpinUntil(() => clip.Samples is not null);
        var mixer = new Mixer();
        var output = new float[8000];
        for (var i = 0; i < 8; i++)
            mixer.Add(new Playback(clip, loops: false, speed: 1) { Gain = 1 });
        // Eight explosions at full gain start together, so their plain sum could go over 1. The
        // mix must stay loud and still keep to 1.
        Assert.True(mixer.Mix(output));
        Assert.InRange(output.Max(Math.Abs), 0.7f, 1);

        var muted = new Mixer();
        muted.Add(new Playback(clip, loops: true, speed: 1) { Gain = 0 });
        // The array still holds the explosions, so the zeros below also show that Mix writes over
        // what was there.
        Assert.False(muted.Mix(output));
        Assert.All(output, sample => Assert.Equal(0, sample));
        Assert.True(muted.IsSilent);
    }

    /// <summary>A click is over in no time, and the speaker may need longer to open.</summary>
    [Theory]
    [InlineData("cut off", 0.009, 0.01)]
    [InlineData("cut off before it was heard", 0, 0)]
    [InlineData("over before it was heard", 0.5, 1)]
    public void AStoppedSoundFadesAndOneThatIsOverIsStillHeard(string what, double least, double most)
    {
        var clip = host.Audio.Sounds["Notification"].Clips[0];
        SpinWait.SpinUntil(() => clip.Samples is not null);
        var mixer = new Mixer();
        var playback = new Playback(clip, loops: false, speed: 1) { Gain = 1 };
        mixer.Add(playback);
        var before = new float[Synth.Rate / 4];
        var after = new float[Synth.Rate * 2];
        if (what == "cut off")
            mixer.Mix(before);
        mixer.Release(playback, hasEnded: what.StartsWith("over"));
        mixer.Mix(after);
        // Without any sound the index is -1 and the time 0. Otherwise half the number of floats,
        // divided by the rate, gives the seconds until silence.
        Assert.InRange((Array.FindLastIndex(after, sample => sample != 0) + 1) / 2.0 / Synth.Rate, least, most);
        Assert.InRange(MathF.Abs(after[0] - before[^2]), 0, 0.1f);
    }

    SoundSource Source(string name)
    {
        var sound = host.Audio.Sounds[name];
        var source = new SoundSource { Name = name, Clip = sound.Clips[0], Loop = sound.Loop };
        host.Root.Add(source);
        return source;
    }
}
