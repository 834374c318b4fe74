/*
 * Supplies ten names for the board to compile against, and nothing behind them: each body throws
 * NotImplementedException, so a call changes no state and must not be reached in a running match.
 */
namespace Brelta.Client;

// More names that the board calls.
public partial class Player
{
    public void PresentAuctionPurchaseEconomy(Tile tile, int amount) => throw new NotImplementedException();
    public void SuppressDicePromptForAuctionEnd() => throw new NotImplementedException();
    public void TryReArmModeADicePromptAfterAuction() => throw new NotImplementedException();
    public void RegisterJailPathStepCount(int steps) => throw new NotImplementedException();
    public void BuildHouseOnSet(TileColor color) => throw new NotImplementedException();
    public void BuildHotelOnSet(TileColor color) => throw new NotImplementedException();
    public void SellDevelopmentOnSet(TileColor color) => throw new NotImplementedException();
    /// <summary>
    /// The bool exists only in the signature: this one and the two below throw before any caller
    /// could read a result.
    /// </summary>
    public bool PresentBuildHouseEconomy(Tile? tile) => throw new NotImplementedException();
    public bool PresentBuildHotelEconomy(Tile? tile) => throw new NotImplementedException();
    public bool PresentSellDevelopmentEconomy(Tile? tile) => throw new NotImplementedException();
}
