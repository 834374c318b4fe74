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
        yield return FetchThisPlayerInfo();
        // In no other reload: it would take the popups of the first return from a newcomer.
        if (hasOtherPlayer)
            NotePlayedBefore();
        var inventory = FetchInventory();
        yield return inventory;
        if (inventory.Result is not (true, not null))
        {
            yield return RealTime.Delay(InventoryRetrySeconds);
            yield return Require(FetchInventory(), "Unable to fetch inventory!");
        }

        yield return allData.Clans.GetUserGroup(forceFetch: false);
        yield return allData.Clans.RefreshGroupHomeNotifAsync();

        UpdateLoadingProgress(0.2f);
        yield return allData.GetNotifications(checkNotif: true, showLoading: true);
        allData.LoadChatsChannels();
        yield return Tolerate(null, () => allData.DismissPartyInvitationsAsync());
        yield return allData.SetGroupChannleData();
        yield return allData.GetInGroupChannel();
        ChatGroupPopup.OpenOne?.Resume();
        yield return Tolerate(null, () => ServiceLocator.Get<PartyDataHandler>().FlushPendingTerminationAsync());

        UpdateLoadingProgress(0.4f);
        yield return allData.FetchFriends();
        yield return Tolerate("reconnect friend channels", allData.GetInChannels);
        yield return Tolerate("reconnect open friend chat", RejoinOpenFriendChatAfterReconnectAsync);
        allData.InvalidateMinigamesHomeBundleHydration();
        yield return allData.RefreshAllActiveMinigamesAsync(showLoading: false, forceFetch: true);
        RefreshHomeMinigameButtonsAfterReconnect();

        UpdateLoadingProgress(0.8f);
        var applied = false;
        yield return Tolerate("reconnect AB apply", async () => applied = await allData.ApplyPendingAbTestToServerAsync());
        if (applied)
        {
            yield return Tolerate("reconnect statics after AB", () => allData.FetchStatics(forceFetch: true));
            yield return Tolerate("reconnect free gift after AB", () => allData.FetchSecureFreeGiftRewards(true));
        }

        yield return allData.FetchGameInfoWithResult(forceFetch: true, showLoading: false);
        yield return TellDriversConnected();
        UpdateLoadingProgress(1);
        if (IsOnHome && !gameService.InGame)
            TryShowHomeRejoinLoadingFromCache();
        CloseDisconnectionLoading();
    }

    /// <summary>The open chat is in its channel again, and then shows what was written meanwhile.</summary>
    public async Task RejoinOpenFriendChatAfterReconnectAsync()
    {
        if (ChatFriendPopup.OpenOne is not { } chat)
            return;
        if (allData.Friends.FriendOf(chat.ChatOwnerId) is not null)
            await allData.Friends.EnsureDirectChannelAsync(chat.ChatOwnerId);
        chat.Live()?.Resume();
    }

    public static void RefreshHomeMinigameButtonsAfterReconnect()
    {
        try
        {
            OpenHome?.RefreshTournamentAndStoreDiscountButtons();
        }
        catch (Exception error)
        {
            Log.Warning(nameof(ConnectionService), $"refresh home minigame buttons after reconnect: {error.Message}");
        }
    }
}
