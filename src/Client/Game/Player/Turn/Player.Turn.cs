namespace Brelta.Client;

// From the start of the seat's turn to its end.
public partial class Player
{
    bool hasEndedTurnThisRound;

    /// <summary>
    /// The step that settles the seat's pending decision. Every stage of a turn sets or clears it: it runs when the
    /// time is over, and the next turn waits until there is none.
    /// </summary>
    public Action? uncompletedAction { get; private set; }

    public bool HasUncompletedAction => uncompletedAction is not null;

    public void SetUnCompletedAction(Action? action) => uncompletedAction = action;

    /// <summary>The match waits for the person at this device: the clock of their turn runs, and nobody plays it for them.</summary>
    public bool IsAwaited => isPlayablePlayer && IsMyTurn && playerTurnManager.IsTurnRunning && !isAutoPlayActive && !isServerAutoModeActive;

    public void StartTurn()
    {
        if (UsesOfflineLegacyFlow)
            Offline_StartTurn();
        else
            StartServerTurn();
    }

    void Offline_StartTurn()
    {
        ClearSkipLanding();
        ResetBotRerolls();
        dice.LastValue = -1;
        OpenTurn();
        uncompletedAction = TakeFirstStep;

        dice.ActiveDicePlace(true);
        if (isPlayablePlayer)
        {
            CallToTurn();
            if (isAutoPlayActive)
                QueueAutoControlledTurn();
            else
                Offline_EnableTurnDice();
        }
        else if (IsBot)
        {
            BotPlay(TakeOfferAndFirstStep);
        }
    }

    /// <summary>The match was left before this landing was settled.</summary>
    public void GoOnWithLanding()
    {
        OpenTurn();
        dice.ActiveDicePlace(true);
        Offline_SettleLanding(pawn.finalTile!);
    }

    /// <summary>Tells the person that they are on, also when they look at something else.</summary>
    void CallToTurn()
    {
        HapticManager.Haptic(HapticKind.LightImpact);
        if (IsAwaited && (TurnCall.Show(this) || !Host.HasFocus))
            TurnCall.Ring();
    }

    void OpenTurn()
    {
        hasEndedTurnThisRound = false;
        SetTurnNameHighlight(true);
        playerTurnManager.ActiveTurn(true);
    }

    /// <summary>What a turn begins with when nobody chooses. An online match has the die tried before the fine, and so has one that looks like it.</summary>
    void TakeFirstStep()
    {
        if (!isInJail)
            TossDice();
        else if (IsFakeOnline && !hasTriedLuckInVain)
            BreakWithChance();
        else
            BreakWithMoney();
    }

    /// <summary>Asks the person to roll.</summary>
    void Offline_EnableTurnDice()
    {
        dice.ActiveDicePlace(true);
        dice.ActiveDiceClick(isPlayablePlayer && !isBroke);
    }

    /// <summary>Whether the die takes a tap. Nothing points at it.</summary>
    public void SetDiceClickEnabled(bool isEnabled) => dice.ActiveDiceClick(isEnabled, withHandPointer: false);

    /// <summary>A further roll of the same turn, by whoever plays the seat. When the time is over, it is made at once.</summary>
    void Offline_AskForRoll(Action roll)
    {
        if (isAutoPlayActive)
            AutoRoll(roll);
        else if (!isPlayablePlayer)
            BotPlay(roll);
        else if (IsMyTurn)
            Offline_EnableTurnDice();
        else
            roll();
    }

    void HandleOnDiceClick()
    {
        if (UsesOfflineLegacyFlow)
            Offline_HandleOnDiceClick();
        else
            HandleServerDiceClick();
    }

    void Offline_HandleOnDiceClick()
    {
        // A tap in the last moment would race the time-out.
        if (isAutoPlayActive || (!isTutorial && !HasTurnTimeAtLeast(1)))
            return;
        SetDiceClickEnabled(false);
        // A card of the tutorial lifts the die above a tile's details, behind which the pawn could not be tapped.
        board.DismissTileDetailPanelsIfOpen();
        if (publicServiceRentTileId >= 0)
        {
            ResetTurnTimer();
            TossDice(publicServiceRentTileId);
        }
        else if (isInJail)
        {
            ShowBreakJail();
        }
        else
        {
            ResetTurnTimer();
            TossDice();
        }
    }

    /// <summary>The seat is done.</summary>
    public void EndMyTurn()
    {
        if (isOnline)
        {
            FinishOwnPartOfTurn();
            return;
        }

        OnEndTurn();
        if (IsMyTurn)
            EndTurn();
    }

    /// <summary>A turn that is played elsewhere also ends there.</summary>
    void EndMyTurnUnless(bool serverMessage)
    {
        if (!serverMessage)
            EndMyTurn();
    }

    /// <summary>Hands the turn back to the match driver.</summary>
    public void EndTurn() => Manager?.EndTurn();

    /// <summary>Clears the table after the seat's turn, once.</summary>
    public void OnEndTurn()
    {
        if (hasEndedTurnThisRound)
            return;
        hasEndedTurnThisRound = true;
        ForgetArrival();
        if (isOnline)
            OnServerTurnEnded();
        ClearPublicServiceRentTile();
        ClearPawnMoveReadyAfterLanding();
        dice.LastValue = -1;
        SetDiceClickEnabled(false);
        dice.ActiveDicePlace(false);
        pawn.RefreshScaleFromOccupancy();
        if (isPlayablePlayer)
        {
            GameUICache.CloseGameplayPanels();
            if (GameUICache.TryGet<TileColorSetPanel>(out var building))
                building.StopWaiting();
        }

        board.chanceCardManager.DisactiveChanceCard();
        playerTurnManager.ActiveTurn(false);
        SetTurnNameHighlight(false);
    }

    public void SetTurnNameHighlight(bool active) => playerDisplay.Live()?.ActiveTurn(active);
}
