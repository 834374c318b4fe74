/*
 * Builds and sells houses and hotels, and puts tiles in loan or redeems them. Requests pass
 * through OwnTile, which checks solvency and ownership; Take also calls Develop and TakeLoan, with
 * tiles of the seat or its partner, to raise what is owed. Checks come first, then wallet and tile
 * change together, and the devices are told last.
 */
namespace Brelta.Server;

// Buildings and loans. Like offers they are open to every solvent seat at any time, and never end a turn.
public sealed partial class LiveMatch
{
    /// <summary>Partners manage each other's tiles.</summary>
    MatchTile OwnTile(MatchSeat seat, int id)
    {
        var tile = Board.Find(id);
        Require(!seat.IsBroke, MatchErrors.PlayerBroke);
        Require(seat.IsPartnerOf(tile.Owner), MatchErrors.NotOwner);
        return tile;
    }

    /// <param name="named">Only names the group: the order of building chooses the tile.</param>
    void Develop(MatchSeat seat, long opCode, MatchTile named)
    {
        var group = Board.GroupOf(named);
        Require(named.tileType == TileType.Street && Board.HoldsGroupOf(seat, named), MatchErrors.NotOwner);
        var tile = opCode == OpCodes.SellDevelopment ? Demolish(seat, group) : Build(seat, group, isHotel: opCode == OpCodes.BuildHotel);
        SendAll(opCode, FlatKeys.About(seat).With("id", tile.id).With(WalletsOf(seat)).With([tile]));
        if (opCode != OpCodes.SellDevelopment)
            host.Tell(new Built(this, seat, tile, IsHotel: opCode == OpCodes.BuildHotel));
    }

    MatchTile Build(MatchSeat seat, List<MatchTile> group, bool isHotel)
    {
        // One member in loan or on offer stops building on the whole group.
        Require(!group.Exists(member => member.isInLoan || member.IsOffered), MatchErrors.NotAllowed);
        var tile = (isHotel ? BuildOrder.NextHotel(group) : BuildOrder.NextHouse(group)) ?? throw new Refusal(MatchErrors.NotAllowed);
        var price = isHotel ? tile.HotelPrice : tile.HousePrice;
        RequireMoney(seat, price);
        seat.Wallet.Money -= price;
        // A hotel replaces the houses, so the count drops to 0 and hasHotel carries the rest;
        // Demolish turns it back into MaxHouseCountBeforeHotel houses.
        tile.houseCount = isHotel ? 0 : tile.houseCount + 1;
        tile.hasHotel = isHotel;
        return tile;
    }

    static MatchTile Demolish(MatchSeat seat, List<MatchTile> group)
    {
        var tile = BuildOrder.NextSale(group) ?? throw new Refusal(MatchErrors.NotAllowed);
        // The refund is read while hasHotel still stands; cleared earlier, a hotel would bring the
        // price of a house.
        seat.Wallet.Money += tile.hasHotel ? tile.HotelSellPrice : tile.HouseSellPrice;
        tile.houseCount = tile.hasHotel ? TileFigures.MaxHouseCountBeforeHotel : tile.houseCount - 1;
        tile.hasHotel = false;
        return tile;
    }

    void TakeLoan(MatchSeat seat, MatchTile tile)
    {
        // Partners have one loan between them. The tile itself is among those searched, so it
        // can't be borrowed on twice.
        Require(!tile.HasAnyDevelopment && !Board.Tiles.Any(other => other.isInLoan && seat.IsPartnerOf(other.Owner)), MatchErrors.NotAllowed);
        if (tile.IsOffered)
            EndOffer(tile);
        ChangeLoan(seat, tile, OpCodes.PutTileInLoan, tile.loanPrincipal);
    }

    void RepayLoan(MatchSeat seat, MatchTile tile)
    {
        Require(tile.isInLoan, MatchErrors.NotAllowed);
        RequireMoney(seat, tile.loanRepayAmount);
        // Has to come before isInLoan is cleared, as it looks at whether the tile charges rent
        // now.
        NoteNewRent(tile);
        ChangeLoan(seat, tile, OpCodes.PayLoan, -tile.loanRepayAmount);
    }

    /// <summary>
    /// The money is signed: a principal comes in as a plus, a repayment as a minus.
    /// </summary>
    void ChangeLoan(MatchSeat seat, MatchTile tile, long opCode, int money)
    {
        tile.isInLoan = opCode == OpCodes.PutTileInLoan;
        seat.Wallet.Money += money;
        SendAll(opCode, FlatKeys.About(seat).With("id", tile.id).With(WalletsOf(seat)));
    }
}
