namespace Brelta.Client;

public sealed partial class NetworkGameManager
{
    /// <summary>Goes on with a match that was left.</summary>
    public async Task HandleOfflineResumeAsync(OfflineSavedState saved) => await Task.CompletedTask;
}
