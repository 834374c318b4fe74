namespace Brelta.Client;

// The server says that a seat is out. Its last payment has been shown by then, and its tiles follow with the server's board.
public partial class Player
{
    const float BrokePawnKickAnimationSeconds = 1.11f;

    /// <summary>Seconds until the pawn is off the board and the tiles may go.</summary>
    public float GetBrokeTileVisualStartDelay => brokePawnExitDelaySeconds + BrokePawnKickAnimationSeconds;

    bool IsPersonAtDevice => isThisPlayer && !IsBot;

    /// <summary>The seat is out, or had less than it owed.</summary>
    [Spare]
    public bool IsAuthoritativePaymentBankruptcy(int obligationAmount) => isBroke || (GetWalletBeforeEconomyOp() is >= 1 and var had && had < obligationAmount);

    int CaptureWalletBeforeAuthoritativeBroke() => walletBeforeEconomyOp ?? 0;

    public void EnsureBrokeFromAuthoritativeServer()
    {
        if (isOnline)
            ApplyBrokeFromMatchStateSyncWithoutTileReset(snapPawnImmediately: false, playBrokeSound: true);
        else
            Broke();
    }

    public void ApplyBrokeFromMatchStateSyncWithoutTileReset(bool snapPawnImmediately, bool playBrokeSound)
    {
        var isNews = !isBroke;
        TakeServerBankruptcy(snapPawnImmediately, playBrokeSound);
        if (isNews && !Driver.IsReconnectHydrating)
            Manager?.BeginBrokeOutcomePresentation(this, queueLocalPanel: IsPersonAtDevice);
    }

    void TakeServerBankruptcy(bool snapPawn, bool playSound)
    {
        var isNews = !isBroke;
        if (isNews)
            MarkBroke(playSound);
        if (IsBrokePawnExitAnimationActive)
            return;
        if (snapPawn)
            PlacePawnAtBrokeExitVisual();
        else if (isNews)
            AnimatePawnLeaveBoard();
        if (IsPersonAtDevice && Driver.IsReconnectHydrating)
            Manager?.MarkLocalMidMatchBrokeSpectatorAfterReconnect(this);
        else if (IsPersonAtDevice && isNews)
            Manager?.OnLocalPlayerMarkedBroke(this, CaptureWalletBeforeAuthoritativeBroke());
        board.UpdateJailTileAnimation();
    }

    void PlacePawnAtBrokeExitVisual()
    {
        StopServerWalks();
        pawn.RestOffBoard(pawnLeaveTarget.Live());
    }
}
