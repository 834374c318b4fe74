namespace Brelta.Client;

// The names that the board calls. Each moves to the file of its concern as soon as it is written.
public partial class GameManager
{
    public BoardManager? boardManager;
    public AuctionManager? auctionManager;
    public TileDiscountManager? tileDiscountManager;
    public NetworkGameManager? networkGameManager;

    public Player? FindPlayerByUserId(string userId) => playerList.Find(player => player.GetThisPlayerUserId == userId);

    public void PauseAllActiveTurnTimers()
    {
        foreach (var player in playerList)
            player.PauseTurnTimer();
    }
}
