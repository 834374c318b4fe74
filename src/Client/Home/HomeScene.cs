namespace Brelta.Client;

/// <summary>Everything outside a match.</summary>
public sealed class HomeScene : Node
{
    // The start comes last: it opens the first screen.
    public HomeScene() => Add(
        new SceneUI(), new LevelUpChecker(), new AdiveryManager(new HouseAds()), new TapsellManager(new HouseAds()), new Assigner());
}
