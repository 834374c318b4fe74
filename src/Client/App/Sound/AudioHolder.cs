/*
 * Plays one randomly chosen clip of a sound through a child source, and lets a timer destroy the
 * node afterwards. Starting and stopping share that single timer.
 */
namespace Brelta.Client;

/// <summary>One sound while it plays. It goes when its clip has ended.</summary>
sealed class AudioHolder(string AudioName, Sound sound) : Node
{
    readonly SoundSource audioSource = new() { Name = AudioName, Group = sound.Group, Loop = sound.Loop, Volume = sound.Volume };
    Timer? destroyRoutine;

    public bool Loops => sound.Loop;

    protected override void OnCreated() => Add(audioSource);

    /// <summary>One of the variants by chance, or null.</summary>
    public static SoundClip? Choose(Sound sound) => sound.Clips.Count == 0 ? null : sound.Clips[Host.Random.Next(sound.Clips.Count)];

    public void Play(double delay)
    {
        if (Choose(sound) is not { } clip || (audioSource.IsPlaying && sound.Loop))
            return;
        // Without this, the timer of the earlier play would destroy the node in the middle of the
        // new one.
        destroyRoutine?.Cancel();
        audioSource.Clip = clip;
        audioSource.Play(delay);
        // A 2 s clip delayed by 0.5 s keeps the node for 2.5 real seconds.
        if (!sound.Loop)
            destroyRoutine = After(clip.Length + delay, Destroy, ClockKind.Real);
    }

    public void Stop()
    {
        destroyRoutine?.Cancel();
        // Such a loop finishes its round: stopped 3 s into an 8 s clip, it goes 5 s later.
        if (sound is { Loop: true, ContinueOnLoop: true } && audioSource.IsPlaying)
            destroyRoutine = After(Math.Max(0, audioSource.Clip!.Length - audioSource.Time), Destroy, ClockKind.Real);
        else
            Destroy();
    }
}
