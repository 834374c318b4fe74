namespace Brelta.Client;

// Two survivors of four pay twice the rent, so that a match comes to its end.
public partial class GameManager
{
    /// <summary>Time to see the second seat leave.</summary>
    public float delayAfterSecondBrokeBeforeBankStickerSeconds = 4;

    /// <summary>The news waits while a bankruptcy is still being shown.</summary>
    const double SecondsBetweenLooks = 0.25;

    /// <summary>All rents count twice from now on.</summary>
    public bool bankRentDoubled;

    /// <summary>The time until the news begins when the bankruptcy that is being shown has been seen.</summary>
    bool bankRentDoubleStickerPending;

    Timer? bankDoubleRentStickerDelayTween;

    public bool ShouldUseBankRentDoubleRule => activePlayerCount == 4 && !is2Versus2Mode && brokeOrder.Count == 2;

    static BankDoubleRentStickerPanel? DoubleRentSticker => BankHolderBootstrap.Instance?.FourPlayerLayout?.DoubleRent;

    public static bool IsBankRentDoubleStickerAnimating => DoubleRentSticker is { IsAnimating: true };

    bool IsBankRentDoubleStickerUnderWay => bankDoubleRentStickerDelayTween is { IsPending: true } || IsBankRentDoubleStickerAnimating;

    bool IsBankRentAboutToDouble => bankRentDoubleStickerPending || IsBankRentDoubleStickerUnderWay;

    /// <param name="isBack">The player was away when it happened: the sign is simply there.</param>
    public void SyncBankRentDoubled(bool isDoubled, bool isBack)
    {
        if (isDoubled == bankRentDoubled)
            return;
        if (isDoubled && !isBack && activePlayerCount == 4 && !is2Versus2Mode)
        {
            TryTriggerBankRentDoubleAfterSecondBroke();
            return;
        }

        bankDoubleRentStickerDelayTween?.Cancel();
        bankRentDoubled = isDoubled;
        if (!isDoubled)
            DoubleRentSticker?.HideAll();
        else if (isBack)
            DoubleRentSticker?.ShowPersistentDoubleRentIndicator();
        boardManager?.RefreshOpenTilePanelsForBankRentRule();
    }

    /// <summary>Takes the rule from a state that names two broke seats, and not the rule itself.</summary>
    public void ReconcileBankRentDoubledAfterMatchStateSync(bool isBack)
    {
        if (activePlayerCount == 4 && !is2Versus2Mode && GetAlivePlayerCount() <= 2)
            SyncBankRentDoubled(isDoubled: true, isBack);
    }

    void TryTriggerBankRentDoubleAfterSecondBroke()
    {
        if (!ShouldUseBankRentDoubleRule || bankRentDoubled || IsBankRentDoubleStickerUnderWay || networkGameManager.IsReconnectHydrating)
            return;
        bankRentDoubleStickerPending = brokePresentation is not null;
        if (!bankRentDoubleStickerPending)
            ScheduleBankRentDoubleSticker(delayAfterSecondBrokeBeforeBankStickerSeconds);
    }

    void TryPlayPendingBankRentDoubleStickerAfterBrokePresentation()
    {
        if (!bankRentDoubleStickerPending)
            return;
        bankRentDoubleStickerPending = false;
        TryTriggerBankRentDoubleAfterSecondBroke();
    }

    void ScheduleBankRentDoubleSticker(double seconds) => bankDoubleRentStickerDelayTween = After(seconds, TryPlayBankRentDoubleStickerAfterDelay, ClockKind.Real);

    void TryPlayBankRentDoubleStickerAfterDelay()
    {
        // The third may have followed meanwhile, and the match is over.
        if (!ShouldUseBankRentDoubleRule)
            return;
        if (brokePresentation is not null)
            ScheduleBankRentDoubleSticker(SecondsBetweenLooks);
        else if (DoubleRentSticker is { } sticker)
            sticker.Play(OnBankRentDoubleStickerComplete);
        else
            OnBankRentDoubleStickerComplete();
    }

    void OnBankRentDoubleStickerComplete()
    {
        bankRentDoubled = true;
        boardManager?.RefreshOpenTilePanelsForBankRentRule();
    }
}
