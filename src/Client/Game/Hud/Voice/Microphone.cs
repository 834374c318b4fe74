namespace Brelta.Client;

/// <summary>The system's say over the microphone. A desktop lets every program listen, so there the answer is always yes.</summary>
public sealed class Microphone
{
    public bool IsGranted { get; set; } = true;

    /// <summary>Shows the system's question and waits for the answer.</summary>
    public Func<Task<MicrophoneAnswer>> Ask { get; set; } = () => Task.FromResult(MicrophoneAnswer.Granted);
}
