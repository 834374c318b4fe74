/*
 * A node that owns the source of one sound and removes itself through a timer, which a new play or
 * a stop replaces.
 */
namespace Brelta.Client;

/// <summary>One sound while it plays. It goes when its clip has ended.</summary>
sealed class NamedSound(string name, Sound sound) : Node
{
    readonly SoundSource source = new() { Name = name, Group = sound.Group, Loop = sound.Loop, Volume = sound.Volume };
    Timer? end;

    public bool Loops => sound.Loop;

    protected override void OnCreated() => Add(source);

    /// <summary>One of the variants by chance, or none.</summary>
    public static SoundClip? Choose(Sound sound) => sound.Clips.Count == 0 ? null : sound.Clips[Host.Random.Next(sound.Clips.Count)];

    public void Play(double delay)
    {
        // A sound without clips stays silent, and a loop already playing isn't started over.
        if (Choose(sound) is not { } clip || source.IsPlaying && sound.Loop)
            return;
        end?.Cancel();
        source.Clip = clip;
        source.Play(delay);
        // Loops get no timer here; they last until they are stopped or destroyed.
        if (!sound.Loop)
            end = After(clip.Length + delay, Destroy, ClockKind.Real);
    }

    public void Stop()
    {
        end?.Cancel();
        // The rest of the round is clip length less position, never below zero; other sounds are
        // cut off at once.
        if (sound is { Loop: true, ContinueOnLoop: true } && source.IsPlaying)
            end = After(Math.Max(0, source.Clip!.Length - source.Time), Destroy, ClockKind.Real);
        else
            Destroy();
    }
}
