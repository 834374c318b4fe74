namespace Brelta.Client;

// The payments that a seat has shown since its turn began. One payment can come as its own guess, as the server's answer and as
// news for everybody; its key makes them the same, and only the first moves bills and writes a line.
public partial class Player
{
    readonly Dictionary<string, int> economyDedupe = [];

    /// <summary>Whether the payment of this key was shown. One without a key is shown every time.</summary>
    public bool EconomyAlreadyConsumed(string? key) => !string.IsNullOrEmpty(key) && economyDedupe.ContainsKey(key);

    public void EconomyMarkConsumed(string? key, int amount)
    {
        if (!string.IsNullOrEmpty(key))
            economyDedupe[key] = amount;
    }

    /// <summary>-1 for a payment that wasn't shown.</summary>
    [Spare]
    public int EconomyGetConsumedAmount(string key) => economyDedupe.GetValueOrDefault(key, -1);

    public void ClearAuthoritativeEconomyFxDedupe()
    {
        economyDedupe.Clear();
        ForgetLastPayment();
        ForgetPassGo();
    }

    void EconomyRevoke(string key) => economyDedupe.Remove(key);

    void EconomyRevoke(Func<string, bool> isMeant)
    {
        foreach (var key in economyDedupe.Keys.Where(isMeant).ToList())
            economyDedupe.Remove(key);
    }

    /// <summary>The seat in the keys of what happens to it once a turn.</summary>
    int SeatKey => config.globalSeatIndex >= 0 ? config.globalSeatIndex : config.playerIndex;

    public static string EconomyDedupeKeyBuy(int tileId) => $"buy:{tileId}";

    public static string EconomyDedupeKeyRent(int tileId) => $"rent:{tileId}";

    public static string EconomyDedupeKeyTax(int tileId) => $"tax:{tileId}";

    public static string EconomyDedupeKeyAuction(int tileId) => $"auction:{tileId}";

    public static string EconomyDedupeKeyPassGo(int seatKey, int amount) => $"passgo:{seatKey}:{amount}";

    public static string EconomyDedupeKeyJailBreakMoney(int seatKey) => $"jail:money:{seatKey}";

    public static string EconomyDedupeKeyChanceSpend(int amount) => $"chance:spend:{amount}";

    public static string EconomyDedupeKeyChanceReceive(int amount) => $"chance:receive:{amount}";

    public static string EconomyDedupeKeyDevBuild(int tileId, bool hotel, int houseCountAfter) => hotel ? $"dev:hotel:{tileId}" : $"dev:house:{tileId}:{houseCountAfter}";

    public static string EconomyDedupeKeyDevSell(int tileId, int houseCountBefore, bool hotelBefore) => $"dev:sell:{tileId}:{houseCountBefore}:{(hotelBefore ? 1 : 0)}";
}
