namespace Brelta.Engine;

/// <summary>Where recorded sound comes from: one channel at <see cref="Opus.Rate"/>.</summary>
public interface ISoundInput
{
    /// <summary>It was open, but sends nothing any more, since it was plugged out.</summary>
    bool IsCutOff { get; }

    /// <summary>False when no device opens, or when none sends anything.</summary>
    /// <param name="hear">May be called on any thread.</param>
    Task<bool> Open(Action<ReadOnlySpan<float>> hear);

    void Close();
}
