namespace Brelta.Client;

/// <summary>
/// What happens in a match that the tutorial may wait for. A step is known by the event it is about, and by the same
/// names it says what it waits for and which step comes next.
/// </summary>
public enum StepType
{
    /// <summary>The button on the card; as the next step, none.</summary>
    None = 0,

    /// <summary>The next step in the list.</summary>
    NextStep = 1,
    EndTutorial = 2,
    Welcome = 3,
    TossDice = 4,

    /// <summary>The pawn sets off with what was rolled.</summary>
    Move = 5,
    EnterOnEmptyTile = 6,
    BuyTile = 7,

    /// <summary>The details of an own tile are open.</summary>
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

    /// <summary>Half of the money or more is gone.</summary>
    DangerOfBroke = 20,
    EnterOnChance = 21,

    /// <summary>The player has bought the last street of a colour and can build now.</summary>
    OwnColor = 22,

    /// <summary>The panel in which a group is built on is open.</summary>
    ClickOnBuild = 23,

    /// <summary>A house or hotel stands.</summary>
    Build = 24,

    /// <summary>Somebody is locked in, or the player stops at the jail as a visitor.</summary>
    SeeJail = 25,
}
