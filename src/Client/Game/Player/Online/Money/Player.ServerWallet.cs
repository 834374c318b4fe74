namespace Brelta.Client;

// In a match of the server, the server's figures set the wallet. Its messages about payments only show them.
public partial class Player
{
    const double PaymentFailureToastCooldownSeconds = 2;

    /// <summary>What the seat had before the server's last figure: all that it can have paid.</summary>
    int? walletBeforeEconomyOp;

    /// <summary>What the seat had before a figure of the server that came ahead of the payment behind it.</summary>
    int? moneyBeforeUnexplainedFigure;

    double? paymentFailureToastShownAt;

    /// <summary>The payment that was shown without a line. A partner's sale may yet make it whole.</summary>
    string? shownAsShort;

    public void NoteWalletBeforeEconomyOp()
    {
        if (Wallet >= 1)
            walletBeforeEconomyOp = Wallet;
    }

    public int GetWalletBeforeEconomyOp() => walletBeforeEconomyOp ?? Wallet;

    void ForgetLastPayment()
    {
        shownAsShort = null;
        walletBeforeEconomyOp = null;
        moneyBeforeUnexplainedFigure = null;
    }

    void NoteMoneyBeforeFigure(int figure)
    {
        if (config.money == figure)
            return;
        foreach (var seat in OwnTeam)
            seat.moneyBeforeUnexplainedFigure = config.money;
    }

    void ExplainFigure()
    {
        foreach (var seat in OwnTeam)
            seat.moneyBeforeUnexplainedFigure = null;
    }

    /// <summary>The wallet is without this payment already.</summary>
    bool IsTakenByFigure(int paid) => moneyBeforeUnexplainedFigure - paid == Wallet;

    public void ApplyAuthoritativeWalletFromServer(int money)
    {
        if (money < 0 || isBroke)
            return;
        var before = config.money;
        ChangeMoney(money - before);
        NoteServerFigureForWallet();
        if (config.money == before)
            return;
        RefreshMoneyDisplays();
        if (config.money > before && Manager?.thisPlayer is { } own && own.IsSameTeamAs(this))
            own.TryRetryUnownedPropertyBuyPanelAfterWalletSync();
    }

    /// <summary>The wallet was set to the server's figure, which is one for the partner too. What was shown ahead or comes late must count once.</summary>
    /// <param name="pawnTileId">Where the server had the pawn then; -1 when it didn't say.</param>
    /// <param name="keepsWalk">Else the pawn goes where the server has it, and what it has earned ahead is void.</param>
    void NoteServerFigureForWallet(int pawnTileId = NoTile, bool keepsWalk = true)
    {
        if (pawnTileId >= 0)
            NoteServerPawnForGo(pawnTileId);
        foreach (var seat in OwnTeam)
        {
            seat.CountPassGoOnceWithFigure(keepsWalk);
            seat.ForgetRefundOfPredictedBuy();
        }
    }

    /// <summary>What the seat has paid. Where the server doesn't say, it is what was due, as far as the seat had it.</summary>
    public int ResolveAuthoritativePaidAmount(int serverPaid, int fullObligation)
    {
        var had = GetWalletBeforeEconomyOp();
        return serverPaid >= 1 ? serverPaid
            : had >= 1 && fullObligation >= 1 ? Math.Min(had, fullObligation)
            : Math.Max(had, fullObligation);
    }

    /// <summary>
    /// A payment that falls short gets no line: the bankruptcy that follows has its own. Who keeps some money has paid in full,
    /// whatever this device took to be due: a card may have been drawn again, or a house sold.
    /// </summary>
    void PresentPayment(int paid, int fullObligation, logType log, EconomyOptions options)
    {
        var fallsShort = (paid < fullObligation && paid >= GetWalletBeforeEconomyOp()) || isBroke;
        if (!fallsShort && shownAsShort is { } key && key == options.DedupeKey && EconomyAlreadyConsumed(key))
            AddLog(log, paid, options);
        shownAsShort = fallsShort ? options.DedupeKey : null;
        EconomySpend(paid, log, options with { SuppressLog = fallsShort });
    }

    /// <summary>The person's own choices show before the server has answered.</summary>
    public bool CanApplyLocalGameplayPrediction =>
        IsOwnOnlineSeat && !isServerAutoModeActive && !isAutoPlayActive && !serverTurnCompleteActionActive && !skipInteractiveLandingFromTurnTimeout;

    public bool CanPredictLandingEconomyForTile(int tileId) => CanApplyLocalGameplayPrediction && moveSession.CanPredictEconomyForTile(tileId);

    /// <summary>Takes what is due, or what is left, ahead of the server. False when that is nothing, or when the server has to raise the rest first.</summary>
    bool PredictPayment(int due, logType log, EconomyOptions options)
    {
        if (isBroke || Math.Min(due, Wallet) < 1 || MeansFor(due) == Means.InReach)
            return false;
        ToastInsufficientMoneyIfCantAfford(due);
        NoteWalletBeforeEconomyOp();
        PresentPayment(Math.Min(due, Wallet), due, log, options);
        moveSession.MarkEconomyCommitted();
        return true;
    }

    /// <summary>Only for who is out: else the server raises what is missing.</summary>
    void ToastInsufficientMoneyIfCantAfford(int cost)
    {
        if (MeansFor(cost) == Means.OutOfReach)
            TryShowInsufficientMoneyToastForPaymentFailure();
    }

    void TryShowInsufficientMoneyToastForPaymentFailure()
    {
        if (Host.Clock.Real - paymentFailureToastShownAt < PaymentFailureToastCooldownSeconds)
            return;
        paymentFailureToastShownAt = Host.Clock.Real;
        Refuse("common.don_t_have_enough_money");
    }

    void OnLandingSettledByServer()
    {
        SetUnCompletedAction(null);
        CloseOwnPanels();
    }
}
