namespace Brelta.Client;

// The end of a seat that can't pay: no money, no pawn, and its tiles go to the bank.
public partial class Player
{
    /// <summary>Seconds before the pawn is kicked off the board.</summary>
    public float brokePawnExitDelaySeconds = 1;

    /// <summary>Seconds between two tiles that go to the bank.</summary>
    public float brokeTileStaggerSeconds = 0.2f;

    /// <summary>Where the pawn of a broke seat rests; the die's place when there is none.</summary>
    public Node? pawnLeaveTarget;

    public bool isBroke;

    public void Broke() => Broke(Wallet);

    /// <param name="lastMoney">What the seat had before the payment that broke it.</param>
    /// <param name="creditor">Who gets it; null for the bank.</param>
    void Broke(int lastMoney, Player? creditor = null)
    {
        if (isBroke)
        {
            if (IsPersonAtDevice)
                Manager?.OnLocalPlayerMarkedBroke(this);
            return;
        }

        MarkBroke(playSound: true);
        PlayBrokeMoneyFx(lastMoney, creditor);
        if (IsPersonAtDevice)
            Manager?.OnLocalPlayerMarkedBroke(this, lastMoney);
        // The server hands the tiles to the bank itself.
        AnimatePawnLeaveBoard(isOnline ? null : ApplyLocalBrokeTileReleaseAfterPawnExit);
        board.UpdateJailTileAnimation();
    }

    void MarkBroke(bool playSound)
    {
        DisableAutoPlay();
        ResetServerAutoModeSessionState();
        // The time may have run out while the person was raising money.
        if (IsPersonAtDevice)
            board.CloseOwnersPanels();
        SetUnCompletedAction(null);
        config.money = 0;
        SyncTeamMoneyToTeammateConfig();
        isBroke = true;
        WithdrawOffers();
        RefreshMoneyDisplays();
        Manager?.RegisterBroke(this, playSound);
        playerDisplay.Live()?.Broke();
        UpdatBrokeWarning();
    }

    /// <summary>The seat was out already when its match was saved.</summary>
    void RestoreBroke()
    {
        isBroke = true;
        playerDisplay.Live()?.Broke();
        PlacePawnAtBrokeExitVisual();
    }

    void ClearBroke()
    {
        isBroke = false;
        playerDisplay.Live()?.ClearBrokeOverlay();
    }

    /// <summary>Online, the effect comes with the server's payment.</summary>
    void PlayBrokeMoneyFx(int lastMoney, Player? creditor)
    {
        if (isOnline || lastMoney < 1)
            return;
        if (creditor is { isBroke: false })
            PlayPeerMoneyTransferFx(creditor, lastMoney);
        else if (GameManager.ShouldPlayBankruptcyMoneyFx(this, lastMoney))
            PlaySpendMoneyFxOnly(lastMoney);
    }

    /// <summary>Offers the way home to somebody who is out and watches on.</summary>
    public void EnableBrokeSpectatorHomeButton() => thisPlayerUI.Live()?.SetBrokeHomeButtonActive(true);

    /// <summary>After a moment the pawn is kicked to where broke pawns rest.</summary>
    public void AnimatePawnLeaveBoard(Action? onKickOutComplete = null)
    {
        if (IsBrokePawnAtExitAnchor)
            onKickOutComplete?.Invoke();
        else
            Run(() => RunBrokePawnKickOutAnimation(onKickOutComplete));
    }

    public bool IsBrokePawnAtExitAnchor => pawnLeaveTarget is not null && pawn.Parent == pawnLeaveTarget;

    public bool IsBrokePawnExitAnimationActive { get; private set; }

    async Task RunBrokePawnKickOutAnimation(Action? onComplete)
    {
        IsBrokePawnExitAnimationActive = true;
        await RealSeconds(brokePawnExitDelaySeconds);
        StopServerWalks();
        await pawn.KickOffBoard(pawnLeaveTarget.Live(), dice);
        IsBrokePawnExitAnimationActive = false;
        onComplete?.Invoke();
    }

    /// <summary>A team keeps the tiles of its broke member.</summary>
    void ApplyLocalBrokeTileReleaseAfterPawnExit()
    {
        if (!PlaysInTeams)
            board.ResetPlayerTiles(this, animateDisown: true, staggerBetweenTiles: brokeTileStaggerSeconds, convertToBankForSale: true);
    }
}
