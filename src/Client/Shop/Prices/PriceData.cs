/*
 * Holds one price in each currency, from which PriceMaps.GetPrice picks.
 */
namespace Brelta.Client;

public sealed class PriceData
{
    public int Coin;
    public int Gem;
}
