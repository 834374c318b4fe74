namespace Brelta.Engine;

/// <summary>A clip on its way to the speaker. The game sets its volume, the sound thread moves it on.</summary>
sealed class Playback(SoundClip clip, bool loops, float speed)
{
    /// <summary>In samples. A sound that is cut off at once cracks.</summary>
    const int FadeLength = Synth.Rate / 100;

    int? fading;

    /// <summary>0 silent, 1 as rendered.</summary>
    public volatile float Gain;

    /// <summary>In samples; below 0 it still waits.</summary>
    public double Position { get; set; }

    /// <summary>Nobody holds it any more: it only ends.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>Whether there is still something to hear. What was cut off before it began has nothing to fade.</summary>
    /// <param name="hasEnded">Its time has passed. Where the speaker came late, the rest of it is still to be heard.</param>
    public bool Release(bool hasEnded)
    {
        IsReleased = true;
        if (hasEnded)
            return true;
        fading = FadeLength;
        return Position > 0 && clip.Samples is not null;
    }

    /// <summary>Adds itself to the mixture, left and right in turn. False when it has ended.</summary>
    public bool Mix(Span<float> output)
    {
        // Not rendered yet: it begins as soon as it is.
        if (clip.Samples is not { } samples)
            return true;
        var length = samples.Length / 2;
        var gain = Gain / short.MaxValue;
        for (var i = 0; i < output.Length; i += 2, Position += speed)
        {
            if (Position < 0)
                continue;
            if (fading-- == 0)
                return false;
            if (Position >= length)
            {
                if (!loops)
                    return false;
                Position %= length;
            }

            var at = (int)Position;
            var next = at + 1 < length ? at + 1
                : loops ? 0
                : at;
            var share = (float)(Position - at);
            var level = gain * (fading ?? FadeLength) / FadeLength;
            output[i] += level * (samples[at * 2] * (1 - share) + samples[next * 2] * share);
            output[i + 1] += level * (samples[at * 2 + 1] * (1 - share) + samples[next * 2 + 1] * share);
        }

        return true;
    }
}
