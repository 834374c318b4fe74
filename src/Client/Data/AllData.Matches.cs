namespace Brelta.Client;

// What matches bring.
public sealed partial class AllData
{
    /// <summary>The money of the match that the winner is paid for. Reported with the result.</summary>
    public int matchAddingTessik;

    public void AddMatchAddingTessik(int amount) => matchAddingTessik += Math.Max(0, amount);

    public void ResetMatchAddingTessik() => matchAddingTessik = 0;

    /// <summary>The server's reward for a place; none while its figures were never received.</summary>
    public StaticsPlaceReward? TryGetGamePlaceReward(GameMode mode, int rank) => statics?.TryGetPlaceReward(mode, rank);

    /// <summary>Fetches the player's record, which has changed on the server.</summary>
    /// <param name="coins">What the match brought them.</param>
    public Task UpdateDataAfterGame(int coins)
    {
        if (coins != 0 && handler.IsConnected)
            AnalyticsManager.Instance?.LogReward("coin", coins, "Game Won");
        return GetThisPlayerData(forceFetch: true, showLoading: false);
    }
}
