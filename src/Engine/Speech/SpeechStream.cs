using Concentus;

namespace Brelta.Engine;

/// <summary>Somebody's speech on its way to the speaker. The network's thread fills it, the sound thread unpacks it and hides what was lost.</summary>
public sealed class SpeechStream : IDisposable
{
    const int MixedSamples = Opus.FrameSamples * Synth.Rate / Opus.Rate;

    readonly Lock turn = new();
    readonly JitterBuffer buffer = new();
    readonly float[] frame = new float[Opus.FrameSamples];
    readonly Host host;
    readonly Audio audio;
    IOpusDecoder? decoder;
    int played = MixedSamples;
    bool isSounding;

    public SpeechStream(Host host)
    {
        this.host = host;
        audio = host.Audio;
        audio.Mixer.Add(this);
    }

    public bool IsMuted
    {
        get;
        set
        {
            lock (turn)
            {
                field = value;
                if (value)
                    buffer.Clear();
            }
        }
    }

    internal bool HasSound
    {
        get
        {
            lock (turn)
                return !buffer.IsIdle;
        }
    }

    /// <summary>A packet of a <see cref="SpeechRecorder"/>. May be called from any thread.</summary>
    public void Take(ushort number, byte[] packet)
    {
        lock (turn)
        {
            if (IsMuted || packet is not [var length, .. var frames] || length > frames.Length)
                return;
            // The speaker closes when all is quiet.
            if (buffer.IsIdle)
                host.Post(audio.Refresh);
            if (frames.Length > length)
                buffer.Put((ushort)(number - 1), frames[length..]);
            buffer.Put(number, frames[..length]);
        }
    }

    /// <summary>Adds itself to the mixture, left and right in turn. False when it had nothing to add.</summary>
    internal bool Mix(Span<float> output)
    {
        var heard = false;
        for (var i = 0; i < output.Length; i += 2, played++)
        {
            if (played == MixedSamples)
            {
                isSounding = UnpackNext();
                played = 0;
            }
            if (!isSounding)
                continue;
            var (at, rest) = Math.DivRem(played * Opus.Rate, Synth.Rate);
            var sample = float.Lerp(frame[at], frame[at + 1], (float)rest / Synth.Rate);
            output[i] += sample;
            output[i + 1] += sample;
            heard = true;
        }

        return heard;
    }

    bool UnpackNext()
    {
        byte[]? packet;
        lock (turn)
        {
            if (!buffer.TryTake(out packet))
                return false;
        }

        decoder ??= Opus.NewDecoder();
        try
        {
            if (!isSounding)
                decoder.ResetState();
            // Without a packet the decoder makes one up from what came before.
            return decoder.Decode(packet, frame, frame.Length) == frame.Length;
        }
        catch (Exception)
        {
            // These are a stranger's bytes, and whatever they do to the decoder must not end the sound thread.
            return false;
        }
    }

    public void Dispose() => audio.Mixer.Remove(this);
}
