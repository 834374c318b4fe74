/*
 * Takes the player's wish to leave from the button or back key through to the cleanup in OnClose.
 * RequestClose may put a question first, then Leave either closes at once or asks the server. If
 * the server refuses during a search, leaving turns into joining: the lobby shows the match as
 * found, tries to join it, and a watch closes the lobby should no match be entered. The attempt
 * flag and the disabled button outlast the attempt, until AllowClosingAgain lifts both for a
 * restarted search.
 */
namespace Brelta.Client;

// Leaving. While a search may run the server is asked first, so that the player ends at home or in the match, never between.
public sealed partial class MatchmakingPopup
{
    const int LockedCancelPollMs = 400;
    const int LockedCancelPartyGoneGraceMs = 2500;
    const int LockedCancelJoinTimeoutMs = 12000;

    readonly IconButton leaveButton = new("icon-close", Tone.Red, 104) { Place = Place.TopEnd(104, 104, 36, 36) };

    bool closeAttemptInProgress;
    ConfirmationPopup? question;
    Routine? lockedCancelJoinWatch;

    public bool IsCloseButtonAvailable => leaveButton is { ActiveInTree: true, Interactable: true };

    /// <summary>
    /// One sign of company is enough: a player alone with a single unanswered invitation is asked
    /// too.
    /// </summary>
    bool ShouldConfirmPartyLeave =>
        party.PartyMemberCount > 1 || party.PendingList.Count > 0 || party.AcceptList.Count > 0 || lobbyPlayers.Count(slot => slot.IsAssigned) > 1;

    /// <summary>
    /// Lobby, driver and party each keep their own state and may disagree, so one of them is enough
    /// to ask the server.
    /// </summary>
    bool ShouldUseServerCancelBeforeClose => IsMatchmakingActive || driver.InMatchmaking || party.IsPartyMatchmakingActive;

    /// <summary>
    /// Read after a missing answer, before joining and at each poll of the watch, as the match may
    /// be entered at any of these moments.
    /// </summary>
    bool HasEnteredMatchAfterLockedCancel =>
        MatchFoundTransitionRunner.IsRunning || ClientCoordinator.IsInGameScene || driver.HasMatch || driver.InGame || driver.IsMatchFoundOrJoining;

    public override void ClosePopup() => RequestClose();

    /// <summary>The player's wish, by the button or the back key. The coordinator closes without asking.</summary>
    void RequestClose()
    {
        if (!IsCloseButtonAvailable || closeAttemptInProgress)
        {
            MatchmakingDebugLog.Log($"RequestClose ignored closeAvailable={IsCloseButtonAvailable} inProgress={closeAttemptInProgress}");
            return;
        }

        MatchmakingDebugLog.Log($"RequestClose finding={IsMatchmakingActive} confirmParty={ShouldConfirmPartyLeave} serverCancel={ShouldUseServerCancelBeforeClose}");
        if (ShouldConfirmPartyLeave)
            Run(ShowPartyLeaveConfirmationAsync);
        else
            Leave();
    }

    async Task ShowPartyLeaveConfirmationAsync()
    {
        question = await Await(ClientCoordinator.Instance!.OpenPopup<ConfirmationPopup>());
        question?.Initialize(LocalizationManager.Get("matchmaking.exit_confirm"), Leave);
        question?.Warn("matchmaking.leave", "matchmaking.stay");
    }

    void Leave()
    {
        if (ShouldUseServerCancelBeforeClose)
            Run(AttemptCloseAfterServerCancelAsync);
        else
            CloseAtOnce();
    }

    /// <summary>
    /// Goes to the coordinator directly: ClosePopup() leads back to RequestClose, which ignores it
    /// while an attempt is in progress.
    /// </summary>
    void CloseAtOnce() => ClientCoordinator.Instance?.ClosePopup(this);

    async Task AttemptCloseAfterServerCancelAsync()
    {
        // Leave is also the action of the confirmation, which runs after the check in
        // RequestClose, so the flag is tested again.
        if (closeAttemptInProgress)
            return;
        // Raised before the first await, so that a second call during the wait for the server
        // turns back.
        closeAttemptInProgress = true;
        leaveButton.Interactable = false;
        // Should the line break before the answer, nobody is brought together here again.
        party.ResetInviteLists();
        MatchmakingDebugLog.Log("AttemptCloseAfterServerCancel start");
        var answer = await Await(driver.TryCancelMatchmakingSessionAsync());
        // Silence cancels nothing: a match that was found meanwhile is paid for, and goes on.
        if (answer is null && HasEnteredMatchAfterLockedCancel)
            return;
        // Only an explicit can_cancel of false keeps the lobby open. No answer, with no match
        // entered, closes it like a permission.
        if (answer is not { can_cancel: false } refusal)
        {
            MatchmakingDebugLog.Log("TryCancel allowed — closing popup");
            CloseAtOnce();
            return;
        }

        // A missing or blank id becomes "", which skips the join and lets the watch give up early
        // if the party is gone.
        var matchId = refusal.match_id?.Trim() ?? "";
        MatchmakingDebugLog.Log($"Server locked cancel reason={refusal.reason} match_id={MatchmakingDebugLog.ShortId(matchId)} lobbyUi={!IsMatchmakingActive}");
        // Reached when only the driver or the party reported a search: this lobby never showed
        // one, so it has no match to wait for.
        if (!IsMatchmakingActive)
        {
            MatchmakingDebugLog.Warn("Server locked cancel ignored — still in party lobby, closing locally");
            CloseAtOnce();
            return;
        }

        OnMatchFoundInNetwork();
        TryJoinLockedCancelMatch(matchId);
        // The leave button is hidden by now, so the watch must start even when there was no id to
        // join with.
        BeginLockedCancelJoinWatch(knowsMatch: matchId != "");
    }

    /// <summary>Joins the match that keeps the lobby from closing: the word that it was found may have been missed.</summary>
    void TryJoinLockedCancelMatch(string matchId)
    {
        if (matchId == "" || HasEnteredMatchAfterLockedCancel)
            return;
        driver.ClearBackgroundAbortForHomeReconnect();
        var members = party.CaptureOrderedPartyMemberIds();
        MatchmakingDebugLog.Log($"Locked cancel JoinMatch match_id={MatchmakingDebugLog.ShortId(matchId)} members={members.Count}");
        Run(() => driver.HandleMatchFoundAsync(matchId, members, join: true));
    }

    void BeginLockedCancelJoinWatch(bool knowsMatch)
    {
        // Stops an earlier watch, or its timeout could close the lobby while the new one still
        // waits.
        CancelLockedCancelJoinWatch();
        lockedCancelJoinWatch = Run(watch => WatchLockedCancelJoinOrRecoverAsync(watch, knowsMatch));
    }

    void CancelLockedCancelJoinWatch() => lockedCancelJoinWatch?.Stop();

    /// <summary>
    /// The count matters only if there was company at the start: three members down to one is a
    /// lost party, one who was alone is not.
    /// </summary>
    bool IsPartyUnrecoverableAfterLockedCancel(int membersAtStart) =>
        !ServiceLocator.Get<NakamaConnection>().HasCreatedParty() || (membersAtStart > 1 && party.PartyMemberCount < 2);

    /// <summary>Closes a lobby that may not be left when its match never comes. It would hold the player for good.</summary>
    async Task WatchLockedCancelJoinOrRecoverAsync(Routine watch, bool knowsMatch)
    {
        var membersAtStart = party.PartyMemberCount;
        // Gives up after 30 polls of 400 ms, about 12 seconds. A lost party ends it sooner, at the
        // seventh poll in a row, as 6 × 400 = 2400 is still below 2500.
        for (int elapsed = 0, partyGone = 0; elapsed < LockedCancelJoinTimeoutMs && partyGone < LockedCancelPartyGoneGraceMs; elapsed += LockedCancelPollMs)
        {
            await watch.RealSeconds(LockedCancelPollMs / 1000.0);
            if (HasEnteredMatchAfterLockedCancel)
                return;
            // One poll with the party intact sets the count back to zero, so a brief gap doesn't
            // close the lobby. With a known match it stays zero.
            partyGone = !knowsMatch && IsPartyUnrecoverableAfterLockedCancel(membersAtStart) ? partyGone + LockedCancelPollMs : 0;
        }

        MatchmakingDebugLog.Warn("Locked cancel — no match was joined; closing locally");
        CloseAtOnce();
    }

    void AllowClosingAgain()
    {
        // Without this the old watch would run on into the new search and close it.
        CancelLockedCancelJoinWatch();
        closeAttemptInProgress = false;
        leaveButton.Active = true;
        leaveButton.Interactable = true;
    }

    void CloseWhatItOpened()
    {
        // Also runs when a match is found: a question left open would still offer Leave as its
        // action.
        ClientCoordinator.Instance?.ClosePopup(question);
        ClientCoordinator.Instance?.ClosePopup(startQuestion);
        ClientCoordinator.Instance?.ClosePopup<FriendGameRequestPopup>();
    }

    void ExitMatchmaking(string cause)
    {
        MatchmakingDebugLog.Log($"ExitMatchmaking cause={cause} duration={timer.GetTime():0.#}");
        // Whole seconds, cut off. It is 0 once a found match has reset the timer.
        driver.ResetMatchmaking(cause, closeMatchmaking: false, (int)timer.GetTime());
    }

    public override void OnClose()
    {
        // Read once, so that the reset and the choice of what to show next follow the same value.
        var wasInterrupted = driver.MatchmakingAbortedByBackground;
        MatchmakingDebugLog.Log($"Popup OnClose finding={IsMatchmakingActive} abortedBG={wasInterrupted}");
        Single<MatchmakingPopup>.Clear();
        CloseWhatItOpened();
        if (!wasInterrupted)
            ExitMatchmaking("close matchmaking");
        HomePanel.NotifyOnlineMatchmakingFlowEnded();
        // An interrupted search leads to the disconnect message instead of the driver reset and
        // the home panel.
        if (wasInterrupted)
            ServiceLocator.Get<ConnectionService>().RequestHomeDisconnectErrorUi();
        else if (ClientCoordinator.Instance is { } coordinator && !coordinator.IsOpenPanel<HomePanel>().IsOpen)
            Run(() => coordinator.OpenPanel<HomePanel>());
    }
}
