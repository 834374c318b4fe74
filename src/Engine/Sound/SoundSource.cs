namespace Brelta.Engine;

/// <summary>Plays one clip at a time. It falls silent when it is hidden or destroyed.</summary>
public sealed class SoundSource : Node
{
    static Audio Audio => Host.Audio;

    double startsAt;

    public SoundClip? Clip { get; set; }

    public SoundGroup Group { get; set; }

    public bool Loop { get; set; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            if (IsPlaying)
                Audio.Refresh();
        }
    } = 1;

    /// <summary>Higher and faster above 1. Holds from the next play on.</summary>
    public float Pitch { get; set; } = 1;

    internal Playback? Playback { get; private set; }

    /// <summary>Seconds into the clip; below 0 while it waits for its delay, 0 when nothing plays.</summary>
    public double Time
    {
        get
        {
            if (Playback is null)
                return 0;
            var time = (Audio.Now - startsAt) * Pitch;
            return Loop && time > 0 ? time % Clip!.Length : time;
        }
    }

    public bool IsPlaying => Playback is not null && (Loop || Time < Clip!.Length);

    /// <summary>A timer that waits for the end may fire a hair before it.</summary>
    internal bool HasEnded => !Loop && Time > Clip!.Length - 0.001;

    /// <summary>Starts from the beginning, after a delay in real time. A negative delay enters the clip so many seconds in.</summary>
    public void Play(double delay = 0)
    {
        Stop();
        if (Clip is not { Length: > 0 } clip)
            return;
        startsAt = Audio.Now + delay;
        Playback = new Playback(clip, Loop, Pitch) { Position = -delay * Synth.Rate * Pitch };
        Audio.Start(this);
    }

    public void Stop()
    {
        if (Playback is null)
            return;
        Audio.Stop(this);
        Playback = null;
    }

    protected override void OnDisabled() => Stop();
}
