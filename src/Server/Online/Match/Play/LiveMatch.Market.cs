using System.Globalization;

namespace Brelta.Server;

// Tiles for sale, by players and by the bank. On the wire an offer is a line of the match's log.
public sealed partial class LiveMatch
{
    int offersMade;

    string NewOfferId() => $"offer{++offersMade}";

    /// <summary>The line of the log for an offer, without the city's name, which each device knows in its own language.</summary>
    static object LineOf(MatchTile tile) => new
    {
        message = string.Join('*', tile.Seller is null ? "BankOfferSell" : "OfferSell", tile.offerPrice, tile.Seller is null ? "-1" : tile.Seller.Index, "", "-1", tile.id, tile.OfferId),
        logId = tile.OfferId,
        tileId = tile.id,
    };

    static (int TileId, int Price)? ReadOffer(string line) =>
        line.Split('*') is ["OfferSell", var price, _, _, _, var tile, _]
        && int.TryParse(tile, CultureInfo.InvariantCulture, out var tileId) && int.TryParse(price, CultureInfo.InvariantCulture, out var amount)
            ? (tileId, amount)
            : null;

    /// <summary>A device asks for these as soon as it shows the table.</summary>
    void ListOffers(MatchSeat seat, string? requestId)
    {
        var messages = Board.Tiles.Where(tile => tile.IsOffered).Select(LineOf);
        Send(seat, OpCodes.MatchLogGetResult, new { success = true, requestId, messages, bankOffersReady = Board.Tiles.Any(tile => tile.IsHeldByBank) });
        NoteReady(seat);
    }

    void Offer(MatchSeat seat, string line, string? requestId)
    {
        var (tileId, price) = ReadOffer(line) ?? throw new Refusal(Refusal.InvalidRequest);
        var tile = OwnTile(seat, tileId);
        // A house on another street of the group could never be sold again once this one has another owner.
        Require(tile is { isInLoan: false, IsOffered: false } && !Board.GroupOf(tile).Exists(member => member.HasAnyDevelopment), MatchErrors.NotAllowed);
        Require(price > 0 && Math.Abs(price - tile.value) <= TileFigures.OfferMargin, MatchErrors.PriceMismatch);
        tile.Offer(seat, price, NewOfferId());
        // Perhaps it is meant for another person. The last in the round can still pay before the seller's next move.
        tile.LeftToPeopleUntil = TurnsCompleted + Solvent.Count() - 1;
        Send(seat, OpCodes.MatchLogAddResult, new { success = true, requestId });
        SendAll(OpCodes.MatchLogEvent, NewsOfOffer(tile));
    }

    static object NewsOfOffer(MatchTile tile) => new { @event = "added", messages = new[] { LineOf(tile) } };

    void RefuseOffer(MatchSeat seat, int? tileId, string? requestId, string error)
    {
        Send(seat, OpCodes.MatchLogAddResult, new { success = false, error, error_key = error, requestId, message = new { tileId } });
        // The device takes any offer off that tile, also the one with which a partner was quicker.
        if (Board.Tiles.ElementAtOrDefault(tileId ?? -1) is { IsOffered: true } tile)
            Send(seat, OpCodes.MatchLogEvent, NewsOfOffer(tile));
    }

    void OfferByBank(MatchTile[] tiles)
    {
        if (tiles.Length == 0)
            return;
        foreach (var tile in tiles)
            tile.GiveToBank(NewOfferId());
        SendAll(OpCodes.MatchLogEvent, new { @event = "added", addedTileIds = tiles.Select(tile => tile.id), bankOffersReady = true, messages = tiles.Select(LineOf) });
    }

    /// <summary>Ends an offer for its seller. It may have been bought meanwhile, of which the device hears anyway.</summary>
    void TakeOfferBack(MatchSeat seat, MatchTile tile)
    {
        if (seat.IsPartnerOf(tile.Seller))
            EndOffer(tile);
    }

    /// <summary>A device that doesn't hear of the end takes no further offer for the tile.</summary>
    void EndOffer(MatchTile tile)
    {
        tile.EndOffer();
        SendAll(OpCodes.MatchLogEvent, new { @event = "removed", tileId = tile.id });
    }

    /// <summary>A bot first takes one tile that a person offers, if there is one that it wants.</summary>
    void TakeOfferAndRoll()
    {
        var bot = Turn.Seat;
        if (Board.Tiles.FirstOrDefault(tile => WouldTakeOffer(bot, tile)) is not { } wanted)
        {
            Roll(byServer: true);
            return;
        }

        BuyOffered(bot, wanted, wanted.offerPrice, requestId: null);
        Show(Pace.Trade);
        AskForRoll();
    }

    bool WouldTakeOffer(MatchSeat bot, MatchTile tile) =>
        tile.Seller is { IsBot: false } seller && !seller.IsPartnerOf(bot) && tile.WouldBotTakeOffer(bot.Wallet.Money) && !IsLeftToPeople(tile);

    bool IsLeftToPeople(MatchTile tile) =>
        TurnsCompleted < tile.LeftToPeopleUntil && Solvent.Any(seat => !seat.IsPlayedByServer && !seat.IsPartnerOf(tile.Seller));

    /// <param name="seenPrice">What the buyer has agreed to, if the device says so.</param>
    void BuyOffered(MatchSeat buyer, MatchTile tile, int? seenPrice, string? requestId)
    {
        var seller = tile.Owner;
        var price = tile.offerPrice;
        Require(!buyer.IsBroke, MatchErrors.PlayerBroke);
        Require(tile.IsOffered && seller != buyer, MatchErrors.OfferNotFound);
        Require((seenPrice ?? price) == price, MatchErrors.PriceMismatch);
        RequireMoney(buyer, price, endsDebt: tile == Turn.Move?.To);
        buyer.Wallet.Money -= price;
        seller?.Wallet.Money += price;
        NoteNewRent(tile);
        tile.GiveTo(buyer);
        SendAll(OpCodes.PurchaseTileResult, new
        {
            success = true,
            requestId,
            tileId = tile.id,
            price,
            buyerUserId = buyer.UserId,
            buyerMoney = buyer.Wallet.Money,
            sellerUserId = seller?.UserId,
            sellerMoney = seller?.Wallet.Money,
        });
        EndOffer(tile);
        host.Tell(new TileBought(this, buyer, tile, price, TileBought.Way.Offer));
    }
}
