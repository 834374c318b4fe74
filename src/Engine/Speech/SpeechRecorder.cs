using Concentus;

namespace Brelta.Engine;

/// <summary>
/// Turns what the microphone hears into numbered packets: the length of a frame, that frame, and the frame before it once more,
/// so that a single loss costs nothing. The microphone is open from <see cref="Start"/> to <see cref="Stop"/> only.
/// </summary>
/// <param name="send">Is called on the microphone's thread.</param>
public sealed class SpeechRecorder(ISoundInput input, Action<ushort, ReadOnlySpan<byte>> send)
{
    readonly float[] frame = new float[Opus.FrameSamples];
    readonly byte[] packed = new byte[Opus.MaxFrameBytes];
    byte[] before = [];
    IOpusEncoder? encoder;
    int filled;
    ushort number;
    volatile bool isRecording, beginsAnew;

    /// <summary>The microphone was plugged out while it was open.</summary>
    public bool IsCutOff => input.IsCutOff;

    /// <summary>False when no microphone opens.</summary>
    public Task<bool> Start()
    {
        beginsAnew = true;
        isRecording = true;
        return input.Open(Hear);
    }

    /// <summary>Nothing leaves from now on, however long the device takes to close.</summary>
    public void Stop()
    {
        if (!isRecording)
            return;
        isRecording = false;
        input.Close();
    }

    void Hear(ReadOnlySpan<float> samples)
    {
        encoder ??= Opus.NewEncoder();
        if (beginsAnew)
        {
            beginsAnew = false;
            filled = 0;
            before = [];
            encoder.ResetState();
        }

        while (isRecording && !samples.IsEmpty)
        {
            var count = Math.Min(samples.Length, frame.Length - filled);
            samples[..count].CopyTo(frame.AsSpan(filled));
            samples = samples[count..];
            filled = (filled + count) % frame.Length;
            if (filled == 0)
                Send(packed[..encoder.Encode(frame, frame.Length, packed, packed.Length)]);
        }
    }

    void Send(byte[] newest)
    {
        send(number++, [(byte)newest.Length, .. newest, .. before]);
        before = newest;
    }
}
