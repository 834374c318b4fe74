namespace Brelta.Client;

/// <summary>One connection to the voice server. Its events may come on any thread.</summary>
public interface IVoiceLink : IDisposable
{
    event Action? Connected;

    event Action<byte[]>? Received;

    /// <summary>Raised with the cause, also when no connection came about.</summary>
    event Action<string>? Disconnected;

    void Open(string server, int port);

    /// <summary>May be called from any thread.</summary>
    void Send(VoicePacket packet);
}
