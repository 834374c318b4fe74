namespace Brelta.Engine;

/// <summary>Adds up what plays. The game fills the list, the sound thread empties it.</summary>
sealed class Mixer
{
    readonly Lock turn = new();
    readonly List<Playback> playbacks = [];
    readonly List<SpeechStream> talkers = [];

    /// <summary>Everything stands where it is.</summary>
    public volatile bool Paused;

    public bool IsSilent
    {
        get
        {
            lock (turn)
                return Paused || (playbacks.TrueForAll(static playback => playback.Gain == 0) && !talkers.Exists(static talker => talker.HasSound));
        }
    }

    public void Add(Playback playback)
    {
        lock (turn)
            playbacks.Add(playback);
    }

    public void Remove(Playback playback)
    {
        lock (turn)
            playbacks.Remove(playback);
    }

    /// <summary>Lets a sound end by itself, if it is heard.</summary>
    public void Release(Playback playback, bool hasEnded)
    {
        lock (turn)
        {
            if (Paused || !playback.Release(hasEnded))
                playbacks.Remove(playback);
        }
    }

    /// <summary>Nobody will ever hear them.</summary>
    public void RemoveReleased()
    {
        lock (turn)
            playbacks.RemoveAll(static playback => playback.IsReleased);
    }

    public void Add(SpeechStream talker)
    {
        lock (turn)
            talkers.Add(talker);
    }

    public void Remove(SpeechStream talker)
    {
        lock (turn)
            talkers.Remove(talker);
    }

    /// <summary>Writes the next samples. False when there was nothing to hear.</summary>
    public bool Mix(Span<float> output)
    {
        output.Clear();
        lock (turn)
        {
            if (Paused || playbacks.Count + talkers.Count == 0)
                return false;
            var heard = false;
            for (var i = playbacks.Count - 1; i >= 0; i--)
            {
                heard |= playbacks[i].Gain > 0;
                if (!playbacks[i].Mix(output))
                    playbacks.RemoveAt(i);
            }

            foreach (var talker in talkers)
                heard |= talker.Mix(output);

            // Several loud sounds at once must not break over the edge.
            foreach (ref var sample in output)
                sample = sample is > 0.7f or < -0.7f ? MathF.Tanh(sample - MathF.CopySign(0.7f, sample)) * 0.3f + MathF.CopySign(0.7f, sample) : sample;
            return heard;
        }
    }
}
