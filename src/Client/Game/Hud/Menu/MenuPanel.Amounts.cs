using System.Numerics;

namespace Brelta.Client;

// What the strip counts.
public sealed partial class MenuPanel
{
    GamePlayerInfo? playerConfig;

    /// <summary>Binds it to the seat of the person at this device.</summary>
    public void OnLoadAllData(GamePlayerInfo config, bool canSpendGemAndCoin, bool showMatchMoneyBar)
    {
        playerConfig = config;
        lastCanSpend = canSpendGemAndCoin;
        lastShowMatchMoney = showMatchMoneyBar;
        EnsureCurrencyHoldersActive();
        OnSetNewData(useSound: false);
        ResetMatchMoneyCache();
        RefreshMatchMoneyFromGame();
    }

    public void ResetMatchMoneyCache() => matchMoneyBar.Forget();

    /// <summary>Reads coins, gems and level again.</summary>
    public void OnSetNewData(bool useSound)
    {
        OnSetNewData(Price_Kind.Coin, useSound);
        OnSetNewData(Price_Kind.Gem, useSound);
    }

    public void OnSetNewData(Price_Kind currencyUsed, bool useSound)
    {
        if (playerConfig?.playerInfo is not { } record)
            return;
        levelMark.Level = record.level;
        if (currencyUsed == Price_Kind.Coin)
            coinHolder.Show(record.coin, gainSound: useSound ? "Coin" : null, lossSound: useSound ? "SpendMoney" : null);
        else
            gemHolder.Show(record.gem, lossSound: useSound ? "SpendMoney" : null);
    }

    /// <summary>What the person at this device, or their team, can spend in the match.</summary>
    public void RefreshMatchMoneyFromGame()
    {
        if (GameManager.Instance?.thisPlayer is { } seat)
            UpdateMatchMoney(GameManager.GetTeamWalletAmountForPlayer(seat));
    }

    /// <param name="animate">Whether it runs to the amount, as it does from the second one on.</param>
    /// <param name="force">Writes an amount again that is shown already.</param>
    public void UpdateMatchMoney(int amount, bool animate = true, bool useSound = false, bool force = false) =>
        matchMoneyBar.Show(amount, animate, force, gainSound: useSound ? "Coin" : null, lossSound: useSound ? "SpendMoney" : null);

    public void SetMatchMoneyBarVisible(bool visible) => matchMoneyBar.Active = visible;

    /// <summary>Coins fly in from a point of the canvas. The player's record follows later.</summary>
    [Spare]
    public void AddFakeCoin(int value, Vector2 spawnPoint)
    {
        GameUIMatchServices.Instance?.SpawnCoins(spawnPoint, value);
        coinHolder.Pill.Counter.CountTo(coinHolder.Pill.Counter.Value + value);
        AudioManager.Play("Coin");
    }

    [Spare]
    public void OnShrinkCoinData(int coinToShrink) => coinHolder.Pill.Counter.CountTo(coinHolder.Pill.Counter.Value - coinToShrink);
}
