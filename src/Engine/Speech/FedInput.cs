namespace Brelta.Engine;

/// <summary>The microphone of a game without a window: it takes samples in place of a device.</summary>
public sealed class FedInput : ISoundInput
{
    Action<ReadOnlySpan<float>>? listener;

    public bool IsPluggedIn { get; set; } = true;

    public bool IsOpen => listener is not null;

    public bool IsCutOff => IsOpen && !IsPluggedIn;

    public Task<bool> Open(Action<ReadOnlySpan<float>> hear)
    {
        listener = IsPluggedIn ? hear : null;
        return Task.FromResult(IsOpen);
    }

    public void Close() => listener = null;

    public void Feed(ReadOnlySpan<float> samples) => listener?.Invoke(samples);
}
