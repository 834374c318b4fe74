using Brelta.Engine;

namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    internal const string HomeSceneName = "Home";
    internal const string GameSceneName = "Game";

    public static bool IsInHomeScene => Host.Scenes.Active == HomeSceneName;

    public static bool IsInGameScene => Host.Scenes.Active == GameSceneName;

    /// <summary>Whether the home screen is where its gifts can be seen.</summary>
    public static bool CanRefreshDailyGiftIconOnHome => IsInHomeScene;
}
