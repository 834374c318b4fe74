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

    Timer? bankRentDoubling;

    bool ShouldUseBankRentDoubleRule => activePlayerCount == 4 && !is2Versus2Mode && brokeOrder.Count == 2;

    void TryTriggerBankRentDoubleAfterSecondBroke()
    {
        if (ShouldUseBankRentDoubleRule && !bankRentDoubled && bankRentDoubling is not { IsPending: true })
            bankRentDoubling = After(delayAfterSecondBrokeBeforeBankStickerSeconds, DoubleBankRent, ClockKind.Real);
    }

    void DoubleBankRent()
    {
        // The third may have followed meanwhile, and the match is over.
        if (!ShouldUseBankRentDoubleRule)
            return;
        if (brokePresentation is not null)
            bankRentDoubling = After(SecondsBetweenLooks, DoubleBankRent, ClockKind.Real);
        else if (BankHolderBootstrap.Instance?.FourPlayerLayout is { } bank)
            bank.DoubleRent.Play(OnBankRentDoubleStickerComplete);
        else
            OnBankRentDoubleStickerComplete();
    }

    void OnBankRentDoubleStickerComplete()
    {
        bankRentDoubled = true;
        boardManager?.RefreshOpenTilePanelsForBankRentRule();
    }
}
