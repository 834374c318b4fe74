/*
 * Writes and reads the one-line text of a sale offer, so that both directions agree on the seven
 * fields parted by stars. Neither the city name nor the log id may hold a star, since an eighth
 * field makes the reader turn the line down.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Brelta.Client;

/// <summary>A tile for sale as it stands in the match's shared log: "OfferSell*price*seat*city*-1*tile*logId".</summary>
public static class MarketplaceOfferHash
{
    public const string OfferSellPrefix = "OfferSell*";

    public static string BuildOfferSellMessage(int price, int sellerSeat, string? cityName, int tileId, string logId) =>
        string.Create(CultureInfo.InvariantCulture, $"{OfferSellPrefix}{price}*{sellerSeat}*{cityName}*-1*{tileId}*{logId}");

    /// <summary>
    /// On false the tile is -1, never 0, so a failed read can't pass for tile 0. City and fifth
    /// field are skipped unread.
    /// </summary>
    public static bool TryParseOfferSellMessage(string? message, out int price, out int sellerSeat, out int tileId, [NotNullWhen(true)] out string? logId)
    {
        price = 0;
        sellerSeat = 0;
        tileId = -1;
        logId = null;
        // The prefix ends in a star, so a longer first word such as "OfferSellX" fails here. An
        // empty log id fails too.
        if (message?.StartsWith(OfferSellPrefix, StringComparison.Ordinal) != true
            || message.Split('*') is not [_, var priceText, var seatText, _, _, var tileText, not "" and var id]
            || (FlatMessage.ToInt(priceText), FlatMessage.ToInt(seatText), FlatMessage.ToInt(tileText)) is not ({ } asked, { } seat, { } tile))
            return false;
        price = asked;
        sellerSeat = seat;
        tileId = tile;
        logId = id;
        return true;
    }

    public static bool TryGetTileIdFromMessage(string? message, out int tileId) => TryParseOfferSellMessage(message, out _, out _, out tileId, out _);
}
