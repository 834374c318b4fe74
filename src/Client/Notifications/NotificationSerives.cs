namespace Brelta.Client;

/// <summary>Turns what the server tells about friends, clans and rewards into cards and popups. Nothing arrives while offline.</summary>
public sealed partial class NotificationSerives
{
    string homeSceneName = "";

    public void SubsribeAll()
    {
        homeSceneName = ServiceLocator.Get<StaticData>().HomeSceneName;
        NakamaEvent<PartyJoinRejectedNotification>.Subscribe(OnPartyJoinRejected);
    }

    static void OnPartyJoinRejected(PartyJoinRejectedNotification _)
    {
        ClientCoordinator.Instance?.ClosePopup<MatchmakingPopup>();
        ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(LocalizationManager.Get("common.time_join_this_game_has"));
    }
}
