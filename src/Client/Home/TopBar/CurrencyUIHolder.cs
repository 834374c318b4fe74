namespace Brelta.Client;

/// <summary>Every top bar that shows coins, gems and experience, so that a change reaches all of them.</summary>
public sealed class CurrencyUIHolder
{
    /// <summary>In the order in which they came, but for the store's, which stay behind all others.</summary>
    readonly List<TopBarDataElements> bars = [];

    /// <summary>A bar that is known keeps its place.</summary>
    public void AddToElements(TopBarDataElements bar)
    {
        bars.RemoveAll(known => known.IsDestroyed);
        if (bars.Contains(bar))
            return;
        var firstOfStore = bar.BelongToStore ? -1 : bars.FindIndex(known => known.BelongToStore);
        bars.Insert(firstOfStore < 0 ? bars.Count : firstOfStore, bar);
    }

    public void RemoveElement(TopBarDataElements bar) => bars.Remove(bar);

    /// <summary>The last bar is the one in front, so only there the change is played; the others just show the result.</summary>
    /// <param name="forceUpdateCoin">Coins fly even if the bar shows their number already.</param>
    public void UpdateCurrency(PlayerInfo? player, bool forceUpdateCoin = false, bool forceUpdateGem = false, bool useAnimation = true)
    {
        bars.RemoveAll(bar => bar.IsDestroyed);
        if (player is null)
            return;
        foreach (var bar in bars)
            bar.UpdateData(player, useAnimation && bar == bars[^1], forceUpdateCoin, forceUpdateGem);
    }
}
