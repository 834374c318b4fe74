namespace Brelta.Client;

/// <summary>
/// The strip above the table: what the person at this device owns, their money in the match, and the settings. It belongs
/// to the match scene, never closes, and comes back when something hides it.
/// </summary>
public sealed partial class MenuPanel : GameUIPopup
{
    internal const float StripHeight = 84;

    readonly LevelMark levelMark = new();
    readonly MenuAmount coinHolder = new("coin", 236);
    readonly MenuAmount gemHolder = new("gem", 190);
    readonly MenuAmount matchMoneyBar = new("banknote", 236);

    /// <summary>From its first showing on it has to stay in sight.</summary>
    bool hudPinnedVisible;
    Timer? restoreTween;
    bool lastCanSpend;
    bool lastShowMatchMoney = true;

    public MenuPanel()
    {
        playSoundForOpenAndClose = openWithAnimation = false;
        Add(new Row
        {
            Place = Place.Top(StripHeight, sides: 28, y: 26),
            Gap = 14,
            Children = [levelMark, coinHolder, gemHolder, matchMoneyBar, new Node { Grow = 1 }, new GameSettingOpenButton { Width = StripHeight, Height = StripHeight }],
        });
        EnsureCurrencyHoldersActive();
    }

    /// <summary>Where coins fly from and to.</summary>
    public Image CoinIcon => coinHolder.Pill.Icon;

    public Image GemIcon => gemHolder.Pill.Icon;

    public override bool KeepCachedWhenClosed => true;

    public override void Close() { }

    public override void Open() => ForceShowHud(lastCanSpend, lastShowMatchMoney);

    [Spare]
    public bool IsHudActuallyVisible => IsOpen && ActiveInTree;

    public void ForceShowHud(bool canSpendGemAndCoin, bool showMatchMoneyBar)
    {
        if (GameUICache.IsSceneUnloadInProgress)
            return;
        lastCanSpend = canSpendGemAndCoin;
        lastShowMatchMoney = showMatchMoneyBar;
        hudPinnedVisible = true;
        GameUICache.PinVisible(this);
        base.Open();
        EnsureCurrencyHoldersActive();
    }

    void EnsureCurrencyHoldersActive()
    {
        coinHolder.Active = gemHolder.Active = lastCanSpend;
        SetMatchMoneyBarVisible(lastShowMatchMoney);
    }

    protected override void OnDisabled()
    {
        if (hudPinnedVisible)
            restoreTween = After(0, Open, ClockKind.Real);
    }

    /// <summary>The match is left: from now on it may go, and counts no more.</summary>
    public void CancelPendingHudRestore()
    {
        hudPinnedVisible = false;
        restoreTween?.Cancel();
        foreach (var amount in (MenuAmount[])[coinHolder, gemHolder, matchMoneyBar])
            amount.StopCounting();
    }
}
