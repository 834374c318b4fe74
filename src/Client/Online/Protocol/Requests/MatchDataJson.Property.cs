/*
 * Writes the messages for building, selling, loans and offers on a tile. The plain forms and the
 * requests for building and loans name the tile under "id", and the two that withdraw an offer use
 * "tileId", so the keys can't be swapped. Several functions give the very same text for different
 * actions; what is meant has to be told outside the text.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

// What a seat may do with its tiles at any time: build, borrow and trade.
public static partial class MatchDataJson
{
    [Spare]
    public static string BuildHouse(int tileId, string? userId) => OfTile(tileId, userId);

    [Spare]
    public static string BuildHotel(int tileId, string? userId) => OfTile(tileId, userId);

    [Spare]
    public static string SellDevelopment(int tileId, string? userId) => OfTile(tileId, userId);

    [Spare]
    public static string PutTileInLoan(int tileId, string? userId) => OfTile(tileId, userId);

    [Spare]
    public static string PayLoan(int tileId, string? userId) => OfTile(tileId, userId);

    /// <summary>
    /// This and the next four requests pass no move number and no landing tile, so both keys stay
    /// out of the text: these actions aren't tied to a walk of the pawn.
    /// </summary>
    public static string BuildHouseRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("id", tileId, userId, requestId);

    public static string BuildHotelRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("id", tileId, userId, requestId);

    public static string SellDevelopmentRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("id", tileId, userId, requestId);

    public static string PutTileInLoanRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("id", tileId, userId, requestId);

    public static string PayLoanRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("id", tileId, userId, requestId);

    /// <summary>
    /// The log id says which offer is taken up, and is written even when it is null.
    /// </summary>
    [Spare]
    public static string TradeTile(int tileId, int price, string? logHash, string? userId) =>
        Flat.With("id", tileId).With("price", price).With("logId", logHash).User(userId);

    [Spare]
    public static string OfferSellTile(int tileId, int price, string? userId) => OfferBuyTile(tileId, price, userId);

    /// <summary>
    /// Carries no request id, so an answer can't be matched to it by one.
    /// </summary>
    public static string OfferBuyTile(int tileId, int price, string? userId) => Flat.With("id", tileId).With("price", price).User(userId);

    /// <summary>
    /// Log id and user id are left out when empty, where other forms would send an empty user id.
    /// </summary>
    [Spare]
    public static string CancleOffer(int tileId, string? userId = null, string? logId = null) =>
        Flat.With("tileId", tileId).WithKnown("logId", logId).WithKnown("userId", userId);

    /// <summary>
    /// The tile goes out as a JSON number here, not as a text as in the plain form, because the
    /// object is built directly. The request id is made when none is given, and the two optional
    /// keys are added only when they hold something.
    /// </summary>
    public static string CancleOfferAuthoritative(int tileId, string? userId = null, string? logId = null, string? requestId = null)
    {
        var request = new JsonObject { ["tileId"] = tileId, ["requestId"] = OrNewRequestId(requestId) };
        if (!string.IsNullOrEmpty(logId))
            request["logId"] = logId;
        if (!string.IsNullOrEmpty(userId))
            request["userId"] = userId;
        return Wire.Write(request);
    }
}
