namespace Brelta.Client;

// The names that the board and the match driver call. Each moves to the file of its concern as soon as it is written.
public partial class Player
{
    public Pawn pawn = new();

    /// <summary>The step that settles the seat's pending decision. It runs when the turn's time is over; the next turn waits for it.</summary>
    public Action? uncompletedAction;

    public bool isMoving;
    public bool isInJail;
    public bool isBroke;
    public bool isAutoPlayActive;
    public bool isServerAutoModeActive;
    public float minBotPlayDuration = 0.5f;
    public float maxBotPlayDuration = 1;
    public float brokeTileStaggerSeconds = 0.2f;

    public bool HasUncompletedAction => uncompletedAction is not null;

    public void StartTurn() => throw new NotImplementedException();
    public void EndMyTurn() => throw new NotImplementedException();
    public void EndTurn() => throw new NotImplementedException();
    public void OnEndTurn() => throw new NotImplementedException();
    public void DoUnCompletedAction() => throw new NotImplementedException();
    public void PauseTurnTimer() => throw new NotImplementedException();
    public void ResumeTurnTimer() => throw new NotImplementedException();
    public void PrepareInteractiveLandingPanelTurnTimer() => throw new NotImplementedException();
    public void StopTurnTimeoutWarning() => throw new NotImplementedException();

    /// <summary>Runs an action after a bot's thinking time.</summary>
    public void BotPlay(Action action, float firstDelay = 0) => throw new NotImplementedException();

    /// <summary>Runs an action after a short delay while auto-play is on, else at once.</summary>
    public void AutoPlay(Action? action, float firstDelay = 0) => throw new NotImplementedException();

    /// <summary>Rolls the die: to move, or for the rent of a public service.</summary>
    public void TossDice(int publicServiceRentTileId = -1) => throw new NotImplementedException();

    public void OnLandOnGo() => throw new NotImplementedException();
    public void OnLandOnGoToJail() => throw new NotImplementedException();
    public void OnReachJail() => throw new NotImplementedException();

    public bool CanSpendMoney(int cost) => throw new NotImplementedException();
    public void SpendMoney(int cost, bool playFx) => throw new NotImplementedException();
    public void RecieveMoney(int amount, bool isFromBank, bool playFx) => throw new NotImplementedException();

    public void BuyTile(int tileId) => throw new NotImplementedException();
    public void PassOnBuyTile(int tileId) => throw new NotImplementedException();
    public void PayRent(int tileId) => throw new NotImplementedException();
    public void BeginPublicServiceRentAfterPanelPay(int tileId) => throw new NotImplementedException();
    public void PayTax(int tileId) => throw new NotImplementedException();
    public void PayForChance(int value) => throw new NotImplementedException();
    public void RecieveForChance(int value) => throw new NotImplementedException();
    public void MoveForChance(int amount) => throw new NotImplementedException();
    public void PutCityInLoan(int tileId) => throw new NotImplementedException();
    public void PayLoan(int tileId) => throw new NotImplementedException();
    public void OfferToSellTile(int tileId, int value) => throw new NotImplementedException();
    public void CancleOffer(int tileId) => throw new NotImplementedException();
    public void TradeTile(int tileId, int price) => throw new NotImplementedException();

    public void ClearPawnMoveReadyAfterLanding() => throw new NotImplementedException();
    public void SuppressPawnMoveHintsForTileInspection() => throw new NotImplementedException();
    public void OnChanceReDrawClicked(Action drawCardAction) => throw new NotImplementedException();
    public void UpdateChanceReDrawPriceDisplay() => throw new NotImplementedException();

    public bool IsSameTeamAs(Player? other) => throw new NotImplementedException();
    public PlayerColorType GetTileOwnerMarkColor() => throw new NotImplementedException();
    public static PlayerColorType ResolveTileOwnerMarkColor(GamePlayerInfo? config) => throw new NotImplementedException();
}
