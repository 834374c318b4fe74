namespace Brelta.Client;

/// <summary>The kinds of lines in the event log. They travel by name.</summary>
public enum logType
{
    None = 0,
    Trade = 1,
    Purchase = 2,
    Rent = 3,
    Tax = 4,
    JailBreak = 5,
    OfferSell = 6,
    GetMoneyByChance = 7,
    LooseMoneyByChance = 8,
    MoveByChance = 9,
    Chance = 10,
    GoReward = 11,
    OfferBuy = 12,
    Auction = 13,
    BuildBuilding = 14,
    SellBuilding = 15,
    Broke = 16,
    TeamBroke = 17,
    PutTileInLoan = 18,
    PayTileLoan = 19,
    BankOfferSell = 20,
}
