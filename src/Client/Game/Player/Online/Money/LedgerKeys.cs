/*
 * Equal strings count as one payment, so a key holds the kind and, where needed, the tile or
 * amount.
 */
namespace Brelta.Client;

/// <summary>What makes two messages the same payment for an <see cref="EconomyLedger"/>.</summary>
public static class LedgerKeys
{
    public const string PassGo = "passgo";
    public const string JailFine = "jail:money";

    public static string Buy(int tileId) => $"buy:{tileId}";

    public static string Rent(int tileId) => $"rent:{tileId}";

    public static string Tax(int tileId) => $"tax:{tileId}";

    public static string Auction(int tileId) => $"auction:{tileId}";

    /// <summary>
    /// Two losses of 50 both give chance:spend:50, so TryEnter refuses the second until the key is
    /// forgotten.
    /// </summary>
    public static string ChanceSpend(int amount) => $"chance:spend:{amount}";

    /// <summary>
    /// Its own prefix keeps a gain of 50 apart from a loss of 50.
    /// </summary>
    public static string ChanceReceive(int amount) => $"chance:receive:{amount}";
}
