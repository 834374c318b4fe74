namespace Brelta.Client;

/// <summary>A first scene that only leads on to another, for a build that begins elsewhere than at home.</summary>
[Spare]
public sealed class LoadSceneForCustomBuild(string sceneKey) : Node
{
    protected override void OnFirstFrame() => Host.Scenes.Load(sceneKey);
}
