using Brelta.Engine;

namespace Brelta.Client;

public sealed partial class ClientCoordinator
{
    internal const string HomeSceneName = "Home";
    internal const string GameSceneName = "Game";

    public static bool IsInHomeScene => Host.Scenes.Active == HomeSceneName;

    public static bool IsInGameScene => Host.Scenes.Active == GameSceneName;
}
