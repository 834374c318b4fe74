namespace Brelta.Client;

// What a seat could pay if it had to: with its money, and with what its team's tiles bring at once.
public partial class Player
{
    public Means MeansFor(int due) =>
        CanSpendMoney(due) ? Means.InHand
        : CanSpendMoney(due - RaisableMoney) ? Means.InReach
        : Means.OutOfReach;

    /// <summary>Somewhere on the board a rent or tax would put the seat out.</summary>
    public bool CouldGoBroke => MeansFor(board.GetAllTiles().Max(tile => tile.GetCost(this))) == Means.OutOfReach;

    int RaisableMoney => LastResort.Worth(FiguresThatBringMoney, MayBorrow);

    TileConfig[] FiguresThatBringMoney => [.. TilesThatBringMoney.Select(tile => tile.currentConfig)];

    /// <summary>The money is taken now: what is missing is raised in the seat's place. False for who is out.</summary>
    bool RaiseMoney(int due)
    {
        LastResort.Raise(FiguresThatBringMoney, MayBorrow, () => due - Wallet,
            tile => PresentSellDevelopmentEconomy(board.GetTileById(tile.id)), tile => PutCityInLoan(tile.id));
        return CanSpendMoney(due);
    }

    /// <summary>Around one device nobody builds or borrows: the cards of the tiles are only for reading.</summary>
    public IEnumerable<Tile> TilesThatBringMoney => gameState.gameMode == GameMode.OfflinePlayer ? []
        : board.GetPropertyTiles().Where(tile => tile.IsOwnedByPlayerOrTeammate(this) && (MayBorrow || SellsBuildingsOn(tile)));

    static bool SellsBuildingsOn(Tile tile) => tile is { HasAnyDevelopment: true, IsInCompleteSet: true };

    bool MayBorrow => Manager is { IsDifficultMode: true } && !HasAnyCityInLoan;

    /// <summary>In these matches no card asks how to leave the jail: the tap on the die pays the fine.</summary>
    public bool PaysFineWithDie => isInJail && !isGoinToJail && IsMyTurn && gameState.gameMode is GameMode.OfflineBot or GameMode.OfflinePlayer;

    /// <summary>The text that tells a seat how to raise money. Where no loan is to be had, only buildings bring some.</summary>
    public string WayToRaiseMoney => MayBorrow ? "game.raise_money" : "game.sell_buildings";

    /// <summary>The seat is asked for more than it has, and can raise the rest.</summary>
    public bool HasToRaiseMoney => GameUICache.OpenCards.Any(card => card.Debt is { IsInReach: true }) || (PaysFineWithDie && MeansFor(moneyForBreak) == Means.InReach);
}
