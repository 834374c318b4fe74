namespace Brelta.Client;

/// <summary>Sets up the bank on the board: alone in the middle, or two against two between the safes of the teams.</summary>
public sealed class BankHolderBootstrap : Node
{
    public static BankHolderBootstrap? Instance => Single<BankHolderBootstrap>.Current;

    public GameMoneyFxRouter? moneyFxRouter;

    /// <summary>What stands there now; null before the match has its mode.</summary>
    public Node? ActiveInstance { get; private set; }

    public BankHolderFourPlayerLayout? FourPlayerLayout => (ActiveInstance as BankHolderFourPlayerLayout).Live();

    protected override void OnCreated()
    {
        if (!Single<BankHolderBootstrap>.TryClaim(this))
            Destroy();
    }

    public void InitializeForMode(bool isTwoVsTwo)
    {
        ActiveInstance?.Destroy();
        ActiveInstance = Insert(0, isTwoVsTwo ? new BankHolderTwoVsTwoLayout() : (Node)new BankHolderFourPlayerLayout());
        WireConsumers();
    }

    void WireConsumers()
    {
        moneyFxRouter.Live()?.WireRuntimeBankHud(ActiveInstance as BankHolderTwoVsTwoLayout);
        RefreshPlayerMoneyStackAnchors();
    }

    void RefreshPlayerMoneyStackAnchors()
    {
        if (FourPlayerLayout is not { } layout)
            return;
        foreach (var seat in GameManager.Instance?.playerList ?? [])
            seat.playerDisplay.Live()?.RefreshBankMoneyAnchors(layout);
    }
}
