namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    public const string GameSceneName = "Game";

    /// <summary>The home scene's name, also before the services are there.</summary>
    public static string HomeSceneName => ServiceLocator.TryGet<StaticData>(out var data) ? data.HomeSceneName : "Home";

    public static bool IsInHomeScene => Host.Scenes.Active == HomeSceneName;

    public static bool IsInGameScene => Host.Scenes.Active == GameSceneName;

    static bool IsInLobby => Instance?.IsOpenPopup<MatchmakingPopup>().IsOpen ?? false;

    /// <summary>The gift icon may change now, without disturbing a match or the wait for one.</summary>
    public static bool CanRefreshDailyGiftIconOnHome => IsInHomeScene && !IsInLobby;

    public static bool ShouldSuppressDailyGiftLoading => IsInGameScene || IsInLobby;

    protected override void OnResumed() => TryRefreshFreeGiftsAfterAppResume();

    /// <summary>A day may have begun while the player was away.</summary>
    void TryRefreshFreeGiftsAfterAppResume()
    {
        var data = ServiceLocator.Get<AllData>();
        Run(async () =>
        {
            try
            {
                await data.GetDailyGiftData();
                if (CanRefreshDailyGiftIconOnHome && First<HomePanel>() is { } home)
                    await home.UpdateFreeGifts();
            }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                Log.Warning(nameof(ClientCoordinator), $"RefreshDailyGiftDataAfterAppResumeAsync: {error.Message}");
            }
        });
    }
}
