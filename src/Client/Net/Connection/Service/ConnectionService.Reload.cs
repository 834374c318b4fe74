namespace Brelta.Client;

// Every later connect: only what may have gone stale while the line was lost.
public sealed partial class ConnectionService
{
    const double InventoryRetrySeconds = 0.4;

    /// <summary>The device has moved to another account, of whose past it has still to hear.</summary>
    bool hasOtherPlayer;

    /// <summary>False when an update is forced or a step failed that the game can't do without.</summary>
    async Task<bool> CallOnReConnectToServer(ConnectAttempt mine)
    {
        try
        {
            OpenDisconnectionLoading();
            UpdateLoadingProgress(0);
            if (!await PassVersionCheck(mine, onlyForced: true))
                return false;
            await RunSteps(mine, ReloadSteps());
            return true;
        }
        catch (Exception error)
        {
            if (!mine.IsGivenUp)
                Log.Warning(nameof(ConnectionService), $"Reloading failed: {error.Message}");
            return false;
        }
    }

    IEnumerable<Task> ReloadSteps()
    {
        yield return Tolerate("owed places", gameService.ClaimOwedPlaces);
        yield return FetchThisPlayer();
        // In no other reload: it would take the popups of the first return from a newcomer.
        if (hasOtherPlayer)
            NotePlayedBefore();
        yield return Together(FetchBan(), FetchInventoryPatiently(), allData.Clans.GetUserGroupAndBadge(forceFetch: false));

        UpdateLoadingProgress(0.2f);
        yield return Together(FetchInbox(), EnterClanChat());
        ClientCoordinator.Shown<ChatGroupPopup>()?.Resume();
        ClientCoordinator.Shown<PrivacyPopup>()?.Resume();

        UpdateLoadingProgress(0.4f);
        allData.InvalidateMinigamesHomeBundleHydration();
        yield return Together(FetchFriends(), Tolerate(null, () => allData.RefreshAllActiveMinigamesAsync(showLoading: false, forceFetch: true)));
        RefreshHomeMinigameButtonsAfterReconnect();

        UpdateLoadingProgress(0.8f);
        var applied = false;
        yield return Tolerate("reconnect AB apply", async () => applied = await allData.ApplyPendingAbTestToServerAsync());
        yield return Together(
            applied ? Tolerate("reconnect statics after AB", () => allData.FetchStatics(forceFetch: true)) : Task.CompletedTask,
            applied ? Tolerate("reconnect free gift after AB", () => allData.FetchSecureFreeGiftRewards(true)) : Task.CompletedTask,
            allData.FetchGameInfoWithResult(forceFetch: true, showLoading: false));
        yield return TellDriversConnected();
        UpdateLoadingProgress(1);
        if (IsOnHome && !gameService.InGame)
            TryShowHomeRejoinLoadingFromCache();
        CloseLoadingUnlessHomeIsEmpty();
        // The more friends, the longer it takes, and the player is back already.
        Host.Run(allData.GetInChannels);
    }

    async Task FetchInventoryPatiently()
    {
        if (await FetchInventory() is (true, not null))
            return;
        await RealTime.Delay(InventoryRetrySeconds);
        await Require(FetchInventory(), "Unable to fetch inventory!");
    }

    async Task FetchFriends()
    {
        await allData.FetchFriends();
        await Tolerate("reconnect open friend chat", RejoinOpenFriendChatAfterReconnectAsync);
    }

    /// <summary>The open chat is in its channel again, and then shows what was written meanwhile.</summary>
    public async Task RejoinOpenFriendChatAfterReconnectAsync()
    {
        if (ClientCoordinator.Shown<ChatFriendPopup>() is not { } chat)
            return;
        if (allData.Friends.FriendOf(chat.ChatOwnerId) is not null)
            await allData.Friends.EnsureDirectChannelAsync(chat.ChatOwnerId);
        chat.Live()?.Resume();
    }

    public static void RefreshHomeMinigameButtonsAfterReconnect()
    {
        try
        {
            ClientCoordinator.Shown<HomePanel>()?.RefreshTournamentAndStoreDiscountButtons();
        }
        catch (Exception error)
        {
            Log.Warning(nameof(ConnectionService), $"refresh home minigame buttons after reconnect: {error.Message}");
        }
    }
}
