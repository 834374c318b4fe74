namespace Brelta.Client;

/// <summary>What happens in a match that the tutorial may wait for, and how one of its steps leads to the next.</summary>
public enum StepType
{
    None = 0,
    NextStep = 1,
    EndTutorial = 2,
    Welcome = 3,
    TossDice = 4,
    Move = 5,
    EnterOnEmptyTile = 6,
    BuyTile = 7,
    ClickOnBoughTile = 8,
    CloseSell = 9,
    OfferToSell = 10,
    SeeLogs = 11,
    ClickOnSeeLogs = 12,
    EnterOnRentyTile = 13,
    PayRent = 14,
    OnGoToJail = 15,
    BreakJail = 16,
    OnTryBreakJail = 17,
    BadChanceForBreak = 18,
    OnLandOnGo = 19,
    DangerOfBroke = 20,
}
