namespace Brelta.Client;

/// <summary>
/// The lobby, through which every online match is entered, alone or as a party. It searches nothing itself: the start goes to
/// the party manager, which, like the match driver, calls back to fill the seats and to say how far things are.
/// </summary>
public sealed partial class MatchmakingPopup : Popup
{
    /// <summary>The step of a newcomer's way through the game at which a mode is chosen, as the analytics count it.</summary>
    internal const int ModeSelectStep = 9;

    public readonly Button startGameButton = new("matchmaking.start", Tone.Green, "die", ButtonSize.Large);
    public readonly IconButton chatButton = new("icon-chat", Tone.Blue, 104) { Place = Place.TopStart(104, 104, 36, 36), Active = false };
    public readonly MatchMakingGameChatPanel chatPanel = new() { Active = false };

    readonly PartyNetworkGameManager party = ServiceLocator.Get<PartyNetworkGameManager>();
    readonly NetworkGameManager driver = ServiceLocator.Get<NetworkGameManager>();
    readonly MatchStamp gameModeBadgeRoot = new() { Place = Place.TopCenter(380, 380, y: -20), Scale = new(0.66f) };
    readonly TextPrefab status = new(fontSize: Look.Heading) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = Look.Small };

    bool isLeader;
    ConfirmationPopup? startQuestion;

    public MatchmakingPopup()
    {
        Blocks = true;
        closeButton = leaveButton;
        chatButton.Pressed = chatPanel.Open;
        chatPanel.notifeObject = chatButton.Add(new Badge { Active = false });
        var table = new Node { Place = Place.Center(900, 990), Children = [.. lobbyPlayers, beforeMatchMakingObjects, inMatchMakingObjects, partyMatchFull] };
        var foot = new Column
        {
            Place = Place.Bottom(420, sides: 90, y: 40),
            Along = Align.Center,
            Gap = 26,
            Children = [new Row { Along = Align.Center, Gap = 24, Children = [status, timer] }, startGameButton, tipHolder],
        };
        Add(new Background(Background.Home), new Node { Place = Place.Fill(0, 410, 0, 470), Children = [table] }, foot, gameModeBadgeRoot, leaveButton, chatButton, chatPanel);
    }

    /// <summary>The open lobby; null while it closes.</summary>
    public static MatchmakingPopup? Instance => Single<MatchmakingPopup>.Current;

    public GameMode MatchmakingGameMode { get; private set; }

    public override bool ClosesWithoutAnswer => false;

    /// <summary>Opens the lobby with the player on the first seat, who may invite and start.</summary>
    public static Task<MatchmakingPopup?> OpenAsLeader(GameMode mode) => Open(isLeader: true, mode);

    /// <summary>Opens the lobby with the player on the first seat, who only waits.</summary>
    public static Task<MatchmakingPopup?> OpenAsMember(GameMode mode) => Open(isLeader: false, mode);

    static async Task<MatchmakingPopup?> Open(bool isLeader, GameMode mode)
    {
        var own = ServiceLocator.Get<AllData>().thisPlayer is { } player ? await ConfigCreator.CreateGamePlayerInfo(player) : null;
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<MatchmakingPopup>() is not { } lobby)
            return null;
        lobby.Initialize(isLeader, mode);
        if (own is not null)
            lobby.SinglePlayerAddedToMatchmaking(own);
        return lobby;
    }

    public override void OnOpen()
    {
        MatchmakingDebugLog.Log("Popup OnOpen");
        driver.ClearMatchmakingBackgroundAbort();
        driver.AllowMatchEntryFromFreshMatchmaking();
        party.ResetInviteLists();
        NakamaEvent<DeclinePartyInviteNotification>.Subscribe(OnRejectParty);
        Single<MatchmakingPopup>.Replace(this);
    }

    /// <summary>On the way into a match the lobby goes with its scene, without being closed.</summary>
    protected override void OnDestroyed() => NakamaEvent<DeclinePartyInviteNotification>.Unsubscribe(OnRejectParty);

    public void Initialize(bool isLeader, GameMode mode)
    {
        MatchmakingDebugLog.Log($"Popup Initialize leader={isLeader} mode={mode}");
        this.isLeader = isLeader;
        MatchmakingGameMode = mode;
        var gameState = Host.Own<GameState>();
        gameState.gameMode = mode;
        GameModeDifficultyRules.ApplyDefaultDifficulty(gameState);
        gameModeBadgeRoot.Show(GameModeVisualLibrary.Shipped.GetVisuals(mode, gameState.difficulty));
        status.SetLocalizedText(isLeader ? "matchmaking.invite_or_start" : "matchmaking.waiting_for_leader");
        if (isLeader)
        {
            party.EnsureLeaderIdForHost();
            startGameButton.PressedAsync = OnLeaderStartMatchmakingClicked;
        }
        else
        {
            StartJoinedMatchMakingActions();
        }

        RefreshFriendLevelUnlockIndicators();
    }

    /// <summary>Makes it the lobby of a member, who neither invites nor starts.</summary>
    public void StartJoinedMatchMakingActions()
    {
        MatchmakingDebugLog.Log("Party member joining matchmaking UI");
        HideLeaderButtons();
        chatButton.Active = true;
    }

    void HideLeaderButtons()
    {
        startGameButton.Active = false;
        foreach (var slot in lobbyPlayers)
            slot.InactiveAddButton();
    }

    async Task OnLeaderStartMatchmakingClicked()
    {
        if (party.PendingList.Count == 0 || party.PartyMemberCount == lobbyPlayers.Count)
        {
            await StartAsLeader();
            return;
        }

        startQuestion = await Await(ClientCoordinator.Instance!.OpenPopup<ConfirmationPopup>());
        startQuestion?.Initialize(LocalizationManager.Get("matchmaking.start_without_friends"), () => Run(StartAsLeader));
    }

    /// <summary>Everybody has answered. Whoever is just pressing yes or no doesn't mean what comes to light.</summary>
    void WithdrawStartQuestion()
    {
        if (startQuestion.Live() is null)
            return;
        ClientCoordinator.Instance?.ClosePopup(startQuestion);
        PressGuard.Distrust(Host.Scenes.Root!);
    }

    async Task StartAsLeader()
    {
        if (!await EnsureSocketConnectedOrAbortMatchmakingAsync() || !await Await(OnlineMatchEntryUtils.TryValidateEntryCostAsync(MatchmakingGameMode))
            || IsMatchmakingActive)
            return;
        MatchmakingDebugLog.Log($"Leader start clicked mode={MatchmakingGameMode} partyCount={party.PartyMemberCount}");
        StartLeaderMatchMakingActions();
        party.StartPartyMatchmaking(MatchmakingGameMode);
    }

    /// <summary>Searches at once. When it can't, the lobby is closed and the player has been told why.</summary>
    public async Task<bool> BeginSoloOnlineMatchmakingAsync(bool allowFakeOnlineFallback = false, int? fallbackTimeoutSeconds = null)
    {
        if (!await EnsureSocketConnectedOrAbortMatchmakingAsync())
            return false;
        // The caller waits for the answer, also when the lobby is closed meanwhile.
        if (!await OnlineMatchEntryUtils.TryValidateEntryCostAsync(MatchmakingGameMode) || IsDestroyed)
        {
            CloseAtOnce();
            return false;
        }

        AnalyticsManager.Instance?.LogOnboardingStepForSession(ModeSelectStep, $"mode_select:{MatchmakingGameMode}");
        MatchmakingDebugLog.Log($"BeginSoloOnlineMatchmaking mode={MatchmakingGameMode} fakeFallback={allowFakeOnlineFallback} timeout={fallbackTimeoutSeconds}");
        StartLeaderMatchMakingActions();
        party.StartPartyMatchmaking(MatchmakingGameMode, allowFakeOnlineFallback, fallbackTimeoutSeconds);
        return true;
    }

    async Task<bool> EnsureSocketConnectedOrAbortMatchmakingAsync()
    {
        var connectionService = ServiceLocator.Get<ConnectionService>();
        if (connectionService.IsSocketConnected)
            return true;
        MatchmakingDebugLog.Warn("Socket down at matchmaking start — aborting popup and showing disconnect");
        CloseAtOnce();
        await connectionService.EnsureSocketConnectedForMatchmakingAsync();
        return false;
    }

    void StartLeaderMatchMakingActions()
    {
        HideLeaderButtons();
        chatButton.Active = party.PartyMemberCount > 0;
        if (party.PartyMemberCount == lobbyPlayers.Count)
            StartCreatingGameVisual();
        else
            StartFindingGameVisual();
    }
}
