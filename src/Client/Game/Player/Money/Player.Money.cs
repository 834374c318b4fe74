namespace Brelta.Client;

// The wallet, and everything that shows it. In a two-against-two match both seats of a side hold the whole wallet.
public partial class Player
{
    const int NothingShown = int.MinValue;

    public int simpleFirstMoney = BoardData.For(GameDifficulty.Simple).StartMoney;
    public int difficaltFirstMoney = BoardData.For(GameDifficulty.Difficult).StartMoney;

    /// <summary>At or below this a seat is warned that it is running out of money.</summary>
    public int brokeEdge = 200;

    /// <summary>What the seat started with.</summary>
    public int firstMoney;

    int lastDisplayedMoney = NothingShown;

    /// <summary>What the seat can spend: its own money, or that of its team.</summary>
    int Wallet => GameManager.GetTeamWalletAmountForPlayer(this);

    public bool CanSpendMoney(int cost) => Wallet >= cost;

    public bool CanAffordRentOnTile(Tile? tile) => tile is not null && !isBroke && CanSpendMoney(RentDueOn(tile));

    public bool CanAffordTaxOnTile(Tile? tile) => tile is not null && !isBroke && CanSpendMoney(TaxDueOn(tile));

    /// <summary>Takes money away, unless the seat hasn't got it.</summary>
    public void SpendMoney(int cost, bool playFx)
    {
        if (!CanSpendMoney(cost))
            return;
        ChangeMoney(-cost);
        if (playFx)
            PlaySpendMoneyFxOnly(cost);
        RefreshMoneyDisplays();
    }

    /// <summary>A broke seat receives nothing any more.</summary>
    public void RecieveMoney(int amount, bool isFromBank, bool playFx)
    {
        if (isBroke)
            return;
        ChangeMoney(amount);
        if (playFx)
            PlayReceiveMoneyFxOnly(amount, isFromBank);
        RefreshMoneyDisplays();
    }

    void ChangeMoney(int by)
    {
        config.money += by;
        SyncTeamMoneyToTeammateConfig();
        UpdatBrokeWarning();
        UpdateRichest();
    }

    /// <summary>Looks who is the richest now. In a match of the server, the crown moves with the server's figures instead.</summary>
    void UpdateRichest()
    {
        if (!isOnline)
            Manager?.CacluateRichestPlayer();
    }

    void RefreshMoneyDisplays()
    {
        RefreshMoneyDisplayFromConfig();
        Manager?.RefreshTeammateMoneyDisplay(id);
    }

    void SyncTeamMoneyToTeammateConfig()
    {
        if (Manager is { is2Versus2Mode: true } manager && manager.playerList.ElementAtOrDefault(manager.GetTeammateLocalPlayerIndex(id)) is { } teammate)
            teammate.config.money = config.money;
    }

    /// <summary>Two against two, the safes of the teams warn instead.</summary>
    void UpdatBrokeWarning() =>
        playerDisplay.Live()?.SetActiveBrokeWarning(!PlaysInTeams && !isBroke && config.money >= 0 && config.money <= brokeEdge);

    /// <summary>Writes the amount to the seat's card. True when another one was shown before.</summary>
    public bool RefreshMoneyDisplayFromConfig()
    {
        var amount = Wallet;
        if (amount == lastDisplayedMoney)
            return false;
        lastDisplayedMoney = amount;
        playerDisplay.Live()?.UpdateMoney(amount);
        RefreshMenuMatchMoneyDisplay();
        Manager?.RefreshTeamMoneyHud();
        return true;
    }

    public void RefreshMenuMatchMoneyDisplay()
    {
        if (Manager?.thisPlayer == this && GameUICache.TryGet<MenuPanel>(out var menu))
            menu.RefreshMatchMoneyFromGame();
    }

    /// <summary>The next refresh writes the card, whatever it shows.</summary>
    public void InvalidateMoneyDisplayCache() => lastDisplayedMoney = NothingShown;

    void TakeFirstMoney()
    {
        firstMoney = gameState.difficulty == GameDifficulty.Difficult ? difficaltFirstMoney : simpleFirstMoney;
        if (isTutorial && config.isBot)
            firstMoney /= 2;
        config.money = firstMoney;
        InvalidateMoneyDisplayCache();
    }

    public void SyncFirstMoneyFromConfig() => firstMoney = config.money;

    /// <summary>A team starts with twice the money of a single seat.</summary>
    public void ApplyTwoVsTwoTeamStartingFirstMoney()
    {
        if (Manager is not { is2Versus2Mode: true })
            return;
        firstMoney *= 2;
        config.money = firstMoney;
    }

    /// <summary>Takes the crown of whoever leads.</summary>
    public void SetRichest(Crown? crown) => playerDisplay.Live()?.GetClown(crown);
}
