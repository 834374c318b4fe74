namespace Brelta.Client;

// The server may ask for a roll while an auction runs, a panel is open or a pawn walks. So the die is first only requested,
// and offered as soon as nothing stands in its way.
public partial class Player
{
    static readonly double[] dicePromptRetrySeconds = [0.15, 0.45, 1, 2];

    bool pendingModeADiceToss;

    /// <summary>The roll with which the turn begins has been made.</summary>
    bool hasConsumedTurnStartDicePrompt;

    bool CanArmModeADicePrompt => awaitingPostJailMovementToss ? !serverTurnCompleteActionActive
        : IsAwaitingUtilityDie || (!hasConsumedTurnStartDicePrompt && !(isInJail && (jailBreakEscapeTossPending || dice.IsRolling)));

    bool IsOwnTurnToPlay => IsOwnOnlineSeat && IsMyTurn && !isBroke;

    bool IsDieInTheWay => Manager?.auctionManager.Live() is { HasActiveAuction: true } or { IsAwaitingAuctionResolved: true }
        || board.HasInteractiveLandingPanelsOpen || authoritativePawnAnimatingPhase || isMoving || dice.IsRolling || awaitingServerRerollDice
        || jailBreakEscapeTossPending || isGoinToJail || isAutoPlayActive || isServerAutoModeActive;

    void RequestModeADicePrompt()
    {
        if (!CanArmModeADicePrompt)
            return;
        pendingModeADiceToss = true;
        TryRefreshModeADicePrompt();
    }

    void TryRefreshModeADicePrompt()
    {
        if (!pendingModeADiceToss || !IsOwnTurnToPlay || IsDieInTheWay)
            return;
        pendingModeADiceToss = CanArmModeADicePrompt;
        if (pendingModeADiceToss && (IsAwaitingUtilityDie || (!awaitingPlayerPawnMoveStart && !HasSetOff && !isUcompletedActionCalled)))
            dice.ActiveDiceClick(true);
    }

    void ClearModeADicePromptRequest()
    {
        pendingModeADiceToss = false;
        SetDiceClickEnabled(false);
    }

    void ConsumeTurnStartDicePrompt() => hasConsumedTurnStartDicePrompt = true;

    void RenewTurnStartDicePrompt() => hasConsumedTurnStartDicePrompt = false;

    /// <summary>Opens the tray and asks for a roll, when one is due.</summary>
    void OfferDieIfDue()
    {
        if (!IsOwnTurnToPlay || !CanArmModeADicePrompt || IsReconnectObserveOnly)
            return;
        dice.ActiveDicePlace(true);
        RequestModeADicePrompt();
    }

    void ScheduleModeADicePromptRetries()
    {
        foreach (var seconds in dicePromptRetrySeconds)
            After(seconds, OfferDieIfDue, ClockKind.Real);
    }

    /// <summary>Asks for the roll again when the server starts a turn that is running already.</summary>
    public void EnsureModeADicePromptForCurrentTurn()
    {
        if (!IsOwnTurnToPlay || Driver.SuppressLocalTurnBootstrap)
            return;
        OfferDieIfDue();
        ScheduleModeADicePromptRetries();
    }

    /// <summary>Puts the die away while the result of an auction is awaited and shown.</summary>
    public void SuppressDicePromptForAuctionEnd() => PutDieAway();

    /// <summary>Asks again for the roll that an auction pushed aside.</summary>
    public void TryReArmModeADicePromptAfterAuction() => OfferDieIfDue();

    void PutDieAway()
    {
        ClearModeADicePromptRequest();
        dice.ActiveDicePlace(false);
    }

    void HandleServerDiceClick()
    {
        if (!IsOwnTurnToPlay || IsReconnectObserveOnly || isServerAutoModeActive || isAutoPlayActive)
            return;
        TossDice(awaitingPublicServiceRentDice ? publicServiceRentTileId : NoTile);
    }
}
