/*
 * Runs the start-up load as a lazy sequence of tasks. CallOnConnectToServer checks the version and
 * hands StartUpSteps to RunSteps, and the code between two yields runs only when the next step is
 * asked for. Later steps read what earlier ones left in allData, such as the game info and the
 * player, so their order matters. A failure under Require ends the load, one under Tolerate
 * doesn't. The reload after a lost line shares NotePlayedBefore, by way of hasOtherPlayer.
 */
namespace Brelta.Client;

// The first load of the process: everything that the home screen needs. What doesn't need another's answer is asked for together.
public sealed partial class ConnectionService
{
    /// <summary>How long the loading is seen at least, in seconds.</summary>
    const double ShortestLoad = 1;

    /// <summary>
    /// Set once the version check is passed and not reset when a later step fails, so a second try
    /// of the load checks for forced updates only.
    /// </summary>
    bool optionalVersionPromptHandledThisSession;

    /// <summary>False when an update is forced or a step failed that the game can't do without.</summary>
    async Task<bool> CallOnConnectToServer(ConnectAttempt mine)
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
            await RunSteps(mine, StartUpSteps());
            return true;
        }
        catch (Exception error)
        {
            // An attempt that was given up ends without a log entry and without the disconnect
            // below, which would hit whatever connection the service holds by then.
            if (mine.IsGivenUp)
                return false;
            Log.Warning(nameof(ConnectionService), $"Loading failed: {error.Message}");
            LogOnboardingDropoff($"loading_failed:{SanitizeDropoffReason(error.Message)}");
            DisconnectSocketAndNotify();
            return false;
        }
    }

    IEnumerable<Task> StartUpSteps()
    {
        // Started here but awaited only near the end, so it runs alongside the fetches: a load of
        // 0.4 seconds waits 0.6 more, one of 3 seconds waits no longer.
        var shortestLoad = RealTime.Delay(ShortestLoad);
        yield return Tolerate("AB apply", allData.ApplyPendingAbTestToServerAsync);
        Log.Guard("AB bg fetch", allData.StartBackgroundGaAbFetch);
        yield return Require(allData.FetchGameInfoWithResult(forceFetch: false, showLoading: false), "Unable to fetch game info!");
        // Not null only because the required fetch above has to be through before this line runs.
        var gameInfo = allData.GetCachedGameInfo()!;
        SetVoiceServer(gameInfo);
        yield return Tolerate("owed places", gameService.ClaimOwedPlaces);
        yield return Together(
            Require(allData.FetchStatics(forceFetch: false), "Unable to fetch data!"),
            Tolerate("free gift rewards", () => allData.FetchSecureFreeGiftRewards(true)),
            allData.LoadAllAddressables(),
            FetchThisPlayerInfo());
        // The body of AdminSteps starts only here, when the player that it looks at has been
        // fetched.
        foreach (var step in AdminSteps())
            yield return step;
        NotePlayedBefore();
        // Read once, after a possible admin login and after NotePlayedBefore, which calls
        // SetNewUserEntered. The skipped fetches, the analytics and the privacy page thus all go
        // by the same answer.
        var isNewUser = allData.IsNewUser;

        UpdateLoadingProgress(0.2f);
        yield return Together(allData.Clans.GetUserGroupAndBadge(forceFetch: false), Require(FetchInventory(), "Unable to fetch inventory!"));

        UpdateLoadingProgress(0.4f);
        yield return Together(FetchInbox(), EnterClanChat(), isNewUser ? Task.CompletedTask : FetchEvents());

        UpdateLoadingProgress(0.6f);
        yield return Together(allData.FetchFriends(), allData.GetDailyGiftData(showLoading: true), isNewUser ? Task.CompletedTask : FetchOffers());

        UpdateLoadingProgress(0.8f);
        yield return UpdateInsults();
        yield return shortestLoad;
        AnalyticsManager.Instance?.LogOnboardingStep(3, "loading_complete", isNewUser);
        yield return OfferPrivacyPage(isNewUser, gameInfo);
        yield return TellDriversConnected();
        // Before the network loading is closed, so that the one for a rejoin is already up when
        // the other goes.
        TryShowHomeRejoinLoadingFromCache();
        CloseLoadingUnlessHomeIsEmpty();
    }

    Task FetchEvents() => Together(
        Tolerate(null, () => allData.GetTournamentForClient(showLoading: true)),
        Tolerate(null, () => allData.RefreshAllActiveMinigamesAsync(showLoading: false, forceFetch: true)));

    Task FetchOffers() => Together(Tolerate(null, () => allData.FetchDailyRewards()), Tolerate(null, PreloadDiscountPictures), Tolerate(null, allData.FetchAds));

    /// <summary>An admin's own account only leads into the one that the admins share.</summary>
    IEnumerable<Task> AdminSteps()
    {
        const int Index = NakamaConnection.SupportedAdminIndex;
        // Also ends here when no player is known, or when this login has been made already, so a
        // repeated load doesn't log in again.
        if (allData.thisPlayer is not { isAdmin: true, adminIndex: Index } || Connection.IsAuthenticatedAsAdmin(Index) || !NakamaConnection.HasAdminAccount)
            yield break;
        yield return Connection.AuthenticateAsAdminAsync(Index);
        BindSocketHandlers();
        // What was cached under the player's own account must go before the game info and the
        // player are fetched anew for the shared one.
        allData.ClearSessionBoundCachesForAdminReload();
        yield return Require(allData.FetchGameInfoWithResult(forceFetch: true, showLoading: false), "Unable to fetch game info after admin switch!");
        yield return FetchThisPlayerInfo();
    }

    void SetVoiceServer(GameInfo gameInfo)
    {
        if (voiceSettings is { } voice)
        {
            voice.Server = gameInfo.photon_server ?? "";
            voice.Port = gameInfo.photon_port;
            voice.UseNameServer = gameInfo.photon_useNameServer;
        }
    }

    /// <summary>Marks the first steps as done for somebody who has played on another device, and is no beginner on this one.</summary>
    void NotePlayedBefore()
    {
        var isOther = hasOtherPlayer;
        // Taken back before the check for games played, so a change of account counts for one
        // call, even when the new player is a beginner.
        hasOtherPlayer = false;
        if (allData.thisPlayer is not { gamesPlayed: >= 1 })
            return;
        // The question for a name was meant for the guest whom the device had before.
        if (isOther)
            allData.ConsumePendingChangeNameOnReturnFromGame();
        allData.SetHasEnteredGameAtLeastOnce();
        allData.SetNewUserEntered();
        // The flow stays open only while the question for a name is pending and the name is still
        // unchanged.
        if (!(allData.HasPendingChangeNameOnReturnFromGame && allData.HaventChangedName))
            allData.SetReturnFromGameFlowCompleted();
    }

    async Task PreloadDiscountPictures()
    {
        var packages = await allData.FetchDiscountPackages(forceFetch: false, showLoading: true);
        // Two packages with a common background give three addresses instead of four. A missing
        // package or address becomes null, which PreloadDiscountSprite turns down.
        await Task.WhenAll(packages.SelectMany(package => new[] { package?.LocalizedButtonUrl, package?.LocalizedBackgroundUrl }).Distinct().Select(PreloadDiscountSprite));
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
        var opens = isNewUser && gameInfo.show_privacy_popup_for_new_users && !PrivacyPopup.IsAccepted;
        // A newcomer who has accepted already is logged as "privacy_skipped_config" too, just like
        // one for whom the game info switches the page off.
        var step = opens ? "privacy_open"
            : isNewUser ? "privacy_skipped_config"
            : "privacy_skipped";
        AnalyticsManager.Instance?.LogOnboardingStep(4, step, isNewUser);
        if (opens && Coordinator is { } coordinator)
            await coordinator.OpenPopup<PrivacyPopup>();
    }
}
