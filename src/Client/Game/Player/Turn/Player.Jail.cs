namespace Brelta.Client;

// To jail, and out again by money, card or luck.
public partial class Player
{
    public int moneyForBreak = MatchSettings.Shipped.JailFine;
    public int cardForBreak = 1;

    /// <summary>The lowest face of the die that opens the jail.</summary>
    public int minScoreForBreak = MatchSettings.Shipped.JailEscapeFace;

    /// <summary>How long everybody can still see a try in vain.</summary>
    const double VainTrySeconds = 1;

    /// <summary>Seconds between the arrest and the walk to jail.</summary>
    public float prisonDelay;

    public bool isInJail;

    /// <summary>The seat was arrested, and its pawn is still on the way to jail.</summary>
    public bool isGoinToJail;

    /// <summary>The seat is rolling the die that may open the jail.</summary>
    public bool usedChanse;

    /// <summary>The seat has tried the die in this stay, and the jail stayed closed.</summary>
    public bool hasTriedLuckInVain { get; private set; }

    /// <summary>Arrests the seat. The way to jail earns nothing on the first tile.</summary>
    public void OnLandOnGoToJail()
    {
        // The panel's own call may come after the time-out's.
        if (isInJail || isGoinToJail)
            return;
        isGoinToJail = true;
        if (isOnline)
            GoToServerJail();
        else
            isInJail = true;
        usedChanse = hasTriedLuckInVain = false;
        TellTutorial(StepType.OnGoToJail);
        playerDisplay.Live()?.ActiveAlarm(true);
        After(prisonDelay, () => board.GoToJail(this, pawn), ClockKind.Real);
    }

    public void OnReachJail()
    {
        isGoinToJail = false;
        isInJail = true;
        SetUnCompletedAction(null);
        if (isOnline)
            ReachServerJail();
        else
            EndMyTurn();
        playerDisplay.Live()?.ActiveAlarm(false);
        ShowLock(true);
        TutorialManager.instance?.TriggerStep(StepType.SeeJail, board.GetTileById(board.jailTileIndex));
    }

    void CancelWalkToJail() => isGoinToJail = false;

    /// <summary>Locks the seat up or lets it out at once, without a walk, because a save or the server says so.</summary>
    void TakeJailState(bool isLockedUp)
    {
        var isNews = isInJail != isLockedUp;
        isInJail = isLockedUp;
        if (isNews)
            playerDisplay.Live()?.SetLock(isLockedUp);
        board.UpdateJailTileAnimation();
    }

    void LeaveJail()
    {
        isInJail = hasTriedLuckInVain = false;
        ShowLock(false);
    }

    void ShowLock(bool locked)
    {
        playerDisplay.Live()?.SetLock(locked);
        board.UpdateJailTileAnimation();
    }

    /// <summary>The match was left after the try.</summary>
    public void RestoreTriedLuck() => hasTriedLuckInVain = true;

    /// <summary>Asks how to leave the jail, unless the tap on the die has already said it.</summary>
    void ShowBreakJail()
    {
        if (PaysFineWithDie)
        {
            PayFineWithDie();
            return;
        }

        PrepareInteractiveLandingPanelTurnTimer();
        GameUICache.GetOrLoadSync<BreakJail>()?.ShowBreakPanel(this);
    }

    void PayFineWithDie()
    {
        if (MeansFor(moneyForBreak) != Means.InReach)
        {
            BreakWithMoney();
            return;
        }

        Refuse(WayToRaiseMoney);
        Offline_EnableTurnDice();
    }

    /// <param name="serverPaid">What a message says was paid; -1 when it doesn't.</param>
    public void BreakWithMoney(bool serverMessage = false, int serverPaid = -1)
    {
        if (isOnline)
        {
            if (serverMessage)
                ApplyJailFineFromServer(serverPaid);
            else
                RequestBreakWithMoney();
            return;
        }

        if (RaiseMoney(moneyForBreak))
        {
            EconomySpend(moneyForBreak, logType.JailBreak);
            Offline_BreakJail();
            return;
        }

        Refuse("common.don_t_have_enough_money");
        Broke();
        EndMyTurnUnless(serverMessage);
    }

    public void BreakWithJailCard(bool serverMessage = false)
    {
        if (!serverMessage)
            Run(UseJailCard);
        else if (isOnline)
            BreakJail();
        else
            Offline_BreakJail();
    }

    /// <summary>Leaves the jail with one of the player's cards. If there is none after all, the turn ends.</summary>
    async Task UseJailCard()
    {
        var hasCard = await CanSpendJailCard(cardForBreak);
        // The time may have run out meanwhile.
        if (!isInJail || !IsMyTurn)
            return;
        if (!hasCard)
        {
            SetUnCompletedAction(null);
            EndMyTurn();
            return;
        }

        if (isOnline)
        {
            await SpendJailCardOnServer();
            return;
        }

        Run(() => SpendJailCardAsync(cardForBreak));
        Offline_BreakJail();
    }

    public static async Task<int> GetJailCardCount() => (await Data.GetThisPlayerData())?.prisonEscapeCardCount ?? 0;

    public static async Task<bool> CanSpendJailCard(int amount) => await GetJailCardCount() >= amount;

    public static Task<bool> SpendJailCardAsync(int amount) => Data.SpendPrisonEscapeCard(amount);

    /// <param name="value">The face, when a message tells it.</param>
    public void BreakWithChance(int value = 0, bool serverMessage = false)
    {
        if (isOnline)
        {
            if (serverMessage)
                ApplyJailEscapeTossFromServer(value);
            else
                RequestJailBreakDiceRoll();
            return;
        }

        if (!isInJail)
            return;
        var face = serverMessage ? value : Dice.GetRandTossIndex();
        PlayJailBreakDiceResult(face, serverMessage);
    }

    void BeginJailChanceRoll() => usedChanse = true;

    void EndJailChanceRoll() => usedChanse = false;

    void PlayJailBreakDiceResult(int face, bool serverMessage)
    {
        BeginJailChanceRoll();
        // The turn may end while the die rolls. The next one waits for its result.
        SetUnCompletedAction(static () => { });
        SetDiceClickEnabled(false);
        ClearPawnMoveReadyAfterLanding();
        ResetTurnTimer();
        dice.TossDice(face, () => TryResolveJailEscapeDiceResult(face, serverMessage));
    }

    void TryResolveJailEscapeDiceResult(int face, bool serverMessage)
    {
        dice.LastValue = -1;
        EndJailChanceRoll();
        if (face >= minScoreForBreak)
            Offline_BreakJail();
        else
            After(VainTrySeconds, () => EndVainTry(serverMessage));
    }

    void EndVainTry(bool serverMessage)
    {
        hasTriedLuckInVain = true;
        SetUnCompletedAction(null);
        TellTutorial(StepType.BadChanceForBreak);
        EndMyTurnUnless(serverMessage);
    }

    /// <summary>Lets the seat out, which may now roll for the way on.</summary>
    void Offline_BreakJail()
    {
        LeaveJail();
        void Roll() => TossDice();
        SetUnCompletedAction(Roll);
        ResetTurnTimer();
        Offline_AskForRoll(Roll);
    }
}
