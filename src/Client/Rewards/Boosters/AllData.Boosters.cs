/*
 * Renews the home screen after a booster has begun: the booster status is fetched first, then the
 * home panel, if it is showing, reloads its player info.
 */
namespace Brelta.Client;

public sealed partial class AllData
{
    /// <summary>Has the home screen show a booster that has just begun.</summary>
    public async Task RefreshHomeAfterBoosterGrantAsync()
    {
        await GetBoosterStatus();
        await RefreshHomePlayerInfoBestEffortAsync();
    }

    public static async Task RefreshHomePlayerInfoBestEffortAsync()
    {
        // A failure is only logged, but a cancellation still reaches the caller.
        try
        {
            if (ClientCoordinator.Shown<HomePanel>() is { } home)
                await home.RefreshPlayerInfoAsync(false);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(AllData), $"RefreshHomePlayerInfoBestEffortAsync: {error.Message}");
        }
    }
}
