/*
 * Turns the server's opening message into a running match. HandleGameInitialization reads the
 * message and, if ShouldStartGameFromOpcode0 agrees, runs StartGame, which seats the players
 * through SeatAndEnter, loads the scene and ends in BeginPlaying. Each step that awaits keeps the
 * session number it began with and compares it afterwards, because the match may be called off or
 * replaced meanwhile. The flags onlineGameStartInFlight and gameSceneLoaded keep a second opening
 * message from starting the match again, until ForgetStart clears them.
 */
namespace Brelta.Client;

// The server opens the match: the seats are built, the door shuts and the table is laid behind it.
public sealed partial class NetworkGameManager
{
    /// <summary>Time to see who was found.</summary>
    const double FoundPlayersSeconds = 1.8;

    /// <summary>The start of an online match is being worked on; nothing may block the game meanwhile.</summary>
    public bool onlineGameStartInFlight;

    /// <summary>The match scene is there. Until then there is no table that most messages could be applied to.</summary>
    bool gameSceneLoaded;

    /// <summary>
    /// The seating from the latest opening message, null if it could not be read. SeatAndEnter
    /// takes it once and empties the field.
    /// </summary>
    AuthoritativeMatchSeating? pendingInitSeating;

    /// <summary>
    /// The three conditions overlap: the start is in flight first, then the scene is loaded, then
    /// the game is on. A repeated opening message is refused at each stage.
    /// </summary>
    bool HasBegun => InGame || onlineGameStartInFlight || gameSceneLoaded;

    void HandleGameInitialization(string rawJson)
    {
        var init = GameInitRoot.Parse(rawJson);
        if (init.ChargesEntryTo(GetNakamaUserId))
            Host.Run(ApplyAuthoritativeMatchStartEntryAsync);
        if (init.game_data is not null)
        {
            gameState.boardIndex = init.Board;
            // A message without a mode leaves the one chosen when the search began.
            gameState.gameMode = init.Mode ?? gameState.gameMode;
            AuthoritativeMatchFlow.ApplyOrchestrationFromInit(gameState);
        }

        // Must be set before StartGame runs, since that takes the seating from the field and not
        // as an argument.
        ExpectSeating(AuthoritativeMatchSeating.TryParseFromJson(rawJson));
        if (init.players is { } entries && ShouldStartGameFromOpcode0())
        {
            // Read only after ShouldStartGameFromOpcode0 has agreed, because that may call
            // ForgetRejoin and so turn a supposed rejoin into a fresh start.
            var rejoin = gameState.rejoin || awaitingOpcode0SceneRejoin || isRejoined;
            Host.Run(() => StartGame(new MatchmakingUserData { players = entries }, rejoin));
        }

        if (blockMatchEntryUntilFreshMatchmaking)
            return;
        CaptureInitMatchStateFromGameInit(init);
        Data.TryApplyPlayerMinigamesFromMatchInit(rawJson, GetNakamaUserId);
    }

    void ExpectSeating(AuthoritativeMatchSeating? seating) => pendingInitSeating = seating;

    /// <summary>
    /// The order of the checks matters: an abort beats everything, a begun match is never started
    /// twice, and an awaited scene rejoin passes before the checks for a match id and a search,
    /// which apply to fresh matches.
    /// </summary>
    bool ShouldStartGameFromOpcode0()
    {
        if (ShouldAbortMatchEntry("opcode 0"))
            return Drop($"abort flags | {DescribeMatchmakingState()}");
        if (HasBegun)
        {
            MatchmakingDebugLog.Log($"opcode 0 skipped — startInFlight={onlineGameStartInFlight} inGame={InGame} sceneLoaded={gameSceneLoaded}");
            return false;
        }

        if (awaitingOpcode0SceneRejoin)
        {
            LogMatchmaking("opcode 0 accepted — scene rejoin");
            return true;
        }

        if (!HasMatch && currentMatchId == "")
            return Drop("no match id");
        // Either flag is enough: a search that has already ended still passes while the match is
        // being joined.
        if (!InMatchmaking && !matchFoundOrJoining)
            return Drop("not in matchmaking / not joining");
        if (IsSceneRejoinFlow)
        {
            MatchmakingDebugLog.Log("opcode 0 — clearing stale reconnect flags");
            ForgetRejoin();
        }

        LogMatchmaking("opcode 0 accepted — starting game");
        return true;

        static bool Drop(string reason)
        {
            MatchmakingDebugLog.Warn($"opcode 0 dropped — {reason}");
            return false;
        }
    }

    /// <param name="rejoin">The match runs already, and the player comes back to it.</param>
    public async Task StartGame(MatchmakingUserData playersData, bool rejoin)
    {
        var mine = session;
        // The abort check comes first, so a start that was called off is tidied up even if another
        // one is in flight.
        if (TidyUpIfStartAborted(mine, $"StartGame rejoin={rejoin}", rejoin) || onlineGameStartInFlight || ClientCoordinator.Instance is null)
            return;
        onlineGameStartInFlight = true;
        LogMatchmaking($"StartGame begin rejoin={rejoin}");
        CancelSceneRejoinOpcode0Timeout();
        CancelFreshMatchOpcode0Timeout();
        gameState.rejoin |= rejoin;
        try
        {
            await SeatAndEnter(mine, playersData, rejoin);
        }
        catch (Exception error) when (mine == session)
        {
            // A cancellation is no error: the game's end has taken away something that moved.
            if (error is not OperationCanceledException)
                Log.Error(MatchOpcodeDebugLog.Tag, $"StartGame failed: {error.Message}\n{error.StackTrace}");
            HideMatchEntryLoadingsBestEffort();
            ResetMatchmaking("game start failure", closeMatchmaking: true);
        }
        finally
        {
            // After a change of session the flag may belong to a newer start, so an old one leaves
            // it alone.
            if (mine == session)
                onlineGameStartInFlight = false;
        }
    }

    async Task SeatAndEnter(int mine, MatchmakingUserData playersData, bool rejoin)
    {
        if (rejoin)
        {
            ClientCoordinator.Instance?.OpenLoadingPopup()?.Show(LoadingSource.GameStartInReconnect);
            LoadingPopup.Instance?.Hide(LoadingSource.GameReconnect, hideWithDelay: false);
            LoadingPopup.Instance?.Hide(LoadingSource.MatchRejoinPending, hideWithDelay: false);
        }

        // Taken out before the first await, so that seating which arrives during the setup stays
        // in the field for its own start.
        var seating = pendingInitSeating;
        pendingInitSeating = null;
        var bots = await SetupMatchAsync(playersData, rejoin, seating);
        if (TidyUpIfStartAborted(mine, $"StartGame after SetupMatch rejoin={rejoin}", rejoin))
            return;

        // With 4 seats of which 1 is a server bot, this gives 3. After a change of session
        // SetupMatchAsync returns 0, but the checkpoint above has already left by then.
        gameState.realPlayerCountInGame = gamePlayerInfos.Count - bots;
        // The server may count more seats than it has filled.
        foreach (var seat in gamePlayerInfos.Skip(1).Where(seat => seat.globalSeatIndex >= 0).OrderBy(seat => seat.globalSeatIndex))
            AddToMatchMaking(seat);
        Data.SetConfigs(gamePlayerInfos);
        Host.Run(() => Data.RecordRecentPlayedWithPlayersAsync([.. gamePlayerInfos.Select(seat => seat.playerInfo)]));
        if (!rejoin)
        {
            await RealTime.Delay(FoundPlayersSeconds);
            if (TidyUpIfStartAborted(mine, "StartGame after MatchFound delay", rejoin))
                return;
            TakeOpenedMatch();
            ChangeMatchmakingStateToFoundMatch();
        }

        await PlayMatchFoundTransitionAndLoadGameAsync(rejoin);
        // The transition returns normally even when it skipped the scene, so only this check tells
        // whether there is a table to play at.
        if (!TidyUpIfStartAborted(mine, $"StartGame after scene transition rejoin={rejoin}", rejoin))
            BeginPlaying(rejoin);
        // Unless the next match is on its way already.
        else if (mine == session || !IsMatchFoundOrJoining)
            ReturnToHomeIfMatchEntryAbortedBestEffort();
    }

    /// <summary>A checkpoint of the start. When it was called off, this tidies up.</summary>
    bool TidyUpIfStartAborted(int mine, string context, bool rejoin)
    {
        // Whoever cleared the session has tidied up already.
        if (mine != session)
            return true;
        // From here on the session is still the same, so the popups, the loadings and the joined
        // match are this start's to clear away.
        if (!ShouldAbortMatchEntry(context))
            return false;
        CloseMatchEntryPopupsBestEffort(closeMatchmakingPopup: true);
        HideMatchEntryLoadingsBestEffort();
        if (rejoin)
            AbortStuckRejoinJoinWithoutScene();
        else if (matchmakingCancelledByUser)
            LeaveJoinedMatchBestEffortForUserCancel();
        return true;
    }

    void BeginPlaying(bool rejoin)
    {
        foreach (var seat in gamePlayerInfos)
        {
            // A seat whose user id matches no participant keeps its state.
            if (ParticipantOf(seat.playerInfo.UserId) is { } participant)
                MatchStateHandler.CheckDisconnection(seat, !participant.IsInGame);
        }

        SetInGame(true);
        // Dropped only after SetInGame, so that IsPlayingOrSearching has no gap between search and
        // game.
        ClearMatchmakingOnlyState();
        // Overwrites what StartGame could only add to: a fresh start clears a leftover true here.
        gameState.rejoin = rejoin;
        Data.SetHasEnteredGameAtLeastOnce();
        // The game over may have come while the table was being laid.
        if (!GameEnded)
            PrepareForNewGameSession();
        partyService?.ClearData();
        if (rejoin)
            AskForRejoinSnapshot();
        ArmMatchOpcodeSilenceWatchdog();
    }

    async Task PlayMatchFoundTransitionAndLoadGameAsync(bool rejoin = false)
    {
        var mine = session;
        ClearBackgroundAbortForHomeReconnect();
        if (rejoin)
        {
            await LoadGameScene();
            return;
        }

        var door = ClientCoordinator.Instance is { } coordinator ? await coordinator.OpenMatchFoundTransitionPopupAsync() : null;
        // A running transition may be using the door, so it is finished here only when none runs.
        if (mine != session)
        {
            // Called off while the door was being made.
            if (!MatchFoundTransitionRunner.IsRunning)
                door?.FinishTransition();
            return;
        }

        GameModeDifficultyRules.ApplyDefaultDifficulty(gameState);
        await MatchFoundTransitionRunner.RunAsync(door, gameState.gameMode, gamePlayerInfos, LoadUnlessAborted, Lobby?.TransitionMarkers);

        // Judged when the runner calls it, not when it is handed over. If the start was called off
        // by then, the runner gets a completed task and no scene is loaded.
        Task LoadUnlessAborted() => mine != session || ShouldAbortMatchEntry("PlayMatchFoundTransition before LoadScene") ? Task.CompletedTask : LoadGameScene();
    }

    async Task LoadGameScene()
    {
        var mine = session;
        await Host.Current.Scenes.Load(ClientCoordinator.GameSceneName);
        // A scene that arrives after a change of session must not count as loaded for the next
        // match, whose opening message HasBegun would then refuse.
        if (mine == session)
            MarkGameSceneLoaded();
    }

    void MarkGameSceneLoaded()
    {
        gameSceneLoaded = true;
        connectionService?.NotifyGameSceneLoadedForDisconnectUi();
        // On a scene rejoin the loadings stay up beyond this point.
        if (!IsSceneRejoinFlow)
            HideMatchEntryLoadingsBestEffort();
    }

    /// <summary>
    /// StartGame doesn't lower its flag once the session has changed, so it must happen here.
    /// Otherwise HasBegun would stay true and block the next match.
    /// </summary>
    void ForgetStart()
    {
        onlineGameStartInFlight = false;
        gameSceneLoaded = false;
        pendingInitSeating = null;
    }
}
