namespace Brelta.Client;

public sealed partial class NetworkGameManager
{
    /// <summary>Sends a message to the running match.</summary>
    public Task SendMatchState(long opCode, string state)
    {
        Log.Error(nameof(NetworkGameManager), $"There is no match to which message {opCode} could go.");
        return Task.CompletedTask;
    }
}
