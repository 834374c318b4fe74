namespace Brelta.Client;

/// <summary>For a program that was started with an online mode: it looks for such a match as soon as the player is at home.</summary>
static class SearchAtStart
{
    const double SecondsBetweenLooks = 0.25;

    public static async Task Run(GameMode mode)
    {
        while (ClientCoordinator.Instance?.IsOpenPanel<HomePanel>().IsOpen != true || ServiceLocator.Get<ConnectionService>().IsConnectInProgress)
        {
            // A match that was still running, or one that the player chose meanwhile, comes first.
            if (ClientCoordinator.IsInGameScene)
                return;
            await RealTime.Delay(SecondsBetweenLooks);
        }

        if (!ServiceLocator.Get<NetworkGameManager>().IsSceneRejoinFlow && await MatchmakingPopup.OpenAsLeader(mode) is { } lobby)
            await lobby.BeginSoloOnlineMatchmakingAsync();
    }
}
