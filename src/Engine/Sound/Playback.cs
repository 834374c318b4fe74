namespace Brelta.Engine;

/// <summary>A clip on its way to the speaker. The game sets its volume, the sound thread moves it on.</summary>
sealed class Playback(SoundClip clip, bool loops, float speed)
{
    /// <summary>0 silent, 1 as rendered.</summary>
    public volatile float Gain;

    /// <summary>In samples; below 0 it still waits.</summary>
    public double Position { get; set; }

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
            if (Position >= length)
            {
                if (!loops)
                    return false;
                Position %= length;
            }

            var at = (int)Position;
            var next = at + 1 < length ? at + 1 : loops ? 0 : at;
            var share = (float)(Position - at);
            output[i] += gain * (samples[at * 2] * (1 - share) + samples[next * 2] * share);
            output[i + 1] += gain * (samples[at * 2 + 1] * (1 - share) + samples[next * 2 + 1] * share);
        }

        return true;
    }
}
