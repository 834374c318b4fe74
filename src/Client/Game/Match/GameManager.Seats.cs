namespace Brelta.Client;

// What a seat tells the match driver, and asks about its team.
public partial class GameManager
{
    /// <summary>What a seat can spend. Both seats of a team hold the whole purse.</summary>
    public static int GetTeamWalletAmountForPlayer(Player player) => player.config.money;

    public int GetTeammateLocalPlayerIndex(int localPlayerIndex) =>
        playerList.FindIndex(seat => seat.id != localPlayerIndex && seat.IsSameTeamAs(playerList[localPlayerIndex]));

    public void RefreshTeammateMoneyDisplay(int localPlayerIndex)
    {
        if (is2Versus2Mode)
            playerList.ElementAtOrDefault(GetTeammateLocalPlayerIndex(localPlayerIndex))?.RefreshMoneyDisplayFromConfig();
    }

    public void RefreshTeamMoneyHud() { }

    public void RefreshTeamBrokeWarnings() { }

    public void CacluateRichestPlayer() { }

    public void RegisterBroke(Player player) { }

    public void OnLocalPlayerMarkedBroke(Player player, int tessikSnapshotBeforeBroke) { }

    public void PlayBrokeMoneyTransitionFx(Player player, int amount) { }
}
