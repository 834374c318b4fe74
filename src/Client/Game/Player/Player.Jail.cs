namespace Brelta.Client;

// To jail, and out again by money, card or luck.
public partial class Player
{
    public int moneyForBreak = MatchSettings.Shipped.JailFine;
    public int cardForBreak = 1;

    /// <summary>The lowest face that opens the door.</summary>
    public int minScoreForBreak = MatchSettings.Shipped.JailEscapeFace;

    /// <summary>Seconds between the arrest and the walk to jail.</summary>
    public float prisonDelay;

    public bool isInJail;

    /// <summary>Arrested, and still on the way.</summary>
    public bool isGoinToJail;

    /// <summary>The seat tries its luck with the die.</summary>
    public bool usedChanse;

    /// <summary>Arrested. In jail from this moment on, so that the way there earns nothing on the first tile.</summary>
    public void OnLandOnGoToJail()
    {
        // The panel's own call may come after the time-out's.
        if (isInJail)
            return;
        isGoinToJail = isInJail = true;
        usedChanse = false;
        TellTutorial(StepType.OnGoToJail);
        playerDisplay.Live()?.ActiveAlarm(true);
        After(prisonDelay, () => board.GoToJail(this, pawn), ClockKind.Real);
    }

    public void OnReachJail()
    {
        isGoinToJail = false;
        uncompletedAction = null;
        EndMyTurn();
        playerDisplay.Live()?.ActiveAlarm(false);
        ShowLock(true);
        TutorialManager.instance?.TriggerStep(StepType.SeeJail, board.GetTileById(board.jailTileIndex));
    }

    void ShowLock(bool locked)
    {
        playerDisplay.Live()?.SetLock(locked);
        board.UpdateJailTileAnimation();
    }

    /// <summary>Asks how to get out. Where people play on one device or only against bots, the fine is paid without a word.</summary>
    void ShowBreakJail()
    {
        if (gameState.gameMode is GameMode.OfflineBot or GameMode.OfflinePlayer)
        {
            BreakWithMoney();
            return;
        }

        PrepareInteractiveLandingPanelTurnTimer();
        GameUICache.GetOrLoadSync<BreakJail>()?.ShowBreakPanel(this);
    }

    public void BreakWithMoney()
    {
        if (CanSpendMoney(moneyForBreak))
        {
            EconomySpend(moneyForBreak, logType.JailBreak);
            Offline_BreakJail();
            return;
        }

        Refuse("common.don_t_have_enough_money");
        Broke();
        EndMyTurn();
    }

    /// <summary>The cards belong to the person at this device, whoever of them sits in jail.</summary>
    public void BreakWithJailCard() => Run(async () =>
    {
        var hasCard = await CanSpendJailCard(cardForBreak);
        // The time may have run out meanwhile, and paid the fine.
        if (!isInJail)
            return;
        if (!hasCard)
        {
            uncompletedAction = null;
            EndMyTurn();
            return;
        }

        Run(() => Data.SpendPrisonEscapeCard(cardForBreak));
        Offline_BreakJail();
    });

    public static async Task<int> GetJailCardCount() => (await Data.GetThisPlayerData())?.prisonEscapeCardCount ?? 0;

    public static async Task<bool> CanSpendJailCard(int amount) => await GetJailCardCount() >= amount;

    public void BreakWithChance()
    {
        usedChanse = true;
        uncompletedAction = null;
        dice.ActiveDiceClick(false);
        ClearPawnMoveReadyAfterLanding();
        ResetTurnTimer();
        var face = Dice.GetRandTossIndex();
        dice.TossDice(face, () => TryResolveJailEscapeDiceResult(face));
    }

    void TryResolveJailEscapeDiceResult(int face)
    {
        dice.LastValue = -1;
        usedChanse = false;
        if (face >= minScoreForBreak)
        {
            Offline_BreakJail();
            return;
        }

        TellTutorial(StepType.BadChanceForBreak);
        EndMyTurn();
    }

    /// <summary>Free again, and free to roll for the way on.</summary>
    void Offline_BreakJail()
    {
        isInJail = false;
        ShowLock(false);
        uncompletedAction = () => TossDice();
        ResetTurnTimer();
        if (isAutoPlayActive)
            AutoRoll(uncompletedAction);
        else if (!isPlayablePlayer)
            BotPlay(uncompletedAction);
        else if (IsMyTurn)
            Offline_EnableTurnDice();
        else
            TossDice();
    }
}
