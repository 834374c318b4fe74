/*
 * Shows a player's experience, coins and gems, either at once or as a played change. SetData
 * registers the bar with CurrencyUIHolder, which from then on calls UpdateData and asks for
 * animation only on its last bar. Animated coins and gems go through CurrencyAnimator, while the
 * gauge animates itself in XPHolder. The counters themselves hold the amounts last shown, and new
 * amounts are compared with them.
 */
namespace Brelta.Client;

/// <summary>
/// The player's level, coins and gems, along the upper edge of a screen. Once <see cref="SetData"/> has filled it,
/// it follows every <see cref="CurrencyUIHolder.UpdateCurrency"/> for as long as it lives.
/// </summary>
public sealed class TopBarDataElements : Row
{
    public const float BarHeight = 96;

    const float PillHeight = 84;

    public readonly XPHolder xp = new() { Grow = 1 };
    public readonly Pill coin = new("coin", PillHeight) { Grow = 1 };
    public readonly Pill gem = new("gem", PillHeight) { Grow = 1 };

    /// <param name="belongsToStore">In the currency store itself, the counters lead nowhere.</param>
    public TopBarDataElements(bool belongsToStore = false)
    {
        BelongToStore = belongsToStore;
        Height = BarHeight;
        Gap = 14;
        foreach (var pill in new[] { coin, gem })
        {
            pill.Counter.Grouped = false;
            pill.Counter.MinFontSize = Look.Tiny;
            pill.Pressed = belongsToStore ? null : OpenStore;
        }

        Add(xp, coin, gem);
    }

    public bool BelongToStore { get; }

    public Counter CoinCounterText => coin.Counter;

    public Counter GemCounterText => gem.Counter;

    static void OpenStore() => ClientCoordinator.Instance?.OpenPopup<StorePopup>();

    public void SetData(PlayerInfo? player)
    {
        if (player is null)
            return;
        // A bar that is already known is not added twice, so SetData may be called again. With a
        // null player the bar is not registered at all.
        ServiceLocator.Get<CurrencyUIHolder>().AddToElements(this);
        SetVisuals(player, setXp: true);
    }

    public void SetVisuals(PlayerInfo player, bool setXp)
    {
        if (setXp)
            SetXpProgress(player);
        CoinCounterText.Value = player.coin;
        GemCounterText.Value = player.gem;
    }

    /// <summary>
    /// Leaves the gauge alone: setting the experience would stop an animation that XPHolder is
    /// playing.
    /// </summary>
    public void SetCurrencies(PlayerInfo player) => SetVisuals(player, setXp: false);

    public void SetXpProgress(PlayerInfo? player)
    {
        if (player is not null)
            xp.SetXp(player.xp, player.levelUpThreshold, player.level);
    }

    public void UpdateData(PlayerInfo player, bool useAnimation, bool forceUpdateCoin = false, bool forceUpdateGem = false)
    {
        if (useAnimation)
            SetVisualsWithAnimation(player, forceUpdateCoin, forceUpdateGem);
        else
            SetVisuals(player, setXp: true);
    }

    /// <summary>A counter that is on its way to the right number is left to run.</summary>
    public void SetVisualsWithAnimation(PlayerInfo player, bool forceUpdateCoin, bool forceUpdateGem)
    {
        // Without an animator the new numbers are simply set, so the bar is right either way.
        if (CurrencyAnimator.Instance is not { } animator)
        {
            SetVisuals(player, setXp: true);
            return;
        }

        // A forced update with an unchanged amount is a gain of 0, for which IconsFor still gives
        // its minimum of 5 icons.
        if (player.coin != CoinCounterText.Value || forceUpdateCoin)
            animator.UpdateCoins(player.coin, CoinCounterText.Value, coin);
        if (player.gem != GemCounterText.Value || forceUpdateGem)
            animator.UpdateGems(player.gem, GemCounterText.Value, gem);
        // The records are compared by value. During an animation Progress already holds the
        // target, so a gauge moving to this player's state is not cut short.
        if (xp.Progress != LevelProgress.Of(player))
            SetXpProgress(player);
    }

    /// <param name="preserveGemLabel">The gems keep their old number, for <see cref="ApplyGemSpendAnimation"/> to count down.</param>
    public void AnimateXpChange(int previousXp, int previousThreshold, int previousLevel, PlayerInfo? player, bool preserveGemLabel = false)
    {
        if (player is null)
            return;
        xp.AnimateXpChange(new LevelProgress(previousXp, previousThreshold, previousLevel), LevelProgress.Of(player));
        if (preserveGemLabel)
            CoinCounterText.Value = player.coin;
        else
            SetCurrencies(player);
    }

    public void ApplyGemSpendAnimation(PlayerInfo? afterSpend, int gemsBefore)
    {
        if (afterSpend is null)
            return;
        // The final amounts come first, so they stand even if there is no animator. With 120 gems
        // before and 100 after, the counter is set to 100, put back to 120 by UpdateGems and
        // counted down to 100.
        SetCurrencies(afterSpend);
        // Only a real decrease is passed on, since the animator plays an equal or higher amount as
        // a gain, with flying icons.
        if (afterSpend.gem < gemsBefore)
            CurrencyAnimator.Instance?.UpdateGems(afterSpend.gem, gemsBefore, gem);
    }
}
