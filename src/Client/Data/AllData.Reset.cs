namespace Brelta.Client;

// What is forgotten when the line drops or another account takes over. Each concern clears its own fields, in its own file.
public sealed partial class AllData
{
    /// <summary>The socket is gone, and with it the chat channels: they have to be joined again.</summary>
    public void GotOutfChannels()
    {
        ForgetFriendChannels();
        ForgetClanChannel();
    }

    /// <summary>Another account takes over. What is the same for every player stays, and so does what belongs to the device.</summary>
    public void ResetAllData()
    {
        Log.Info(nameof(AllData), "resettingggggggggg");
        ForgetInventory();
        ForgetStatics();
        ForgetHomeBadges();
        ForgetInbox();
        Preferences.Current.Delete(StaticData.SeenNotificationIdsPrefsKey);
        Preferences.Current.Save();
        ForgetSideGames();
        ForgetPlayer();
        ClearBanStatusCache();
        ForgetFriends();
        ForgetClan();
        ForgetRewards();
        loader.ResetChannels();
    }

    public void ClearSessionBoundCachesForAdminReload()
    {
        ForgetPlayer();
        ForgetGameInfo();
        ForgetInventory();
    }

    // AWAITS friends: both go to the friend service, which the store owns (limit 100).
    partial void ForgetFriendChannels();
    partial void ForgetFriends();

    // AWAITS clans: both go to the clan service, which the store owns.
    partial void ForgetClanChannel();
    partial void ForgetClan();

    // AWAITS inbox: the news and the ids of the notices that were seen.
    partial void ForgetInbox();
}
