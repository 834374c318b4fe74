namespace Brelta.Client;

// The person at this device went broke while others play on. In a match of the server the server says what that earned them,
// and is not waited for forever.
public partial class GameManager
{
    const double MaxBrokeConfirmationSeconds = 8;

    bool authoritativeMidMatchBrokeRequestSent;

    /// <summary>The server was asked and hasn't answered.</summary>
    bool pendingAuthoritativeBrokeConfirmation;

    /// <summary>The person has been told, or need not be any more. Once a match.</summary>
    bool authoritativeMidMatchBrokePanelOpened;

    Timer? pendingOpBrokeFallbackTween;

    /// <summary>Whoever was away doesn't know in which order the others dropped out. 0 while the server hasn't said it.</summary>
    int placeByServer;

    /// <summary>What the person at this device has earned as far as is known.</summary>
    GameRewards? lastAuthoritativeMidMatchRewards;

    public GameRewards? TryGetLastAuthoritativeMidMatchRewards => lastAuthoritativeMidMatchRewards;

    public bool IsAuthoritativeOnline2Vs2 => gameState.gameMode == GameMode.Online2Vs2;

    /// <param name="tessikSnapshotBeforeBroke">What the seat had before the payment that broke it.</param>
    public void OnLocalPlayerMarkedBroke(Player player, int tessikSnapshotBeforeBroke = 0)
    {
        // The question may say that the match waits. It no longer does.
        if (IsOfflineWithBot)
            GameExitConfirmation.Withdraw();
        // Among bots no panel asks whether to watch on: the way home is simply there.
        if (IsOfflineWithBot && !IsGameOver().Over)
            player.EnableBrokeSpectatorHomeButton();
        // Nothing to tell here: friends around one device see it, and for a team the server's game over says it.
        if (isGameOver || !IsOnlineOrFakeOnline || IsAuthoritativeOnline2Vs2)
            return;
        if (isFakeOnline)
        {
            BeginBrokeOutcomePresentation(player, queueLocalPanel: true);
            return;
        }

        if (authoritativeMidMatchBrokeRequestSent)
            return;
        authoritativeMidMatchBrokeRequestSent = true;
        var place = GetAuthoritativePlacementRank(player);
        networkGameManager.TrySendMidMatchBrokeRequest(place, place == 1 ? tessikSnapshotBeforeBroke : 0);
        RegisterPendingAuthoritativeBrokePanelAfterOpBrokeSend();
    }

    void RegisterPendingAuthoritativeBrokePanelAfterOpBrokeSend()
    {
        pendingAuthoritativeBrokeConfirmation = true;
        pendingOpBrokeFallbackTween = After(MaxBrokeConfirmationSeconds, TryAuthoritativeBrokePanelFallbackIfStillWaiting, ClockKind.Real);
    }

    void TryAuthoritativeBrokePanelFallbackIfStillWaiting()
    {
        if (pendingAuthoritativeBrokeConfirmation && thisPlayer is not null)
            BeginBrokeOutcomePresentation(thisPlayer, queueLocalPanel: true);
    }

    void EndBrokeConfirmation()
    {
        pendingAuthoritativeBrokeConfirmation = false;
        pendingOpBrokeFallbackTween?.Cancel();
    }

    void CountBrokePanelAsOpened()
    {
        authoritativeMidMatchBrokePanelOpened = true;
        EndBrokeConfirmation();
    }

    void RememberRewards(GameRewards? rewards) => lastAuthoritativeMidMatchRewards = rewards ?? lastAuthoritativeMidMatchRewards;

    /// <summary>The server's word that the person at this device is out, and what they get.</summary>
    /// <param name="isNumbered">False for a message without a number of its own, which was only taken for such a result by what it holds.</param>
    public void ReceiveAuthoritativeMidMatchBrokeResult(string text, bool isNumbered = true)
    {
        if (isGameOver || !isOnline || IsAuthoritativeOnline2Vs2 || thisPlayer is not { } player || Wire.TryParse(UnwrapMatchBrokeEnvelopeJson(text)) is not { } result)
            return;
        // A wrong word here would end somebody's match.
        var isExpected = pendingAuthoritativeBrokeConfirmation || player.isBroke;
        var userId = WireValues.ReadText(result.FirstGiven("user_id", "userId"));
        if ((!string.IsNullOrWhiteSpace(userId) && !IsLocalUser(userId)) || (!isNumbered && !isExpected))
            return;
        var hasError = !string.IsNullOrEmpty(WireValues.ReadText(result["error"]));
        var told = result.FirstGiven("rewards", "reward");
        var hasSucceeded = WireValues.ReadOptionalBool(result["success"], told is not null && !hasError);
        if (hasError && !hasSucceeded && !isExpected)
            return;

        authoritativeMidMatchBrokeRequestSent = true;
        placeByServer = WireValues.ReadOptionalInt(result["rank"], 0);
        EndBrokeConfirmation();
        player.EnsureBrokeFromAuthoritativeServer();
        var rewards = told is not null && (hasSucceeded || !hasError) ? GameRewardsReader.ParseGameRewardsFromJToken(told) : null;
        if (rewards is not null && !WireValues.ReadOptionalBool(result["already_granted"], false))
            Run(() => ApplyMidMatchBrokeRewardsFromServerAsync(rewards));
        PresentBrokeResult(player, rewards);
    }

    static async Task ApplyMidMatchBrokeRewardsFromServerAsync(GameRewards rewards)
    {
        var store = ServiceLocator.Get<AllData>();
        store.ApplyEndGameMinigameRewards(rewards);
        await store.UpdateDataAfterGame(rewards.coins);
    }

    void PresentBrokeResult(Player player, GameRewards? rewards)
    {
        // The runner-up's rewards come with the end of the match, which follows at once.
        if (IsRunnerUpMidMatchBrokePlacement(player))
            rewards = null;
        if (brokePresentation is { } running && !authoritativeMidMatchBrokePanelOpened)
        {
            running.ShowsLocalPanel = true;
            running.Rewards = rewards;
        }
        else
            ShowMidMatchBrokePanelIfNeeded(player, rewards);
    }

    /// <summary>Opens the panel of the person who is out; once open, it only learns of new rewards.</summary>
    /// <param name="endsMatch">The game over of two teams waits behind it.</param>
    void ShowMidMatchBrokePanelIfNeeded(Player player, GameRewards? rewards, bool endsMatch = false)
    {
        if (isGameOver || !IsOnlineOrFakeOnline || (IsAuthoritativeOnline2Vs2 && !endsMatch))
            return;
        RememberRewards(rewards);
        if (authoritativeMidMatchBrokePanelOpened)
        {
            if (rewards is not null && GameUICache.TryGet<YouAreBorkePanel>(out var open))
                open.RefreshAuthoritativeRewardDisplay(rewards);
            return;
        }

        StopAllTurnTimeoutAudio();
        GameUICache.CloseGameplayPanels();
        if (GameUICache.GetOrLoadSync<YouAreBorkePanel>() is not { } panel)
            return;
        CountBrokePanelAsOpened();
        var isRunnerUp = !is2Versus2Mode && IsRunnerUpMidMatchBrokePlacement(player);
        if (rewards is null && !isRunnerUp)
            lastAuthoritativeMidMatchRewards = rewards = GameOverPanel.ComputeFallbackRewardsForRank(player, GetAuthoritativePlacementRank(player));
        panel.OpenForBroke(player, isRunnerUp, rewards, deliverGameOverAfterIntro: endsMatch && is2Versus2Mode);
    }

    /// <summary>Back in a match in which the person at this device is out already. It may have happened while they were away.</summary>
    public void MarkLocalMidMatchBrokeSpectatorAfterReconnect(Player player)
    {
        player.EnableBrokeSpectatorHomeButton();
        if (isGameOver)
            return;
        OnLocalPlayerMarkedBroke(player);
        TryFlushPendingGameOverAfterBrokeSpectatorRejoin();
    }

    void TryFlushPendingGameOverAfterBrokeSpectatorRejoin()
    {
        networkGameManager.ApplyPendingGameOverIfAny();
        DeliverHeldGameOver();
    }
}
