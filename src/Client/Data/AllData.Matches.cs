namespace Brelta.Client;

// What matches begin with, and what they bring.
public sealed partial class AllData
{
    /// <summary>The seats of the next match.</summary>
    public List<GamePlayerInfo> gameConfigs = [];

    public void SetConfigs(List<GamePlayerInfo> configs) => gameConfigs = configs;

    [Spare]
    public List<GamePlayerInfo> GetConfigs() => gameConfigs;

    /// <summary>Fetches the player's record, which has changed on the server.</summary>
    /// <param name="coins">What the match brought them.</param>
    public async Task UpdateDataAfterGame(int coins, bool showLoading = false)
    {
        if (coins != 0 && handler.IsConnected)
            AnalyticsManager.Instance?.LogReward("coin", coins, "Game Won");
        await GetThisPlayerData(forceFetch: true, showLoading);
        if (connectionState == ConnectionState.Online)
            await GetActiveBuildingMinigames(showLoading: false);
    }
}
