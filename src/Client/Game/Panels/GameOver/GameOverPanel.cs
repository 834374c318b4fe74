namespace Brelta.Client;

/// <summary>
/// The end of every match: who came in which place and what it brought them, what the person at this device has earned, and
/// the way home.
/// </summary>
public partial class GameOverPanel : GameUIPopup
{
    const float homeButtonEnterDelayWithRewards = 4.8f;
    const float homeButtonEnterDelayNoRewards = 3;
    const int MaxPlayers = 4;

    /// <summary>Seconds of silence after which a player wonders whether anything still happens.</summary>
    const double MaxSilenceSeconds = 1;

    readonly AnimationGameOverPanel animationGameOverPanel;
    readonly GameOverItem[] gameOverItems = [.. Enumerable.Range(0, MaxPlayers).Select(_ => new GameOverItem())];
    readonly RewardBoard rewardsObject = new();
    readonly LoadingSpinner spinner = new() { Place = Place.Center(260, 320), Active = false };

    public readonly Button homeButton = new("gameover.home", Tone.Green, "house", ButtonSize.Large);

    public GameOverPanel() : this(new AnimationGameOverPanel()) { }

    protected GameOverPanel(AnimationGameOverPanel animation)
    {
        animationGameOverPanel = Add(animation);
        animation.Furnish(gameOverItems, rewardsObject, homeButton);
        Add(spinner);
        homeButton.Pressed = () => Run(OnHomeClicked);
    }

    private protected static GameManager? Manager => GameManager.Instance;

    static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>Several people share the device, and one of them has won.</summary>
    static bool IsAmongFriends => Manager?.gameState.gameMode == GameMode.OfflinePlayer;

    /// <summary>The player is home already: whatever comes late, comes too late.</summary>
    static bool IsHomePanelOpen => ClientCoordinator.Instance?.IsOpenPanel<HomePanel>().IsOpen == true;

    /// <param name="players">The winner first.</param>
    /// <param name="dontGiveReward">Matches against bots and among friends bring nothing.</param>
    /// <param name="myResult">What the server says of the person at this device, if it said anything.</param>
    /// <param name="serverRanks">The places that the server gave.</param>
    public void GameOver(IReadOnlyList<Player> players, bool dontGiveReward, GameOverResult? myResult = null, IReadOnlyDictionary<Player, int>? serverRanks = null) => Run(async () =>
    {
        if (IsHomePanelOpen)
        {
            Log.Warning(nameof(GameOverPanel), "Skipped open because HomePanel is already open.");
            return;
        }

        players = OrderPlayersForDisplay(players, serverRanks, myResult);
        // The rewards of the places may have changed since the program started.
        await Try("FetchStatics before game over", () => Data.FetchStatics(forceFetch: false));
        var rankOfLocal = await FillRows(players, dontGiveReward, serverRanks, myResult);
        if (IsDestroyed || IsHomePanelOpen)
        {
            Log.Warning(nameof(GameOverPanel), "Aborted open because HomePanel opened while preparing rows.");
            return;
        }

        rewardsObject.Active = !dontGiveReward;
        Open();
        AudioManager.Play("GameOver", 0.5);
        // Whoever closes the window from here on has been through the lessons, too, and knows how the match ended.
        Data.SetHasEnteredGameAtLeastOnce();
        Run(() => Try("PrepareGameOver stay-in-scene", () => Manager?.networkGameManager.PrepareGameOverPanelStayInSceneAsync()));
        await UpdateDisplay(players, rankOfLocal, dontGiveReward, myResult);
        if (!dontGiveReward)
            await Try("refresh after game over", () => Data.GetThisPlayerData(forceFetch: true, showLoading: false));
    });

    /// <summary>The panel stays hidden until every row is complete. Returns the place of the person at this device.</summary>
    async Task<int> FillRows(IReadOnlyList<Player> players, bool dontGiveReward, IReadOnlyDictionary<Player, int>? serverRanks, GameOverResult? myResult)
    {
        int? rankOfLocal = null;
        List<Task> fills = [];
        foreach (var (index, item) in gameOverItems.Index())
        {
            item.Active = index < players.Count;
            if (!item.Active)
                continue;
            var seat = players[index];
            var rank = ResolveRewardRank(seat, index, serverRanks, myResult);
            var isLocal = IsSameAsLocalPlayer(seat);
            if (isLocal)
                rankOfLocal = rank;
            var (coins, cups) = dontGiveReward ? (0, 0) : TryGetBaseCoinCupForRank(rank);
            fills.Add(item.SetAsync(seat, ApplyBoosterToReward(coins, seat), ApplyBoosterToReward(cups, seat), GetPlayerDisplayColor(seat), isLocal && !IsAmongFriends, rank));
        }

        await Task.WhenAll(fills);
        // The server may have left the own seat out.
        return rankOfLocal ?? (Manager?.thisPlayer is { } local ? ResolveRewardRank(local, 0, serverRanks, myResult) : 1);
    }

    async Task UpdateDisplay(IReadOnlyList<Player> players, int rankOfLocal, bool dontGiveReward, GameOverResult? myResult)
    {
        var silence = After(MaxSilenceSeconds, () => spinner.Active = true, ClockKind.Real);
        var rewards = dontGiveReward || Manager?.thisPlayer is not { } local ? null : await Await(ResolveThisPlayerRewardsAsync(local, rankOfLocal, myResult));
        var hasWon = IsAmongFriends || rankOfLocal == 1;
        animationGameOverPanel.homeButtonEnterDelay = dontGiveReward ? homeButtonEnterDelayNoRewards : homeButtonEnterDelayWithRewards;
        animationGameOverPanel.WinnerName = IsAmongFriends ? players[0].config.playerInfo.playerName : null;
        ConfigurePanelBeforeAnimations();
        await RunPreDisplaySequenceAsync();
        UpdateLocalPlayerItemShadow(hasWon);
        if (rewards is not null)
        {
            // A booster may have ended since the server paid the place.
            Array.Find(gameOverItems, item => item.isLocalPlayerItem)?.ShowRewards(rewards.coins, rewards.cups);
            rewardsObject.ApplyDisplayTexts(rewards, Manager!.thisPlayer!.config.playerInfo.IsBoosterActive, isInClan: Data.GetCurrentGroup is not null);
            await Await(Try("update after game over", () => Data.UpdateDataAfterGame(rewards.coins)).EndsWithin(MaxSilenceSeconds));
        }

        silence.Cancel();
        spinner.Active = false;
        await PlayDisplayAnimationsAsync(hasWon, animateRewards: !dontGiveReward);
        // The line may be back by now, and with it what the server owed.
        if (areRewardsRefused || Manager is { networkGameManager.IsPlaceOwed: true })
            TextCautionNotif.instance?.ShowError(LocalizationManager.Get(areRewardsRefused ? "gameover.claim_failed" : "gameover.claim_later"), 3);
    }

    void UpdateLocalPlayerItemShadow(bool hasWon)
    {
        foreach (var item in gameOverItems)
            item.UpdateLocalPlayerShadow(hasWon);
    }

    /// <summary>Plays the motions alone, without a match behind them.</summary>
    [Spare]
    public void OpenForTest(bool testPlayWinAnimation = true) => Run(async () =>
    {
        Open();
        animationGameOverPanel.homeButtonEnterDelay = homeButtonEnterDelayWithRewards;
        ConfigurePanelBeforeAnimations();
        await RunPreDisplaySequenceAsync();
        await PlayDisplayAnimationsAsync(testPlayWinAnimation, animateRewards: true);
    });

    Task PlayDisplayAnimationsAsync(bool hasWon, bool animateRewards)
    {
        if (hasWon)
            animationGameOverPanel.PlayWinAnimations();
        else
            animationGameOverPanel.PlayLoseAnimation();
        return animationGameOverPanel.PlayPanelAnimations(animateRewards);
    }

    protected override void PlayOpenAnimation() => animationGameOverPanel.CoverTheTable();

    protected virtual void ConfigurePanelBeforeAnimations() { }

    protected virtual Task RunPreDisplaySequenceAsync() => Task.CompletedTask;

    /// <summary>What the standings can do without: a failure there is logged, and the player still sees them.</summary>
    static async Task Try(string step, Func<Task?> extra)
    {
        try
        {
            await (extra() ?? Task.CompletedTask);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(nameof(GameOverPanel), $"{step} failed: {error.Message}");
        }
    }

    async Task OnHomeClicked()
    {
        homeButton.Interactable = false;
        if (ConnectionService.IsOfflineSessionActive)
            Data.SetConnectionState(ConnectionState.Offline);
        foreach (var source in new[] { LoadingSource.MatchRejoinPending, LoadingSource.GameReconnect, LoadingSource.GameStartInReconnect })
            LoadingPopup.Instance?.Hide(source);
        var match = ServiceLocator.Get<NetworkGameManager>();
        await match.GoHome(() => match.QuitMatch(resetData: true));
    }
}
