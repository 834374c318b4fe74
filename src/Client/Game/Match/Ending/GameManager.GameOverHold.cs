namespace Brelta.Client;

// A game over waits for the bankruptcy that brought it about: until it has been presented, or until the runner-up has seen
// how they went broke.
public partial class GameManager
{
    /// <summary>No standings wait longer than this: the last bankruptcy may never be heard of, and money effects may never end.</summary>
    const double MaxGameOverHoldSeconds = 10;

    PendingGameOver? pendingGameOverAfterBrokePresentation;
    PendingGameOver? pendingGameOverAfterRunnerUpBrokeIntro;

    /// <summary>The game over came before the bankruptcy that ended the match.</summary>
    bool pendingGameOverAwaitingFinalBrokePrelude;

    Timer? gameOverHoldLimit;

    public static bool IsRunnerUpBrokeIntroPlaying => GameUICache.TryGet<YouAreBorkePanel>(out var panel) && panel.IsRunnerUpIntroActive;

    /// <summary>The server ended the match. The standings wait until the last bankruptcy has been seen.</summary>
    public void ReciveGameOver(GameOverResult result, string? rawJson)
    {
        if (isGameOver)
            return;
        var over = new PendingGameOver(result, rawJson);
        if (IsRunnerUpBrokeIntroPlaying)
            Hold(ref pendingGameOverAfterRunnerUpBrokeIntro, over);
        else if (!TryDeferGameOverForBrokePresentation(over))
            DeliverGameOverNow(over);
    }

    void Hold(ref PendingGameOver? slot, PendingGameOver over)
    {
        slot = over;
        if (gameOverHoldLimit is not { IsPending: true })
            gameOverHoldLimit = After(MaxGameOverHoldSeconds, DeliverHeldGameOver, ClockKind.Real);
    }

    static PendingGameOver? Take(ref PendingGameOver? slot)
    {
        var over = slot;
        slot = null;
        return over;
    }

    void DeliverHeldGameOver()
    {
        if (!isGameOver && (Take(ref pendingGameOverAfterRunnerUpBrokeIntro) ?? Take(ref pendingGameOverAfterBrokePresentation)) is { } over)
            DeliverGameOverNow(over);
    }

    /// <summary>True when the game over has to wait: whatever it waits for delivers it.</summary>
    bool TryDeferGameOverForBrokePresentation(PendingGameOver over)
    {
        if (authoritativeMidMatchBrokePanelOpened && thisPlayer is { isBroke: true })
            return false;
        Hold(ref pendingGameOverAfterBrokePresentation, over);
        if (brokePresentation is not null)
        {
            ApplyPendingGameOverPanelFlagsForLocalSeat();
            return true;
        }

        var hasWon = DidLocalTeamWinGameOver(over.Result, over.Result.rank);
        // Two against two, only the partner's bankruptcy brings the panel, or the end of the match.
        var wasShown = authoritativeMidMatchBrokePanelOpened || thisPlayer is null || (!is2Versus2Mode && brokePresentationCompleted.Contains(thisPlayer));
        var showsLocalPanel = !hasWon && !wasShown && MayShowLocalBrokePanel;
        var subject = brokeOrder.LastOrDefault() is { } last && !brokePresentationCompleted.Contains(last) ? last
            : showsLocalPanel ? thisPlayer
            : null;
        if (subject is not null)
        {
            BeginBrokeOutcomePresentation(subject, showsLocalPanel);
            return true;
        }

        if (hasWon || !isOnline || HasEnoughBrokeRegisteredForGameOver)
        {
            pendingGameOverAfterBrokePresentation = null;
            return false;
        }

        pendingGameOverAwaitingFinalBrokePrelude = true;
        return true;
    }

    PendingGameOver? TakeGameOverHeldForPresentation() => Take(ref pendingGameOverAfterBrokePresentation);

    void PassOnGameOverAfterPresentation(PendingGameOver over)
    {
        if (IsRunnerUpBrokeIntroPlaying)
        {
            Hold(ref pendingGameOverAfterRunnerUpBrokeIntro, over);
        }
        else if (is2Versus2Mode && !HasEnoughBrokeRegisteredForGameOver)
        {
            Hold(ref pendingGameOverAfterBrokePresentation, over);
            pendingGameOverAwaitingFinalBrokePrelude = true;
        }
        else
        {
            DeliverGameOverNow(over);
        }
    }

    void StopAwaitingFinalBroke() => pendingGameOverAwaitingFinalBrokePrelude = false;

    /// <summary>A bankruptcy was registered that a game over may have waited for.</summary>
    void TryDeliverPendingGameOverAfterBrokePrelude()
    {
        if (!pendingGameOverAwaitingFinalBrokePrelude || isGameOver || !HasEnoughBrokeRegisteredForGameOver || pendingGameOverAfterBrokePresentation is not { } over)
            return;
        StopAwaitingFinalBroke();
        if (!TryDeferGameOverForBrokePresentation(over))
            DeliverGameOverNow(over);
    }

    /// <summary>As many as the end of a match takes.</summary>
    bool HasEnoughBrokeRegisteredForGameOver => is2Versus2Mode
        ? brokeOrder.Count >= activePlayerCount - 2 || IsATeamOut
        : brokeOrder.Count >= activePlayerCount - 1;

    /// <summary>The panel has told the person how they went broke, as far as the match goes on from there.</summary>
    public void NotifyRunnerUpBrokeIntroFinished()
    {
        var over = Take(ref pendingGameOverAfterRunnerUpBrokeIntro);
        // Two against two, the standings cover it first.
        if (!is2Versus2Mode || over is null)
            GameUICache.CloseIfOpen<YouAreBorkePanel>();
        if (over is not null)
            GameOver(over.Result, over.RawJson, delay: 0);
        else
            TriggerGameOverFromBrokePanel();
    }

    /// <summary>The person wants to watch on, but there is nothing left to watch.</summary>
    public bool TryDeliverPendingGameOverAfterLocalBrokePanelDismiss()
    {
        if (pendingGameOverAfterRunnerUpBrokeIntro is null)
            return false;
        NotifyRunnerUpBrokeIntroFinished();
        return true;
    }
}
