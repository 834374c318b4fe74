namespace Brelta.Client;

/// <summary>
/// Plays the sounds of <c>content/sounds</c> by name: <c>AudioManager.Play("Coin")</c>. The player's switches mute
/// music and sounds; they go on unheard, so that a switch works at once.
/// </summary>
public static class AudioManager
{
    const string MusicKey = "ActiveMusic";
    const string SoundKey = "ActiveSound";

    /// <summary>Holds the sounds that play, across all scenes.</summary>
    sealed class SfxRoot : Node
    {
        public readonly Dictionary<string, AudioHolder> Playing = [];

        public SoundSource Tutorial => field ??= Add(new SoundSource { Name = "Tutorial" });

        public SfxRoot()
        {
            Name = "SFX";
            ApplySwitches();
            Host.Scenes.Keep(this);
            Host.Scenes.Left += StopLoops;
        }

        /// <summary>What goes on until it is stopped belongs to its scene. Anything else may end in the next one.</summary>
        void StopLoops()
        {
            foreach (var sound in Playing.Values.Where(sound => sound.IsAlive() && sound.Loops))
                sound.Destroy();
        }

        // In a pause all sounds stop, and then go on where they were.
        protected override void OnPaused() => Host.Audio.Paused = true;

        protected override void OnResumed() => RestoreAudio();
    }

    static SfxRoot Root => Host.Current.Own<SfxRoot>();

    /// <summary>The voice of the tutorial, and the sound of its film. It plays one thing at a time.</summary>
    public static SoundSource TutorialSource => Root.Tutorial;

    public static bool IsMusicOn
    {
        get => Preferences.Current.GetInt(MusicKey, 1) == 1;
        set => Switch(MusicKey, value);
    }

    public static bool IsSoundOn
    {
        get => Preferences.Current.GetInt(SoundKey, 1) == 1;
        set => Switch(SoundKey, value);
    }

    static void Switch(string key, bool on)
    {
        Preferences.Current.Set(key, on ? 1 : 0);
        ApplySwitches();
    }

    static void ApplySwitches()
    {
        Host.Current.Audio.SetDecibels(SoundGroup.Music, IsMusicOn ? 0 : Audio.Silence);
        Host.Current.Audio.SetDecibels(SoundGroup.Sound, IsSoundOn ? 0 : Audio.Silence);
    }

    [Spare]
    public static Node GetSfxRoot() => Root;

    public static void ForceUnpauseListener() => Host.Current.Audio.Paused = false;

    /// <summary>Everything is heard again, as far as the switches allow.</summary>
    public static void RestoreAudio()
    {
        ApplySwitches();
        ForceUnpauseListener();
    }

    /// <summary>Sets the two switches of a screen, and the volumes, to what is stored.</summary>
    public static void UpdateButtons(Toggle music, Toggle sound)
    {
        music.IsOn = IsMusicOn;
        sound.IsOn = IsSoundOn;
        ApplySwitches();
    }

    /// <summary>A sound that still plays starts again; one that goes on until it is stopped just goes on.</summary>
    public static void Play(string name, double delay = 0)
    {
        if (Find(name) is not { } sound)
            return;
        if (!Root.Playing.TryGetValue(name, out var source) || !source.IsAlive())
            Root.Playing[name] = source = Root.Add(new AudioHolder(name, sound));
        source.Play(delay);
    }

    public static bool IsPlaying(string name) => Root.Playing.GetValueOrDefault(name).IsAlive();

    /// <summary>Hands a sound to the <see cref="TutorialSource"/>, which plays it as loud as it is meant to be, and under its switch.</summary>
    public static void LoadTutorialSource(string name)
    {
        var source = TutorialSource;
        var sound = Find(name);
        source.Clip = sound is null ? null : AudioHolder.Choose(sound);
        source.Volume = sound?.Volume ?? 1;
        source.Group = sound?.Group ?? SoundGroup.Sound;
    }

    public static void Stop(string name)
    {
        if (Find(name) is not null)
            Root.Playing.GetValueOrDefault(name).Live()?.Stop();
    }

    /// <summary>Seconds that one play of the sound lasts; its variants may differ.</summary>
    public static double GetAudioLength(string name)
    {
        if (Find(name) is not { } sound)
            return 0;
        if (AudioHolder.Choose(sound) is { } clip)
            return clip.Length;
        Warn($"Audio clip for '{name}' is null!");
        return 0;
    }

    static Sound? Find(string name)
    {
        if (Host.Current.Audio.Sounds.TryGetValue(name, out var sound))
            return sound;
        Warn($"Audio '{name}' not found!");
        return null;
    }

    static void Warn(string text) => Log.Warning(nameof(AudioManager), text);
}
