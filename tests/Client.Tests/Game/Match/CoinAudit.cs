namespace Brelta.Client.Tests;

/// <summary>
/// Keeps its own books of a match from the event log and compares them with the purses: money only comes and goes where
/// a line says so, nobody owes anything, and every tile has one holder.
/// </summary>
public sealed class CoinAudit
{
    readonly GameManager manager;
    readonly List<LogEntry> unread = [];
    readonly Dictionary<int, int> books = [];

    public CoinAudit(GameManager manager)
    {
        this.manager = manager;
        foreach (var seat in manager.playerList)
            books[PurseOf(seat)] = seat.config.money;
        LogManager.Instance!.Added += unread.Add;
    }

    /// <summary>Two against two, partners share one.</summary>
    int PurseOf(Player seat) => manager.is2Versus2Mode ? -seat.config.side : seat.id;

    /// <summary>To be called between frames, when no payment is half done.</summary>
    public void Check()
    {
        if (unread.Count == 0)
            return;
        foreach (var line in unread)
            Book(line);
        unread.Clear();
        foreach (var seat in manager.playerList)
        {
            if (seat.config.money != books[PurseOf(seat)] || seat.config.money < 0)
                throw new InvalidOperationException($"Seat {seat.id} has {seat.config.money} and should have {books[PurseOf(seat)]}.");
        }

        foreach (var tile in manager.boardManager!.tiles)
        {
            if (tile.owner is { } owner && tile.currentConfig.Owner != owner.config)
                throw new InvalidOperationException($"Tile {tile.GetId()} has two owners.");
        }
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
}
