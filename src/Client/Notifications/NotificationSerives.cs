namespace Brelta.Client;

/// <summary>Turns what the server tells about friends, clans and rewards into cards and popups. Nothing arrives while offline.</summary>
public sealed partial class NotificationSerives
{
    string homeSceneName = "";

    public void SubsribeAll() => homeSceneName = ServiceLocator.Get<StaticData>().HomeSceneName;
}
