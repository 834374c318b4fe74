namespace Brelta.Client;

// When a seat goes broke, the match doesn't jump on. Its last money flies, there is a pause, and only then comes the panel
// of the person who is out, or the end of the match.
public partial class GameManager
{
    /// <summary>Time to see the last money of a seat fly.</summary>
    public float brokePresentationMoneyFxSeconds = 1.75f;

    BrokePresentation? brokePresentation;

    readonly HashSet<Player> brokePresentationCompleted = [];

    bool IsLocalTeamFullyBrokeForYouAreBrokeGate => thisPlayer is not null && IsTeamSideFullyBroke(SideOf(thisPlayer));

    /// <summary>In a team, only when the partner is out as well.</summary>
    bool MayShowLocalBrokePanel => !is2Versus2Mode || IsLocalTeamFullyBrokeForYouAreBrokeGate;

    /// <param name="queueLocalPanel">The person at this device is out and hasn't been told.</param>
    public void BeginBrokeOutcomePresentation(Player player, bool queueLocalPanel)
    {
        StopAllTurnTimeoutAudio();
        var isRunning = brokePresentation is not null;
        brokePresentation ??= new BrokePresentation(player);
        brokePresentation.ShowsLocalPanel |= queueLocalPanel && !authoritativeMidMatchBrokePanelOpened && MayShowLocalBrokePanel;
        ApplyPendingGameOverPanelFlagsForLocalSeat();
        if (isRunning)
            return;

        StopAwaitingFinalBroke();
        if (NeedsBrokePanelPresentationDelay)
            PauseAfterMoneyFx();
        else
            After(0, CompleteUnlessPauseIsDue, ClockKind.Real);
    }

    /// <summary>The partner's bankruptcy and the end of the match come in the same moment, and a beaten team is to see what broke it.</summary>
    void CompleteUnlessPauseIsDue()
    {
        if (NeedsBrokePanelPresentationDelay)
            PauseAfterMoneyFx();
        else
            CompleteBrokeOutcomePresentation();
    }

    /// <summary>Whether the last money is seen to fly. Somebody who still had their whole start money has lost it to no single payment.</summary>
    public static bool ShouldPlayBankruptcyMoneyFx(Player player, int walletBefore) => walletBefore >= 1 && (player.firstMoney < 1 || walletBefore < player.firstMoney);

    void PauseAfterMoneyFx()
    {
        if (is2Versus2Mode && teamMoneyFxRouter.Live() is { IsMoneyFxBusy: true } router)
            router.WhenMoneyFxIdle(PauseForMoneyFx);
        else
            PauseForMoneyFx();
    }

    void PauseForMoneyFx() => After(brokePresentationMoneyFxSeconds, CompleteBrokeOutcomePresentation, ClockKind.Real);

    /// <summary>Whether the game over waits for the player's own bankruptcy to be shown. A winner need not wait.</summary>
    bool NeedsBrokePanelPresentationDelay => brokePresentation is { ShowsLocalPanel: true }
        || (thisPlayer is not null && pendingGameOverAfterBrokePresentation is { Result: var result } && !DidLocalTeamWinGameOver(result, result.rank));

    /// <summary>Notes whether the person at this device is out, which a game over may say that arrives while a bankruptcy is shown.</summary>
    void ApplyPendingGameOverPanelFlagsForLocalSeat()
    {
        if (brokePresentation is not { } shown || authoritativeMidMatchBrokePanelOpened || thisPlayer is null || pendingGameOverAfterBrokePresentation is not { Result: var result })
            return;
        shown.ShowsLocalPanel = is2Versus2Mode ? IsLocalTeamFullyBrokeForYouAreBrokeGate : shown.ShowsLocalPanel || !DidLocalTeamWinGameOver(result, result.rank);
        if (IsAuthoritativeOnline2Vs2 && shown.ShowsLocalPanel)
            shown.Rewards = result.rewards;
    }

    void CompleteBrokeOutcomePresentation()
    {
        if (brokePresentation is not { } shown)
            return;
        brokePresentation = null;
        brokePresentationCompleted.Add(shown.Player);
        TryPlayPendingBankRentDoubleStickerAfterBrokePresentation();
        var over = TakeGameOverHeldForPresentation();
        // With the standings at the door, only a panel that leads over to them is worth opening.
        if (shown.ShowsLocalPanel && thisPlayer is not null && (over is null || is2Versus2Mode || IsRunnerUpMidMatchBrokePlacement(thisPlayer)))
            ShowMidMatchBrokePanelIfNeeded(thisPlayer, shown.Rewards, endsMatch: over is not null);
        if (over is not null)
            PassOnGameOverAfterPresentation(over);
    }
}
