namespace Brelta.Client;

static class WayHome
{
    /// <summary>Opens the home screen that fits the connection, unless one is there already.</summary>
    public static async Task Open()
    {
        if (ClientCoordinator.Instance is not { } coordinator || !ClientCoordinator.IsInHomeScene
            || coordinator.IsOpenPanel<HomePanel>().IsOpen || coordinator.IsOpenPanel<HomePanel_Offline>().IsOpen)
            return;
        await coordinator.OpenPanel(ServiceLocator.Get<AllData>().connectionState == ConnectionState.Offline ? typeof(HomePanel_Offline) : typeof(HomePanel));
    }
}
