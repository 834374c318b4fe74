namespace Brelta.Client;

// What is forgotten when the line drops or another account takes over. Each concern clears its own fields, in its own file.
public sealed partial class AllData
{
    /// <summary>Forgets the chat channels and who is online. They went with the socket, and have to be joined and followed again.</summary>
    public void GotOutfChannels()
    {
        handler.Presences.Forget();
        Friends.ResetChannelState();
        Clans.ResetChannelState();
    }

    /// <summary>
    /// Forgets the player when another account takes over. What is the same for every player stays, and so does what belongs
    /// to the device.
    /// </summary>
    public void ResetAllData()
    {
        Log.Info(nameof(AllData), "resettingggggggggg");
        ClearCachedRecentMatch();
        ForgetInventory();
        ForgetStatics();
        ForgetHomeBadges();
        ForgetInbox();
        Preferences.Current.Save();
        ForgetSideGames();
        ForgetPlayer();
        ClearBanStatusCache();
        Friends.Reset();
        Clans.Reset();
        ForgetRewards();
        loader.ResetChannels();
    }

    public void ClearSessionBoundCachesForAdminReload()
    {
        ForgetPlayer();
        ForgetGameInfo();
        ForgetInventory();
    }
}
