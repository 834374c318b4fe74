namespace Brelta.Client;

// The first load of the process: everything that the home screen needs, one step after another.
public sealed partial class ConnectionService
{
    const double PauseAfterLoad = 1;

    bool optionalVersionPromptHandledThisSession;

    /// <summary>False when an update is forced or a step failed that the game can't do without.</summary>
    async Task<bool> CallOnConnectToServer(ConnectAttempt mine, bool isNewUser)
    {
        try
        {
            OpenDisconnectionLoading();
            UpdateLoadingProgress(0);
            if (!await PassVersionCheck(mine, onlyForced: optionalVersionPromptHandledThisSession))
            {
                LogOnboardingDropoff("version_forced");
                return false;
            }

            optionalVersionPromptHandledThisSession = true;
            await RunSteps(mine, StartUpSteps(isNewUser));
            return true;
        }
        catch (Exception error)
        {
            if (mine.IsGivenUp)
                return false;
            Log.Warning(nameof(ConnectionService), $"Loading failed: {error.Message}");
            LogOnboardingDropoff($"loading_failed:{SanitizeDropoffReason(error.Message)}");
            DisconnectSocketAndNotify();
            return false;
        }
    }

    IEnumerable<Task> StartUpSteps(bool isNewUser)
    {
        yield return Tolerate("AB apply", allData.ApplyPendingAbTestToServerAsync);
        Log.Guard("AB bg fetch", allData.StartBackgroundGaAbFetch);
        yield return Require(allData.FetchStatics(forceFetch: false), "Unable to fetch data!");
        yield return Tolerate("free gift rewards", () => allData.FetchSecureFreeGiftRewards(true));
        yield return Require(allData.FetchGameInfoWithResult(forceFetch: false, showLoading: false), "Unable to fetch game info!");
        var gameInfo = allData.GetCachedGameInfo()!;
        SetVoiceServer(gameInfo);
        yield return allData.LoadAllAddressables();
        yield return Tolerate("owed places", gameService.ClaimOwedPlaces);
        yield return FetchThisPlayerInfo();
        foreach (var step in AdminSteps())
            yield return step;
        NotePlayedBefore();

        UpdateLoadingProgress(0.2f);
        yield return allData.Clans.GetUserGroup(forceFetch: false);
        yield return allData.Clans.RefreshGroupHomeNotifAsync();
        yield return Require(FetchInventory(), "Unable to fetch inventory!");

        UpdateLoadingProgress(0.4f);
        allData.LoadChatsChannels();
        yield return allData.GetNotifications(checkNotif: true, showLoading: true);
        yield return Tolerate(null, () => allData.DismissPartyInvitationsAsync());
        yield return allData.SetGroupChannleData();
        yield return allData.GetInGroupChannel();
        yield return Tolerate(null, () => ServiceLocator.Get<PartyDataHandler>().FlushPendingTerminationAsync());
        if (!isNewUser)
        {
            yield return allData.GetTournamentForClient(showLoading: true);
            yield return allData.RefreshAllActiveMinigamesAsync(showLoading: false, forceFetch: true);
        }

        UpdateLoadingProgress(0.6f);
        yield return allData.FetchFriends();
        yield return allData.GetDailyGiftData(showLoading: true);
        if (!isNewUser)
        {
            yield return allData.FetchDailyRewards();
            yield return Tolerate(null, PreloadDiscountPictures);
            yield return Tolerate(null, allData.FetchAds);
        }

        UpdateLoadingProgress(0.8f);
        yield return UpdateInsults();
        yield return RealTime.Delay(PauseAfterLoad);
        AnalyticsManager.Instance?.LogOnboardingStep(3, "loading_complete", isNewUser);
        yield return OfferPrivacyPage(isNewUser, gameInfo);
        yield return TellDriversConnected();
        TryShowHomeRejoinLoadingFromCache();
        CloseDisconnectionLoading();
    }

    /// <summary>Runs the steps one after another, for as long as the attempt and its socket are still there.</summary>
    async Task RunSteps(ConnectAttempt mine, IEnumerable<Task> steps)
    {
        foreach (var step in steps)
        {
            await step;
            StopUnlessAlive(mine);
        }
    }

    void StopUnlessAlive(ConnectAttempt mine)
    {
        if (mine.IsGivenUp || IsOffline || !IsSocketConnected)
            throw new IOException("Connection lost!");
    }

    static async Task Require<T>(Task<(bool, T?)> fetch, string failure) where T : class
    {
        if (await fetch is not (true, not null))
            throw new InvalidOperationException(failure);
    }

    Task<(bool, PlayerInventory?)> FetchInventory() => allData.GetInventoryWithResult(showLoading: false, forceGet: true);

    async Task FetchThisPlayerInfo()
    {
        await Require(allData.GetThisPlayerDataWithResult(forceFetch: true, showLoading: false), "Unable to fetch player data!");
        await allData.RefreshBanStatusAsync();
    }

    /// <summary>An admin's own account only leads into the one that the admins share.</summary>
    IEnumerable<Task> AdminSteps()
    {
        const int Index = NakamaConnection.SupportedAdminIndex;
        if (allData.thisPlayer is not { isAdmin: true, adminIndex: Index } || Connection.IsAuthenticatedAsAdmin(Index) || !NakamaConnection.HasAdminAccount)
            yield break;
        yield return Connection.AuthenticateAsAdminAsync(Index);
        BindSocketHandlers();
        allData.ClearSessionBoundCachesForAdminReload();
        yield return Require(allData.FetchGameInfoWithResult(forceFetch: true, showLoading: false), "Unable to fetch game info after admin switch!");
        yield return FetchThisPlayerInfo();
    }

    void SetVoiceServer(GameInfo gameInfo)
    {
        if (voiceSettings is { } voice)
            (voice.Server, voice.Port, voice.UseNameServer) = (gameInfo.photon_server ?? "", gameInfo.photon_port, gameInfo.photon_useNameServer);
    }

    /// <summary>Marks the first steps as done for somebody who has played on another device, and is no beginner on this one.</summary>
    void NotePlayedBefore()
    {
        hasOtherPlayer = false;
        if (allData.thisPlayer is not { gamesPlayed: >= 1 })
            return;
        allData.SetHasEnteredGameAtLeastOnce();
        if (!(allData.HasPendingChangeNameOnReturnFromGame && allData.HaventChangedName))
            allData.SetReturnFromGameFlowCompleted();
    }

    async Task PreloadDiscountPictures()
    {
        foreach (var package in await allData.FetchDiscountPackages(forceFetch: false, showLoading: true))
        {
            await PreloadDiscountSprite(package?.LocalizedButtonUrl);
            await PreloadDiscountSprite(package?.LocalizedBackgroundUrl);
        }
    }

    /// <summary>Whether the store has the picture, from before or from now.</summary>
    public async Task<bool> PreloadDiscountSprite(string? url)
    {
        if (string.IsNullOrEmpty(url))
            return false;
        if (!allData.TryGetDiscountPackageSprite(url, out _))
            allData.SetDiscountPackageSprite(url, await host.Own<WebPictures>().Load(url));
        return allData.TryGetDiscountPackageSprite(url, out _);
    }

    async Task UpdateInsults() => TextFilter.UpdateList((await allData.FetchInsults()).bannedWords);

    async Task OfferPrivacyPage(bool isNewUser, GameInfo gameInfo)
    {
        if (isNewUser)
            allData.SetPendingChangeNameOnReturnFromGame();
        var opens = isNewUser && gameInfo.show_privacy_popup_for_new_users;
        AnalyticsManager.Instance?.LogOnboardingStep(4, opens ? "privacy_open" : isNewUser ? "privacy_skipped_config" : "privacy_skipped", isNewUser);
        if (opens && Coordinator is { } coordinator)
            await coordinator.OpenPopup<PrivacyPopup>();
    }
}
