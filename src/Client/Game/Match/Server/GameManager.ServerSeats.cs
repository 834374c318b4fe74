namespace Brelta.Client;

// Brings the seats to the word of the server.
public partial class GameManager
{
    public bool HasPlayerListReady => thisPlayer is not null && activePlayerCount > 0;

    public void ReconnectForEachPlayer(ParsedPlayerData entry, bool applyPawnPosition, bool forceIdlePawnReconcile)
    {
        var told = entry.Seat with { Side = networkGameManager.ResolveReconnectSide(entry.globalSeatIndex, entry.Seat.Side) };
        GetPlayerAtIndex(entry.playerIndex)?.Reconnect(told, entry.globalSeatIndex, applyPawnPosition, forceIdlePawnReconcile);
    }

    public void SetPlayerDisconnect(GamePlayerInfo config, bool disconnect)
    {
        if (HasPlayerListReady)
            GetPlayerAtIndex(config.playerIndex)?.Disconnect(disconnect);
    }

    public void ApplyPlayerServerAutoMode(int playerIndex, bool active) => GetPlayerAtIndex(playerIndex)?.ApplyServerAutoModeFromSync(active);

    /// <summary>The seats have taken the server's state; now the table shows it.</summary>
    /// <param name="isSnapshot">The player has come back, and whatever was under way on this device is void.</param>
    public void ReapplyPlayerIdentityAfterReconnect(bool isSnapshot)
    {
        if (is2Versus2Mode)
        {
            FinalizeTwoVsTwoTeamWalletsAfterInit(usedAuthoritativeInit: true);
            playerList.ForEach(seat => seat.ApplyTwoVsTwoTeamVisuals());
        }
        else
        {
            playerList.ForEach(seat => seat.RefreshIdentityVisualsAfterReconnect());
            boardManager?.SyncAllOwnerMarksFromRuntimeState();
        }

        if (isSnapshot)
            playerList.ForEach(seat => seat.ResetOrchestratedTurnFlowAfterReconnectHydration());
        RefreshAllMoney();
        boardManager?.RebuildAllTilePawnOccupancy(spreadMultiPawnLayout: isSnapshot);
        boardManager?.ReconcilePlayerListingForSaleVisuals();
        boardManager?.ReconcileBankForSaleVisuals();
    }

    /// <summary>Brings each team's purse into line after the server's entries, which may have named only one of two partners.</summary>
    public void ReconcileTeamWalletConfigsAfterAuthoritativeSlice()
    {
        if (!is2Versus2Mode)
            return;
        SyncTwoVsTwoTeamMoneyPools();
        playerList.ForEach(seat => seat.InvalidateMoneyDisplayCache());
        RefreshAllMoney();
    }

    void RefreshAllMoney()
    {
        playerList.ForEach(seat => seat.RefreshMoneyDisplayFromConfig());
        RefreshTeamMoneyHud();
        GameUIMatchServices.SceneMenuPanel?.RefreshMatchMoneyFromGame();
    }

    /// <summary>Rearranges the table when the server's state names another mode than the one that was entered.</summary>
    public void SyncTwoVsTwoModeFromGameState()
    {
        ConfigureModeHud();
        if (is2Versus2Mode)
            boardManager?.SuppressBankForSaleVisualsForTwoVsTwo();
    }
}
