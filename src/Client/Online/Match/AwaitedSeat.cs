/*
 * Gives Player extra members as C# extension members with fixed answers, so that match code can
 * call them on a seat. Queries return false, 0 or -1 and commands have empty bodies, so nothing
 * here reads or changes a seat, and no call depends on an earlier one. The compiler prefers a
 * fitting member declared in Player itself, so adding one there redirects the calls once they are
 * recompiled. A call whose argument types, count or names don't fit that member still binds here,
 * without an error.
 */
namespace Brelta.Client;

// AWAITS match: what the driver asks of a seat and is on its way. A real member takes the place of its stand-in here.
static class AwaitedSeat
{
    /// <summary>
    /// The receiver has no name, so this block can hold static members only. They are called on the
    /// type, as in Player.IsSocialGameplayOpcode(5).
    /// </summary>
    extension(Player)
    {
        public static bool IsSocialGameplayOpcode(long opCode) => false;
    }

    /// <summary>
    /// The receiver is passed as an ordinary argument. A call on a null seat therefore runs the
    /// body and returns, where a member declared in Player would throw; seat?. skips the call in
    /// both cases.
    /// </summary>
    extension(Player seat)
    {
        // These flags are computed and have no setter: a caller can't assign them, and a branch on
        // one takes its false side whatever was called before.
        public bool isUcompletedActionCalled => false;
        public bool awaitingPostJailMovementToss => false;
        public bool jailBreakEscapeTossPending => false;
        public bool IsJailChanceRollActive => false;
        public bool serverTurnCompleteActionActive => false;
        public bool IsAwaitingUtilityRentToss => false;
        public bool pawnMoveCommittedThisRoll => false;
        public bool humanResumedFromAutoModeExit => false;
        public bool predictiveDiceAppliedFrom2200 => false;
        public bool predictiveJailBreakDiceApplied => false;
        public bool awaitingServerRerollDice => false;
        public bool skipInteractiveLandingForTurnTimeout => false;
        public bool HasMidTurnPawnWalkLatchActive => false;
        public bool awaitingChanceMoveWalk => false;
        public bool isAutoModeExitPending => false;
        public bool BlocksGameplayNetworkSends => false;
        public float GetBrokeTileVisualStartDelay => 0;
        // The answer is -1 and not the int default, so a comparison with tile id 0 doesn't match.
        public int GetAwaitingUtilityRentTileId => -1;
        // False lets a caller that drops duplicates handle a repeated broadcast again, as no
        // earlier one is remembered.
        public bool ShouldSuppressDuplicateBcast23(int a, bool b) => false;
        // No sequence number is kept: 5 passed twice gives false both times, also after
        // RestoreAuthoritativeRollSeqFromReconnect(4).
        public bool TryAdvanceAuthoritativeRollSeq(int a) => false;
        // False tells the caller that the toss was not applied. The toss may be null, as it isn't
        // read.
        public bool TryApplyServerPostJailMovementToss(int a, int b, AuthoritativeTossFromServer? toss, int c) => false;
        public bool TryApplyManualPostJailMovementToss(int a, int b, AuthoritativeTossFromServer? toss, int c, AuthoritativeLandingPlan? d) => false;
        public bool QueueAuthoritativePublicServiceRentAfterUtilityDice(int a, int b, int c) => false;
        public void Reconnect(SeatSnapshot a, int b, bool c, bool d) { }
        public void Disconnect(bool a) { }
        public void ApplyServerAutoModeFromSync(bool a) { }
        public void SetAuthoritativeJailTurn(int a) { }
        public void BeginTurnFromServerResume(AutoModeExitResume? a) { }
        public void Move(int a, bool serverMessage, int b, bool c, int d, int e, AuthoritativeMoveKind f) { }
        public void ApplyTurnTimeoutLandingFromServer(bool a) { }
        public void SetAuthoritativeLandingPlan(AuthoritativeLandingPlan a) { }
        public void ApplyServerTurnCompleteActionFlag(bool a, bool b) { }
        public void ApplyAuthoritativeRerollWindowFromServer(float a, int b) { }
        public void ApplyAuthoritativeTossFromServer(AuthoritativeTossFromServer? toss) { }
        public void MergeAuthoritativeTossSideEffectsFromServer(AuthoritativeTossFromServer? toss, bool a) { }
        public void ApplyJailEscapeTossFromServer(int a) { }
        public void ApplyPassGoFromServer(int a) { }
        public void ApplyChanceMoveCardBroadcast(int a) { }
        public void BreakWithJailCard(bool serverMessage) { }
        public void BreakWithMoney(bool serverMessage, int a) { }
        public void OnServerAutoModeExitSuccess(AutoModeOperationResult a) { }
        public void OnServerAutoModeExitFailed(string? a) { }
        public void TryPresentDevelopmentEconomyFromAuthoritativeSlice(long a, IReadOnlyDictionary<int, (int, bool)> b, IReadOnlyDictionary<int, (int, bool)> c) { }
        public void ApplyBrokeFromMatchStateSyncWithoutTileReset(bool snapPawnImmediately, bool playBrokeSound) { }
        public void ApplyReconnectMovementStateFromServer(AuthoritativeLandingPlan? a, bool b) { }
        public void ApplyTurnPhaseFromServer(AutoModeExitResume a) { }
        public void ApplyChanceRedrawPreviewFromServer(AuthoritativeChancePreview a) { }
        public void ApplyStartTurnPreRollFromServer(IReadOnlyDictionary<string, string> a, string? b) { }
        public void RefreshIdentityVisualsAfterReconnect() { }
        public void ResetOrchestratedTurnFlowAfterReconnectHydration() { }
        public void ApplyTurnTimerResetFromNetwork() { }
        public void RestorePawnMoveReadyAfterSideAction() { }
        // Leaves awaitingChanceMoveWalk false, so code that marks the walk and then reads the flag
        // doesn't see its own mark.
        public void MarkAwaitingChanceMoveWalk() { }
        public void MarkAutoModeExitPending() { }
        public void ResetServerAutoModeSessionState() { }
        public void RefreshPlayableControlsAfterAutoPlayExit() { }
        public void NoteWalletBeforeEconomyOp() { }
        public void SyncFirstMoneyFromConfig() { }
        public void EnsureModeADicePromptForCurrentTurn() { }
        public void RestoreAuthoritativeRollSeqFromReconnect(int a) { }
        public void TryRollbackMarketplacePurchasePrediction(int a) { }
        public void ClearMarketplacePurchasePrediction(int a) { }
        public void ApplyAuthoritativeWalletFromServer(int a) { }
        // serverMessage stands between two ints here, but last in OfferToSellTile, OfferToBuyTile
        // and TradeTile. A call that names it reaches a member of Player only if that member keeps
        // the parameter name.
        public void TossDice(int a, bool serverMessage, int b) { }
        public void BuyTile(int a, bool serverMessage, int b) { }
        public void PayRent(int a, bool serverMessage, int b) { }
        public void PayTax(int a, bool serverMessage, int b) { }
        public void PayForChance(int a, bool serverMessage) { }
        public void RecieveForChance(int a, bool serverMessage) { }
        public void MoveForChance(int a, bool serverMessage) { }
        public void BreakWithChance(int a, bool serverMessage) { }
        public void ApplyBuildHouseOnTile(int a, bool serverMessage) { }
        public void ApplyBuildHotelOnTile(int a, bool serverMessage) { }
        public void ApplySellDevelopmentOnTile(int a, bool serverMessage) { }
        public void PutCityInLoan(int a, bool serverMessage) { }
        public void PayLoan(int a, bool serverMessage) { }
        public void OfferToSellTile(int a, int b, bool serverMessage) { }
        public void OfferToBuyTile(int a, int b, bool serverMessage) { }
        public void TradeTile(int a, int b, bool serverMessage) { }
    }
}
