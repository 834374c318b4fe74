using Concentus;
using Concentus.Enums;

namespace Brelta.Engine;

/// <summary>How speech is packed: one channel, in frames of 20 ms.</summary>
public static class Opus
{
    public const int Rate = 48_000;
    public const int FrameSamples = Rate / 50;

    internal const int MaxFrameBytes = 120;

    // Whatever library of that name lies around on the machine stays out of the game.
    static Opus() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    internal static IOpusEncoder NewEncoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.Bitrate = 24_000;
        encoder.Complexity = 5;
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_VOICE;
        // Nothing higher is left in it than the mixer's rate can carry.
        encoder.MaxBandwidth = OpusBandwidth.OPUS_BANDWIDTH_WIDEBAND;
        return encoder;
    }

    internal static IOpusDecoder NewDecoder() => OpusCodecFactory.CreateDecoder(Rate, 1);

    /// <summary>The first packet of a process takes long to compile. That should not happen on a sound thread.</summary>
    public static void WarmUp()
    {
        var sound = Enumerable.Range(0, FrameSamples).Select(at => 0.3f * MathF.Sin(at * 0.03f)).ToArray();
        var packet = new byte[MaxFrameBytes];
        using var encoder = NewEncoder();
        using var decoder = NewDecoder();
        for (var round = 0; round < 3; round++)
            decoder.Decode(packet.AsSpan(0, encoder.Encode(sound, FrameSamples, packet, packet.Length)), new float[FrameSamples], FrameSamples);
        decoder.Decode([], sound, FrameSamples);
    }
}
