namespace Brelta.Client;

// Seats that nobody plays by hand act after a short while, as if they thought about it.
public partial class Player
{
    public float minBotPlayDuration = 0.5f;
    public float maxBotPlayDuration = 1;

    /// <summary>Until the bills of a trade have reached the seller, who would otherwise see them fly across the rolling die.</summary>
    const float TradeSeconds = 1.5f;

    /// <summary>How likely a bot rolls again, in percent.</summary>
    public int botRerollChance = 30;
    public int maxBotRerollsPerTurn = 1;
    public float minAutoPlayDuration = 0.35f;
    public float maxAutoPlayDuration = 0.8f;

    /// <summary>The device plays for its person.</summary>
    public bool isAutoPlayActive;

    public AutoPlayBanner? autoPlayBanner;

    Timer? autoPlayDelay;

    /// <summary>The delay, when it is one in place of a tap on the die.</summary>
    Timer? autoRollDelay;
    int botRerollsThisTurn;

    /// <summary>Runs an action after a bot's thinking time. The server plays its bots itself.</summary>
    public void BotPlay(Action action, float firstDelay = 0)
    {
        if (!isOnline)
            After(firstDelay + Host.Random.Between(minBotPlayDuration, maxBotPlayDuration), action);
    }

    /// <summary>Runs an action after a short delay while the device plays for its person, else at once.</summary>
    public void AutoPlay(Action? action, float firstDelay = 0)
    {
        if (BlocksGameplayNetworkSends)
            return;
        if (!isAutoPlayActive)
        {
            action?.Invoke();
            return;
        }

        if (action is null || autoPlayDelay is { IsPending: true })
            return;
        autoPlayDelay = After(firstDelay + Host.Random.Between(minAutoPlayDuration, maxAutoPlayDuration), action);
    }

    void AutoRoll(Action roll)
    {
        AutoPlay(roll);
        autoRollDelay = autoPlayDelay;
    }

    void QueueAutoControlledTurn() => AutoRoll(TakeFirstStep);

    [Spare]
    public void EnableAutoPlay()
    {
        isAutoPlayActive = true;
        autoPlayBanner.Live()?.Show();
    }

    /// <summary>A die that has not been rolled yet is the person's again. Any other step under way still happens.</summary>
    public void DisableAutoPlay()
    {
        if (!isAutoPlayActive)
            return;
        StopAutoPlay();
        ForgiveMissedTurns();
        if (autoRollDelay is not { IsPending: true } || !IsMyTurn)
            return;
        autoRollDelay.Cancel();
        if (isOnline)
            OfferDieIfDue();
        else
            Offline_EnableTurnDice();
    }

    void StopAutoPlay()
    {
        isAutoPlayActive = false;
        autoPlayBanner.Live()?.Hide();
    }

    /// <summary>A bot first takes one tile that a person offers, if there is one that it wants. Nobody buys in the lessons.</summary>
    void TakeOfferAndFirstStep()
    {
        if (isTutorial || isInJail || board.GetPropertyTiles().FirstOrDefault(Wants) is not { } tile)
        {
            TakeFirstStep();
            return;
        }

        TradeTile(tile.GetId(), tile.GetOfferPrice());
        BotPlay(TakeFirstStep, firstDelay: TradeSeconds);
    }

    bool Wants(Tile tile) =>
        OfferOf(tile) is { Seller: { IsBot: false } seller } && !IsSameTeamAs(seller) && tile.currentConfig.WouldBotTakeOffer(Wallet);

    /// <summary>The bot has rolled: it walks, or now and then tries another roll.</summary>
    void HandleBotPostRoll()
    {
        var rerolls = gameState.gameMode != GameMode.OfflineBot && CanBotReroll && Host.Random.Next(100) < botRerollChance;
        BotPlay(rerolls ? ExecuteBotReroll : OnFinishReroll);
    }

    bool CanBotReroll => IsBot && IsServerBot && !isInJail && botRerollsThisTurn < maxBotRerollsPerTurn;

    void ExecuteBotReroll()
    {
        if (!CanBotReroll)
        {
            OnFinishReroll();
            return;
        }

        botRerollsThisTurn++;
        TellReroll();
        TossDice();
    }

    void ResetBotRerolls() => botRerollsThisTurn = 0;
}
