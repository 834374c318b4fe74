namespace Brelta.Client;

/// <summary>To a scene that a developer has registered for trying things, and back.</summary>
[Spare]
public static class TestLoadScene
{
    public static Task OpenTest() => Host.Current.Scenes.Load("Test");

    public static Task OpenHome() => Host.Current.Scenes.Load(ClientCoordinator.HomeSceneName);
}
