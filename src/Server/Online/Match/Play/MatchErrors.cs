namespace Brelta.Server;

/// <summary>Why a match refuses a request.</summary>
static class MatchErrors
{
    /// <summary>The devices show nothing for this one, so it also answers whatever comes too late.</summary>
    public const string NotYourTurn = "NOT_YOUR_TURN";

    public const string WrongPhase = "WRONG_PHASE";
    public const string RerollWindowExpired = "REROLL_WINDOW_EXPIRED";
    public const string InsufficientFunds = "INSUFFICIENT_FUNDS";
    public const string DebtComesFirst = "DEBT_COMES_FIRST";
    public const string PlayerBroke = "PLAYER_BROKE";

    /// <summary>A device takes this for a yes.</summary>
    public const string AlreadyOwned = "ALREADY_OWNED";

    public const string NotForSale = "NOT_FOR_SALE";
    public const string OfferNotFound = "OFFER_NOT_FOUND";
    public const string PriceMismatch = "PRICE_MISMATCH";
    public const string NotOwner = "NOT_OWNER";

    /// <summary>The rules of building, loans or offers are against it.</summary>
    public const string NotAllowed = "NOT_ALLOWED";
}
