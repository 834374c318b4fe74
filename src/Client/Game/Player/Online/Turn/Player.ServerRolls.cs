namespace Brelta.Client;

// One roll of the server can come three times, in any order: ahead with the start of the turn, as the answer to the tap, and
// as news for everybody. Its number decides which of them is shown; the others only add what they know.
public partial class Player
{
    const int NoRoll = -1;

    /// <summary>The die of the present roll was shown before its broadcast came.</summary>
    public bool predictiveDiceAppliedFrom2200;

    int lastAppliedRollSeq = NoRoll;

    /// <summary>What the server has rolled ahead; it shows when the person taps the die.</summary>
    (int Amount, int Seq)? startTurnPreRoll;

    void ResetRolls()
    {
        lastAppliedRollSeq = NoRoll;
        ExpectPawnMoveStart(true);
        ResetOrchestratedTurnFlow();
    }

    /// <summary>Forgets how far the present roll has come.</summary>
    void ResetOrchestratedTurnFlow()
    {
        ForgetPredictedDie();
        ClearStartTurnPreRoll();
        ForgetMovementRoll();
        dice.LastValue = -1;
        ClearModeADicePromptRequest();
        ClearMidTurnPawnWalkLatch();
        BeginNewRoll();
        UnsetRerollWindow();
    }

    void BeginNewRoll()
    {
        SetPawnMoveMade(false);
        hasAnsweredLanding = false;
        ClearServerSyncedPawnWalkAbsorb();
        ClearLocalDiceWalkRollSeqTracking();
        rerollWindow?.Cancel();
        ClearPawnMoveReadyAfterLanding();
    }

    /// <summary>Another roll has taken its place: nothing that it says holds any more.</summary>
    public bool IsOlderRoll(int rollSeq) => rollSeq >= 0 && rollSeq < lastAppliedRollSeq;

    /// <summary>False for a roll that was shown already. One without a number always counts.</summary>
    public bool TryAdvanceAuthoritativeRollSeq(int rollSeq)
    {
        if (rollSeq >= 0 && rollSeq <= lastAppliedRollSeq)
            return false;
        lastAppliedRollSeq = Math.Max(lastAppliedRollSeq, rollSeq);
        BeginNewRoll();
        return true;
    }

    public void RestoreAuthoritativeRollSeqFromReconnect(int rollSeq)
    {
        if (rollSeq >= 0)
            lastAppliedRollSeq = rollSeq;
    }

    public void ApplyStartTurnPreRollFromServer(IReadOnlyDictionary<string, string>? state, string? rawJson)
    {
        ClearStartTurnPreRoll();
        if (!isOnline || state.Int("amount", "dice") is not (>= 1 and var amount))
            return;
        startTurnPreRoll = (amount, state.Int("rollSeq", "roll_seq") ?? NoRoll);
        if (!isInJail && !state.Flag("jailBreakAttempt"))
            SetAuthoritativeLandingPlan(AuthoritativeLandingPlan.Resolve(state, rawJson));
    }

    bool TryConsumeStartTurnPreRoll(out int amount)
    {
        (amount, var rollSeq) = startTurnPreRoll ?? default;
        if (amount < 1 || awaitingServerRerollDice)
            return false;
        ClearStartTurnPreRoll();
        return predictiveDiceAppliedFrom2200 = TryAdvanceAuthoritativeRollSeq(rollSeq);
    }

    void ClearStartTurnPreRoll() => startTurnPreRoll = null;

    void ForgetPredictedDie() => predictiveDiceAppliedFrom2200 = false;

    /// <summary>The answer to the own roll or reroll. True when it is shown; else it has only added what it knows.</summary>
    public bool ApplyAuthoritativeTossFromServer(AuthoritativeTossFromServer? toss)
    {
        if (toss is null || !(toss.ShouldApplyAsTossDice || (awaitingServerRerollDice && toss.HasToss)) || IsAwaitingChanceMoveWalk || !isOnline || !isThisPlayer)
            return false;
        if (ShouldBlockMovementFromCurrentDiceRoll)
        {
            MergeAuthoritativeTossSideEffectsFromServer(toss, includeLandingPlan: false);
            if (IsJailChanceRollActive)
                ApplyJailEscapeTossFromServer(toss.Amount);
            return false;
        }

        var isReroll = toss.IsReroll || awaitingServerRerollDice;
        var rentTileId = toss.PublicServiceRentTileId < 0 && IsAwaitingUtilityDie ? publicServiceRentTileId : toss.PublicServiceRentTileId;
        // A roll that only leads to a utility may name it, too. A numbered one that was shown is never the die for its rent.
        var moves = rentTileId < 0 || (!IsAwaitingUtilityDie && !pawnMoveCommittedThisRoll)
            || (toss.PublicServiceRentTileId < 0 && toss.RollSeq >= 0 && toss.RollSeq <= lastAppliedRollSeq);
        if (moves && !TryBeginMovementRoll(toss, isReroll))
            return false;

        ClearMidTurnPawnWalkLatch();
        predictiveDiceAppliedFrom2200 = true;
        MergeAuthoritativeTossSideEffectsFromServer(toss, includeLandingPlan: true);
        StopAwaitingRerollDice();
        PlayTossDiceWithKnownResult(toss.Amount, moves ? NoTile : rentTileId, isReroll);
        return true;
    }

    /// <summary>Shows the roll of an answer that names nothing but the face.</summary>
    [Spare]
    public bool ApplyPredictiveTossDiceFromServer2200(int amount, int publicServiceRentTileId = NoTile) =>
        ApplyAuthoritativeTossFromServer(new() { Amount = amount, UserId = GetThisPlayerUserId, PublicServiceRentTileId = publicServiceRentTileId });

    bool TryBeginMovementRoll(AuthoritativeTossFromServer toss, bool isReroll)
    {
        var wasShown = isReroll
            ? !awaitingServerRerollDice && toss.RollSeq < 0 && predictiveDiceAppliedFrom2200
            : pawnMoveCommittedThisRoll || (predictiveDiceAppliedFrom2200 && !humanResumedFromAutoModeExit);
        if (!wasShown && TryAdvanceAuthoritativeRollSeq(toss.RollSeq))
        {
            EnsureOrchestratedRerollWindowDefault();
            return true;
        }

        if (!isReroll)
            MergeAuthoritativeTossSideEffectsFromServer(toss, includeLandingPlan: !pawnMoveCommittedThisRoll);
        return false;
    }

    /// <summary>Takes everything from a roll but the die itself.</summary>
    public void MergeAuthoritativeTossSideEffectsFromServer(AuthoritativeTossFromServer toss, bool includeLandingPlan)
    {
        if (IsOlderRoll(toss.RollSeq))
            return;
        // Counted, so that its echo isn't taken for the roll that follows the jail.
        if (isInJail)
            RestoreAuthoritativeRollSeqFromReconnect(toss.RollSeq);
        if (includeLandingPlan && !jailBreakEscapeTossPending)
            SetAuthoritativeLandingPlan(toss.LandingPlan);
        SyncArmedDiceStepsFromServerAmount(toss.Amount);
        if (toss.IsTurnCompleteAction)
            ApplyServerTurnCompleteActionFlag(true, forceFromServerToss: true);
        ApplyTurnTimeoutLandingFromServer(toss.FromTurnTimeout || ShouldSuppressInteractiveLandingForServerForcedOrchestratedDice);
        if (toss.IsReroll || !IsActionChainDiceToss(toss.PublicServiceRentTileId))
            ApplyAuthoritativeRerollWindowFromServer(toss.RerollWindowSecondsRemaining, toss.RollSeq);
        else
            DenyRerollWindow();
    }

    /// <summary>A roll that arrives now was forced by the server: the person hasn't touched the die.</summary>
    bool ShouldSuppressInteractiveLandingForServerForcedOrchestratedDice => IsOwnOnlineSeat && !hasConsumedTurnStartDicePrompt && !awaitingServerRerollDice && !isInJail && !ShouldBlockMovementFromCurrentDiceRoll;

    /// <summary>The roll continues something. Only a fresh one that the person plays can be replaced and waits for a tap.</summary>
    bool IsActionChainDiceToss(int utilityTileId) => utilityTileId >= 0 || serverTurnCompleteActionActive || ShouldSuppressHumanControlsForServerAutoMode
        || skipInteractiveLandingFromTurnTimeout || IsAwaitingUtilityDie || jailBreakEscapeTossPending || HasSetOff || IsJailChanceRollActive;
}
