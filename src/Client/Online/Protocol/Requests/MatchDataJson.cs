/*
 * The message functions each fill a fresh FlatPayload key by key, and its conversion to string on
 * return writes the JSON, so that numbers and flags go out as texts. Requests start from an id,
 * which is made when the caller brings none. Optional numbers use -1 or null for unknown and then
 * leave their key out, while 0 is a real value and is sent. Small helpers shared by many actions
 * build the common forms, so a change to one of them changes the text of each action that uses it.
 */
namespace Brelta.Client;

/// <summary>
/// Writes what a device sends in a match, one function for each form. A request carries an id and is answered by the server; a
/// plain form only tells what has happened. This file holds the steps of a turn.
/// </summary>
public static partial class MatchDataJson
{
    /// <summary>
    /// A new payload at each access. With changes the payload it is called on, so a shared one
    /// would carry keys from one message into the next.
    /// </summary>
    static FlatPayload Flat => new();

    /// <summary>32 hexadecimal digits, from the game's own source of chance so that a run can be repeated.</summary>
    public static string NewRequestId()
    {
        // Sixteen bytes give the 32 digits, two for each byte.
        Span<byte> bytes = stackalloc byte[16];
        (Host.CurrentOrNull?.Random ?? Random.Shared).NextBytes(bytes);
        // Each id made draws from the game's source of chance, so an additional call shifts the
        // later draws of a repeated run. Without a running host the shared source is used.
        return Convert.ToHexStringLower(bytes);
    }

    /// <summary>
    /// Null and empty both lead to a new id, which then appears only in the finished text. A caller
    /// that wants to recognise the answer by its id makes one first and passes it in.
    /// </summary>
    internal static string OrNewRequestId(string? requestId) => string.IsNullOrEmpty(requestId) ? NewRequestId() : requestId;

    /// <summary>
    /// The text doesn't name the action, so whoever sends it must.
    /// </summary>
    public static string PlayerActionRequest(string? userId, string? requestId = null) => Flat.Request(requestId).User(userId);

    /// <summary>
    /// The key for the tile is chosen by the caller: the auction requests use "tileId", the others
    /// "id". Move number and landing tile bind the request to one walk and are left out while
    /// negative.
    /// </summary>
    public static string TileActionRequest(string idKey, int tileId, string? userId, string? requestId = null, int moveSeq = -1, int landingTileId = -1) =>
        Flat.Request(requestId).With(idKey, tileId).User(userId).AppendMoveSession(moveSeq, landingTileId);

    static string OfUser(string? userId) => Flat.User(userId);

    [Spare]
    static string OfTile(int tileId, string? userId) => Flat.With("id", tileId).User(userId);

    [Spare]
    static string OfAmount(int amount, string? userId) => Flat.With("amount", amount).User(userId);

    /// <summary>
    /// Negative numbers are dropped like null ones: an addingTessik of -50 isn't sent at all, while
    /// 0 is.
    /// </summary>
    [Spare]
    public static string Turn(string? turnUserId, int? roundsUntilNextDiscount = null, int? totalTurnsCompleted = null, int? addingTessik = null) =>
        Flat.With("turnUserId", turnUserId ?? "").WithKnown("roundsUntilNextDiscount", roundsUntilNextDiscount)
            .WithKnown("totalTurnsCompleted", totalTurnsCompleted).WithKnown("addingTessik", addingTessik);

    public static string ResetTurnTimer(string? userId) => OfUser(userId);

    /// <summary>
    /// Tile 0 would be written; only a negative tile drops the key.
    /// </summary>
    [Spare]
    public static string Toss(int amount, string? userId, int publicServiceRentTileId = -1) =>
        Flat.With("amount", amount).User(userId).WithKnown("publicServiceRentTileId", publicServiceRentTileId);

    /// <summary>Asks for a roll, also for the one that may open the jail.</summary>
    public static string TossRequest(string? userId, int publicServiceRentTileId = -1, string? requestId = null) =>
        Flat.User(userId).Request(requestId).WithKnown("publicServiceRentTileId", publicServiceRentTileId);

    [Spare]
    public static string Move(int amount, string? userId) => OfAmount(amount, userId);

    /// <summary>
    /// The landing tile is passed as -1, and so left out, because the request asks for a number of
    /// steps and names no target.
    /// </summary>
    public static string MoveRequest(int amount, string? userId, string? requestId = null, int moveSeq = -1, int rollSeq = -1,
        AuthoritativeMoveKind moveKind = AuthoritativeMoveKind.None) =>
        Flat.Request(requestId).With("amount", amount).User(userId).WithKnown("rollSeq", rollSeq).AppendMoveSession(moveSeq, -1, moveKind);

    /// <summary>
    /// The tile is written under "id", "tileId" and, unless negative, "landingTileId". Landing on
    /// tile 7 with move number 3 sends "7" three times beside the "3". Both flags go out as "1" or
    /// "0", also when false.
    /// </summary>
    public static string LandOnMoveTarget(int tileId, int stepsTaken, string? userId, bool viaJailPath = false, string? requestId = null,
        bool ackOnly = false, int moveSeq = -1) =>
        Flat.Request(requestId).With("id", tileId).With("tileId", tileId).With("steps", stepsTaken).User(userId)
            .With("viaJail", viaJailPath).With("ackOnly", ackOnly).AppendMoveSession(moveSeq, tileId);

    [Spare]
    public static string PassGo(string? userId) => OfUser(userId);

    [Spare]
    public static string BuyTile(int tileId, string? userId) => OfTile(tileId, userId);

    public static string BuyTileRequest(int tileId, string? userId, string? requestId = null, int moveSeq = -1, int landingTileId = -1) =>
        TileActionRequest("id", tileId, userId, requestId, moveSeq, landingTileId);

    /// <summary>
    /// Gives the same text as the request to buy, so buying and passing must be told apart by what
    /// the text is sent with.
    /// </summary>
    public static string PassBuyTileRequest(int tileId, string? userId, string? requestId = null, int moveSeq = -1, int landingTileId = -1) =>
        TileActionRequest("id", tileId, userId, requestId, moveSeq, landingTileId);

    [Spare]
    public static string RentTile(int tileId, string? userId, int utilityDiceForPublicService = -1) =>
        Flat.With("id", tileId).User(userId).WithKnown("utilityDice", Face(utilityDiceForPublicService));

    /// <summary>
    /// The die is sent only when it is a real face; the rest of the message goes out without it.
    /// </summary>
    public static string RentTileRequest(int tileId, string? userId, int utilityDiceForPublicService = -1, string? requestId = null,
        int moveSeq = -1, int landingTileId = -1) =>
        Flat.Request(requestId).With("id", tileId).User(userId).WithKnown("utilityDice", Face(utilityDiceForPublicService))
            .AppendMoveSession(moveSeq, landingTileId);

    /// <summary>
    /// Turns anything outside 1 to 6 into null, which WithKnown then leaves out. Without this a 0
    /// would be sent as if it were a throw, since WithKnown stops only null and negative numbers.
    /// </summary>
    static int? Face(int die) => die is >= 1 and <= 6 ? die : null;

    [Spare]
    public static string PayTax(int tileId, string? userId) => OfTile(tileId, userId);

    public static string PayTaxRequest(int tileId, string? userId, string? requestId = null, int moveSeq = -1, int landingTileId = -1) =>
        TileActionRequest("id", tileId, userId, requestId, moveSeq, landingTileId);

    [Spare]
    public static string PayForChance(int amount, string? userId) => OfAmount(amount, userId);

    [Spare]
    public static string RecieveForChance(int amount, string? userId) => OfAmount(amount, userId);

    [Spare]
    public static string MoveForChance(int amount, string? userId) => OfAmount(amount, userId);

    /// <summary>
    /// Card 0 counts as known and is sent; -1 leaves the key out.
    /// </summary>
    public static string ChanceActionRequest(string? userId, int chanceCardId = -1, string? requestId = null) =>
        Flat.Request(requestId).User(userId).WithKnown("chanceCardId", chanceCardId);

    [Spare]
    public static string GoToJail(string? userId) => OfUser(userId);

    [Spare]
    public static string ReachJail(string? userId) => OfUser(userId);

    [Spare]
    public static string BreakWithCard(string? userId) => OfUser(userId);

    [Spare]
    public static string BreakWithChance(int amount, string? userId) => OfAmount(amount, userId);

    [Spare]
    public static string BreakWithChanceRequest(string? userId, string? requestId = null) => PlayerActionRequest(userId, requestId);

    [Spare]
    public static string BreakWithMoney(string? userId) => OfUser(userId);

    /// <summary>
    /// Carries no amount, only who asks.
    /// </summary>
    public static string BreakWithMoneyRequest(string? userId, string? requestId = null) => PlayerActionRequest(userId, requestId);

    [Spare]
    public static string TileDiscount(int tileId, int discountPercentage) => Flat.With("id", tileId).With("discountPercentage", discountPercentage);

    [Spare]
    public static string IranTourismTileEntered(int tileId) => Flat.With("id", tileId);
}
