namespace Brelta.Client;

// A flow shows its own gain or price when its moment has come. One that is cut short, or news from the server, leave that to here.
public sealed partial class HomePanel
{
    /// <summary>Longer than any flow takes from one of its screens to the next.</summary>
    const double SecondsBeforeFollowing = 1;

    Timer? following;

    void FollowPurseAfter(Popup _) => FollowPurseSoon();

    void FollowPurseSoon()
    {
        following?.Cancel();
        following = After(SecondsBeforeFollowing, () =>
        {
            if (ClientCoordinator.Instance is not { OpenAddressablePopupCount: 0 } || allData.thisPlayer is not { } player)
                return;
            topBarElements.SetVisualsWithAnimation(player, forceUpdateCoin: false, forceUpdateGem: false);
            profileHolder.SetData(player);
            ShowLevelLocks(player.level);
            UpdatePassButton(forceFetch: false);
        }, ClockKind.Real);
    }
}
