namespace Brelta.Client;

/// <summary>The end of a move to another account, by phone or by e-mail: the device already remembers the new one.</summary>
static class AccountSwitch
{
    public static async Task OfferReload()
    {
        if (ClientCoordinator.Instance is { } coordinator && await coordinator.OpenPopup<ConfirmationPopup>() is { } question)
            question.Initialize(LocalizationManager.Get("common.account_switched_successfully_reload_gam"), () => Host.Run(Complete));
    }

    static Task Complete()
    {
        ServiceLocator.Get<AllData>().ResetAllData();
        ServiceLocator.Get<NakamaConnection>().DropSocket();
        return Host.Current.Scenes.Load(ClientCoordinator.HomeSceneName);
    }
}
