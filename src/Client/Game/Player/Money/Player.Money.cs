namespace Brelta.Client;

// The wallet, and everything that shows it. In a two-against-two match both seats of a side hold the whole wallet.
public partial class Player
{
    const int NothingShown = int.MinValue;

    public int simpleFirstMoney = BoardData.For(GameDifficulty.Simple).StartMoney;
    public int difficaltFirstMoney = BoardData.For(GameDifficulty.Difficult).StartMoney;

    /// <summary>At or below this a seat is warned that it is running out of money.</summary>
    public int brokeEdge = 200;

    /// <summary>The money with which the seat began the match.</summary>
    public int firstMoney;

    int lastDisplayedMoney = NothingShown;

    /// <summary>What the seat can spend: its own money, or that of its team.</summary>
    int Wallet => GameManager.GetTeamWalletAmountForPlayer(this);

    public bool CanSpendMoney(int cost) => Wallet >= cost;

    public bool CanAffordRentOnTile(Tile? tile) => tile is not null && !isBroke && CanSpendMoney(RentDueOn(tile));

    [Spare]
    public bool CanAffordTaxOnTile(Tile? tile) => tile is not null && !isBroke && CanSpendMoney(TaxDueOn(tile));

    /// <summary>Takes money from the seat, if it has that much.</summary>
    public void SpendMoney(int cost, bool playFx)
    {
        if (!CanSpendMoney(cost))
            return;
        ChangeMoney(-cost);
        if (playFx)
            PlaySpendMoneyFxOnly(cost);
        RefreshMoneyDisplays();
    }

    /// <summary>Gives the seat money, unless it is broke.</summary>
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

    /// <summary>Shows on the seat's card that its money runs out. Two against two, the team's safe warns instead.</summary>
    void UpdatBrokeWarning() =>
        playerDisplay.Live()?.SetActiveBrokeWarning(!PlaysInTeams && !isBroke && config.money >= 0 && config.money <= brokeEdge);

    /// <summary>Its card warns that its money runs out, or the safe of its team.</summary>
    public bool HasBrokeWarning => PlaysInTeams
        ? Manager!.teamMoneyFxRouter.Live()?.GetTeamAnchor(GameManager.SideOf(this)) is { HasBrokeWarning: true }
        : playerDisplay.Live() is { HasBrokeWarning: true };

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
        if (Manager?.thisPlayer == this)
            board.RefreshPanelsForMoney(this);
        return true;
    }

    public void RefreshMenuMatchMoneyDisplay()
    {
        if (Manager?.thisPlayer == this && GameUICache.TryGet<MenuPanel>(out var menu))
            menu.RefreshMatchMoneyFromGame();
    }

    /// <summary>Has the next refresh write the money to the seat's card, even if it seems to stand there already.</summary>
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

    /// <summary>Gives the seat what a team of two starts with: twice the money of a single one.</summary>
    public void ApplyTwoVsTwoTeamStartingFirstMoney()
    {
        if (Manager is not { is2Versus2Mode: true })
            return;
        firstMoney *= 2;
        config.money = firstMoney;
    }

    /// <summary>Brings the crown of the richest player to this seat's card.</summary>
    public void SetRichest(Crown? crown) => playerDisplay.Live()?.GetClown(crown);
}
