namespace Brelta.Server;

/// <summary>A tile in a match that the server runs.</summary>
public sealed class MatchTile(TileData data, int id) : TileFigures(data, id)
{
    public MatchSeat? Owner { get; set; }

    /// <summary>It was a broke seat's. The bank takes its rent, and sells it to whoever asks.</summary>
    public bool IsHeldByBank { get; private set; }

    /// <summary>Null for an offer of the bank.</summary>
    public MatchSeat? Seller { get; private set; }

    public string? OfferId { get; private set; }

    /// <summary>Bots leave the offer to other people until so many turns of the match are over.</summary>
    public int LeftToPeopleUntil { get; set; }

    public bool IsAuctionTile { get; set; }

    public bool IsTourismEntered { get; set; }

    /// <summary>When all devices know that the tile charges rent. Until then a pawn may set off for it without having heard.</summary>
    public DateTimeOffset RentIsKnownAt { get; set; }

    public bool IsFree => tileType.IsPurchasable() && Owner is null && !IsHeldByBank;

    public bool IsOffered => offerPrice > 0;

    public TileSnapshot Snapshot => new()
    {
        TileId = id,
        IsAuctionCandidate = IsAuctionTile,
        Owner = Owner?.Index ?? (IsHeldByBank ? TileSnapshot.BankOwner : TileSnapshot.NoOwner),
        HouseCount = houseCount,
        HasHotel = hasHotel,
        HasDiscount = hasDiscount,
        OfferPrice = offerPrice,
        IsInLoan = isInLoan,
        IsTourismEntered = IsTourismEntered,
    };

    public bool ChargesRentOf(MatchSeat visitor) => !isInLoan && (IsHeldByBank || (Owner is not null && !Owner.IsPartnerOf(visitor)));

    public void GiveTo(MatchSeat owner)
    {
        Owner = owner;
        IsHeldByBank = false;
        IsAuctionTile = false;
        hasDiscount = false;
        EndOffer();
    }

    public void GiveToBank(string offerId)
    {
        Owner = null;
        IsHeldByBank = true;
        houseCount = 0;
        hasHotel = false;
        isInLoan = false;
        Offer(seller: null, value, offerId);
    }

    public void Offer(MatchSeat? seller, int price, string offerId)
    {
        Seller = seller;
        offerPrice = price;
        OfferId = offerId;
    }

    public void EndOffer()
    {
        Seller = null;
        offerPrice = 0;
        OfferId = null;
    }
}
