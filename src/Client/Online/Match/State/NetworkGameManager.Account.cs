namespace Brelta.Client;

// The coins and gems of the account, as the menu of the match shows them. The money at the table is something else.
public sealed partial class NetworkGameManager
{
    /// <summary>Reads the purse anew when a match of the server has begun. Whoever only comes back to it has paid before.</summary>
    public Task CheckConnection() => SyncWalletCoinFromServer(logGameEntryAnalytics: !isRejoined);

    /// <summary>The opening message says that the fee was taken.</summary>
    Task ApplyAuthoritativeMatchStartEntryAsync() => BestEffort("start_entry handling failed", () => SyncWalletCoinFromServer(logGameEntryAnalytics: false));

    async Task SyncWalletCoinFromServer(bool logGameEntryAnalytics)
    {
        if (await Data.GetThisPlayerData(forceFetch: true, showLoading: false) is not { } account)
        {
            Log.Warning("Wallet", "SyncWalletCoinFromServer skipped — player data unavailable");
            return;
        }

        ApplyLocalWalletFromServer(account, refreshMenu: true);
        if (logGameEntryAnalytics)
            AnalyticsManager.Instance?.LogSpendForFeature("coin", Data.GetGameEntryCoinCost(gameState.gameMode), "GameEntry");
    }

    /// <summary>
    /// Brings the purse of the own seat up to date. Not while the seat is paying: the account's record may be older, and would
    /// give back what was just paid.
    /// </summary>
    public void ApplyLocalWalletFromServer(PlayerInfo? account, bool refreshMenu)
    {
        if (account is null || LocalSeat is { IsPaying: true } || gamePlayerInfos.ElementAtOrDefault(OwnLocalSeat) is not { playerInfo: var own })
            return;
        own.coin = account.coin;
        own.gem = account.gem;
        own.ticketInventory = account.ticketInventory.Copy();
        if (refreshMenu)
            LocalSeat?.ShowPurse(useSound: false);
    }

    /// <summary>The player's record has changed, and the own seat's purse with it.</summary>
    public void FollowAccount() => ApplyLocalWalletFromServer(Data.thisPlayer, refreshMenu: true);

    public void ApplyCachedWalletToLocalPlayerBestEffort() => ApplyLocalWalletFromServer(Data.thisPlayer, refreshMenu: false);
}
