namespace Brelta.Client;

// From the empty scene to the first turn.
public partial class GameManager
{
    bool matchFoundEntryUiStarted;

    /// <summary>The first turn was given and the match runs.</summary>
    public bool gameStarted;

    /// <summary>Makes up a match when the scene was started by itself and nobody prepared one.</summary>
    public GameMockAssigner? gameMockAssigner;

    public async Task StartMatch()
    {
        if (isTutorial)
            TutorialManager.instance?.Initialize(ignoreCompletionCheck: true);
        else
            TutorialManager.SetTurtorialDone();
        var standsAlone = !ServiceLocator.HasService<AllData>();
        if (standsAlone)
        {
            if (gameMockAssigner is null)
                return;
            // A match of the server needs others who look for one.
            if (isOnline)
                gameState.gameMode = GameMode.OfflineBot;
            await Add(gameMockAssigner).SetMockData(skipNetworkConnect: true);
        }

        StartGame();
        ReportEntryToServer();
        if (networkGameManager.TakePendingResume() is { } state)
            Resume(state);
        else if (isTutorial)
            Run(EnsureTutorialStartedIfMatchFoundSkippedAsync);
        else if (standsAlone)
            OnMatchFoundSlapDoorFinished();
        else if (isOnline && networkGameManager.IsSceneRejoinFlow)
            BeginWithoutDoors();
    }

    /// <summary>The buttons around the board are in its style.</summary>
    void DressButtons(BoardConfig? board)
    {
        if (board is null)
            return;
        thisPlayer?.thisPlayerUI?.WearBoard(board);
        if (GameUICache.TryGet<MenuPanel>(out var menu))
            menu.Find<GameSettingOpenButton>()?.Restyle(board.settingIconSprite, board.Buttons);
    }

    public void StartGame()
    {
        GameUICache.ResetMatchEntryUiGates();
        Try(ReportStart);
        var store = ServiceLocator.Get<AllData>();
        if (!gameState.rejoin)
            store.ResetMatchAddingTessik();
        var configs = store.gameConfigs;
        GameModeDifficultyRules.ApplyDefaultDifficulty(gameState);
        var board = boardManager ?? throw new InvalidOperationException("A match needs a board.");
        board.Initialize(canSpendCoinAndGemAndToken, gameState.difficulty, configs.ElementAtOrDefault(thisPlayerIndex)?.boardConfig);

        DecideOnVoice();
        SeatPlayers(board, configs);
        GiveTeamsTheirMoney();
        ConfigureModeHud();
        DressButtons(board.boardConfig);
        auctionManager?.Initialize(this, board, playerList, isOnline);
        TakeOverServerStart();
        Try(StartVoice);
        // Complete before the doors open on it.
        Try(ShowMenuHud);
    }

    void ReportStart()
    {
        if (AnalyticsManager.Instance is not { } analytics)
            return;
        if (isTutorial)
        {
            analytics.LogTutorialStart();
            return;
        }

        var played = ServiceLocator.Get<AllData>().gameConfigs[thisPlayerIndex].playerInfo.gamesPlayed;
        analytics.LogGameStart(gameState.gameMode);
        analytics.LogOnboardingStepForSession(10, $"game_start:{played + 1}");
        if (played == 0)
            analytics.LogRetentionMilestone("first_game_start");
    }

    /// <summary>What can be made ready while the doors still hide the board.</summary>
    public static Task PrepareVisualsUnderMatchFoundCoverAsync() => GameUICache.WarmStarterPanelInactiveAsync();

    /// <summary>The doors are open, or were never closed, and the players see the board: the match begins. Only the first call counts.</summary>
    public void OnMatchFoundSlapDoorFinished()
    {
        if (matchFoundEntryUiStarted)
            return;
        matchFoundEntryUiStarted = true;
        Run(GameUICache.OpenStarterPanelAsync);
        After(0, BeginFirstTurn, ClockKind.Real);
        Run(GameUICache.PrefetchChancePanelAsync);
    }

    /// <summary>Begins a match that goes on: nobody is greeted a second time.</summary>
    void BeginWithoutDoors()
    {
        matchFoundEntryUiStarted = true;
        After(0, BeginFirstTurn, ClockKind.Real);
    }

    /// <summary>Starts the tutorial, which is also entered without doors.</summary>
    async Task EnsureTutorialStartedIfMatchFoundSkippedAsync()
    {
        const int MaxTransitionSeconds = 10;
        // On the doors' own clock: they stand still in a pause, and the first card would freeze them for good.
        var patience = Host.Clock.Game + MaxTransitionSeconds;
        await Until(() => !MatchFoundTransitionRunner.IsRunning || Host.Clock.Game > patience);
        await RealSeconds(0.4);
        OnMatchFoundSlapDoorFinished();
    }

    void BeginFirstTurn()
    {
        Try(ShowMenuHud);
        Try(() => TutorialManager.instance?.StartTutorial());
        Try(() => AudioManager.Play("GameMainTrack"));
        var isNew = currentPlayer is null;
        if (isOnline)
        {
            CatchUpWithServer();
        }
        else if (currentPlayer is { } onTurn)
        {
            // The last payment of a match may have been its last moment before it was left.
            if (IsGameOver().Over)
                EndMatch();
            else if (onTurn.hasArrived)
                onTurn.GoOnWithLanding();
            else
                StartTurn();
        }
        else
        {
            if (!isTutorial)
                Try(() => AnalyticsManager.Instance?.LogMatchPlayerCount(1, isOnline: false, gameState.gameMode));
            SetCurrentPlayer(GetRandomPlayer());
            StartTurn();
            Try(() => auctionManager?.SelectTilesAndSend());
        }

        gameStarted = true;
        KeepMatch();
        if (isFakeOnline && isNew)
            Run(networkGameManager.SpendStartGameMoney);
    }
}
