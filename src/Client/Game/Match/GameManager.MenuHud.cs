namespace Brelta.Client;

// The menu above the table, which belongs to the person at this device.
public partial class GameManager
{
    void ShowMenuHud()
    {
        if (GameUIMatchServices.SceneMenuPanel is not { } menu || thisPlayer is null)
            return;
        // Where several people share the device, the money is nobody's in particular.
        var showMatchMoney = gameState.gameMode != GameMode.OfflinePlayer;
        menu.ForceShowHud(canSpendCoinAndGemAndToken, showMatchMoney);
        menu.OnLoadAllData(thisPlayer.config, canSpendCoinAndGemAndToken, showMatchMoney);
    }
}
