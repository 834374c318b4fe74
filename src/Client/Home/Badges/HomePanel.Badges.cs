namespace Brelta.Client;

public partial class HomePanel
{
    // AWAITS home: the badge on the button of that type.
    public void UpdateNotif(HomeNotificationType type, bool active) { }

    // AWAITS home: the markers on the buttons of features that have just opened.
    public void RefreshLevelUnlockNotifs() { }
}
