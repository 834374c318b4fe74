/*
 * Reports what players gain and spend, and how they come to the store. Gains and spendings go
 * through Currency, which tells the sink, the attribution service and the game's log; funnel steps
 * are plain Design events. The reward getters call the sink directly and so skip the RELEASEMODE
 * check. Reports meant to be sent once rely on RememberIfFirstTime, which leaves a mark in the
 * preferences.
 */
using static Brelta.Client.AttributionTokens;

namespace Brelta.Client;

public sealed partial class AnalyticsManager
{
    const string COIN_OUT_LOGGED_PREFIX = "CoinOut_Logged_";
    const string STORE_FUNNEL_PREFIX = "store_funnel:";

    public void LogReward(string currency, int amount, string source) =>
        Currency(AnalyticsLogType.Source, TOKEN_REWARD, currency, amount, "reward", source);

    /// <summary>
    /// The English name is the item id, while the other name goes to attribution as the source.
    /// </summary>
    public void LogSpendForCosmetic(string currency, int amount, string cosmeticName, string cosmeticEnglishName) =>
        Currency(AnalyticsLogType.Sink, TOKEN_COSMETIC_BUY, currency, amount, "cosmetic", cosmeticEnglishName, cosmeticName);

    public void LogReceiveCosmetic(string cosmeticType, int cosmeticId, string source)
    {
        // The cosmetic type stands in the currency's place with an amount of 1: type "hat", id 7
        // and source "gift" give hat 1 gift/hat_7.
        if (cosmeticType != "" && source != "")
            Currency(AnalyticsLogType.Source, TOKEN_COSMETIC_BUY, cosmeticType, 1, source, $"{cosmeticType}_{cosmeticId}");
    }

    public void LogSpendForFeature(string currency, int amount, string featureName) =>
        Currency(AnalyticsLogType.Sink, TOKEN_FEATURE_BUY, currency, amount, "feature", featureName);

    public void LogSpendForTicket(string currency, int amount, string featureName) => LogSpendForFeature(currency, amount, featureName);

    public void LogStoreFunnel(string step)
    {
        if (step != "")
            Design(STORE_FUNNEL_PREFIX + step);
    }

    /// <summary>The player had too few coins and was sent to the store. Told once for each occasion.</summary>
    public void LogCoinOut(string context, int gamesPlayed)
    {
        // The empty context is ruled out first, so no mark is stored for it. The number of games
        // is not part of the key: a later coin-out in the same context stays unreported even if
        // the number has changed.
        if (context != "" && RememberIfFirstTime(COIN_OUT_LOGGED_PREFIX + context))
            Design($"coin_out:{context}:{gamesPlayed}");
    }

    public void LogCoinOutClosedWithoutPurchase(string context)
    {
        if (context != "")
            Design($"coin_out_closed_no_purchase:{context}");
    }

    /// <summary>Reported by every build, like the three that follow: they show whether rewards reach players at all.</summary>
    public void LogGetDailyReward(int day) => sink.Design($"get_daily_reward:{day}", null);

    public void LogGetFriendInviteReward(int friend) => sink.Design($"get_friend_reward:{friend}", null);

    public void LogGetProgressPathReward(int level) => sink.Design($"get_progressPath_reward:{level}", null);

    public void LogGetBackToGameReward() => sink.Design("get_backToGame_reward", null);

    /// <summary>True once for each key on this device, and never while nothing is reported.</summary>
    bool RememberIfFirstTime(string key)
    {
        // Asking uses the key up, so call this only when the report follows at once. Builds that
        // don't report leave no mark.
        if (!RELEASEMODE || Preferences.Current.GetInt(key) != 0)
            return false;
        Preferences.Current.Set(key, 1);
        return true;
    }
}
