namespace Brelta.Client.Tests;

/// <summary>
/// Keeps its own books of a match from the event log and compares them with the purses: money only comes and goes where
/// a line says so, every landing is paid once, nobody has less than nothing, and every tile has one holder.
/// </summary>
sealed class CoinAudit
{
    readonly GameManager manager;
    readonly List<LogEntry> unread = [];
    readonly Dictionary<int, int> books = [];

    /// <summary>What was settled in the present turn.</summary>
    readonly HashSet<Tile> settled = [];
    Player? onTurn;
    Tile? leaves;
    int turn = -1;

    public CoinAudit(GameManager manager)
    {
        this.manager = manager;
        foreach (var seat in manager.playerList)
            books[PurseOf(seat)] = seat.config.money;
        LogManager.Instance!.Added += unread.Add;
    }

    /// <summary>The number of a seat's purse. Two against two, partners share one.</summary>
    int PurseOf(Player seat) => manager.is2Versus2Mode ? -seat.config.side : seat.id;

    /// <summary>To be called between frames, when no payment is half done.</summary>
    public void Check()
    {
        if (unread.Count > 0)
            CompareBooks();
        if (turn != manager.totalTurnsCompleted)
            CloseTurn();
    }

    void CompareBooks()
    {
        foreach (var line in unread)
            Book(line);
        unread.Clear();
        foreach (var seat in manager.playerList)
            Require(seat.config.money == books[PurseOf(seat)] && seat.config.money >= 0, $"Seat {seat.id} has {seat.config.money} and should have {books[PurseOf(seat)]}.");
        foreach (var tile in manager.boardManager!.tiles)
            Require(tile.owner is null || tile.currentConfig.Owner == tile.owner.config, $"Tile {tile.GetId()} has two owners.");
    }

    void Book(LogEntry line)
    {
        var purse = PurseOf(line.Sender);
        switch (line.Type)
        {
            case logType.GoReward or logType.GetMoneyByChance or logType.SellBuilding or logType.PutTileInLoan:
                books[purse] += line.Value;
                break;
            case logType.Purchase or logType.Rent or logType.Tax or logType.JailBreak or logType.LooseMoneyByChance
                or logType.Trade or logType.Auction or logType.BuildBuilding or logType.PayTileLoan:
                if (line is { Tile: { } tile, Type: logType.Purchase or logType.Rent or logType.Tax or logType.Auction })
                    Require(settled.Add(tile), $"Seat {line.Sender.id} pays twice for one landing.");
                books[purse] -= line.Value;
                if (line.Receiver is { } receiver)
                    books[PurseOf(receiver)] += line.Value;
                break;
            case logType.Broke:
                BookBankruptcy(line.Sender);
                break;
        }
    }

    /// <summary>What a broke seat had left goes to the owner of the tile on which it failed, else to the bank.</summary>
    void BookBankruptcy(Player broke)
    {
        var purse = PurseOf(broke);
        if (broke.pawn.finalTile is { owner: { isBroke: false } creditor } && !creditor.IsSameTeamAs(broke))
            books[PurseOf(creditor)] += books[purse];
        books[purse] = 0;
    }

    /// <summary>Ends the turn's account: whoever has come to a tile of somebody else has paid for it by now.</summary>
    void CloseTurn()
    {
        if (onTurn is { isBroke: false, isInJail: false, pawn.finalTile: { HasOwner: true, IsInLoan: false } tile } && tile != leaves)
            Require(!tile.IsTileOwnedByOpponentOf(onTurn) || settled.Contains(tile), $"Seat {onTurn.id} owes rent for tile {tile.GetId()}.");
        settled.Clear();
        turn = manager.totalTurnsCompleted;
        onTurn = manager.currentPlayer;
        leaves = onTurn?.pawn.finalTile;
    }

    static void Require(bool holds, string otherwise)
    {
        if (!holds)
            throw new InvalidOperationException(otherwise);
    }
}
