/*
 * Writes the messages of an auction and packs its final ranking into a single text, which the
 * parser at the end turns back into rows. The requests carry an id, made on the spot when the
 * caller gives none, while the plain forms go without. User ids in a ranking must hold neither
 * comma nor colon, as these part the rows and their fields.
 */
namespace Brelta.Client;

public static partial class MatchDataJson
{
    public static string AuctionTiles(IEnumerable<int>? tileIds) => Flat.With("tiles", string.Join(',', tileIds ?? []));

    public static string AuctionStarted(int tileId, string? userId) => Flat.With("tileId", tileId).User(userId);

    public static string AuctionStartedRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("tileId", tileId, userId, requestId);

    [Spare]
    public static string AuctionBid(int tileId, int bidValue, string? userId) => Flat.With("tileId", tileId).With("bid", bidValue).User(userId);

    public static string AuctionBidRequest(int tileId, int bidValue, int playerTotal, string? userId, string? requestId = null) =>
        Flat.Request(requestId).With("tileId", tileId).With("bid", bidValue).With("playerTotal", playerTotal).User(userId);

    [Spare]
    public static string AuctionGiveUp(int tileId, string? userId) => Flat.With("tileId", tileId).User(userId);

    public static string AuctionGiveUpRequest(int tileId, string? userId, string? requestId = null) => TileActionRequest("tileId", tileId, userId, requestId);

    /// <summary>
    /// With no winner the user id is sent as an empty text. The participants key is left out when
    /// no row has a user id.
    /// </summary>
    public static string AuctionResolved(int tileId, string? winnerUserId, int winningBid, IEnumerable<AuctionResolvedParticipant?>? rankedParticipants = null) =>
        Flat.With("tileId", tileId).User(winnerUserId).With("bid", winningBid)
            .WithKnown("participants", EncodeAuctionResolvedParticipants(rankedParticipants));

    /// <summary>"anna:120:0,ben:110:1": who, how much, and whether they gave up.</summary>
    public static string EncodeAuctionResolvedParticipants(IEnumerable<AuctionResolvedParticipant?>? ranked) => string.Join(',',
        from row in ranked ?? []
        where !string.IsNullOrEmpty(row?.UserId)
        select $"{row.UserId}:{Math.Max(0, row.Bid)}:{(row.GaveUp ? 1 : 0)}");

    /// <summary>
    /// Rows without a user id or without a bid field are dropped, and fields after the third are
    /// ignored. A bid that is negative or no number becomes 0: "anna:-5:1" gives anna with 0. Null
    /// or empty text gives an empty list.
    /// </summary>
    public static List<AuctionResolvedParticipant> ParseAuctionResolvedParticipants(string? raw) =>
    [
        .. from piece in (raw ?? "").Split(',')
           let parts = piece.Split(':', StringSplitOptions.TrimEntries)
           where parts is [not "", _, ..]
           select new AuctionResolvedParticipant(parts[0], Math.Max(0, FlatMessage.ToInt(parts[1]) ?? 0), FlatMessage.IsTrue(parts.ElementAtOrDefault(2))),
    ];
}
