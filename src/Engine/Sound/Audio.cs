namespace Brelta.Engine;

/// <summary>
/// Everything that is heard: the named sounds, the volume of each group and a pause for all. Without a
/// <see cref="Speaker"/>, as in tests, sounds run their time unheard.
/// </summary>
public sealed class Audio : IDisposable
{
    /// <summary>The volume at which nothing is heard.</summary>
    public const float Silence = -80;

    const int Remembered = 50;

    readonly Host host = Host.Current;
    readonly float[] decibels = new float[Enum.GetValues<SoundGroup>().Length];
    readonly List<SoundSource> playing = [];
    readonly Queue<string> played = [];
    double? pausedAt;
    double pausedFor;

    /// <summary>The sounds of <c>content/sounds</c>.</summary>
    public IReadOnlyDictionary<string, Sound> Sounds => field ??= SoundFile.Read(Content.PathOf("sounds"));

    /// <summary>The names of the sources that began lately, muted ones included.</summary>
    public IReadOnlyCollection<string> Played => played;

    internal Speaker? Speaker { get; init; }

    /// <summary>Without a speaker only speech goes through it.</summary>
    internal Mixer Mixer => field ??= Speaker?.Mixer ?? new Mixer();

    /// <summary>The microphone. Without a window it is a <see cref="FedInput"/>.</summary>
    public ISoundInput Input { get => field ??= new FedInput(); internal init; }

    /// <summary>Holds every sound where it is.</summary>
    public bool Paused
    {
        get => pausedAt is not null;
        set
        {
            if (value == Paused)
                return;
            pausedFor += value ? 0 : host.Clock.Real - pausedAt!.Value;
            pausedAt = value ? host.Clock.Real : null;
            Refresh();
        }
    }

    /// <summary>The clock of all sounds; it stands while they are paused.</summary>
    internal double Now => (pausedAt ?? host.Clock.Real) - pausedFor;

    /// <summary>The volume of a group now. Music is only for who looks at the game.</summary>
    public float GetDecibels(SoundGroup group) => group == SoundGroup.Music && host.IsHidden ? Silence : decibels[(int)group];

    /// <summary>Sets the volume of a group: 0 as made, <see cref="Silence"/> for none.</summary>
    public void SetDecibels(SoundGroup group, float value)
    {
        decibels[(int)group] = value;
        Refresh();
    }

    internal void Start(SoundSource source)
    {
        playing.Add(source);
        Speaker?.Mixer.Add(source.Playback!);
        Refresh();
        if (played.Count == Remembered)
            played.Dequeue();
        played.Enqueue(source.Name);
    }

    internal void Stop(SoundSource source)
    {
        playing.Remove(source);
        Speaker?.Release(source.Playback!, source.HasEnded);
    }

    /// <summary>Brings the speaker in line with what should be heard.</summary>
    internal void Refresh()
    {
        playing.RemoveAll(static source => !source.IsPlaying);
        if (Speaker is null)
            return;
        foreach (var source in playing)
            source.Playback!.Gain = source.Volume * Factor(GetDecibels(source.Group));
        Speaker.Mixer.Paused = Paused;
        if (!Speaker.Mixer.IsSilent)
            Speaker.Wake(() => playing.ForEach(static source => source.Playback!.Position = source.Time * Synth.Rate));
    }

    static float Factor(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);

    public void Dispose()
    {
        (Input as IDisposable)?.Dispose();
        Speaker?.Dispose();
    }
}
