namespace Brelta.Engine;

/// <summary>
/// A recipe from which a sound is made: parts that play together, each a tone with its notes. It is rendered when it is
/// first heard, away from the main thread; its length is known without that.
/// </summary>
public sealed class SoundClip
{
    Task<short[]>? samples;
    double? length;

    /// <summary>Beats in a minute; at 60 a beat is a second.</summary>
    internal double Tempo { get; set; } = 60;

    /// <summary>How much the room answers, 0 to 1.</summary>
    internal float Room { get; set; }

    internal IReadOnlyList<SoundPart> Parts { get; set; } = [];

    /// <summary>Made for a loop: it ends with the last beat, and what rings on from there is added to its start.</summary>
    internal bool Seamless { get; set; }

    /// <summary>Seconds until it has died away.</summary>
    public double Length => length ??= Synth.LengthOf(this);

    /// <summary>Left and right in turn; null until they are rendered.</summary>
    internal short[]? Samples
    {
        get
        {
            samples ??= Task.Run(() => Synth.Render(this));
            return samples.IsCompletedSuccessfully ? samples.Result : null;
        }
    }
}
