namespace Brelta.Client;

/// <summary>Everything outside a match.</summary>
public sealed class HomeScene : Node
{
    public HomeScene()
    {
        var screens = new SceneUI();
        var coordinator = screens.Find<ClientCoordinator>()!;
        // Seen while no panel is open, such as behind the offer of an update.
        var backdrop = new Background(Background.Home) { Children = [new GameLogo { Place = Place.Anchored(0.5f, 0.14f, 900, 220) }] };
        coordinator.PanelsChanged += () => backdrop.Active = !coordinator.HasAnyOpenPanel;
        // In front of the panels, behind the popups.
        screens.Insert(1, new HomeParticleActivator());

        // The start comes last: it opens the first screen.
        Add(backdrop, screens, new CurrencyAnimator(), new LevelUpChecker(), new AdiveryManager(new HouseAds()), new TapsellManager(new HouseAds()), new Assigner());
    }
}
