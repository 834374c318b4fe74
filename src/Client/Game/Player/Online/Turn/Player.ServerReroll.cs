namespace Brelta.Client;

// Another roll or another card from the server. Nothing is taken ahead here: the seat asks, waits, and takes the server's numbers.
public partial class Player
{
    const float UnsetWindow = -1;

    /// <summary>What the server calls open for no longer than this is closed.</summary>
    const float MinWindowSeconds = 0.05f;

    /// <summary>Another roll is being paid for; the pawn must not set off.</summary>
    public bool awaitingServerRerollDice;

    /// <summary>0 when the roll can't be replaced. Any other window is a whole one.</summary>
    float authoritativeRerollWindowSeconds = UnsetWindow;

    Timer? rerollWindow;

    public void ApplyAuthoritativeRerollWindowFromServer(float secondsRemaining, int rollSeq)
    {
        if (!isOnline || ShouldSuppressHumanControlsForServerAutoMode || secondsRemaining < 0 || ShouldIgnoreStaleRerollWindowClose(secondsRemaining, rollSeq))
            return;
        authoritativeRerollWindowSeconds = secondsRemaining <= MinWindowSeconds ? 0 : MatchSettings.Shipped.RerollWindowSeconds;
    }

    bool ShouldIgnoreStaleRerollWindowClose(float secondsRemaining, int rollSeq) =>
        secondsRemaining <= MinWindowSeconds && rollSeq >= 0 && rollSeq <= lastAppliedRollSeq && !Driver.IsReconnectHydrating && !pawnMoveCommittedThisRoll
        && (predictiveDiceAppliedFrom2200 || awaitingServerRerollDice || dice.IsRolling);

    /// <summary>Offers another roll. A window that ends without one starts the walk.</summary>
    void ShowRerollButtonAfterDice()
    {
        rerollWindow?.Cancel();
        if (!CanShowRerollButton)
            return;
        rerollWindow = After(GetEffectiveRerollWindowSeconds, OnFinishReroll, ClockKind.Real);
        thisPlayerUI.Live()?.ActiveRerollButton(true, windowSeconds: GetEffectiveRerollWindowSeconds);
    }

    public float GetEffectiveRerollWindowSeconds => isOnline && authoritativeRerollWindowSeconds == 0 ? 0 : MatchSettings.Shipped.RerollWindowSeconds;

    public bool CanShowRerollButton => canSpendCoinAndGemAndToken && IsMyTurn && !ShouldSuppressHumanControlsForServerAutoMode
        && (isOnline ? GetEffectiveRerollWindowSeconds > 0 : HasTurnTimeAtLeast(GetEffectiveRerollWindowSeconds));

    void ClearAuthoritativeRerollUiState()
    {
        authoritativeRerollWindowSeconds = 0;
        awaitingServerRerollDice = false;
        rerollWindow?.Cancel();
        ClearPawnMoveReadyAfterLanding();
    }

    void UnsetRerollWindow()
    {
        ClearAuthoritativeRerollUiState();
        EnsureOrchestratedRerollWindowDefault();
    }

    /// <summary>A roll has a whole window unless the server says otherwise.</summary>
    void EnsureOrchestratedRerollWindowDefault() => authoritativeRerollWindowSeconds = UnsetWindow;

    void DenyRerollWindow() => authoritativeRerollWindowSeconds = 0;

    void StopAwaitingRerollDice() => awaitingServerRerollDice = false;

    async Task RerollOnServer()
    {
        if (!IsPawnReadyForTap)
            return;
        awaitingServerRerollDice = true;
        RefreshPawnReadyToMoveState();
        var byTicket = Tickets.reroll > 0;
        var answer = byTicket
            ? await SpendTicketOnServer(() => Data.SpendTicketForInMatchReroll(), "reroll", "Reroll")
            : await SpendGemsOnServer(rerollPrice, price => Data.SpendGemForInMatchReroll(gemAmount: price), "Reroll");
        if (answer is { success: true })
        {
            if (!byTicket)
                RaiseRerollPrice();
            OnRerollPaid(answer);
            return;
        }

        // The first roll stands, and can still be walked.
        awaitingServerRerollDice = false;
        RestorePawnMoveReadyAfterSideAction();
        MatchServerErrorText.TypeRerollSpendFailureIfNeeded(answer);
    }

    void OnRerollPaid(SpendOperationMatchResult answer)
    {
        thisPlayerUI.Live()?.UpdateRerollStat(rerollPrice, Tickets.reroll);
        MirrorTurnTimerFromServer(broadcastToPeers: true);
        var text = Driver.ConsumeLastGemReroll2101RawJson();
        if (!awaitingServerRerollDice)
            return;
        rerollWindow?.Cancel();
        ClearPawnMoveReadyAfterLanding();
        if (!ApplyAuthoritativeTossFromServer(answer.ToAuthoritativeToss(text) ?? AuthoritativeTossFromServer.TryParseJson(text)))
            Trace("2101 reroll spend ok — waiting for authoritative dice result");
    }

    async Task<SpendOperationMatchResult?> SpendTicketOnServer(Func<Task<SpendOperationMatchResult>> spend, string ticket, string feature)
    {
        var answer = await Settle(spend());
        if (answer.success)
            AnalyticsManager.Instance?.LogSpendForTicket(ticket, 1, feature);
        return answer;
    }

    /// <summary>Null when there are too few to ask.</summary>
    async Task<SpendOperationMatchResult?> SpendGemsOnServer(int price, Func<int, Task<SpendOperationMatchResult>> spend, string feature)
    {
        await Data.GetThisPlayerData();
        if (!CheckGemsFor(price))
            return null;
        var answer = await Settle(spend(price));
        if (answer.success)
            AnalyticsManager.Instance?.LogSpendForFeature("gem", price, feature);
        return answer;
    }
}
