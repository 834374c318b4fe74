namespace Brelta.Testbed;

/// <summary>A steady hum to talk with, and a measure of what arrives of it.</summary>
public sealed class TestTone
{
    /// <summary>What <see cref="Loudness"/> is at least where the hum is heard. It is sent with 0.28.</summary>
    public const double Audible = 0.08;

    long position;

    /// <summary>The next moment of it, as a microphone gives it.</summary>
    public float[] Next(double seconds) =>
        [.. Enumerable.Range(0, (int)Math.Round(seconds * Opus.Rate)).Select(_ => 0.4f * (float)Math.Sin(Math.Tau * 300 * position++ / Opus.Rate))];

    public static double Loudness(float[] samples) => Math.Sqrt(samples.Average(sample => sample * sample));
}
