namespace Brelta.Engine;

/// <summary>Where recorded sound comes from: one channel at <see cref="Opus.Rate"/>.</summary>
public interface ISoundInput
{
    /// <summary>False when no device opens.</summary>
    /// <param name="hear">May be called on any thread.</param>
    Task<bool> Open(Action<ReadOnlySpan<float>> hear);

    void Close();
}
